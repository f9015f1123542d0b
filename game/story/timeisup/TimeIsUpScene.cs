/*
 * Runs the whole ending from Play, which waits for each part before it starts the next: verdict in
 * the flooded hall, "Game Over" card, meeting with the stranger, results. RunEnd.EndRun comes
 * first and returns the lost progress, which travels through MeetStranger to OfferProgressRestore.
 * The drop of the card is moved to this scene and outlives the card, as the meeting and the letter
 * both use it. The cover (30) is black at each change of scenery; the card (20) lies below it, the
 * results (31) above.
 */
namespace VellowMere;

/// <summary>The scene at the end of a lost run: a portrait mocks the hero, then a stranger offers him his progress back.</summary>
public class TimeIsUpScene : StoryScene
{
    /// <summary>Number of fallen portraits. Stored, because <see cref="RunEnd.EndRun"/> changes it.</summary>
    readonly int fallenCount = Game.ProSv.Demise;
    /// <summary>
    /// Created before Play calls EndRun, since its constructor picks the speaker from the progress
    /// that EndRun changes.
    /// </summary>
    readonly FloodedHall hall = new();
    readonly ScreenCover cover = new(0) { DrawOrder = 30 };

    public TimeIsUpScene()
    {
        Add(hall);
        Add(cover);
    }

    protected override bool InGameOver => true;
    protected override void OnPageShown()
    {
        // Pages are also spoken by the lake, after Play has destroyed the hall; without the check
        // they would raise water that is gone.
        if (hall.IsAlive) hall.RaiseWater();
    }

    public override Steps Play()
    {
        var lostProgress = RunEnd.EndRun();                     // saved first: the run is over even if the game is closed from here on
        // Runs alongside the two sound fades. Waiting for it afterwards makes sure that the view
        // is black when the hall is flooded.
        var fadeOut = Start(VisualEffect.ChangeAlphaElastic(cover, 0, 1, 0.05f));
        yield return SoundManager.FadeOutMusic();
        yield return SoundManager.FadeOutSounds();
        yield return fadeOut;
        hall.Flood();
        SoundManager.PlaySound(SfxId.Strange);
        yield return Start(VisualEffect.ChangeAlphaElastic(cover, 1, 0, 0.05f));
        yield return Start(ShowVerdict());
        yield return Seconds(1);
        var gameOver = Add(new GameOverCard { DrawOrder = 20 });
        yield return gameOver.FadeIn();
        yield return Seconds(1);
        yield return gameOver.FadeToBlack();
        hall.Destroy();
        yield return Start(MeetStranger(gameOver, lostProgress));
        yield return Start(Add(new RunResults { DrawOrder = 31 }).Play());
    }

    Steps ShowVerdict()
    {
        // Chosen by the stored count: 1 gives the first set, 2 the second, 3 the last. The speaker
        // in FloodedHall is chosen by the same limits, so change both together.
        var (verdict, answer, farewell) = fallenCount switch
        {
            < 2 => (Texts.TimeIsUpYou, Texts.ItWasYouI, Texts.TooLate),
            2 => (Texts.TimeIsUpSo, Texts.NoNoNoNo2, Texts.EnjoyTheRestOf2),
            _ => (Texts.TimeIsUpYour, Texts.ThisIsUnfairI, Texts.EnjoyTheRestOf),
        };
        yield return Say(hall.Speaker, verdict);
        yield return Start(HeroAnswers(hall.Hero, answer));
        yield return Say(hall.Speaker, farewell);
    }

    Steps HeroAnswers(HeroInWater hero, string[] texts)
    {
        // Not awaited, like FadeIn below, so the hero's first page appears while his figure in the
        // water is still fading.
        hero.FadeOut();
        yield return Say(texts);
        hero.FadeIn();
    }

    Steps MeetStranger(GameOverCard gameOver, LocalSaveProg lostProgress)
    {
        var drop = gameOver.Drop;
        var meeting = Add(new StrangerMeeting(drop));
        // Has to be black before the card goes, because the card's own dark overlay is destroyed
        // with it.
        cover.Alpha = 1;
        drop.Reparent(this);
        // Above the cover, so the drop alone stays visible on the black and seems to carry on from
        // the card.
        drop.DrawOrder = 40;
        gameOver.Destroy();
        Start(VisualEffect.StraightMoveElasticLocal(drop, StrangerMeeting.DropPosition, 0.06f, 0.02f));
        // Scales by the ratio of the widths: 1.75 / 2.3 is about 0.76 of the drop's size on the
        // card.
        Start(VisualEffect.ChangeScaleElastic(drop, 1, StrangerMeeting.DropWidth / drop.Width, 0.06f));
        Start(VisualEffect.ChangeAlphaElastic(cover, 1, 0, 0.05f));
        yield return Seconds(1);
        yield return StrangerSays(meeting, Texts.Wait);
        yield return Start(HeroAnswers(meeting.Hero, Texts.ArghWhatTheWho));
        yield return StrangerSays(meeting, Texts.WellWellWellIt);
        yield return Start(HeroAnswers(meeting.Hero, Texts.WhatAreYouTalking2));
        meeting.Hero.Sink();
        yield return Seconds(1);
        yield return Start(OfferProgressRestore(drop, lostProgress));

        yield return PlayThunder();
        // Two flashes of 0.1 s with 0.1 s of night between them. The stranger is there in the
        // first; in the second just his hat is left, and black follows.
        meeting.ShowLightning(isOn: true, isStrangerGone: false);
        yield return Seconds(0.1);
        meeting.ShowLightning(isOn: false, isStrangerGone: false);
        yield return Seconds(0.1);
        meeting.ShowLightning(isOn: true, isStrangerGone: true);
        yield return Seconds(0.1);
        meeting.Destroy();
        cover.Alpha = 1;
    }

    Coroutine StrangerSays(StrangerMeeting meeting, string[] texts) =>
        Add(new SpeakingPort { InGameOver = true, BalloonPosition = new(1.4f, 4.9f), TailLength = 1.5f }).SpeakingModeOn(meeting.Stranger, texts);

    /// <summary>Offers in a letter to restore the lost progress for blue fragments. If the player accepts, the stranger's red drop becomes its seal.</summary>
    Steps OfferProgressRestore(Sprite drop, LocalSaveProg lostProgress)
    {
        var yes = Game.MonSv.BlueFrag >= RunEnd.RestorePrice ? Texts.Continue : "";
        var letter = Add(new MsgBox(RunEnd.RestoreQuestion, yes, Texts.NoThanks, escapeAnswer: 1) { PlaysOpenSound = true, IsYesGuarded = true });
        letter.Paper.Picture = "box-stranger";
        yield return letter.Ask();
        // Forgotten for yes and no alike, once the letter is answered. The restoration below works
        // from lostProgress instead.
        Game.LostRun = null;
        if (letter.IsConfirmed)
        {
            RunEnd.RestoreProgress(lostProgress);
            (drop.Layer, drop.DrawOrder) = (Engine.Layer.Windows, 90);
            // Converts a point on the paper to world coordinates, which the drop needs because it
            // is not a child of the letter.
            var seal = Vector2.Transform(new(0, 4.78f), letter.Paper.GetWorldMatrix());
            Start(VisualEffect.ChangeScaleElastic(drop, drop.Scale.X, 0.3f, 0.1f));
            Start(VisualEffect.StraightMoveElastic(drop, seal, 0.12f));
            yield return Seconds(0.6);
            SoundManager.PlaySound(SfxId.Magical, "won");
            // The paper changes its picture in the same step in which the drop is hidden, so that
            // one replaces the other without a gap.
            letter.Paper.Picture = "box";
            drop.IsHidden = true;
            yield return Seconds(0.5);
        }
        else Start(DropIntoWater(drop));
        yield return letter.Close();
    }

    /// <summary>
    /// Falls while the letter closes, as the caller does not wait. Once the drop is destroyed,
    /// StrangerMeeting hides its glow.
    /// </summary>
    Steps DropIntoWater(Sprite drop)
    {
        yield return Start(VisualEffect.Fall(drop, -5));
        SoundManager.PlaySound(SfxId.HeartBeat);
        drop.Destroy();
    }
}
