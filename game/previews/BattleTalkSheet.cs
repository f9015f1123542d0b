/*
 * Lays out the portraits' battle lines as small balloons on one sheet, four to a row, from the top
 * left.
 */
namespace VellowMere;

/// <summary>All speech balloons that the portraits show in a battle.</summary>
static class BattleTalkSheet
{
    static string[] Lines =>
    [
        .. Texts.WellINeedSome, .. Texts.GiveMeMoreBlood, .. Texts.IFeelMuchBetter, .. Texts.ICanHearThe, .. Texts.ICouldUseA,
        .. Texts.SomeOfThoseStones, .. Texts.ItSAllToo, .. Texts.YouReWastingMy, .. Texts.Gotcha, .. Texts.YouThinkYouCan,
        .. Texts.Stuffy, .. Texts.WhatAreYouLooking, .. Texts.ItSMyMistake, .. Texts.YouAreNothing.Select(line => $"{line}\n\n{Texts.LeaveSomeOfThe}"),
    ];

    public static Node Build()
    {
        var sheet = Previews.EmptySheet();
        // Integer division gives the row and the remainder the column: balloon 5 is in column 1 of
        // row 1, at x = -2.9 + 6.95 = 4.05 and y = 13 - 3 = 10.
        for (var i = 0; i < Lines.Length; i++)
            sheet.Add(new BattleBalloon(Lines[i]) { UniformScale = 0.48f, Position = new(-2.9f + i % 4 * 6.95f, 13 - i / 4 * 3) });
        return sheet;
    }
}
