namespace VellowMere;

/// <summary>The hall in which the player chooses the portrait to fight next.</summary>
public partial class Corridor : StoryScene
{
    const int FrontDrawOrder = 30;

    readonly SceneEntryMode mode;
    readonly Node hall = new();
    readonly List<PortraitSelect> portraits = [];
    readonly FeatureButton[] featureButtons = FeatureButton.All();
    readonly ButtonFocus focus;
    readonly ScreenCover fadeCover = new(0) { Layer = Engine.Layer.Foreground, DrawOrder = 10 };
    PortraitSelect? chosenPortrait;

    public Corridor(SceneEntryMode mode)
    {
        this.mode = mode;
        focus = new(this, () => Window.Top == null);
        KeyPressed = key =>
        {
            // before a portrait can be chosen, an arrow key would focus a feature button
            if (key != Key.Escape && focus.ButtonForFirstKey != null) focus.HandleKey(key);
            return key != Key.Escape;
        };
        Add(hall);
        var wall = hall.Add(new HallWall());
        PlacePortraits(wall);
        hall.Add(new LastHourWater(wall) { DrawOrder = FrontDrawOrder });
        hall.AddAll(featureButtons);
        Add(fadeCover);
    }

    /// <summary>Adds the three portraits; only the lady before her second defeat, and only the awakened last opponent at the end of a run.</summary>
    void PlacePortraits(HallWall wall)
    {
        var portraitIds =
            Game.AllPortraitsHaveFallen ? [Game.ProSv.PrevPort]
            : Game.GetLevel(PortraitId.Chris) < 2 ? [PortraitId.Chris]
            : Enum.GetValues<PortraitId>();
        for (var i = 0; i < portraitIds.Length; i++)
        {
            var position = HallWall.PortraitPositions[portraitIds.Length == 1 ? 1 : i];
            portraits.Add(hall.Add(new PortraitSelect(portraitIds[i], wall, p => chosenPortrait ??= p) { Position = position }));
        }
    }

    public IReadOnlyList<PortraitSelect> Portraits => portraits;

    public override Steps Play()
    {
        if (mode == SceneEntryMode.Start && RunClock.Remaining > TimeSpan.Zero) yield return Start(Add(new DayScreen()).Play());
        // after a victory the hall is already visible; only the second and third victory end in the dark
        var isHereAlready = mode is SceneEntryMode.Next or SceneEntryMode.StartWithOpening
            && (Game.TotalLevel <= 1 || Game.TotalLevel > Thresholds.StartlvlTimer);
        if (!isHereAlready) Start(VisualEffect.ChangeAlphaElastic(fadeCover, 1, 0, 0.1f));
        Manor.RedWallet.StartUp(showMultiplier: mode is SceneEntryMode.Retry or SceneEntryMode.Next);
        Manor.BlueWallet.StartUp();
        yield return Seconds(1);
        Manor.TimeLimit.ShowTimer();
        if (!SoundManager.IsMusicPlaying) SoundManager.PlayWaltz();
        if (Game.StorySv is { IsDefeat: true })
        {
            yield return Start(RelicOutcome.RelicProcess(this));
            Game.PendingStory = null;
        }
        // not earlier: a change of language restarts the corridor, which would skip the relics
        Manor.MenuButton.IsHidden = false;
        foreach (var button in featureButtons) button.ShowIfUnlocked();
        Game.TimeAwakenPortrait = AwakeningDial.TimeAwakenedPortrait();
        var awakenedPortrait = portraits.Find(p => p.PortraitId == Game.TimeAwakenPortrait && !p.Figure.HasFallen);
        yield return awakenedPortrait == null ? Seconds(1) : Start(hall.Add(new AwakeningDial(awakenedPortrait)).AwakenedPortraitEffect());
        // before the first victory it is above the portrait, and its text points down
        hall.Add(new CorridorCaption { Position = new(0, Game.TotalLevel == 0 ? 7.1f : -2.45f), DrawOrder = FrontDrawOrder + 10 }).FadeIn();
        yield return Start(ChoosePortrait());
        yield return Start(LeaveForBattle(chosenPortrait!.Figure));
    }

    Steps ChoosePortrait()
    {
        focus.ButtonForFirstKey = portraits.Find(p => p.PortraitId == Game.ProSv.SelectedPort && !p.Figure.HasFallen)
            ?? portraits.Find(p => !p.Figure.HasFallen);
        Start(focus.TrackMouse());
        do
        {
            chosenPortrait = null;
            SetPortraitsEnabled(true);
            while (chosenPortrait == null) yield return Step;
            SetPortraitsEnabled(false);
            SoundManager.PlaySound(SfxId.Move);
            Start(VisualEffect.Flash(chosenPortrait.Figure, 0.1f));
            if (Window.Top != null) chosenPortrait = null;      // the player has opened a window in the same moment
            else if (RefusesToFight(chosenPortrait.PortraitId)) yield return Start(ShowRefusal(chosenPortrait.Figure));
            else if (Thresholds.AreRelicsUnlocked) yield return Start(SelectRelic());
        } while (chosenPortrait == null);
        Manor.MenuButton.IsHidden = true;
        foreach (var button in featureButtons) button.Hide();
        SoundManager.PlaySound(SfxId.Thunder);
        yield return Seconds(1.5);
        CameraShake.ShakeCamera(1, 0.3f);
        VisualEffect.PlayParticleAnimation(chosenPortrait.WorldPosition, Particles.TorchExplosion, 3);
        chosenPortrait.Figure.DevilLightOnOff(false);
        Game.ProSv.SelectedPort = chosenPortrait.PortraitId;
    }

    void SetPortraitsEnabled(bool enabled) => portraits.ForEach(p => p.IsEnabled = enabled);

    /// <summary>Before the third victory over the lady, only she accepts to fight.</summary>
    static bool RefusesToFight(PortraitId portraitId) => Game.GetLevel(PortraitId.Chris) == 2 && portraitId != PortraitId.Chris;

    Steps ShowRefusal(PortraitFigure portrait)
    {
        var caption = hall.Find<CorridorCaption>()!;
        caption.IsHidden = true;                                // half of it would show beside the portrait
        yield return Say(portrait, "...");
        yield return Think(Texts.NoResponseHmmI);
        caption.IsHidden = false;
        chosenPortrait = null;
    }

    /// <summary>Lets the player select a relic or none. If he goes back, he has to choose a portrait again.</summary>
    Steps SelectRelic()
    {
        var bagButton = Array.Find(featureButtons, button => button.IsOfKind(FeatureButton.Bag));
        yield return Add(new RelicWindow(RelicWindowMode.Select, bagButton)).OpenWindow();
        if (Game.RelicForNxtPuz.Kind != RelicKind.UNSELECTED) yield break;
        focus.FocusedButton = chosenPortrait;
        chosenPortrait = null;
    }
}
