namespace VellowMere;

/// <summary>Where the player chooses whom to fight next.</summary>
public partial class Corridor : StoryScene
{
    /// <summary>What stands or hangs there has smaller orders.</summary>
    const int BeforeHall = 30;

    readonly SceneEntryMode mode;
    readonly Node hall = new();
    readonly List<CorridorPortrait> portraits = [];
    readonly FeatureButton[] buttons = FeatureButton.All();
    readonly ChoiceMark mark;
    readonly Cover dark = new(0) { Layer = Engine.Layer.Foreground, DrawOrder = 10 };
    CorridorPortrait? pressed;

    public Corridor(SceneEntryMode mode)
    {
        this.mode = mode;
        mark = new(this, () => Window.Top == null);
        KeyPressed = key =>
        {
            if (key != Key.Escape && mark.Likely != null) mark.Take(key);       // while the portraits cannot be chosen yet, an arrow would lead to what lies below them
            return key != Key.Escape;
        };
        Add(hall);
        var wall = hall.Add(new HallWall());
        HangPortraits(wall);
        hall.Add(new LastHour(wall) { DrawOrder = BeforeHall });
        hall.AddAll(buttons);
        Add(dark);
    }

    /// <summary>The lady alone, until she has told him of the others; at the very end only the last one.</summary>
    void HangPortraits(HallWall wall)
    {
        PortraitId[] who = Game.AllHaveFallen ? [Game.ProSv.PrevPort] : Game.SavedLevel(PortraitId.Chris) < 2 ? [PortraitId.Chris] : Enum.GetValues<PortraitId>();
        for (var i = 0; i < who.Length; i++)
            portraits.Add(hall.Add(new CorridorPortrait(who[i], wall, p => pressed ??= p) { Position = HallWall.Nails[who.Length == 1 ? 1 : i] }));
    }

    public IReadOnlyList<CorridorPortrait> Portraits => portraits;

    public override Steps Play()
    {
        if (mode == SceneEntryMode.Start && TimeLimit.Left > TimeSpan.Zero) yield return Start(Add(new DayScreen()).Play());
        var isHereAlready = mode is SceneEntryMode.Next or SceneEntryMode.StartWithOpening && (Game.AllLevels <= 1 || Game.AllLevels > Thresholds.StartlvlTimer);     // the hall after a victory is the same one; the second and the third end in the dark
        if (!isHereAlready) Start(Effects.ChangeAlphaElastic(dark, 1, 0, 0.1f));
        Manor.Red.StartUp(showMultiplier: mode is SceneEntryMode.Retry or SceneEntryMode.Next);
        Manor.Blue.StartUp();
        yield return Seconds(1);
        Manor.Clock.ShowTimer();
        if (!Sound.MusicPlays) Sound.PlayWaltz();
        if (mode == SceneEntryMode.Retry) yield return Start(RelicOutcome.RelicProcess(this, won: false));
        Manor.Menu.IsHidden = false;                              // not before: in another language the corridor would open anew, without relics
        foreach (var button in buttons) button.Appear();
        Game.TimeAwakenPortrait = WakingHour.WhoIsAwake();
        var awake = portraits.Find(p => p.Who == Game.TimeAwakenPortrait && !p.Face.Fallen);
        yield return awake == null ? Seconds(1) : Start(hall.Add(new WakingHour(awake)).Strike());
        hall.Add(new Caption { Position = new(0, Game.AllLevels == 0 ? 7.1f : -2.45f, 0), DrawOrder = BeforeHall + 10 }).Appear();     // the first one points down to the portrait
        yield return Start(Choose());
        yield return Start(Leave(pressed!.Face));
    }

    /// <summary>Until a choice stands.</summary>
    Steps Choose()
    {
        mark.Likely = portraits.Find(p => p.Who == Game.ProSv.SelectedPort && !p.Face.Fallen) ?? portraits.Find(p => !p.Face.Fallen);
        Start(mark.Follow());
        do
        {
            pressed = null;
            OfferPortraits(true);
            while (pressed == null) yield return Step;
            OfferPortraits(false);
            Sound.Play(SfxId.Move);
            Start(Effects.Flash(pressed.Face, 0.1f));
            if (Window.Top != null) pressed = null;             // in the same moment he has opened something else
            else if (IsSilent(pressed.Who)) yield return Start(Refuse(pressed.Face));
            else if (Thresholds.RelicsOpen) yield return Start(TakeRelic());
        } while (pressed == null);
        Manor.Menu.IsHidden = true;                               // nothing opens any more
        foreach (var button in buttons) button.Leave();
        Sound.Play(SfxId.Thunder);
        yield return Seconds(1.5);
        CameraShake.ShakeCamera(1, 0.3f);
        Effects.PlayParticles(pressed.WorldPosition, Bursts.TorchExplosion, 3);
        pressed.Face.DevilLightOnOff(false);
        Game.ProSv.SelectedPort = pressed.Who;
    }

    void OfferPortraits(bool now) => portraits.ForEach(p => p.Waits = now);

    /// <summary>The others say nothing before the lady has told him everything.</summary>
    static bool IsSilent(PortraitId who) => Game.SavedLevel(PortraitId.Chris) == 2 && who != PortraitId.Chris;

    Steps Refuse(PortraitFigure who)
    {
        var caption = hall.Find<Caption>()!;
        caption.IsHidden = true;                                  // half of it would show below the portrait
        yield return Say(who, "...");
        yield return Think(Texts.NoResponseHmmI);
        caption.IsHidden = false;
        pressed = null;
    }

    /// <summary>One from the bag, or none; if he goes back, he chooses anew.</summary>
    Steps TakeRelic()
    {
        yield return Add(new RelicWindow(RelicWindowMode.Select, Array.Find(buttons, button => button.Is(FeatureButton.Bag)))).Open();
        if (Game.RelicForNxtPuz.Kind == RelicKind.UNSELECTED) (mark.Marked, pressed) = (pressed, null);
    }
}
