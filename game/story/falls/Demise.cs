namespace VellowMere;

/// <summary>A portrait's whole name is known, and it falls. What happens then depends on how many have fallen with it.</summary>
public partial class Demise : StoryScene
{
    readonly Hall hall;
    readonly Memories memories;

    public Demise()
    {
        hall = Add(new Hall());
        memories = Add(new Memories(hall.Wall, FallenPortrait));
    }

    /// <summary>The one of the last battle.</summary>
    PortraitFigure FallenPortrait => hall.BeatenPortrait;
    /// <summary>The first that still stands.</summary>
    PortraitFigure FirstLivingPortrait => hall.Portraits.First(portrait => Game.ProSv.PortStat[(int)portrait.PortraitId] == PortraitState.Standing);

    /// <summary>The portrait beaten last is about to fall, and will not be fought again: only the third one rises.</summary>
    public static bool IsBeatenForGood => Game.GetLevelAfterOpening(Game.ProSv.PrevPort) == Thresholds.StartLvlDemise && Game.ProSv.Demise < Game.PortraitNum - 1;

    /// <summary>In the records.</summary>
    public static void RecordFall(PortraitId portraitId) => Game.ProSv.PortStat[(int)portraitId] = Game.ProSv.Demise == Game.PortraitNum - 1 ? PortraitState.Awakened : PortraitState.Fallen;

    public override Steps Play()
    {
        if (Game.ProSv.PortStat[(int)FallenPortrait.PortraitId] != PortraitState.Standing) yield break;     // the game was closed in the moment in which all had been told
        yield return hall.PortraitHall();
        RecordFall(FallenPortrait.PortraitId);
        yield return Start(Game.ProSv.Demise switch { 1 => FirstDemise(), 2 => SecondDemise(), _ => LastDemise() });
    }

    /// <summary>With his fist. What breaks does so when it lands; over when the splinters have flown.</summary>
    Coroutine Punch(Action? onHit = null) => Start(PunchSteps(onHit));

    Steps PunchSteps(Action? onHit)
    {
        var fist = Add(new Fist(FallenPortrait) { DrawOrder = OverlayDrawOrder });
        yield return fist.Punch();
        onHit?.Invoke();
        SoundManager.PlaySound(SfxId.Bump, "fist");
        Start(VisualEffect.Flash(FallenPortrait, 0.25f));
        Start(VisualEffect.Shake(FallenPortrait, FallenPortrait.Position, 0.25f, 0.25f));
        yield return Seconds(AddParticles(FallenPortrait.WorldPosition, Particles.PaintChips).TotalDuration);
        fist.Destroy();
    }
}
