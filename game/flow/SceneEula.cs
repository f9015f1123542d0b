/*
 * Puts the terms on a scroll and holds the caller's coroutine until the player accepts.
 * StartUpEULA arms both buttons and waits a frame at a time for one of them. Quitting runs
 * QuitGame and, if the game goes on, asks again; accepting saves the answer, plays the seal and
 * fades to the cover before the window goes.
 */
namespace VellowMere;

/// <summary>Shows the terms, to accept them or to quit.</summary>
public class SceneEula : Window
{
    const float FontSize = 0.43f;
    static readonly Vector2 handRestPosition = new(10.9f, -2.4f);

    readonly PaperScroll paper = new(Texts.Language == Texts.Korean ? 19 : 13, 6.5f, -5);
    readonly Sprite hand = new("terms-hand", 6.6f, 6.91f) { Position = handRestPosition, DrawOrder = 1 };
    readonly MsgBoxBtn acceptButton = new(Texts.Accept, 5, 1.15f) { Position = new(-2.9f, -7.15f) };
    readonly MsgBoxBtn quitButton = new(Texts.Quit, 5, 1.15f) { Position = new(2.9f, -7.15f) };

    public SceneEula()
    {
        AddAll(new PassageBackground(-12.2f), paper, hand, acceptButton, quitButton, new ScreenCover { DrawOrder = 3, FadesOut = true });
        foreach (var line in Consent.EulaText.Split('\n')) paper.AddText(line, FontSize, IsHeading(line) ? Palette.Wine : Palette.Ink);
        (FocusedButton, EscapeButton) = (acceptButton, quitButton);
    }

    /// <summary>
    /// The first line and lines that start with a digit are headings, so "2. Use" turns wine red.
    /// The empty check comes first because line[0] would throw on a blank line.
    /// </summary>
    static bool IsHeading(string line) => line != "" && (char.IsDigit(line[0]) || line == Consent.EulaText.Split('\n')[0]);

    protected override bool TryHandleKey(Key key) => paper.TryHandleKey(key);

    /// <summary>Waits until the player has accepted the terms.</summary>
    public Steps StartUpEULA()
    {
        yield return AcceptInput();
        for (var accepted = false; !accepted;)
        {
            var answered = false;
            acceptButton.Arm(() => answered = accepted = true);
            // Sets only answered, so accepted stays false and the loop comes round to arm both
            // buttons again.
            quitButton.Arm(() => answered = true);
            while (!answered) yield return Frame;
            (accepted ? quitButton : acceptButton).Arm(null);
            SoundManager.PlaySound(SfxId.Move);
            if (!accepted) yield return Start(QuitGame());
        }
        // Saved before the seal is shown, so closing the game during the animation does not bring
        // the same terms back. Consent compares this value with the current text's date.
        Game.EtcSv.EulaStr = Consent.EulaDate;
        Game.SaveLocalGameData(SaveSection.ALL);
        yield return Start(PlaySealing());
        yield return Start(VisualEffect.ChangeAlphaElastic(Add(new ScreenCover(0) { DrawOrder = 3 }), 0, 1, 0.1f));
        Destroy();
        yield return Seconds(1);
    }

    Steps QuitGame()
    {
        yield return Start(VisualEffect.StraightMoveElasticLocal(hand, handRestPosition with { X = 19 }, 0.2f));
        Game.Device.Quit();
        yield return Start(VisualEffect.StraightMoveElasticLocal(hand, handRestPosition, 0.1f));     // if the game goes on
    }

    Steps PlaySealing()
    {
        // A short jab: X goes from 10.9 to 10.5 and back, and the seal appears as the hand
        // withdraws.
        hand.X -= 0.4f;
        yield return Seconds(0.1);
        hand.X += 0.4f;
        var seal = Add(new Sprite("paper-seal", 1.9f, 1.74f) { Position = new(0, -5.75f), DrawOrder = 2 });
        SoundManager.PlaySound(SfxId.Bump);
        yield return Start(VisualEffect.ChangeScaleElastic(seal, 1.6f, 1, 0.3f));
        yield return Seconds(0.5);
    }
}
