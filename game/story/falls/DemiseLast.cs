namespace VellowMere;

/// <summary>The last does not fall. It takes the other two into itself, and wakes.</summary>
public partial class Demise
{
    readonly Cover cover = new() { IsHidden = true };
    readonly LightBox flash = new() { IsHidden = true };
    readonly List<Sprite> remains = [];
    readonly ManFromBehind man = new();
    readonly Label centerText = new() { TextColour = Palette.Parchment, LineHeight = 1.1f, DrawOrder = 6 };

    Steps LastDemise()
    {
        Add(new Node { X = -8.6f, DrawOrder = 2, Children = { man } });
        Add(new Node { DrawOrder = BeforeAll, Children = { cover, flash, centerText } });
        SoundManager.FadeOutMusic();
        yield return Say(Texts.AtLastIMade);
        SoundManager.PlayBgm(BgmId.Scary);
        yield return Seconds(1);
        CameraShake.ShakeCamera(9.5f, 0.3f);
        Manor.Clock.IsHeard = true;
        yield return Say(Texts.WaitThatTimerStill, seconds: 2);
        memories.HangOnWall();
        memories.WordsRace();
        yield return Seconds(2);
        yield return memories.FoldHall(0.1f);
        memories.LaunchMemories();
        yield return Seconds(1.5);
        SoundManager.FadeOutMusic();
        yield return Seconds(0.5);
        memories.PicturesStop();
        memories.WordsStop();
        SoundManager.PlaySound(SfxId.Spin, "stop");
        yield return flash.Light(0.1);
        yield return Seconds(3);
        yield return memories.UnfoldHall();
        yield return Seconds(2);
        yield return Say(Texts.NowWhat);
        yield return Seconds(1);
        yield return Say(Fallen, Texts.YouFinallyFoundOut);
        yield return Say(Texts.IAlreadyManagedTo);
        yield return Say(Fallen, Texts.AsYouSayThis);
        yield return TakeIn();
        Manor.Clock.DrawOrder = 20;                                 // it alone goes on
        SoundManager.PlaySound(SfxId.Explosion);
        yield return flash.Light(0.1);
        cover.IsHidden = false;
        yield return Seconds(0.12);
        yield return flash.Light(0.12);
        yield return Seconds(1.02);
        Start(Heartbeats(8, 1, () => Start(VisualEffect.Shake(centerText, Vector3.Zero, 0.3f, 0.15f))));
        yield return Seconds(1);
        centerText.Text = Texts.YouReallyThinkIt;
        centerText.ShrinkToFit(2.1f, 22, 4.2f);
        Start(VisualEffect.ChangeScale(centerText, 1.1f, 0.05f));
        Start(VisualEffect.ChangeColorElastic(cover, Palette.Ink, Palette.Parchment, 0.05f));
        yield return Start(VisualEffect.ChangeTextColorElastic(centerText, Palette.Parchment, DarkRed, 0.02f));
        var risen = Awaken();
        yield return Start(VisualEffect.ChangeTextColorElastic(centerText, DarkRed, Palette.Parchment, 0.02f));
        centerText.Text = "";
        (Manor.Clock.DrawOrder, Manor.Clock.IsHeard, Manor.Instruments.IsHidden) = (0, false, true);      // nothing hangs before its face
        yield return Seconds(1);
        Start(VisualEffect.ChangeScale(risen, 1, 0.8f / 0.6f));
        Start(WallWakes());
        yield return Start(VisualEffect.ChangeAlphaElastic(cover, 1, 0, 0.02f));
        Manor.Instruments.IsHidden = false;
        Start(VisualEffect.ChangeAlphaOfWhole(Manor.Instruments, 0, 1, 0.1f));
        man.Rise();
        yield return Seconds(1);
        yield return Start(QuestionMarks(Fallen));
        yield return Seconds(1);
        man.Sink();
        yield return Say(Texts.WhoWhatAreYou);
        Start(Twitch());
        yield return Say(Fallen, Texts.EllipsisLastDemise);
        foreach (var hanging in remains) Start(VisualEffect.ChangeYScale(hanging, 1, 0, 0.1f));
        LetterReveal.ShowPortraitName(Fallen);
        yield return Seconds(1);
    }

    PortraitFigure[] Others => [.. hall.Portraits.Where(portrait => portrait != Fallen)];

    /// <summary>The two that had fallen before glide into the last one, and it glows. Over when the second is there.</summary>
    Coroutine TakeIn()
    {
        SoundManager.PlaySound(SfxId.Mystic, pitch: 0.7);
        hall.Wall.Add(new ParticleEmitter(Bursts.Awakening) { Position = Fallen.Position });
        return Others.Select(other => Start(VisualEffect.StraightMoveElastic(other, Fallen.WorldPosition, 0.05f))).ToArray()[^1];
    }

    /// <summary>Behind the cover. It fills the picture, and what is left of the others hangs out of its frame.</summary>
    Node Awaken()
    {
        Fallen.Awake = true;
        foreach (var (other, side) in Others.Zip([-1, 1]))
        {
            remains.Add(Fallen.Add(new Sprite($"remains-{other.Person}", 1.57f, 2.36f) { Position = new(1.05f * side, -2.62f, 0), Pivot = new(0.5f, 1), Rotation = 3 * side, DrawOrder = -1 }));
            other.Destroy();
        }
        hall.Wall.Destroy();
        memories.Destroy();
        Add(new HallWall { StaysBehind = true });
        var risen = Add(new Node { Y = 4.2f, UniformScale = 4 / 0.6f, DrawOrder = 1 });
        risen.Add(Fallen).Position = new(0, -1.15f, 0);
        return risen;
    }

    /// <summary>What hangs out of its frame is not quite gone.</summary>
    Steps Twitch()
    {
        yield return Seconds(0.8);
        foreach (var hanging in remains) hanging.Rotation += 9;
        yield return Seconds(0.08);
        foreach (var hanging in remains) hanging.Rotation -= 14;
        yield return Seconds(0.1);
        foreach (var hanging in remains) hanging.Rotation += 5;
    }

    /// <summary>Its eyes open, from the edges to the middle: so far the everyday wall lies over them, panel by panel.</summary>
    Steps WallWakes()
    {
        var panels = new (float X, float Width)[] { (-13.6f, 4.8f), (13.6f, 4.8f), (-7.5f, 7.5f), (7.5f, 7.5f), (0, 7.5f) }.Select(panel =>
        {
            var paper = new Sprite("hall-wall", 32, 18) { X = -panel.X };
            Add(new Mask(panel.Width, 18) { X = panel.X, DrawOrder = -1, Children = { paper } });
            return paper;
        }).ToArray();
        yield return Seconds(1.5);
        foreach (var pair in panels.Chunk(2))
        {
            foreach (var paper in pair) Start(VisualEffect.FadeAway(paper, 0.05f));
            yield return Seconds(0.8);
        }
    }
}
