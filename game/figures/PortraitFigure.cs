namespace VellowMere;

/// <summary>One of the portraits, wherever it hangs: in the hall, in a battle, in a speech.</summary>
public class PortraitFigure : Sprite
{
    /// <summary>In the hall.</summary>
    public const float DefaultWidth = 4.6f;
    const float HeightToWidth = 1.3f;
    static readonly Colour fallenTint = new(0.4f, 0.4f, 0.4f);

    readonly Sprite crack, glowingEyes, powerMarks;

    public PortraitFigure(PortraitId who, float width = DefaultWidth) : this(GetPictureName(who), width) => PortraitId = who;

    /// <summary>Somebody else: "man" or "nobody" in a frame, or the "stranger", who has none.</summary>
    public PortraitFigure(string name, float width = DefaultWidth) : base($"portrait-{name}", width, width * HeightToWidth)
    {
        PictureName = name;
        crack = Add(new Sprite("crack-1", Width, Height) { IsHidden = true });
        glowingEyes = Add(new Sprite($"portrait-{name}-eyes", Width, Height) { Alpha = 0 });
        powerMarks = Add(new Sprite($"portrait-{name}-marks", Width, Height) { IsHidden = true });
        UpdateLook();
    }

    /// <summary>How the pictures of a portrait, and of all that is its own, are called.</summary>
    public static string GetPictureName(PortraitId portraitId) => portraitId switch { PortraitId.Old => "old", PortraitId.Knight => "knight", _ => "lady" };

    public PortraitId PortraitId { get; }
    /// <summary>"lady", "old", "knight", "man", "nobody", "stranger".</summary>
    public string PictureName { get; }

    /// <summary>To speak, it leaves its place and comes to the front; otherwise it speaks from where it is, and no light falls on it.</summary>
    public bool MovesWhenSpeaking { get; init; } = true;

    /// <summary>Of the three, and of their everyday faces: the awakened have only one, and who has fainted has none.</summary>
    public Mood Mood { get; set { if (field != value) { field = value; UpdateLook(); } } }
    /// <summary>Its true face, when all three have fallen.</summary>
    public bool IsAwakened { get; set { field = value; UpdateLook(); } }
    /// <summary>Stunned or beaten: its eyes are closed.</summary>
    public bool HasFainted { get; set { field = value; UpdateLook(); } }

    /// <summary>Gray, cracked and without light; it will not speak again.</summary>
    public bool HasFallen
    {
        get;
        set
        {
            field = HasFainted = value;
            Tint = value ? fallenTint : Colour.White;
            if (!value) return;
            CrackSize = 3;
            DevilLightOnOff(false);
        }
    }

    /// <summary>0 whole, 3 all over it, 4 torn out of its frame.</summary>
    public int CrackSize { get; set { field = value; UpdateLook(); } }

    public Steps FlashCrack() => Cracks.Flash(crack);

    /// <summary>How bright its eyes are, from 0 to 1. They flare up when it speaks.</summary>
    public float EyeBrightness { get => glowingEyes.Alpha; set => glowingEyes.Alpha = value; }

    public Steps FadeEyeBrightness(float target, float rate) => VisualEffect.ChangeAlphaElastic(glowingEyes, EyeBrightness, target, rate);

    /// <summary>What shows its power: the lit eyes, the old man's third one, the knight's blood. A true face has them always.</summary>
    public void DevilLightOnOff(bool isOn)
    {
        EyeBrightness = isOn ? 1 : 0;
        powerMarks.IsHidden = !isOn || IsAwakened || PortraitId == PortraitId.Chris;
    }

    /// <summary>As the records have it. While the last victory over it is still to be shown, it has the crack from before.</summary>
    public void ShowSavedProgress()
    {
        var stands = Game.ProSv.PortStat[(int)PortraitId] != PortraitState.Fallen;
        HasFallen = !stands;
        if (!stands) return;
        IsAwakened = Game.AllPortraitsHaveFallen;
        CrackSize = Cracks.GetSize(PortraitId, beforeLastVictory: Cracks.HasUnshownVictory(PortraitId));
    }

    void UpdateLook()
    {
        var everyday = !IsAwakened && !HasFainted;
        var mood = everyday && Mood != Mood.Neutral && PictureName is not ("man" or "nobody") ? $"-{Mood}".ToLowerInvariant() : "";
        Picture = $"portrait-{PictureName}{(IsAwakened ? "-awake" : "")}{(HasFainted ? "-faint" : "")}{mood}";
        glowingEyes.Picture = $"portrait-{PictureName}{mood}-eyes";
        glowingEyes.IsHidden = !everyday;
        crack.IsHidden = CrackSize == 0;
        if (CrackSize > 0) crack.Picture = $"crack-{CrackSize}";
        crack.Tint = HasFallen ? fallenTint : IsAwakened && PortraitId == PortraitId.Knight ? Colour.Red : Colour.White;
    }
}
