/*
 * Draws the message boxes in a grid, so that texts too long for their paper stand out. Load puts a
 * scaled cell on the sheet for each entry of the table, creates the box inside it, and then undoes
 * what a box does for itself when it is alone on the screen: its cover and its central place.
 */
namespace VellowMere;

/// <summary>Message boxes side by side, with their longest texts.</summary>
public static class MsgBoxSheet
{
    const int ColumnCount = 5;
    const float BoxScale = 0.58f;

    static readonly CloudSave cloudSave = new(new(2031, 12, 24, 22, 48, 0), null, () => { });

    /// <summary>
    /// Functions rather than boxes, so that each box is created only when its cell is already in
    /// the loaded scene, and anew for each call of Load.
    /// </summary>
    static readonly Func<MsgBox>[] boxes =
    [
        () => Referee.ReviveQuestion(450),
        () => new(Texts.YouDidnTWatch, Texts.Ok, "", escapeAnswer: 1),
        () => new(RunEnd.RestoreQuestion, Texts.Continue, Texts.NoThanks, escapeAnswer: 1),
        () => new(Texts.YouEarnedRedFragments(450, 450), Texts.Confirmed, Texts.MoreRedFragments, escapeAnswer: 0),
        () => new(Texts.EnjoyingTheGamePlease, Texts.RateIt, Texts.NoThanks, escapeAnswer: 1),
        () => Menu.SaveQuestion(cloudSave),
        () => Menu.LoadQuestion(cloudSave),
        () => Menu.LoadQuestion(cloudSave with { LoadCloudGameData = null }),
        () => new($"{Texts.CannotBeSavedNow}\n{Texts.YouWantToQuit}", Texts.Ok, Texts.Back, escapeAnswer: 1),
        () => new(Texts.CannotBeReadNow, Texts.TryAgain, Texts.Quit, escapeAnswer: 1),
        () => new(Texts.MakesNoSense($"prosv.json\n{Texts.FileAndLine("settings.json", 3)}"), Texts.Ok, "", escapeAnswer: 0),
        () => new LoadingBox(),
        () => new LoadingBox { Text = $"<size=70>{Texts.CloudIsClosed("/home/vellow/Documents/Clouds and other things/Vellow Mere")}</size>" },
        () => new CouponBox(),
        () => new CouponBox { Text = Texts.YouReceivedCouponReward, Code = "VELLOW-MERE-MANOR-17" },
    ];

    public static void Load()
    {
        var sheet = World.Current.LoadScene(Previews.EmptySheet());
        for (var i = 0; i < boxes.Length; i++)
        {
            // Fills rows from the left; the integer division gives the row. Box 7 is in column 2
            // of row 1: x = -3.7 + 2 * 5.6 = 7.5, y = 11.5 - 1 * 5 = 6.5.
            var cell = sheet.Add(new Node { UniformScale = BoxScale, Position = new(-3.7f + i % ColumnCount * 5.6f, 11.5f - i / ColumnCount * 5) });
            var box = cell.Add(boxes[i]());
            box.Find<ScreenCover>()!.IsHidden = true;           // it would darken the other boxes
            box.Position = -box.Paper.Position;                 // the box has moved to the middle of the view
            if (box is not LoadingBox) box.Ask();
        }
    }
}
