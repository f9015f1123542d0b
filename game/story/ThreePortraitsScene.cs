/*
 * Builds the hall with three portraits stacked in one place, two of them hidden, then plays a talk
 * in which these two slide out to the sides and all three stare at the hero. The arrays portraits
 * and gazes are matched by index, so both must keep the order lady, old, knight. Play starts some
 * effects without waiting and relies on its later pauses to cover them; StareAtHero runs beside it
 * in that way.
 */
namespace VellowMere;

/// <summary>The scene after the second victory: two more portraits appear, and one of the three has the hero's memory.</summary>
public class ThreePortraitsScene : StoryScene
{
    const float EyesY = 3.6f;
    static readonly Colour dimmedColour = new(0.45f, 0.45f, 0.45f);

    readonly HallWall wall = new();
    readonly ScreenCover darkOverlay = new(0);
    readonly PortraitFigure[] portraits = [.. Enum.GetValues<PortraitId>().Select(who =>
        new PortraitFigure(who) { Position = HallWall.PortraitPositions[1] })];
    readonly Sprite[] gazes = [CreateGaze("lady"), CreateGaze("old"), CreateGaze("knight")];
    readonly HeroFromBehind hero = new();

    public ThreePortraitsScene()
    {
        Add(wall);
        Add(darkOverlay);
        foreach (var portrait in portraits.Reverse()) Add(new Node { Children = { portrait } });  // the parent also moves the name plate
        foreach (var other in portraits[1..]) other.Parent!.IsHidden = true;  // or their frames would show when the lady comes forward
        AddAll([.. gazes, hero, new ScreenCover { DrawOrder = 50, FadesOut = true }]);
    }

    /// <summary>
    /// The pivot is raised by EyesY and the sprite is moved up by the same distance, so a picture
    /// as tall as the viewport stays in place while it opens vertically from eye level. With a
    /// height of 18, the pivot would be 0.5 + 3.6 / 18 = 0.7. The Y scale of 0 keeps it shut until
    /// StareAtHero opens it.
    /// </summary>
    static Sprite CreateGaze(string pictureName) =>
        new($"gaze-{pictureName}") { Pivot = new(0.5f, 0.5f + EyesY / Viewport.Height), Y = EyesY, Scale = new(1, 0) };

    public override Steps Play()
    {
        var (lady, old, knight) = (portraits[0], portraits[1], portraits[2]);
        SoundManager.PlayBgm(BgmId.Intro);
        lady.DevilLightOnOff(true);
        old.DevilLightOnOff(false);
        knight.DevilLightOnOff(false);
        foreach (var portrait in portraits) VictoryReveal.ShowPortraitName(portrait);
        ShowEarnedFragments();
        yield return Seconds(1);
        yield return Say(Texts.StopPlayingWithMe);
        yield return Say(lady, Texts.WhyShouldIBut);
        yield return Say(Texts.WaitIDonT);
        yield return Say(lady, Texts.YeeesSomebodyHasKnown);
        yield return Seconds(1);
        old.Parent!.IsHidden = knight.Parent!.IsHidden = false;
        // Both moves cover 7.5 units with the same setting, so waiting for the knight's covers the
        // lady's too; old stays in the middle.
        Start(VisualEffect.StraightMoveElastic(lady.Parent!, lady.Parent!.WorldPosition + new Vector2(-7.5f, 0), 0.1f));
        yield return Start(VisualEffect.StraightMoveElastic(knight.Parent!, knight.Parent!.WorldPosition + new Vector2(7.5f, 0), 0.1f));
        yield return Seconds(1);
        hero.RiseInCentre();
        yield return Start(ShowQuestionMarks(portraits));
        old.DevilLightOnOff(true);
        knight.DevilLightOnOff(true);
        // Not waited for: its beams start at 0, 0.2 and 0.4 seconds, inside the pause that
        // follows.
        Start(StareAtHero());
        yield return Seconds(1);                                // time to see the three beams meet, before the hero's speech covers them
        hero.Sink();
        yield return Say(Texts.Holy);
        // Her tint and beam are lifted only while she speaks; both are put back right after.
        lady.Tint = Colour.White;
        gazes[0].IsHidden = true;
        yield return Say(lady, Texts.OneVictoryOneAnswer);
        gazes[0].IsHidden = false;
        lady.Tint = dimmedColour;
        hero.RiseInCentre();
        yield return Seconds(1);
        SoundManager.FadeMusicTo(1);
        foreach (var portrait in portraits) portrait.DevilLightOnOff(false);
    }

    Steps StareAtHero()
    {
        wall.CandleBrightness = 0;
        SoundManager.FadeMusicTo(0.3f);
        Start(VisualEffect.ChangeAlphaElastic(darkOverlay, 0, 0.6f, 0.2f));
        foreach (var portrait in portraits) Start(VisualEffect.ChangeColorElastic(portrait, Colour.White, dimmedColour, 0.2f));
        foreach (var (portrait, gaze) in portraits.Zip(gazes))
        {
            SoundManager.PlaySound(SfxId.Strange, portrait.PictureName, 0.6);  // the sound of its special attacks
            Start(VisualEffect.ChangeYScale(gaze, 0, 1, 0.1f));
            yield return Seconds(0.2);
        }
    }
}
