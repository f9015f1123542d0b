namespace VellowMere;

/// <summary>All relics at one level, some of them cracked or new, and an empty case.</summary>
static class RelicSheet
{
    const int ColumnCount = 5;

    public static Node Build(int level)
    {
        Game.RelSv.Inven = [new(default) { Cracks = 1 }, new(default) { Cracks = 2 }, new(default) { Cracks = 3 }];
        var sheet = Previews.EmptySheet();
        for (var i = 0; i < Relics.KindCount; i++)
            AddBox(i, new(Relics.InitializeSingleRelicData(i, level, slot: i % 4 - 1), i % 4 == 0 ? Texts.New : ""));
        AddBox(Relics.KindCount, new(Game.RelicForNxtPuz));
        return sheet;

        void AddBox(int i, RelicBox box)
        {
            box.Position = new(-3 + i % ColumnCount * 5, 9.5f - i / ColumnCount * 6);
            sheet.Add(box);
        }
    }
}
