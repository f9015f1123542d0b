namespace VellowMere;

/// <summary>The scene in which a portrait falls, because the hero knows its whole name. The third one absorbs the others and awakens as the last opponent.</summary>
public partial class Demise : StoryScene
{
    readonly Hall hall;
    readonly MemoryEffect memories;

    public Demise()
    {
        hall = Add(new Hall());
        memories = Add(new MemoryEffect(hall.Wall, FallenPortrait));
    }

    PortraitFigure FallenPortrait => hall.BeatenPortrait;
    PortraitFigure FirstLivingPortrait =>
        hall.Portraits.First(portrait => Game.ProSv.PortStat[(int)portrait.PortraitId] == PortraitState.Standing);

    public override Steps Play()
    {
        // the fall was saved, but the end of this scene was not
        if (Game.ProSv.PortStat[(int)FallenPortrait.PortraitId] != PortraitState.Standing) yield break;
        yield return hall.PortraitHall();
        StageOutcomes.RecordFall(FallenPortrait.PortraitId);
        yield return Start(Game.ProSv.Demise switch { 1 => FirstDemise(), 2 => SecondDemise(), _ => LastDemise() });
    }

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
