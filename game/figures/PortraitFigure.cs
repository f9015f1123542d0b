namespace VellowMere;

/// <summary>A portrait in its frame, in the hall, in a battle or in a speech.</summary>
public class PortraitFigure : Sprite
{
    /// <summary>Width of a portrait in the hall, in units.</summary>
    public const float DefaultWidth = 4.6f;
    const float HeightToWidth = 1.3f;
    static readonly Colour fallenTint = new(0.4f, 0.4f, 0.4f);

    readonly Sprite crack, glowingEyes, powerMarks;
    bool showsPower;

    public PortraitFigure(PortraitId portraitId, float width = DefaultWidth)
        : this(GetPictureName(portraitId), width) => PortraitId = portraitId;

    /// <summary>Creates a portrait that is no opponent: "man" (the hero), "stranger" or "nobody" (a black shape).</summary>
    public PortraitFigure(string pictureName, float width = DefaultWidth) : base($"portrait-{pictureName}", width, width * HeightToWidth)
    {
        PictureName = pictureName;
        crack = Add(new Sprite("crack-1", Width, Height) { IsHidden = true });
        glowingEyes = Add(new Sprite($"portrait-{pictureName}-eyes", Width, Height) { Alpha = 0 });
        powerMarks = Add(new Sprite($"portrait-{pictureName}-marks", Width, Height) { IsHidden = true });
        UpdateLook();
    }

    /// <summary>Returns a portrait's name in its picture files, such as "lady".</summary>
    public static string GetPictureName(PortraitId portraitId) =>
        portraitId switch { PortraitId.Old => "old", PortraitId.Knight => "knight", _ => "lady" };

    public PortraitId PortraitId { get; }
    /// <summary>Name in the picture files, such as "lady" or "stranger".</summary>
    public string PictureName { get; }

    /// <summary>Whether the portrait comes forward to speak.</summary>
    public bool MovesWhenSpeaking { get; init; } = true;

    /// <summary>The facial expression. Not visible while the portrait is awakened or has fainted.</summary>
    public Mood Mood { get; set { if (field != value) { field = value; UpdateLook(); } } }
    /// <summary>Whether the portrait shows its frightening true face: one portrait at a time for an hour, or the last of the three for good.</summary>
    public bool IsAwakened { get; set { field = value; UpdateLook(); } }
    /// <summary>Whether the portrait has closed its eyes, because it is stunned or beaten.</summary>
    public bool HasFainted { get; set { field = value; UpdateLook(); } }

    /// <summary>Whether the portrait is beaten for good: dark, cracked and with closed eyes.</summary>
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

    /// <summary>From 0 (none) to 3 (all over the portrait); 4 is a torn canvas.</summary>
    public int CrackSize { get; set { field = value; UpdateLook(); } }

    public Steps FlashCrack() => Cracks.Flash(crack);

    /// <summary>Brightness of the glowing eyes, from 0 to 1.</summary>
    public float EyeBrightness { get => glowingEyes.Alpha; set => glowingEyes.Alpha = value; }

    /// <summary>Fades the glow of the eyes. Each step covers the share `rate` of the remaining way.</summary>
    public Steps FadeEyeBrightness(float target, float rate) => VisualEffect.ChangeAlphaElastic(glowingEyes, EyeBrightness, target, rate);

    /// <summary>Turns the signs of a portrait's power on or off: glowing eyes, the old man's third eye, the knight's blood.</summary>
    public void DevilLightOnOff(bool isOn)
    {
        EyeBrightness = isOn ? 1 : 0;
        showsPower = isOn;
        UpdateLook();
    }

    /// <summary>Shows the portrait as saved: fallen, awakened or cracked. What the last victory changed is left to <see cref="VictoryReveal"/>.</summary>
    public void ShowSavedProgress()
    {
        var isStanding = Game.ProSv.PortStat[(int)PortraitId] != PortraitState.Fallen;
        HasFallen = !isStanding;
        if (!isStanding) return;
        IsAwakened = Game.AllPortraitsHaveFallen;
        CrackSize = Cracks.GetSize(PortraitId, beforeLastVictory: Cracks.HasUnshownVictory(PortraitId));
    }

    void UpdateLook()
    {
        var hasEverydayFace = !IsAwakened && !HasFainted;
        var mood = hasEverydayFace && Mood != Mood.Neutral && PictureName is not ("man" or "nobody") ? $"-{Mood}".ToLowerInvariant() : "";
        var state = IsAwakened ? "-awake" : "";
        if (HasFainted) state += "-faint";
        Picture = $"portrait-{PictureName}{state}{mood}";
        glowingEyes.Picture = $"portrait-{PictureName}{mood}-eyes";
        glowingEyes.IsHidden = !hasEverydayFace;
        powerMarks.IsHidden = !showsPower || IsAwakened || PortraitId == PortraitId.Chris;
        crack.IsHidden = CrackSize == 0;
        if (CrackSize > 0) crack.Picture = $"crack-{CrackSize}";
        crack.Tint =
            HasFallen ? fallenTint
            : IsAwakened && PortraitId == PortraitId.Knight ? Colour.Red
            : Colour.White;
    }
}
