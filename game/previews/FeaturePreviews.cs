namespace VellowMere;

/// <summary>Previews of the windows for relics, stones, shop and meditation.</summary>
static class FeaturePreviews
{
    /// <summary>Opens the relic bag. `Level`: kind of the first relic, from 1.</summary>
    public static void LoadBag(PreviewOptions options) => OpenWindow(LoadHall(options, relicCount: 2), FeatureButton.Bag());

    public static void LoadBag(RelicWindowMode mode, PreviewOptions options, int relicCount = 2, int crackCount = 1)
    {
        var hall = LoadHall(options, relicCount);
        Game.RelSv.Inven[0].Cracks = crackCount;
        Game.RelicForNxtPuz = Relics.InvenRelicData[0];
        var button = mode == RelicWindowMode.Select ? hall.Add(FeatureButton.Bag()) : null;
        button?.ShowIfUnlocked();
        hall.Add(new RelicWindow(mode, button)).OpenWindow();
    }

    /// <summary>Shows how the hero finds a relic while his bag is full.</summary>
    public static void LoadFullBag(PreviewOptions options)
    {
        LoadBag(RelicWindowMode.Found, options, relicCount: 3);
        var window = Window.Top!;
        window.Start(Acknowledge());

        Steps Acknowledge()
        {
            yield return Seconds(2);
            window.FocusedButton!.Press();
        }
    }

    /// <summary>Opens the stones window. `Level`: number of jewel sizes already bought.</summary>
    public static void LoadStones(PreviewOptions options) => OpenWindow(LoadHall(options), FeatureButton.Stones());

    /// <summary>Opens the stones window with the larger gray stones that a beaten portrait has got.</summary>
    public static void LoadStoneAward(PreviewOptions options) => LoadHall(options).Add(new StonesWindow()).OpenWindow();

    /// <summary>Opens the shop some seconds after the player has watched its magic lantern show.</summary>
    public static void LoadShop(PreviewOptions options, double secondsSinceShow)
    {
        Game.ShoSv.ShopAdTime = Game.Tm.GetCurrentTime().AddSeconds(-secondsSinceShow);
        OpenWindow(LoadHall(options), FeatureButton.Shop());
    }

    /// <summary>Opens the meditation window on a late day, with two upgrades in progress.</summary>
    public static void LoadMeditation(PreviewOptions options)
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

    /// <summary>Opens a window after some victories over the lady. If the last one has unlocked the window, its lesson begins.</summary>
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

    static Node LoadHall(PreviewOptions options, int relicCount = 0)
    {
        Game.ProSv.PortNameLvl = [21, 15, 9];
        Game.ProSv.PrevPort = options.PortraitId;
        (Game.MonSv.RedFrag, Game.MonSv.BlueFrag, Game.StoSv.JewelLvl) = (2480, 36, options.Level);
        FillBag(options.Level, relicCount);
        var manor = World.Current.LoadScene(new ManorScene());
        manor.RedWallet.StartUp(showMultiplier: false);
        manor.BlueWallet.StartUp();
        var hall = manor.Add(new Node { Position = Viewport.Centre });
        hall.Add(new HallWall());
        foreach (var who in Enum.GetValues<PortraitId>())
            hall.Add(new PortraitFigure(who) { Position = HallWall.PortraitPositions[(int)who] });
        return hall;
    }

    /// <summary>Puts relics of different kinds into the bag, from kind `firstRelicNumber` (1 or more) on.</summary>
    public static void FillBag(int firstRelicNumber, int relicCount)
    {
        Game.RelSv.StartInven = true;
        Game.RelSv.Inven = [.. Enumerable.Range(0, 3).Select(slot => slot < relicCount ? CreateRelic(slot) : new())];

        BagRelic CreateRelic(int slot)
        {
            var kind = (RelicKind)((firstRelicNumber - 1 + 4 * slot) % Relics.KindCount);
            return new(kind) { Cracks = (4 - slot) % 4, Level = 3 - slot };
        }
    }
}
