/*
 * Stays in the scene all the time and is merely transparent between chain reactions. UpdateCombo
 * copies the current numbers from the grid and either slides the panel in or pulses it, depending
 * on `shown`. EliminateComboIndi ends the chain, and the panel blinks and leaves to the other
 * side. The grid must still hold the chain's hit count at that call, because the stun depends on
 * it.
 */
namespace VellowMere;

/// <summary>The panel for a chain reaction: hits, damage, multiplier, and the health that the portrait will have left.</summary>
public class ComboIndi : Sprite
{
    const float SlideOffset = 10, EaseRate = 0.1f;

    readonly Sprite hitsPicture = new("combo-hits", 3.1f, 3.1f) { X = -2.35f };
    readonly Label hitCombo = new("", 1.25f) { Font = Font.Numbers, TextColour = Palette.Parchment, OutlineWidth = 0.05f, Position = new(-2.35f, 0.02f) };
    readonly Label totalDamage = new("", 0.66f) { Align = Align.Left, OutlineWidth = 0.1f, Position = new(-0.7f, -0.4f) };
    readonly Node multiplierTag = new() { Position = new(2.55f, 0.55f), Rotation = 6 };
    readonly Label multi = new("", 0.66f) { Font = Font.Numbers, TextColour = Palette.Ink, Align = Align.Left, Position = new(-0.08f, 0.03f) };
    readonly LifeBar healthBar = new() { Position = new(3.6f, -1.12f), Scale = new(-0.85f, 0.85f), Length = 4.4f };
    float homeX, shownMultiplier;
    bool shown;
    Coroutine? leaveRoutine, fatalRoutine;

    Grid Grid => field ??= World.Find<Grid>()!;
    /// <summary>
    /// Collected at the first use, in OnReady, and then kept: a child added later would not fade
    /// with the panel.
    /// </summary>
    Drawable[] Parts => field ??= [.. FindAll<Drawable>().Skip(1)];

    public ComboIndi() : base("combo", 8, 3.3f)
    {
        (Layer, DrawOrder) = (Engine.Layer.Blocks, 25);
        var timesSign = new Label("\u00d7", 0.56f) { Font = Font.Numbers, TextColour = Palette.Ink, X = -0.31f };
        multiplierTag.AddAll(new Sprite("combo-factor", 1.9f, 0.81f), timesSign, multi);
        AddAll(hitsPicture, multiplierTag, hitCombo, totalDamage, healthBar);
        healthBar.BackFill.Flash = 0.75f;
    }

    protected override void OnReady()
    {
        // Read here because an object initializer sets the position only after the constructor has
        // run.
        homeX = X;
        SetAlpha(0);
    }

    /// <summary>Updates the panel, which appears at the second hit of a chain reaction.</summary>
    public void UpdateCombo()
    {
        if (Grid.Combo < 2) return;
        // Compared before the old value is overwritten. The first shown hit of a chain just stores
        // its multiplier, so a higher value left from the previous chain cannot hide a rise in
        // this one.
        var isRaised = Grid.ComboMulti > shownMultiplier;
        shownMultiplier = Grid.ComboMulti;
        SetDamageText(Texts.TotalDamage2(Grid.TotalDamage));
        multi.Text = Multiplier;
        hitCombo.Text = $"{Grid.Combo}";
        UpdateHealthBar();
        if (shown)
        {
            Start(VisualEffect.TextShrink(hitCombo, 2, EaseRate));
            if (isRaised) PlayMultiplierRise();
            return;
        }
        shown = true;
        // A new chain can begin while the panel is still leaving. Both routines move X and set the
        // alpha, so the old one must stop first.
        leaveRoutine?.Stop();
        Start(SlideIn());
    }

    /// <summary>Slides the panel out after a chain reaction, and stuns the portrait if there were enough hits.</summary>
    public void EliminateComboIndi()
    {
        // A chain that never showed the panel ends here and cannot stun the portrait.
        if (!shown) return;
        shown = false;
        if (Grid.Combo >= Grid.ComboEndurance) Grid.Christina.StunOn();
        leaveRoutine = Start(BlinkAndLeave());
    }

    void PlayMultiplierRise()
    {
        VisualEffect.PlayParticleAnimation(multiplierTag.WorldPosition, Particles.RelicSparks);
        Start(VisualEffect.ChangeScaleElastic(multiplierTag, 2.2f, 1, 0.08f));
    }

    void UpdateHealthBar()
    {
        healthBar.BackFill.Scale = new(Grid.EnemyLifeGauge.HealthRatio, 1);
        // The front bar shows the health after the damage and the back bar the health now, so the
        // strip between them is the coming loss.
        healthBar.FrontFill.Scale = new(Grid.EnemyLifeGauge.HealthRatioAfter(Grid.TotalDamage), 1);
        // Damage equal to the remaining health is already fatal. fatalRoutine is never cleared, so
        // the effect plays at most once for this panel.
        if (Grid.TotalDamage >= Grid.PortHealth && !Grid.Referee.IsDecided && fatalRoutine == null) PlayFatalChain();
    }

    void PlayFatalChain()
    {
        fatalRoutine = Start(VisualEffect.Spin(hitsPicture, -4));
        BattleSounds.PlayDeadlyChain();
        CameraShake.ShakeCamera(0.3f, 0.6f);
        VisualEffect.PlayParticleAnimation(hitsPicture.WorldPosition, Particles.TorchExplosion, 2.5f);
        Start(VisualEffect.ChangeScaleElastic(this, 1.4f, 1, 0.12f));
        Grid.Christina.ShowDespair();
    }

    void SetDamageText(string damage)
    {
        totalDamage.Text = damage;
        totalDamage.ShrinkToFit(0.66f, 4.5f);
    }

    /// <summary>
    /// Seven significant digits hide rounding noise: 1.2000001 is shown as 1.2.
    /// </summary>
    string Multiplier => Grid.ComboMulti.ToLocalString("G7");

    Steps SlideIn()
    {
        X = homeX - SlideOffset;
        // Each step covers a tenth of the remaining way, so the loop ends after 44 steps, with X
        // about 0.1 short of homeX.
        for (var alpha = 0f; alpha < 0.99f;)
        {
            X += (homeX - X) * EaseRate;
            alpha += (1 - alpha) * EaseRate;
            SetAlpha(alpha);
            yield return Step;
        }
    }

    Steps BlinkAndLeave()
    {
        // Copied because the blinking takes 8 * 0.1 = 0.8 seconds, in which the grid's values may
        // change.
        var (multiplier, damage) = (Multiplier, Grid.TotalDamage);
        for (var i = 0; i < 8; i++)
        {
            multi.Text = multiplier;
            SetDamageText(Texts.TotalDamage(damage));
            yield return Seconds(0.05);
            multi.Text = $"<color=red>{multiplier}</color>";
            SetDamageText(Texts.TotalDamage2(damage));
            yield return Seconds(0.05);
        }
        for (var alpha = 1f; alpha > 0.01f;)
        {
            X += (homeX + SlideOffset - X) * EaseRate;
            alpha -= alpha * EaseRate;
            SetAlpha(alpha);
            yield return Step;
        }
        // The loop stops just below 0.01, so the rest is cleared here. X stays on the far side
        // until SlideIn resets it.
        SetAlpha(0);
    }

    void SetAlpha(float alpha)
    {
        Alpha = 0.8f * alpha;
        foreach (var part in Parts) part.Alpha = alpha;
    }
}
