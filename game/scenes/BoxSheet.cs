/*
 * Build calls each factory in the list, lays the boxes out in rows of four at 0.7 of their size,
 * and returns them under one node for the caller to place.
 */
namespace VellowMere;

/// The message boxes side by side, with the longest texts that they have to hold.
public static class BoxSheet
{
    /// <summary>
    /// Functions, not boxes: every Build gets new ones, and the texts are read then, not when the
    /// class is initialised.
    /// </summary>
    static readonly Func<MsgBox>[] boxes =
    [
        () => new(Texts.ContinueWatchTheAd(450), Texts.GameOver, Texts.Continue2, escape: 0),
        () => new(Texts.YouDidnTWatch, Texts.Ok, "", escape: 1),
        () => new(Texts.YouWantToQuit, Texts.Ok, Texts.Back, escape: 1),
        () => new(Texts.YouReceivedCouponReward, Texts.WatchingAVideoAd2, Texts.NoThanks, escape: 1),
        () => new(GameManager.Current.RestoreQuestion, Texts.Continue, Texts.NoThanks, escape: 1),
        () => new LoadingBox(),
        () => new CouponBox(),
    ];

    public static Node Build()
    {
        var sheet = new Node { Children = { new Sprite("", 30, 17) { Place = new(7.5f, 6.5f, 1), Tint = Colour.Hex("#1a352b") } } };
        for (var i = 0; i < boxes.Length; i++)
        {
            var box = boxes[i]();
            // Box 5 gets column 1 and row 1, so x = -13.2 + 7 = -6.2 and y = 7 - 7 = 0.
            sheet.Add(new Node { Size = 0.7f, Place = new(-13.2f + i % 4 * 7, 7 - i / 4 * 7, 0), Children = { box } });
            if (box is not LoadingBox) box.Ask();
        }
        return sheet;
    }
}
