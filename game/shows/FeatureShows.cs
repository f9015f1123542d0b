namespace VellowMere;

/// <summary>Bag, stones, shop and meditation, opened in the corridor, and the first visits, which explain themselves.</summary>
static class FeatureShows
{
    /// <summary>For the bag, the level says which relic is the first in it.</summary>
    public static void LoadBag(ShowOptions options) => OpenWindow(LoadHall(options, relicCount: 2), FeatureButton.Bag());

    public static void LoadBag(RelicWindowMode mode, ShowOptions o, int relics = 2, int cracks = 1)
    {
        var hall = LoadHall(o, relics);
        Game.RelSv.Inven[0].Cracks = cracks;
        Game.RelicForNxtPuz = Relics.InvenRelicData[0];
        var button = mode == RelicWindowMode.Select ? hall.Add(FeatureButton.Bag()) : null;
        button?.ShowIfUnlocked();
        hall.Add(new RelicWindow(mode, button)).OpenWindow();
    }

    /// <summary>He has found one more than there is room for, and knows it.</summary>
    public static void LoadFullBag(ShowOptions options)
    {
        LoadBag(RelicWindowMode.Found, options, relics: 3);
        var window = Window.Top!;
        window.Start(Acknowledge());

        Steps Acknowledge()
        {
            yield return Seconds(2);
            window.FocusedButton!.Press();
        }
    }

    /// <summary>The level is how many jewels are his.</summary>
    public static void LoadStones(ShowOptions options) => OpenWindow(LoadHall(options), FeatureButton.Stones());

    /// <summary>The portrait is the one that has earned a gravestone.</summary>
    public static void LoadStoneAward(ShowOptions options) => LoadHall(options).Add(new StonesWindow()).OpenWindow();

    public static void LoadShop(ShowOptions options, double secondsWaited)
    {
        Game.ShoSv.ShopAdTime = Game.Tm.GetCurrentTime().AddSeconds(-secondsWaited);
        OpenWindow(LoadHall(options), FeatureButton.Shop());
    }

    /// <summary>On a late day of the run: two abilities are being upgraded, one cannot get better.</summary>
    public static void LoadMeditation(ShowOptions options)
    {
        var now = Game.Tm.GetCurrentTime();
        Game.ProSv.EndTime = now.AddDays(2.5);
        Game.MedSv = new()
        {
            MediLvl = [4, 1, 2, 4, 2, 1, 2, 0, 0, 0, 0, 0], MediSlotIndex = 8, MediUpTimeNum = [1, 4, -1],
            MediUpTime = [now.AddMinutes(65), now.AddMinutes(12), default],
        };
        OpenWindow(LoadHall(options), FeatureButton.Meditation());
    }

    public static void LoadFirstVisit(FeatureButton button, int victoryCount)
    {
        var hall = LoadHall(new());
        Game.ProSv.PortNameLvl = [victoryCount, 0, 0];
        OpenWindow(hall, button);
    }

    static void OpenWindow(Node hall, FeatureButton button)
    {
        hall.Add(button).ShowIfUnlocked();
        button.Press();
    }

    static Node LoadHall(ShowOptions options, int relicCount = 0)
    {
        (Game.ProSv.PortNameLvl, Game.ProSv.PrevPort) = ([21, 15, 9], options.PortraitId);
        (Game.MonSv.RedFrag, Game.MonSv.BlueFrag, Game.StoSv.JewelLvl) = (2480, 36, options.Level);
        FillBag(options.Level, relicCount);
        var manor = World.Current.LoadScene(new ManorScene());
        manor.RedWallet.StartUp(showMultiplier: false);
        manor.BlueWallet.StartUp();
        var hall = manor.Add(new Node { Position = Viewport.Centre });
        hall.Add(new HallWall());
        foreach (var who in Enum.GetValues<PortraitId>()) hall.Add(new PortraitFigure(who) { Position = HallWall.PortraitPositions[(int)who] });
        return hall;
    }

    public static void FillBag(int firstRelicNumber, int relicCount)
    {
        Game.RelSv.StartInven = true;
        Game.RelSv.Inven = [.. Enumerable.Range(0, 3).Select(i => i < relicCount ? new BagRelic((RelicKind)((firstRelicNumber - 1 + 4 * i) % Relics.KindCount)) { Cracks = (4 - i) % 4, Level = 3 - i } : new())];
    }
}
