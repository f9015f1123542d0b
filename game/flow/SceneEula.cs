namespace VellowMere;

/// <summary>The terms, a paper that somebody else holds the pen for. It is left by accepting, or by leaving the game.</summary>
public class SceneEula : Window
{
    const float Letters = 0.43f;
    static readonly Vector3 handWaits = new(10.9f, -2.4f, 0);

    readonly PaperScroll paper = new(Texts.Language == Texts.Korean ? 19 : 13, 6.5f, -5);
    readonly Sprite hand = new("terms-hand", 6.6f, 6.91f) { Position = handWaits, DrawOrder = 1 };
    readonly MsgBoxBtn accept = new(Texts.Accept, 5, 1.15f) { Position = new(-2.9f, -7.15f, 0) };
    readonly MsgBoxBtn quit = new(Texts.Quit, 5, 1.15f) { Position = new(2.9f, -7.15f, 0) };

    public SceneEula()
    {
        AddAll(new Passage(-12.2f), paper, hand, accept, quit, new Cover { DrawOrder = 3, Lifts = true });
        foreach (var line in Consent.ConsentText.Split('\n')) paper.Write(line, Letters, IsHeading(line) ? Palette.Wine : Palette.Ink);
        (FocusedButton, EscapeButton) = (accept, quit);
    }

    static bool IsHeading(string line) => line != "" && (char.IsDigit(line[0]) || line == Consent.ConsentText.Split('\n')[0]);

    protected override bool HandleKey(Key key) => paper.Take(key);

    public Steps StartUpEULA()
    {
        yield return AcceptInput();
        for (var accepted = false; !accepted;)
        {
            var answered = false;
            accept.Arm(() => answered = accepted = true);
            quit.Arm(() => answered = true);
            while (!answered) yield return Frame;
            (accepted ? quit : accept).Arm(null);
            SoundManager.PlaySound(SfxId.Move);
            if (!accepted) yield return Start(Leave());
        }
        Game.EtcSv.EulaStr = Consent.ConsentDate;
        Game.SaveLocalGameData(SaveSection.ALL);
        yield return Start(Seal());
        yield return Start(VisualEffect.ChangeAlphaElastic(Add(new Cover(0) { DrawOrder = 3 }), 0, 1, 0.1f));
        Destroy();
        yield return Seconds(1);
    }

    /// <summary>The pen is withdrawn. Should the game stay open, it comes back.</summary>
    Steps Leave()
    {
        yield return Start(VisualEffect.StraightMoveElasticLocal(hand, handWaits with { X = 19 }, 0.2f));
        Game.Device.Quit();
        yield return Start(VisualEffect.StraightMoveElasticLocal(hand, handWaits, 0.1f));
    }

    Steps Seal()
    {
        hand.X -= 0.4f;
        yield return Seconds(0.1);
        hand.X += 0.4f;
        var seal = Add(new Sprite("paper-seal", 1.9f, 1.74f) { Position = new(0, -5.75f, 0), DrawOrder = 2 });
        SoundManager.PlaySound(SfxId.Bump);
        yield return Start(VisualEffect.ChangeScaleElastic(seal, 1.6f, 1, 0.3f));
        yield return Seconds(0.5);
    }
}
