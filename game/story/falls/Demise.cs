namespace VellowMere;

/// <summary>A portrait's whole name is known, and it falls. What happens then depends on how many have fallen with it.</summary>
public partial class Demise : StoryScene
{
    readonly Hall hall;
    readonly Memories memories;

    public Demise()
    {
        hall = Add(new Hall());
        memories = Add(new Memories(hall.Wall, Fallen));
    }

    /// <summary>The one of the last battle.</summary>
    PortraitFigure Fallen => hall.Beaten;
    /// <summary>The first that still stands.</summary>
    PortraitFigure FirstLivingPortrait => hall.Portraits.First(portrait => Game.ProSv.PortStat[(int)portrait.Who] == Fate.Stands);

    /// <summary>The portrait beaten last is about to fall, and will not be fought again: only the third one rises.</summary>
    public static bool IsForGood => Game.StageLevel(Game.ProSv.PrevPort) == Thresholds.StartLvlDemise && Game.ProSv.Demise < Game.PortraitNum - 1;

    /// <summary>In the records.</summary>
    public static void Count(PortraitId who) => Game.ProSv.PortStat[(int)who] = Game.ProSv.Demise == Game.PortraitNum - 1 ? Fate.Risen : Fate.Fallen;

    public override Steps Play()
    {
        if (Game.ProSv.PortStat[(int)Fallen.Who] != Fate.Stands) yield break;     // the game was closed in the moment in which all had been told
        yield return hall.PortraitHall();
        Count(Fallen.Who);
        yield return Start(Game.ProSv.Demise switch { 1 => FirstDemise(), 2 => SecondDemise(), _ => LastDemise() });
    }

    /// <summary>With his fist. What breaks does so when it lands; over when the splinters have flown.</summary>
    Coroutine Strike(Action? breaks = null) => Start(Striking(breaks));

    Steps Striking(Action? breaks)
    {
        var fist = Add(new Fist(Fallen) { DrawOrder = BeforeAll });
        yield return fist.Strike();
        breaks?.Invoke();
        SoundManager.PlaySound(SfxId.Bump, "fist");
        Start(VisualEffect.Flash(Fallen, 0.25f));
        Start(VisualEffect.Shake(Fallen, Fallen.Position, 0.25f, 0.25f));
        yield return Seconds(Burst(Fallen.WorldPosition, Bursts.PaintChips).TotalDuration);
        fist.Destroy();
    }
}
