namespace VellowMere;

/// <summary>Base class of the windows that the corridor's buttons open: bag, stones, shop and meditation.
/// 
/// A subclass fills <see cref="Content"/> and overrides <see cref="Run"/>, which usually calls <see cref="WaitForButton"/> in a loop.</summary>
public abstract class FeatureWindow : Window
{
    const float BackdropAlpha = 0.72f;

    readonly Vector2 contentPosition;
    readonly float contentRotation;
    Coroutine? flyRoutine, swingRoutine;
    bool isWaitingForPress, hasPressedDeliberately;
    double waitingSince;

    protected FeatureWindow(FeatureButton button, Vector2 position, float rotation = 6)
    {
        (CorridorButton, contentPosition, contentRotation) = (button, position, rotation);
        if (button.Parent == null) Add(button);                 // not one of the corridor: the window brings it along
        Add(Content);
    }

    /// <summary>The button that the window flies out of and back into.</summary>
    protected FeatureButton CorridorButton { get; }
    protected ManorScene Manor => field ??= World.Find<ManorScene>()!;
    /// <summary>The tilted panel with all that the window shows.</summary>
    protected Node Content { get; } = new() { UniformScale = 0 };

    /// <summary>Opens the window and waits until the player has closed it.</summary>
    public Coroutine OpenWindow() => Start(OpenWindowSteps());

    Steps OpenWindowSteps()
    {
        SoundManager.PlaySound(SfxId.Move);
        SetWalletsInFront(true);
        CorridorButton.IsWindowOpen = true;
        AcceptInput();
        Start(VisualEffect.ChangeAlphaElastic(Backdrop, 0, BackdropAlpha, 0.15f));
        Content.WorldPosition = CorridorButton.IconPosition;
        Restart(ref swingRoutine, SwingContent());
        Restart(ref flyRoutine, VisualEffect.ChangePosScal(Content, WorldPosition + contentPosition, Vector2.One, 0.2f));
        var cover = Start(HideCoveredButton());
        yield return Start(Run());
        cover.Stop();
        if (CoversButton) CorridorButton.IsHidden = false;
        Start(VisualEffect.ChangeAlphaElastic(Backdrop, BackdropAlpha, 0, 0.15f));
        swingRoutine?.Stop();
        Restart(ref flyRoutine, VisualEffect.ChangePosRotScal(Content, CorridorButton.IconPosition, Vector2.Zero, contentRotation + 30, 0.1f));
        yield return Seconds(0.6);
        CorridorButton.PlayArrivalEffect();
        CorridorButton.IsWindowOpen = false;
        SetWalletsInFront(false);
        if (IsBattleNext) CorridorButton.HideAllButtons();
        Destroy();
    }

    /// <summary>Whether the open window covers most of its button, which is then hidden.</summary>
    protected virtual bool CoversButton => false;

    Steps HideCoveredButton()
    {
        yield return OpenAnimation;
        if (CoversButton) CorridorButton.IsHidden = true;
    }

    Steps SwingContent()
    {
        for (var time = 0f; time < 1; time += (float)World.StepTime)
        {
            Content.Rotation = contentRotation + 30 * MathF.Exp(-6 * time) * MathF.Cos(11 * time);
            yield return Step;
        }
        Content.Rotation = contentRotation;
    }

    void SetWalletsInFront(bool inFront) =>
        Manor.RedWallet.Layer = Manor.BlueWallet.Layer = Manor.MenuButton.Layer = inFront ? Engine.Layer.Windows : null;

    /// <summary>Runs while the window is open, which closes when this coroutine ends.</summary>
    protected abstract Steps Run();

    /// <summary>Whether a battle follows, so that the corridor's buttons stay hidden when the window closes.</summary>
    protected bool IsBattleNext { get; set; }

    /// <summary>Waits until the window has flown to its position.</summary>
    protected Wait OpenAnimation => flyRoutine;

    /// <summary>The button pressed last; null while <see cref="WaitForButton"/> waits.</summary>
    protected FeatureWindowButton? PressedButton { get; private set; }

    /// <summary>Explains the window in a tutorial, but only in the first run and after exactly `unlockLevel` victories.</summary>
    protected Wait ExplainOnce(Lesson lesson, int unlockLevel)
    {
        if (CorridorButton.IsWindowExplained || Game.TotalLevel != unlockLevel || Game.RecSv.RecordsStageComplete[0] > 0) return default;
        CorridorButton.IsWindowExplained = true;
        return World.Add(Lessons.Create(lesson)).Play();
    }

    /// <summary>Waits until the player presses a button, then sets <see cref="PressedButton"/>.</summary>
    protected Coroutine WaitForButton() => Start(WaitForButtonSteps());

    Steps WaitForButtonSteps()
    {
        // prices, the wallet or EscapeButton may have changed
        foreach (var button in Content.FindAll<FeatureWindowButton>()) button.UpdateLook();
        yield return AcceptInput();
        isWaitingForPress = true;
        waitingSince = World.RealTime;
        PressedButton = null;
        while (PressedButton == null) yield return Step;        // in game time: while the menu is open, nothing goes on
        SoundManager.PlaySound(SfxId.Move);
    }

    /// <summary>Shakes the camera and plays particle bursts at a node.</summary>
    protected static void PlayBursts(Node node, params EmitterSettings[] bursts)
    {
        CameraShake.ShakeCamera(0.2f, 0.2f);
        foreach (var burst in bursts)
        {
            var particles = VisualEffect.PlayParticleAnimation(node.WorldPosition, burst, 1.5f * node.Scale.X);
            (particles.Layer, particles.DrawOrder) = (Engine.Layer.Windows, 50);
        }
    }

    /// <summary>Refuses payments until the player has pressed nothing for half a second. Call this when a button changes its meaning.</summary>
    protected void GuardNextPayment() => (waitingSince, hasPressedDeliberately) = (World.RealTime, false);

    /// <summary>Called when the player presses a button. Sells nothing until he has paused for half a second: he may still be tapping through a tutorial.</summary>
    internal void HandlePress(FeatureWindowButton button)
    {
        const double doubleClick = 0.25;
        if (!isWaitingForPress) return;
        var hasPrice = button is PriceButton { Price: not null };
        if (hasPrice && hasPressedDeliberately && World.RealTime - waitingSince < doubleClick) return;
        hasPressedDeliberately |= World.Input.IsDeliberatePress(waitingSince);
        if (hasPrice && !hasPressedDeliberately)
        {
            SoundManager.PlaySound(SfxId.Chain, "tug");
            return;
        }
        isWaitingForPress = false;
        PressedButton = button;
        button.AnimatePress();
    }
}
