namespace VellowMere;

/// Where the player chooses whom to fight next.
public class Corridor : StoryScene
{
    static readonly Colour moonlight = Colour.Hex("#7fa4b0");
    static GameManager Game => GameManager.Current;

    readonly SceneEntryMode mode;
    readonly Node hall = new();
    readonly List<CorridorPortrait> portraits = [];
    readonly FeatureButton[] buttons = FeatureButton.All();
    readonly ChoiceMark mark;
    CorridorPortrait? pressed;

    public Corridor(SceneEntryMode mode)
    {
        this.mode = mode;
        Place = Picture.Middle;
        mark = new(this, () => Window.Top == null);
        KeyPressed = key =>
        {
            if (key != Key.Escape) mark.Take(key);
            return key != Key.Escape;
        };
        Add(hall);
        hall.Add(new HallWall());
        HangPortraits();
        foreach (var button in buttons) hall.Add(button);
    }

    /// The lady alone, until she has told him of the others; at the very end only the last one.
    void HangPortraits()
    {
        PortraitId[] who = Game.AllHaveFallen ? [Game.ProSv.PrevPort] : Game.SavedLevel(PortraitId.Chris) < 2 ? [PortraitId.Chris] : [PortraitId.Chris, PortraitId.Old, PortraitId.Knight];
        for (var i = 0; i < who.Length; i++)
            portraits.Add(hall.Add(new CorridorPortrait(who[i], p => pressed ??= p) { Place = new(7.5f * (i - (who.Length - 1) / 2f), 3.05f, 0) }));
    }

    public IReadOnlyList<CorridorPortrait> Portraits => portraits;

    protected override void Created() => Start(mark.Follow());

    public override Steps Play()
    {
        var manor = World.Find<Manor>();
        manor?.Red.StartUp(showMultiplier: mode is SceneEntryMode.Retry or SceneEntryMode.Next);
        manor?.Blue.StartUp();
        yield return Seconds(1);
        if (!Sound.MusicPlays) Sound.PlayMusic(BgmId.Intro);
        foreach (var button in buttons) button.Appear();
        yield return Seconds(1);
        yield return Start(Choose());
        yield return Start(Leave(pressed!));
    }

    /// Until a choice stands.
    Steps Choose()
    {
        do
        {
            pressed = null;
            Wait(true);
            while (pressed == null) yield return Step;
            Wait(false);
            Start(Effects.Flash(pressed.Face, 0.1f));
            yield return Start(Refuse(pressed));
            if (pressed != null && Thresholds.RelicsOpen) yield return Start(TakeRelic());
        } while (pressed == null);
        foreach (var button in buttons) button.Leave();
        Sound.Play(SfxId.Thunder);
        yield return Seconds(1.5);
        CameraShake.ShakeCamera(1, 0.3f);
        Effects.PlayParticles(pressed.WorldPlace, Bursts.TorchExplosion, 3);
        pressed.Face.DevilLightOnOff(false);
        Game.ProSv.SelectedPort = pressed.Who;
    }

    void Wait(bool forChoice) => portraits.ForEach(p => p.Waits = forChoice);

    /// The others say nothing before the lady has told him everything.
    Steps Refuse(CorridorPortrait who)
    {
        if (Game.SavedLevel(PortraitId.Chris) != 2 || who.Who == PortraitId.Chris) yield break;
        yield return Say(who.Face, "...");
        yield return Think(Texts.NoResponseHmmI);
        pressed = null;
    }

    /// One from the bag, or none; if he goes back, he chooses anew.
    Steps TakeRelic()
    {
        yield return Add(new RelicWindow(RelicWindowMode.Select, buttons[0])).Open();
        if (Game.RelicForNxtPuz.Kind == RelicKind.UNSELECTED) pressed = null;
    }

    /// The hall goes dark; where man and portrait stand then, the battle takes them up.
    Steps Leave(CorridorPortrait chosen)
    {
        var speech = Add(new SpeakingHero());
        yield return speech.SpeakingModeOn();
        yield return speech.HeroSpeak(HeroLines());
        Sound.FadeOutMusic();
        Sound.FadeOutSounds();
        yield return speech.SpeakingModeOff();
        HandOver(chosen.Face);
    }

    static string[] HeroLines() =>
        Game.ProSv.PrevPort == PortraitId.Chris && Game.SavedLevel(PortraitId.Chris) == 0 ? Texts.WaitWaitWaitI
        : [Texts.HereWeGo[World.Current.Random.Next(Texts.HereWeGo.Length)]];

    static void HandOver(PortraitFigure portrait)
    {
        Game.PortPos = portrait.WorldPlace;
        Game.PortScale = portrait.WorldScale;
        Game.PortCrack = portrait.Crack;
    }
}
