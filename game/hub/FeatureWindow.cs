namespace VellowMere;

/// <summary>The bag, the stones, the shop, the meditation: a window that flies out of its button in the corridor and back into it.
/// What it shows stands on its Board, which hangs askew. `Play` is its script: puts things on the board while that is still flying,
/// then goes round a loop with `Choose`. When it ends, the window closes.</summary>
public abstract class FeatureWindow : Window
{
    const float VeilAlpha = 0.72f;

    readonly Vector3 home;
    readonly float turn;
    Coroutine? flight, swing;
    bool asking, knows;
    double asked;

    protected FeatureWindow(FeatureButton button, Vector2 place, float turn = 6)
    {
        (Button, home, this.turn) = (button, new(place, 0), turn);
        if (button.Parent == null) Add(button);                 // away from the corridor, it brings its button along
        Add(Board);
    }

    protected FeatureButton Button { get; }
    protected Manor Manor => field ??= World.Find<Manor>()!;
    protected Node Board { get; } = new() { UniformScale = 0 };

    /// <summary>From its button and back; wait for it, or let it play by itself.</summary>
    public Coroutine Open() => Start(Opening());

    Steps Opening()
    {
        Sound.Play(SfxId.Move);
        RaiseWallets(true);
        Button.Open = true;
        BeRead();
        Start(Effects.ChangeAlphaElastic(Veil, 0, VeilAlpha, 0.15f));
        Board.WorldPosition = Button.Mouth;
        Restart(ref swing, Swing());
        Restart(ref flight, Effects.ChangePosScal(Board, WorldPosition + home, Vector2.One, 0.2f));
        var cover = Start(CoverButton());
        yield return Start(Play());
        cover.Stop();
        if (CoversButton) Button.IsHidden = false;
        Start(Effects.ChangeAlphaElastic(Veil, VeilAlpha, 0, 0.15f));
        swing?.Stop();
        Restart(ref flight, Effects.ChangePosRotScal(Board, Button.Mouth, Vector2.Zero, turn + 30, 0.1f));
        yield return Seconds(0.6);
        Button.Gulp();
        Button.Open = false;
        RaiseWallets(false);
        if (LeavesCorridor) Button.LeaveAll();
        Destroy();
    }

    /// <summary>It stands on its button, of which only a corner would be seen.</summary>
    protected virtual bool CoversButton => false;

    Steps CoverButton()
    {
        yield return Arrived;
        if (CoversButton) Button.IsHidden = true;
    }

    /// <summary>Like something heavy that hangs by its handle, until it is at rest.</summary>
    Steps Swing()
    {
        for (var time = 0f; time < 1; time += (float)World.StepTime)
        {
            Board.Rotation = turn + 30 * MathF.Exp(-6 * time) * MathF.Cos(11 * time);
            yield return Step;
        }
        Board.Rotation = turn;
    }

    /// <summary>In front of the veil, for it is they that pay; and the menu can still be opened.</summary>
    void RaiseWallets(bool raised) => Manor.Red.Layer = Manor.Blue.Layer = Manor.Menu.Layer = raised ? Engine.Layer.Windows : null;

    protected abstract Steps Play();

    /// <summary>The player goes on to something else: the buttons do not come back.</summary>
    protected bool LeavesCorridor { get; set; }

    /// <summary>Until it hangs where it belongs.</summary>
    protected Wait Arrived => flight;

    /// <summary>What the player has pressed last.</summary>
    protected Choice? Chosen { get; private set; }

    /// <summary>Whoever comes here as soon as the levels together have opened the door is told what it is for; in his first run, once in each corridor: <code>
    ///     yield return Explain(Tip.Meditation, Thresholds.StartAllLvlMedi); </code></summary>
    protected Wait Explain(Tip tip, int opensAt)
    {
        if (Button.Explained || Game.AllLevels != opensAt || Game.RecSv.RecordsStageComplete[0] > 0) return default;
        Button.Explained = true;
        return World.Add(Tips.Of(tip)).Play();
    }

    /// <summary>Until the player presses something that is offered: `yield return Choose();` and then look at `Chosen`.</summary>
    protected Coroutine Choose() => Start(Choosing());

    Steps Choosing()
    {
        foreach (var choice in Board.FindAll<Choice>()) choice.Paint();  // prices, the wallet or Back may have changed
        yield return BeRead();
        (asking, asked, Chosen) = (true, World.RealTime, null);
        while (Chosen == null) yield return Step;               // whatever follows waits until the menu is closed
        Sound.Play(SfxId.Move);
    }

    /// <summary>Something on the board has got better, or worse.</summary>
    protected static void Explode(Node at, params EmitterSettings[] bursts)
    {
        CameraShake.ShakeCamera(0.2f, 0.2f);
        foreach (var burst in bursts)
        {
            var particles = Effects.PlayParticles(at.WorldPosition, burst, 1.5f * at.Scale.X);
            (particles.Layer, particles.DrawOrder) = (Engine.Layer.Windows, 50);
        }
    }

    /// <summary>By itself, a button has come to mean something else. Nobody pays for that before he can have seen it.</summary>
    protected void OfferHasChanged() => (asked, knows) = (World.RealTime, false);

    /// <summary>Takes a press on a choice. Against unwanted purchases, the first press on a price needs half a second without any press before it: the player may still be clicking through a lesson.
    /// Once he has chosen something in this window, only the second press of a double click is ignored.</summary>
    internal void Take(Choice choice)
    {
        const double doubleClick = 0.25;
        if (!asking) return;
        if (choice is PriceButton { Price: not null })
        {
            if (knows && World.RealTime - asked < doubleClick) return;
            if (!knows && !World.Input.IsDeliberatePress(asked))
            {
                Sound.Play(SfxId.Chain, "tug");
                return;
            }
        }
        (asking, Chosen, knows) = (false, choice, true);
        choice.SinkIn();
    }
}
