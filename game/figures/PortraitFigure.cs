namespace VellowMere;

/// <summary>One of the portraits, wherever it hangs: in the hall, in a battle, in a speech.</summary>
public class PortraitFigure : Sprite
{
    /// <summary>In the hall.</summary>
    public const float HungWidth = 4.6f;
    const float Shape = 1.3f;
    static readonly Colour gray = new(0.4f, 0.4f, 0.4f);

    readonly Sprite crack, eyes, marks;

    public PortraitFigure(PortraitId who, float width = HungWidth) : this(PictureOf(who), width) => Who = who;

    /// <summary>Somebody else: "man" or "nobody" in a frame, or the "stranger", who has none.</summary>
    public PortraitFigure(string name, float width = HungWidth) : base($"portrait-{name}", width, width * Shape)
    {
        Person = name;
        crack = Add(new Sprite("crack-1", Width, Height) { IsHidden = true });
        eyes = Add(new Sprite($"portrait-{name}-eyes", Width, Height) { Alpha = 0 });
        marks = Add(new Sprite($"portrait-{name}-marks", Width, Height) { IsHidden = true });
        Draw();
    }

    /// <summary>How the pictures of a portrait, and of all that is its own, are called.</summary>
    public static string PictureOf(PortraitId who) => who switch { PortraitId.Old => "old", PortraitId.Knight => "knight", _ => "lady" };

    public PortraitId Who { get; }
    /// <summary>"lady", "old", "knight", "man", "nobody", "stranger".</summary>
    public string Person { get; }

    /// <summary>To speak, it leaves its place and comes to the front; otherwise it speaks from where it is, and no light falls on it.</summary>
    public bool ComesForward { get; init; } = true;

    /// <summary>Of the three, and of their everyday faces: the awakened have only one, and who has fainted has none.</summary>
    public Mood Mood { get; set { if (field != value) { field = value; Draw(); } } }
    /// <summary>Its true face, when all three have fallen.</summary>
    public bool Awake { get; set { field = value; Draw(); } }
    /// <summary>Stunned or beaten: its eyes are closed.</summary>
    public bool Faint { get; set { field = value; Draw(); } }

    /// <summary>Gray, cracked and without light; it will not speak again.</summary>
    public bool Fallen
    {
        get;
        set
        {
            field = Faint = value;
            Tint = value ? gray : Colour.White;
            if (!value) return;
            Crack = 3;
            DevilLightOnOff(false);
        }
    }

    /// <summary>0 whole, 3 all over it, 4 torn out of its frame.</summary>
    public int Crack { get; set { field = value; Draw(); } }

    public Steps FlashCrack() => Cracks.Flash(crack);

    /// <summary>How bright its eyes are, from 0 to 1. They flare up when it speaks.</summary>
    public float EyeLight { get => eyes.Alpha; set => eyes.Alpha = value; }

    public Steps FadeEyeLight(float to, float rate) => VisualEffect.ChangeAlphaElastic(eyes, EyeLight, to, rate);

    /// <summary>What shows its power: the lit eyes, the old man's third one, the knight's blood. A true face has them always.</summary>
    public void DevilLightOnOff(bool on)
    {
        EyeLight = on ? 1 : 0;
        marks.IsHidden = !on || Awake || Who == PortraitId.Chris;
    }

    /// <summary>As the records have it. While the last victory over it is still to be shown, it has the crack from before.</summary>
    public void LookAsRecorded()
    {
        var stands = Game.ProSv.PortStat[(int)Who] != Fate.Fallen;
        Fallen = !stands;
        if (!stands) return;
        Awake = Game.AllHaveFallen;
        Crack = Cracks.StageOf(Who, before: Cracks.IsNew(Who));
    }

    void Draw()
    {
        var everyday = !Awake && !Faint;
        var mood = everyday && Mood != Mood.Neutral && Person is not ("man" or "nobody") ? $"-{Mood}".ToLowerInvariant() : "";
        Picture = $"portrait-{Person}{(Awake ? "-awake" : "")}{(Faint ? "-faint" : "")}{mood}";
        eyes.Picture = $"portrait-{Person}{mood}-eyes";
        eyes.IsHidden = !everyday;
        crack.IsHidden = Crack == 0;
        if (Crack > 0) crack.Picture = $"crack-{Crack}";
        crack.Tint = Fallen ? gray : Awake && Who == PortraitId.Knight ? Colour.Red : Colour.White;
    }
}
