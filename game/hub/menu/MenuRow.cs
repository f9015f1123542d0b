namespace VellowMere;

/// <summary>A line of the bell board: its bell, a sign and what it says; a switch has a window behind which the light is on or off.
/// What says nothing is not there.</summary>
public class MenuRow : Node, IChoice
{
    const float Width = 9, Height = 1;

    readonly Func<string> text;
    readonly Action<MenuRow> press;
    readonly double pitch;
    readonly Sprite plate = new("menu-row", Width, Height), sign, light = new("menu-on", 0.84f, 0.84f) { X = 3.52f };
    readonly Label label = new() { X = -2.95f, Align = Align.Left };
    readonly Sprite bell = new("menu-bell", 1.42f, 1.34f) { Pivot = new(84 / 144f, 96 / 136f), Position = new(-5.38f, 0.256f, 0) };
    Coroutine? ringing, answering;
    string? answer;
    bool marked;

    public MenuRow(string sign, float height, int note, Func<string> text, Action<MenuRow> press)
    {
        (this.text, this.press, pitch) = (text, press, Math.Pow(2, note / 12.0));
        Position = new(-7.1f, height, 0);
        HitArea = new(Width, Height);
        Pressed = Press;
        Add(new Sprite("menu-spring", 1.42f, 1.34f) { Position = new(-5.5f, -0.02f, 0) });
        Add(bell);
        Add(plate);
        Add(this.sign = new($"sign-{sign}", 0.66f, 0.66f) { X = -3.62f });
        Add(label);
        Add(light);
    }

    /// <summary>Of a switch.</summary>
    public Func<bool>? IsOn { get; init; }
    public Func<bool> Offered { get; init; } = () => true;

    public bool IsOffered => text() != "" && Offered();
    public bool IsMarked { set => marked = value; }

    public void Press()
    {
        if (!IsOffered)
        {
            Sound.Play(SfxId.Chain, "tug");
            return;
        }
        press(this);
        Sound.ObeySwitches();
        Game.SaveLocalGameData(SaveSection.MENU);
        Sound.Play(SfxId.Move, "note", pitch: pitch);
        Restart(ref ringing, Ring());
    }

    /// <summary>In place of its words, for a moment.</summary>
    public void Answer(string words) => Restart(ref answering, Answering(words));

    Steps Answering(string words)
    {
        answer = words;
        yield return RealSeconds(2);
        answer = null;
    }

    /// <summary>Whatever changes, also without a press, is seen at once.</summary>
    protected override void OnCreated() => RepeatEvery(Frame, Paint);

    void Paint()
    {
        IsHidden = text() == "";
        var offered = IsOffered;
        plate.Picture = !offered ? "menu-row-off" : marked ? "menu-row-chosen" : "menu-row";
        label.TextColour = !offered ? Palette.Straw : marked ? Palette.Parchment : Palette.Gold;
        sign.Alpha = offered ? 1 : 0.35f;
        light.IsHidden = IsOn == null;
        light.Picture = IsOn?.Invoke() == true ? "menu-on" : "menu-off";
        var says = answer ?? text();
        if (marked) says = Markup.StripTags(says);                  // red on red could not be read
        if (label.Text == says) return;
        label.Text = says;
        label.ShrinkToFit(0.54f, IsOn == null ? 7 : 5.9f);
    }

    /// <summary>Three times to and fro, less each time.</summary>
    Steps Ring()
    {
        const double seconds = 1.1;
        for (var from = World.RealTime; World.RealTime - from is var time && time < seconds;)
        {
            bell.Rotation = 16 * MathF.Sin((float)(time / seconds * 6 * Math.PI)) * (1 - (float)(time / seconds));
            yield return Frame;
        }
        bell.Rotation = 0;
    }
}
