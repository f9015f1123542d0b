/*
 * Runs the last fall as one long coroutine, LastDemise, which waits for speeches, pauses and
 * effects in turn. The memory effect first shrinks and restores the hall; then AbsorbOthers draws
 * the other portraits into the fallen one. Behind the cover, AwakenPortrait replaces the hall with
 * a giant portrait on a new wall, which AwakenWall later uncovers. AwakenPortrait also fills
 * otherRemains, so it has to run before TwitchRemains and the closing steps that animate them.
 */
namespace VellowMere;

/// <summary>This part plays the fall of the third portrait: it absorbs the other two and awakens with its true face.</summary>
public partial class Demise
{
    readonly ScreenCover cover = new() { IsHidden = true };
    readonly LightBox flash = new() { IsHidden = true };
    readonly List<Sprite> otherRemains = [];
    readonly HeroFromBehind hero = new();
    readonly Label centerText = new() { TextColour = Palette.Parchment, LineHeight = 1.1f, DrawOrder = 6 };

    Steps LastDemise()
    {
        Add(new Node { X = -8.6f, DrawOrder = 2, Children = { hero } });
        Add(new Node { DrawOrder = OverlayDrawOrder, Children = { cover, flash, centerText } });
        SoundManager.FadeOutMusic();
        yield return Say(Texts.AtLastIMade);
        SoundManager.PlayBgm(BgmId.Scary);
        yield return Seconds(1);
        CameraShake.ShakeCamera(9.5f, 0.3f);
        Manor.TimeLimit.IsTicking = true;
        yield return Say(Texts.WaitThatTimerStill, seconds: 2);
        // This must come before ShrinkHall, which scales only the wall: whatever is not attached
        // by then would stay at full size.
        memories.AttachHallToWall();
        memories.StartScrollingText();
        yield return Seconds(2);
        yield return memories.ShrinkHall(0.1f);
        memories.LaunchMemories();
        yield return Seconds(1.5);
        SoundManager.FadeOutMusic();
        yield return Seconds(0.5);
        memories.HidePictures();
        memories.EndMemories();
        SoundManager.PlaySound(SfxId.Spin, "stop");
        yield return flash.PlayFlash(0.1);
        yield return Seconds(3);
        yield return memories.RestoreHall();
        yield return Seconds(2);
        // As the first speech in the restored hall, this also ends ShowHero in the memories. That
        // loop sets the Hud's visibility at every step and would undo the hiding further down.
        yield return Say(Texts.NowWhat);
        yield return Seconds(1);
        yield return Say(FallenPortrait, Texts.YouFinallyFoundOut);
        yield return Say(Texts.IAlreadyManagedTo);
        yield return Say(FallenPortrait, Texts.AsYouSayThis);
        yield return AbsorbOthers();
        Manor.TimeLimit.DrawOrder = 20;                         // only the clock stays visible
        SoundManager.PlaySound(SfxId.Explosion);
        yield return flash.PlayFlash(0.1);
        cover.IsHidden = false;
        yield return Seconds(0.12);
        yield return flash.PlayFlash(0.12);
        yield return Seconds(1.02);
        Start(PlayHeartbeats(8, 1, () => Start(VisualEffect.Shake(centerText, Vector2.Zero, 0.3f, 0.15f))));
        yield return Seconds(1);
        centerText.Text = Texts.YouReallyThinkIt;
        centerText.ShrinkToFit(2.1f, 22, 4.2f);
        Start(VisualEffect.ChangeScale(centerText, 1.1f, 0.05f));
        Start(VisualEffect.ChangeColorElastic(cover, Palette.Ink, Palette.Parchment, 0.05f));
        yield return Start(VisualEffect.ChangeTextColorElastic(centerText, Palette.Parchment, DarkRed, 0.02f));
        var risen = AwakenPortrait();
        // The cover has turned to parchment too, so the text melts into it and can then be emptied
        // without a visible jump.
        yield return Start(VisualEffect.ChangeTextColorElastic(centerText, DarkRed, Palette.Parchment, 0.02f));
        centerText.Text = "";
        // nothing may cover the close-up of the face
        Manor.TimeLimit.DrawOrder = 0;
        Manor.TimeLimit.IsTicking = false;
        Manor.Hud.IsHidden = true;
        yield return Seconds(1);
        Start(VisualEffect.ChangeScale(risen, 1, 0.8f / 0.6f));
        Start(AwakenWall());
        yield return Start(VisualEffect.ChangeAlphaElastic(cover, 1, 0, 0.02f));
        Manor.Hud.IsHidden = false;
        Start(VisualEffect.ChangeSubtreeAlpha(Manor.Hud, 0, 1, 0.1f));
        hero.RiseInCentre();
        yield return Seconds(1);
        yield return Start(ShowQuestionMarks(FallenPortrait));
        yield return Seconds(1);
        hero.Sink();
        yield return Say(Texts.WhoWhatAreYou);
        Start(TwitchRemains());
        yield return Say(FallenPortrait, Texts.EllipsisLastDemise);
        foreach (var hanging in otherRemains) Start(VisualEffect.ChangeYScale(hanging, 1, 0, 0.1f));
        VictoryReveal.ShowPortraitName(FallenPortrait);
        yield return Seconds(1);
    }

    /// <summary>
    /// Builds a new array at each call, so AwakenPortrait can destroy portraits while it loops. Two
    /// are expected: with none, [^1] in AbsorbOthers throws, and Zip in AwakenPortrait would skip a
    /// third.
    /// </summary>
    PortraitFigure[] OtherPortraits => [.. hall.Portraits.Where(portrait => portrait != FallenPortrait)];

    Coroutine AbsorbOthers()
    {
        SoundManager.PlaySound(SfxId.Mystic, pitch: 0.7);
        hall.Wall.Add(new ParticleEmitter(Particles.AwakeningEmbers) { Position = FallenPortrait.Position });
        // The moves start together and at the same rate, so it is enough for the caller to wait
        // for the last one.
        return OtherPortraits.Select(other => Start(VisualEffect.StraightMoveElastic(other, FallenPortrait.WorldPosition, 0.05f))).ToArray()[^1];
    }

    /// <summary>Shows the portrait's true face so large that it fills the view. Returns the enlarged node.</summary>
    Node AwakenPortrait()
    {
        FallenPortrait.IsAwakened = true;
        foreach (var (other, side) in OtherPortraits.Zip([-1, 1]))
        {
            var remains = new Sprite($"remains-{other.PictureName}", 1.57f, 2.36f)
            {
                Position = new(1.05f * side, -2.62f),
                Pivot = new(0.5f, 1),
                Rotation = 3 * side,
                DrawOrder = -1,
            };
            otherRemains.Add(FallenPortrait.Add(remains));
            other.Destroy();
        }
        // The fallen portrait survives this because AttachHallToWall left it out when it moved the
        // rest of the hall onto the wall.
        hall.Wall.Destroy();
        memories.Destroy();
        Add(new HallWall { IsLightningBehindPortraits = true });
        // The scale of about 6.7 multiplies the portrait's offset as well: -1.15 becomes about
        // -7.7, so the portrait starts near y = -3.5 instead of 3.05.
        var risen = Add(new Node { Y = 4.2f, UniformScale = 4 / 0.6f, DrawOrder = 1 });
        risen.Add(FallenPortrait).Position = new(0, -1.15f);
        return risen;
    }

    Steps TwitchRemains()
    {
        yield return Seconds(0.8);
        // The three turns add up to zero, so the remains end at their old angle: the one at 3 goes
        // to 12, -2 and back to 3.
        foreach (var hanging in otherRemains) hanging.Rotation += 9;
        yield return Seconds(0.08);
        foreach (var hanging in otherRemains) hanging.Rotation -= 14;
        yield return Seconds(0.1);
        foreach (var hanging in otherRemains) hanging.Rotation += 5;
    }

    /// <summary>Fades out the everyday wall, from the sides to the middle. Behind it is a wall full of eyes.</summary>
    Steps AwakenWall()
    {
        (float X, float Width)[] panels = [(-13.6f, 4.8f), (13.6f, 4.8f), (-7.5f, 7.5f), (7.5f, 7.5f), (0, 7.5f)];
        // Each paper is shifted back by its mask's x, so the slices together show one picture 32
        // wide. The outer panels reach from 11.2 to 16 on each side, the next from 3.75 to 11.25.
        // ToArray creates them now; a lazy Select would wait until after the pause.
        var papers = panels.Select(panel =>
        {
            var paper = new Sprite("hall-wall", 32, 18) { X = -panel.X };
            Add(new Mask(panel.Width, 18) { X = panel.X, DrawOrder = -1, Children = { paper } });
            return paper;
        }).ToArray();
        yield return Seconds(1.5);
        // The order of the panels matters here: Chunk(2) yields the outer pair, the inner pair and
        // then the middle one alone.
        foreach (var pair in papers.Chunk(2))
        {
            foreach (var paper in pair) Start(VisualEffect.FadeOutAndDestroy(paper, 0.05f));
            yield return Seconds(0.8);
        }
    }
}
