/*
 * Prepares saved state for a bag of relics, builds a hall with the portraits on its wall, and
 * opens the relic window there. Open goes through the button, while Show creates the window
 * directly in a given mode. Both start with Hall, which calls Fill and thereby replaces the whole
 * inventory.
 */
namespace VellowMere;

/// The bag of relics, opened in the hall. The level says which relic is the first in it.
static class BagShows
{
    /// From its button.
    public static void Open(ShowOptions o) => Button(Hall(o, relics: 2)).Press();

    public static void Show(RelicWindowMode mode, ShowOptions o, int relics = 2, int cracks = 1)
    {
        var hall = Hall(o, relics);
        // Only after Hall, whose new inventory would wipe out the crack, and before the relic is
        // taken for the next puzzle.
        Game.RelSv.Inven[0][1] = cracks;
        Game.RelicForNxtPuz = Relics.InvenRelicData[0];
        hall.Add(new RelicWindow(mode, mode == RelicWindowMode.Select ? Button(hall) : null)).Open();
    }

    public static void Fill(int first, int relics)
    {
        Game.RelSv.StartInven = true;
        // `first` counts from 1. With first = 1 and relics = 2 the rows are [0, 0, 3], [4, 3, 2]
        // and, for the empty place, [-1, 0, 1].
        Game.RelSv.Inven = [.. Enumerable.Range(0, 3).Select(i => i < relics ? [(first - 1 + 4 * i) % Relics.Kinds, (4 - i) % 4, 3 - i] : new[] { -1, 0, 1 })];
    }

    public static Node Hall(ShowOptions o, int relics)
    {
        (Game.ProSv.PortNameLvl, Game.ProSv.PrevPort) = ([18, 15, 15], o.Portrait);
        Game.MonSv.RedFrag = 2480;
        Fill(o.Level, relics);
        // Returns the inner node at the middle of the picture, not the loaded scene, which remains
        // its parent.
        var hall = World.Current.Load(new Node { Name = "hall" }).Add(new Node { Place = Picture.Middle });
        hall.Add(new Sprite("hall-wall", 32, 18));
        foreach (var who in Enum.GetValues<PortraitId>()) hall.Add(new PortraitFigure(who) { Place = HallWall.Nails[(int)who] });
        return hall;
    }

    static FeatureButton Button(Node hall)
    {
        // Adds all the buttons but returns the first, so the order of FeatureButton.All decides
        // which one gets pressed.
        foreach (var button in FeatureButton.All()) hall.Add(button).Appear();
        return hall.Children.OfType<FeatureButton>().First();
    }
}
