namespace VellowMere;

/// The bag of relics over a dark hall. The level chooses what is in it.
static class BagShows
{
    static GameManager Game => GameManager.Current;

    public static void Upgrade(ShowOptions o)
    {
        var hall = Hall(o);
        var button = hall.Children.OfType<FeatureButton>().First();
        button.Press();
    }

    static Node Hall(ShowOptions o)
    {
        Game.ProSv.PortNameLvl = [10, 6, 4];
        Game.MonSv.RedFrag = 2480;
        Game.RelSv.StartInven = true;
        Game.RelSv.Inven = [[o.Level % Relics.Kinds, 1, 3], [(o.Level + 4) % Relics.Kinds, 0, 1], [-1, 0, 1]];
        var hall = World.Current.Load(new Node { Name = "hall", Place = Picture.Middle });
        hall.Add(new Sprite("hall-wall", 32, 18));
        for (var i = 0; i < 3; i++) hall.Add(new PortraitFigure((PortraitId)i) { Place = new(i * 7.5f - 7.5f, 3.05f, 0) });
        foreach (var button in FeatureButton.All()) hall.Add(button).Appear();
        return hall;
    }
}
