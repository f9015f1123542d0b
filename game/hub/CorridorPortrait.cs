namespace VellowMere;

/// <summary>One of those who wait in the corridor to be fought. Light falls on the one that has the mark, and it comes a little nearer.</summary>
public class CorridorPortrait : Node, IChoice
{
    const float Nearer = 0.06f;

    readonly Sprite spot = new("hall-spot", 9.6f, 12) { Y = -1.45f, Alpha = 0 };
    readonly Node hung = new();
    readonly HallPlate plate;
    readonly HallWall wall;
    readonly Action<CorridorPortrait> pressed;
    bool looksOn = true;
    double waitsSince;

    public CorridorPortrait(PortraitId who, HallWall wall, Action<CorridorPortrait> pressed)
    {
        (this.wall, this.pressed) = (wall, pressed);
        Face = new(who);
        Face.DevilLightOnOff(true);
        Face.LookAsRecorded();
        plate = new(who) { Y = -HallPlate.Below };
        HitArea = new(PortraitFigure.HungWidth, 7.5f, 0, -0.75f);
        Pressed = Press;
        Add(spot);
        Add(hung);
        hung.Add(Face);
        hung.Add(plate);
    }

    public PortraitFigure Face { get; }
    public PortraitId Who => Face.Who;

    /// <summary>The corridor waits for a choice.</summary>
    public bool Waits { private get; set { (field, waitsSince) = (value, World.RealTime); looksOn |= value; } }

    public bool IsOffered => Waits && !Face.Fallen;
    public bool IsMarked { private get; set { field = value; plate.Chosen = value; } }

    /// <summary>Who hurries through a story still presses on when it is over, and wants to fight nobody by that. After a second he has seen who is there.</summary>
    public void Press()
    {
        if (!IsOffered || World.Input.IsAccidentalPress(waitsSince)) return;
        looksOn = false;
        pressed(this);
    }

    protected override void OnCreated() => RepeatEvery(Step, Live);

    void Live()
    {
        if (looksOn && !Face.Fallen) LookOn();
        var light = spot.Alpha + ((IsMarked ? 1 : 0) - spot.Alpha) * 0.15f;
        spot.Alpha = light < 0.01f ? 0 : light;
        hung.UniformScale = 1 + Nearer * spot.Alpha;
    }

    /// <summary>Its eyes smoulder, never in step with the others', until it has the light. Who is quick sees in the lightning what it thinks of him; in the last hour it grins openly.</summary>
    void LookOn()
    {
        var glow = MathF.Max(spot.Alpha, 0.4f + 0.25f * FastMath.Sin((float)World.Time * 1.1f + 2 * (int)Who));
        Face.EyeLight += (glow - Face.EyeLight) * 0.1f;
        Face.Mood = TimeLimit.IsLastHour || wall.Lightens ? Mood.Mocking : Mood.Neutral;
    }
}
