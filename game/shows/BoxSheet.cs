/*
 * Lays out one sample of each entry in `boxes` on a common sheet, four to a row and reduced in
 * size. Build calls the factories one by one, wraps each box in a node that shrinks and places it,
 * and then asks the question of those that have one. To look at another box, add a factory to the
 * list; its position follows from its index.
 */
namespace VellowMere;

/// The message boxes side by side, with the longest texts that they have to hold.
public static class BoxSheet
{
    const int Across = 4;
    const float Shrink = 0.62f;

    /// <summary>
    /// Functions rather than finished boxes, so that each Build gets new nodes and reads the texts
    /// at that time.
    /// </summary>
    static readonly Func<MsgBox>[] boxes =
    [
        () => new(Texts.ContinueWatchTheAd(450), Texts.GameOver, Texts.Continue2, escape: 0),
        () => new(Texts.YouDidnTWatch, Texts.Ok, "", escape: 1),
        () => new(RunEnd.RestoreQuestion, Texts.Continue, Texts.NoThanks, escape: 1),
        () => new(Texts.YouEarnedRedFragments(450, 450), Texts.Confirmed, Texts.MoreRedFragments, escape: 0),
        () => new(Texts.EnjoyingTheGamePlease, Texts.RateIt, Texts.NoThanks, escape: 1),
        () => Cloud($"<color=red>{Texts.CloudSave}</color>", Texts.RemainingTimeWillBe),
        () => Cloud($"<color=#1E90FF>{Texts.CloudLoad}</color>", Texts.YourCurrentProgressWill),
        () => new(Texts.YouWantToQuit, Texts.Ok, Texts.Back, escape: 1),
        () => new(Texts.CannotBeReadNow, Texts.TryAgain, Texts.Quit, escape: 1),
        () => new(Texts.MakesNoSense($"prosv.json\n{Texts.FileAndLine("settings.json", 3)}"), Texts.Ok, "", escape: 0),
        () => new LoadingBox(),
        () => new LoadingBox { Text = "<size=70>Access to the path /home/vellow/Documents/Clouds and other things/Vellow Mere is denied.</size>" },
        () => new CouponBox(),
        () => new CouponBox { Text = Texts.YouReceivedCouponReward, Code = "VELLOW-MERE-MANOR-17" },
    ];

    /// <summary>
    /// Saving and loading share layout and buttons; only title and warning differ.
    /// </summary>
    static MsgBox Cloud(string title, string warning) =>
        new($"{title}\n{Texts.SavedTimeOnCloud("2031-12-24 PM10:48:00")}\n{warning}", Texts.Ok, Texts.Back, escape: 1);

    public static Node Build()
    {
        var sheet = Shows.Sheet();
        for (var i = 0; i < boxes.Length; i++)
        {
            var box = boxes[i]();
            // Index 5 is column 1 of row 1: x = -3 + 7 = 4, y = 11.8 - 5.2 = 6.6.
            var middle = new Vector3(-3 + i % Across * 7, 11.8f - i / Across * 5.2f, 0);
            // The box keeps its own place inside the wrapper, and so does the paper inside the
            // box. Taking away both offsets, shrunk like everything in the wrapper, puts the paper
            // itself on `middle`: an offset of 10 counts as 6.2 here.
            sheet.Add(new Node { Size = Shrink, Place = middle - (box.Place + box.Paper.Place) * Shrink, Children = { box } });
            // Comes after the box has joined the sheet. A LoadingBox is shown without being asked.
            if (box is not LoadingBox) box.Ask();
        }
        return sheet;
    }
}
