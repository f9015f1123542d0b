/*
 * Keeps the battle's fragment count in Game.StageRedFrag and shows it. AddRedFrag raises the
 * stored count at once, while a single CountUp coroutine lets the shown number catch up. The
 * flight after a victory is only a picture and adds nothing to the count.
 */
namespace VellowMere;

/// <summary>The counter for the fragments (the currency) won in this battle.</summary>
public class RedFrag : Node
{
    readonly Label number = new("0", 0.8f)
    {
        Position = new(0.6f, 0),
        Align = Align.Left,
        Font = Font.Numbers,
        TextColour = Palette.Gold,
        OutlineWidth = 0.16f,
    };

    int shownCount;
    Coroutine? countUpRoutine;

    public RedFrag()
    {
        Add(new Sprite("fragment-red", 0.85f, 0.85f));
        Add(number);
    }

    protected override void OnCreated() => Game.StageRedFrag = 0;

    /// <summary>Adds fragments at once. The number on the screen follows one by one.</summary>
    public void AddRedFrag(int count)
    {
        Game.StageRedFrag += count;
        // Comes after the addition, so that saving the outcome again can include the new
        // fragments.
        if (Game.BattleSv is { } battle) StageOutcomes.SaveOutcome(battle.Outcome);  // the chain reaction has outlasted the battle
        // A running count reads the total anew on each turn, so it picks up later additions by
        // itself.
        if (countUpRoutine is not { IsRunning: true }) countUpRoutine = Start(CountUp());
    }

    Steps CountUp()
    {
        while (shownCount < Game.StageRedFrag)
        {
            number.Text = $"{++shownCount}";
            yield return Seconds(0.1);
        }
    }

    // ---- victory

    static readonly float[] jumpScales = [1.2f, 1.38f, 1.34f, 1.24f, 1.14f, 1.06f, 1];
    Coroutine? jumpRoutine;

    /// <summary>Animates fragments flying from a beaten figure to this counter, which already contains them.</summary>
    public Steps FlyFragments(Figure beatenFigure)
    {
        // One flying fragment for three won, within limits: 0 gives 8, 30 gives 10 and 90 gives
        // 18. They start 0.06 seconds apart without waiting for each other.
        for (var i = 0; i < Math.Clamp(Game.StageRedFrag / 3, 8, 18); i++)
        {
            Start(FlyFragment(VisualEffect.GetRandomPointNear(beatenFigure.WorldPosition, 1.4f, 1.8f), i));
            yield return Seconds(0.06);
        }
    }

    Steps FlyFragment(Vector2 from, int number)
    {
        var fragment = World.Add(new Sprite("fragment-red", 0.8f, 0.8f) { Position = from, Layer = Engine.Layer.Foreground });
        fragment.Start(VisualEffect.Spin(fragment, 7 + number % 5));
        var embers = fragment.Add(new ParticleEmitter(Particles.RedShot with { LeadingSprite = null, Count = 40 }));
        yield return fragment.Start(VisualEffect.ChangeScaleElastic(fragment, 0.2f, 1.3f, 0.2f));
        // The remainder spreads the arcs without random numbers: fragments 0, 1 and 2 get the
        // heights -9, -1 and -4.2.
        yield return fragment.Start(VisualEffect.ArcMove(fragment, WorldPosition, height: -9 + number * 5 % 7 * 1.6f, speed: 2.4f));
        // The embers move to the scene before their fragment is destroyed, so that the last sparks
        // can burn out.
        embers.Reparent(World.ActiveScene);
        embers.Stop();
        fragment.Destroy();
        BattleSounds.PlayFragmentArrival(number);
        VisualEffect.PlayParticleAnimation(WorldPosition, Particles.FlashRing, 0.4f);
        Restart(ref jumpRoutine, VisualEffect.PlayKeyframes(this, jumpScales, size => UniformScale = size));
    }
}
