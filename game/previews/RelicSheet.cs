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
        {
            var relic = Relics.InitializeSingleRelicData(i, level, slot: i % 4 - 1);
            sheet.Add(new RelicBox(relic, i % 4 == 0 ? Texts.New : "") { Position = new(-3 + i % ColumnCount * 5, 9.5f - i / ColumnCount * 6, 0) });
        }
        sheet.Add(new RelicBox(Game.RelicForNxtPuz) { Position = new(17, 3.5f, 0) });
        return sheet;
    }
}
