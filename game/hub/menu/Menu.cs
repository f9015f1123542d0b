/*
 * Builds a board of rows that flip switches or start actions, beside a page with the round and the
 * records. The rows get their words and states through lambdas, which MenuRow asks again every
 * frame, so a handler only has to change the state. The page has no such polling: Write fills it
 * in the constructor and must be called again after a change of language. Once the window is
 * created, the Hold coroutine pauses the world for as long as it runs. Whether a Referee was found
 * at the start decides which rows appear or can be pressed.
 */
using System.Globalization;

namespace VellowMere;

/// <summary>The settings: the bell board in the servants' passage. As long as it is open, the world stands still.</summary>
public partial class Menu : Window
{
    static LocalSaveMenu Switches => Game.MenSv;

    /// <summary>
    /// The language at the time of opening. Close compares with it, so going through the languages
    /// and back to the first one does not reopen the corridor.
    /// </summary>
    readonly string language = Texts.Language;
    /// <summary>
    /// Looked up once and null outside a battle. In a battle the language row has no text and
    /// vanishes, the keypad row is dimmed, and surrender takes the place of the coupon row.
    /// </summary>
    readonly Referee? battle = World.Current.Find<Referee>();
    readonly Sprite arrows = new("cap-arrows", 0.95f, 0.58f) { X = -2.55f, DrawOrder = 1 };
    readonly Label week = new() { Position = new(0.95f, 5.1f, 0), Align = Align.Left, Font = Font.Numbers, TextColour = Palette.Wine };
    readonly Label records = new() { Position = new(0.95f, 3, 0), Align = Align.Left, TextColour = Palette.Ink, LineHeight = 1.7f };
    readonly Sprite rule = new("", 10.74f, 0.04f) { Position = new(5.98f, 1.72f, 0), Rotation = 0.76f, Tint = Palette.Straw };
    readonly Label warning = new() { X = 0.95f, Align = Align.Left, TextColour = Palette.Wine };

    public Menu()
    {
        Game.SignInAtFirst();
        Add(new Passage());
        Add(new Sprite("menu-board"));
        Add(new VersionLabel());
        AddAll(Rows());
        Add(arrows);
        Add(new Sprite("menu-page", 12.6f, 6.93f) { Position = new(5.9f, 2.75f, 0) });
        Add(rule);
        Add(week);
        Add(records);
        Add(warning);
        Back = Add(new MenuBtn(Close));
        Write();
    }

    /// <summary>Each with its height on the board, and how many half notes its bell is above D: servants knew them by their ring.</summary>
    MenuRow[] Rows() =>
    [
        new("music", 6, 12, () => Switches.Music ? Texts.MusicOn : Texts.MusicOff, _ => Switches.Music = !Switches.Music) { IsOn = () => Switches.Music },
        new("sound", 4.9f, 10, () => Switches.Sound ? Texts.SoundOn : Texts.SoundOff, _ => Switches.Sound = !Switches.Sound) { IsOn = () => Switches.Sound },
        new("keypad", 3.8f, 7, () => Switches.VirtualKeypad ? Texts.VirtualKeypadOn : Texts.VirtualKeypadOff, _ => Switches.VirtualKeypad = !Switches.VirtualKeypad)
            { IsOn = () => Switches.VirtualKeypad, Offered = () => battle == null },
        new("language", 2.7f, 3, () => battle == null ? Texts.LanguageEnglish : "", _ => NextLanguage()),
        new("sign-in", 1.35f, 2, () => Game.SignedIn ? Texts.CloudSignOut : Texts.CloudSignIn, SignInOrOut),
        new("save", 0.25f, 0, () => Texts.CloudSave, row => Start(SaveToCloud(row))) { Offered = () => Game.SignedIn },
        new("load", -0.85f, -2, () => Texts.CloudLoad, _ => Start(LoadFromCloud())) { Offered = () => Game.SignedIn && battle is not { GameIsEnd: true } },
        new("share", -2.2f, -5, () => Texts.ShareTheAppWith, Share),
        new("write", -3.3f, -9, () => Texts.FeedbackBugReport, WriteToUs),
        new("credits", -4.4f, -10, () => Texts.CreditLicense, _ => World.Add(new MenuCredits())),
        battle == null
            ? new("coupon", -5.75f, -12, () => Texts.CouponCode, _ => Start(AskForCoupons()))
            : new("surrender", -5.75f, -12, () => Texts.Surrender, _ => Surrender(battle)) { Offered = () => !battle.GameIsEnd },
    ];

    protected override void OnCreated()
    {
        base.OnCreated();
        Start(Hold());
    }

    /// <summary>Whoever ends the menu, time goes on.</summary>
    Steps Hold()
    {
        World.IsPaused = true;
        BeRead();
        try
        {
            // The loop has no exit of its own. The pause is lifted by the finally block, which
            // runs when the iterator is disposed.
            while (true)
            {
                // The corner button can be marked too, and beside it the arrows would point at no
                // row.
                arrows.IsHidden = Marked is not MenuRow;
                if (Marked is MenuRow row) arrows.Y = row.Y + 0.65f;
                yield return Frame;
            }
        }
        finally { World.IsPaused = World.Find<Menu>() != null; }  // the next one may have been opened in the same moment
    }

    protected override bool Take(Key key)
    {
        // Going through the button gives the key the same sound and the same Close as a click.
        if (key == Key.Menu) Back!.Press();
        return key == Key.Menu;
    }

    /// <summary>In another language the corridor opens anew: all that stood there has been written in the old one.</summary>
    void Close()
    {
        Destroy();
        if (Texts.Language != language) Pass.To(SceneEntryMode.Surrender);
    }

    // ---- the page with the records

    void Write()
    {
        week.Text = Texts.Week(Game.RecSv.Round);
        week.ShrinkToFit(0.78f, 10);
        records.Text = Records().StrongNumbers();
        records.ShrinkToFit(0.5f, 10.2f, 2);
        warning.Text = Texts.YouNeedToUse;
        warning.ShrinkToFit(0.54f, 10.2f, 1.6f);
        // Depends on the text set above. Without records the line goes and the warning moves up
        // from 0.8 to 2.2 to fill the gap.
        rule.IsHidden = records.Text == "";
        warning.Y = rule.IsHidden ? 2.2f : 0.8f;
    }

    /// <summary>
    /// Index 0 is the best round and 1 the last. A best of 0 means that there is nothing to show,
    /// so both lines are left out.
    /// </summary>
    static string Records() => Game.RecSv.RecordsStageComplete[0] == 0 ? "" : $"{Texts.BestRoundRecord}{Record(0)}\n{Texts.LastRoundRecord}{Record(1)}";

    /// <summary>A run that did not reach its end has no time.</summary>
    static string Record(int which)
    {
        // The stored value is a fraction: 0.4567 becomes "45.7", with a point in every language
        // because of the invariant culture.
        var complete = Texts.Complete((Game.RecSv.RecordsStageComplete[which] * 100).ToString("F1", CultureInfo.InvariantCulture));
        return Game.RecSv.RecordsTime[which] is var time && time != default ? $"{RunEnd.ChangeTimeSpanFormat(time)} ({complete})" : complete;
    }

    // ---- what the bells call for

    void NextLanguage()
    {
        // Wraps round: with three languages, index 2 leads to 0. A language that is not in the
        // list gives -1 and so leads to 0 as well.
        Switches.Lang = (Array.IndexOf(Texts.Languages, Texts.Language) + 1) % Texts.Languages.Length;
        Game.ApplyLanguage();
        // The rows renew their own words, the page does not.
        Write();
    }

    static void Share(MenuRow row)
    {
        // Trim removes the space that would be left at the end without a rating page.
        Game.Device.CopyText($"{Texts.LookWhatIPlay} {Game.Settings.RatingPage}".Trim());
        row.Answer(Texts.Copied);
    }

    /// <summary>Without an address, the player sees at least where the game has noted what went wrong.</summary>
    static void WriteToUs(MenuRow row)
    {
        if (Game.Settings.SupportPage is { Length: > 0 } page) Game.Device.OpenPage(page);
        else if (Game.Device.Folder is { } folder)
        {
            // A folder path has to become a file URI, in which a space is written as %20.
            Game.Device.OpenPage(new Uri(folder).AbsoluteUri);
            if (File.Exists(Path.Combine(folder, "log.txt"))) row.Answer(Texts.LogIsThere);
        }
    }

    Steps AskForCoupons()
    {
        // One box serves all attempts: it stays open after good and bad codes alike, until the
        // player declines.
        var box = World.Add(new CouponBox { Veiled = true });
        while (true)
        {
            yield return box.Ask();
            if (!box.SaysYes) break;
            var isGood = Coupons.RedeemCoupon(box.Code) > 0;
            if (isGood) box.Text = Texts.YouReceivedCouponReward;
            Sound.Play(isGood ? SfxId.Ring : SfxId.Chain, isGood ? "" : "tug");
            box.Code = "";
        }
        yield return box.Close();
    }

    void Surrender(Referee battle)
    {
        // The language row refuses a press during a battle, so it cannot make Close reopen the
        // corridor before the surrender.
        Close();
        battle.Surrender();
    }
}
