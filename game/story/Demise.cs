namespace VellowMere;

/// A portrait's whole name is known, and it falls. What happens then depends on how many have fallen with it.
public partial class Demise : StoryScene
{
    static GameManager Game => GameManager.Current;

    const int BeforeAll = 15;

    readonly Hall hall;
    readonly Memories memories;

    public Demise()
    {
        hall = Add(new Hall());
        memories = Add(new Memories(hall.Wall, Fallen));
    }

    /// The one of the last battle.
    PortraitFigure Fallen => hall.Beaten;
    /// The first that still stands.
    PortraitFigure Living => hall.Portraits.First(portrait => Game.ProSv.PortStat[(int)portrait.Who] == 0);

    /// Both in the records; the last to fall is marked as such.
    public static void Count(PortraitId who)
    {
        Game.ProSv.Demise++;
        Game.ProSv.PortStat[(int)who] = Game.AllHaveFallen ? 2 : 1;
    }

    public override Steps Play()
    {
        if (Game.ProSv.PortStat[(int)Fallen.Who] != 0) yield break;     // the game was closed in the moment in which all had been told
        yield return hall.PortraitHall();
        if (Game.ProSv.Demise is < 0 or > 2)
        {
            World.Report($"{Game.ProSv.Demise} portraits have fallen, and another one.");
            yield break;
        }
        Count(Fallen.Who);
        yield return Start(Game.ProSv.Demise switch { 1 => FirstDemise(), 2 => SecondDemise(), _ => LastDemise() });
    }

    /// His fist comes up from where he stands, and the canvas breaks. Returns for how long the splinters fly.
    float Strike()
    {
        var side = Fallen.Who == PortraitId.Chris ? 1 : -1;
        var at = Fallen.WorldPlace - WorldPlace;
        var splinters = Add(new Particles(Bursts.PaintChips) { Place = at, Order = BeforeAll });
        Start(Effects.Shake(Fallen, Fallen.Place, 0.25f, 0.25f));
        Start(Fist(at, side));
        return splinters.Duration;
    }

    Steps Fist(Vector3 at, int side)
    {
        var where = at + new Vector3(1.9f * side, -1.85f, 0);
        var (flash, hole) = (Add(new Sprite("blow-flash", 7, 7) { Place = where, Turn = 10 * side, Order = BeforeAll }), Add(new Sprite("blow-hole", 7, 7) { Place = where, Turn = 10 * side, Order = BeforeAll }));
        var fist = Add(new Sprite("man-fist", 3.9f, 10.16f) { Turn = 19 * side, Order = BeforeAll });
        var (from, to) = (at + new Vector3(7 * side, -16, 0), at + new Vector3(3.9f * side, -7.15f, 0));
        for (var part = 0.25f; part <= 1; part += 0.25f)
        {
            fist.Place = Vector3.Lerp(from, to, part);
            yield return Step;
        }
        flash.Destroy();
        yield return Seconds(0.3);
        Start(Effects.FadeAway(hole, 0.15f));
        yield return Start(Effects.StraightMoveElastic(fist, WorldPlace + from, 0.2f));
        fist.Destroy();
    }
}
