namespace VellowMere;

/// <summary>Bag, stones, shop and meditation, opened in the corridor, and the first visits, which explain themselves.</summary>
static class FeatureShows
{
    /// <summary>For the bag, the level says which relic is the first in it.</summary>
    public static void Bag(ShowOptions o) => Open(Hall(o, relics: 2), FeatureButton.Bag());

    public static void Bag(RelicWindowMode mode, ShowOptions o, int relics = 2, int cracks = 1)
    {
        var hall = Hall(o, relics);
        Game.RelSv.Inven[0].Cracks = cracks;
        Game.RelicForNxtPuz = Relics.InvenRelicData[0];
        var button = mode == RelicWindowMode.Select ? hall.Add(FeatureButton.Bag()) : null;
        button?.ShowIfUnlocked();
        hall.Add(new RelicWindow(mode, button)).OpenWindow();
    }

    /// <summary>He has found one more than there is room for, and knows it.</summary>
    public static void FullBag(ShowOptions o)
    {
        Bag(RelicWindowMode.Found, o, relics: 3);
        var window = Window.Top!;
        window.Start(Acknowledge());

        Steps Acknowledge()
        {
            yield return Seconds(2);
            window.FocusedButton!.Press();
        }
    }

    /// <summary>The level is how many jewels are his.</summary>
    public static void Stones(ShowOptions o) => Open(Hall(o), FeatureButton.Stones());

    /// <summary>The portrait is the one that has earned a gravestone.</summary>
    public static void Award(ShowOptions o) => Hall(o).Add(new StonesWindow()).OpenWindow();

    public static void Shop(ShowOptions o, double waited)
    {
        Game.ShoSv.ShopAdTime = Game.Tm.GetCurrentTime().AddSeconds(-waited);
        Open(Hall(o), FeatureButton.Shop());
    }

    /// <summary>On a late day of the run: two abilities are being upgraded, one cannot get better.</summary>
    public static void Meditation(ShowOptions o)
    {
        var now = Game.Tm.GetCurrentTime();
        Game.ProSv.EndTime = now.AddDays(2.5);
        Game.MedSv = new()
        {
            MediLvl = [4, 1, 2, 4, 2, 1, 2, 0, 0, 0, 0, 0], MediSlotIndex = 8, MediUpTimeNum = [1, 4, -1],
            MediUpTime = [now.AddMinutes(65), now.AddMinutes(12), default],
        };
        Open(Hall(o), FeatureButton.Meditation());
    }

    public static void FirstVisit(FeatureButton button, int levels)
    {
        var hall = Hall(new());
        Game.ProSv.PortNameLvl = [levels, 0, 0];
        Open(hall, button);
    }

    static void Open(Node hall, FeatureButton button)
    {
        hall.Add(button).ShowIfUnlocked();
        button.Press();
    }

    static Node Hall(ShowOptions o, int relics = 0)
    {
        (Game.ProSv.PortNameLvl, Game.ProSv.PrevPort) = ([21, 15, 9], o.Portrait);
        (Game.MonSv.RedFrag, Game.MonSv.BlueFrag, Game.StoSv.JewelLvl) = (2480, 36, o.Level);
        FillBag(o.Level, relics);
        var manor = World.Current.LoadScene(new Manor());
        manor.Red.StartUp(showMultiplier: false);
        manor.Blue.StartUp();
        var hall = manor.Add(new Node { Position = Viewport.Centre });
        hall.Add(new HallWall());
        foreach (var who in Enum.GetValues<PortraitId>()) hall.Add(new PortraitFigure(who) { Position = HallWall.Nails[(int)who] });
        return hall;
    }

    public static void FillBag(int first, int relics)
    {
        Game.RelSv.StartInven = true;
        Game.RelSv.Inven = [.. Enumerable.Range(0, 3).Select(i => i < relics ? new BagRelic((RelicKind)((first - 1 + 4 * i) % Relics.KindCount)) { Cracks = (4 - i) % 4, Level = 3 - i } : new())];
    }
}
