using System.Globalization;

namespace VellowMere;

/// The settings: the bell board in the servants' passage. As long as it is open, the world stands still.
public partial class Menu : Window
{
    /// Where each row hangs, and how many half notes its bell is above D. Servants knew them by their ring.
    static readonly (float Height, int Note)[] bells =
        [(6, 12), (4.9f, 10), (3.8f, 7), (2.7f, 3), (1.35f, 2), (0.25f, 0), (-0.85f, -2), (-2.2f, -5), (-3.3f, -9), (-4.4f, -10), (-5.75f, -12)];

    static LocalSaveMenu Switches => Game.MenSv;

    readonly string language = Texts.Language;
    readonly Referee? battle = World.Current.Find<Referee>();
    readonly MenuRow[] rows;
    readonly Sprite arrows = new("cap-arrows", 0.95f, 0.58f) { X = -2.55f, Order = 1 };
    readonly Label week = new() { Place = new(0.95f, 5.1f, 0), Align = Align.Left, Font = Font.Numbers, Ink = Palette.Wine };
    readonly Label records = new() { Place = new(0.95f, 3, 0), Align = Align.Left, Ink = Palette.Ink, LinePitch = 1.7f };
    readonly Sprite rule = new("", 10.74f, 0.04f) { Place = new(5.98f, 1.72f, 0), Turn = 0.76f, Tint = Palette.Straw };
    readonly Label warning = new() { X = 0.95f, Align = Align.Left, Ink = Palette.Wine };

    public Menu()
    {
        Add(new Passage());
        Add(new Sprite("menu-board"));
        Add(new VersionLabel());
        rows = Rows();
        foreach (var (row, (height, note)) in rows.Zip(bells))
        {
            row.Place = new(-7.1f, height, 0);
            row.Pitch = Math.Pow(2, note / 12.0);
            Add(row);
        }
        Add(arrows);
        Add(new Sprite("menu-page", 12.6f, 6.93f) { Place = new(5.9f, 2.75f, 0) });
        Add(rule);
        Add(week);
        Add(records);
        Add(warning);
        Back = Add(new MenuBtn(Close));
        Write();
    }

    MenuRow[] Rows() =>
    [
        new("music", () => Switches.Music ? Texts.MusicOn : Texts.MusicOff, _ => Switches.Music = !Switches.Music) { IsOn = () => Switches.Music },
        new("sound", () => Switches.Sound ? Texts.SoundOn : Texts.SoundOff, _ => Switches.Sound = !Switches.Sound) { IsOn = () => Switches.Sound },
        new("keypad", () => Switches.VirtualKeypad ? Texts.VirtualKeypadOn : Texts.VirtualKeypadOff, _ => Switches.VirtualKeypad = !Switches.VirtualKeypad)
            { IsOn = () => Switches.VirtualKeypad, Offered = () => battle == null },
        new("language", () => battle == null ? Texts.LanguageEnglish : "", _ => NextLanguage()),
        new("sign-in", () => Game.SignedIn ? Texts.CloudSignOut : Texts.CloudSignIn, SignInOrOut),
        new("save", () => Texts.CloudSave, row => Start(SaveToCloud(row))) { Offered = () => Game.SignedIn },
        new("load", () => Texts.CloudLoad, _ => Start(LoadFromCloud())) { Offered = () => Game.SignedIn && battle is not { GameIsEnd: true } },
        new("share", () => Texts.ShareTheAppWith, Share),
        new("write", () => Texts.FeedbackBugReport, WriteToUs),
        new("credits", () => Texts.CreditLicense, _ => World.Add(new MenuCredits())),
        battle == null
            ? new("coupon", () => Texts.CouponCode, _ => Start(AskForCoupons()))
            : new("surrender", () => Texts.Surrender, _ => Surrender(battle)) { Offered = () => !battle.GameIsEnd },
    ];

    protected override void Created()
    {
        base.Created();
        Start(Hold());
    }

    /// Whoever ends the menu, time goes on.
    Steps Hold()
    {
        World.Paused = true;
        BeRead();
        try
        {
            while (true)
            {
                arrows.Hidden = Marked is not MenuRow;
                if (Marked is MenuRow row) arrows.Y = row.Y + 0.65f;
                yield return Frame;
            }
        }
        finally { World.Paused = World.Find<Menu>() != null; }  // the next one may have been opened in the same moment
    }

    protected override bool Take(Key key)
    {
        if (key == Key.Menu) Back!.Press();
        return key == Key.Menu;
    }

    /// In another language the corridor opens anew: all that stood there has been written in the old one.
    void Close()
    {
        Destroy();
        if (Texts.Language != language) Pass.To(SceneEntryMode.Surrender);
    }

    // ---- the page with the records

    void Write()
    {
        week.Text = Texts.Week(Game.RecSv.Round);
        week.Fit(0.78f, 10);
        records.Text = Records().StrongNumbers();
        records.Fit(0.5f, 10.2f, 2);
        warning.Text = Texts.YouNeedToUse;
        warning.Fit(0.54f, 10.2f, 1.6f);
        rule.Hidden = records.Text == "";
        warning.Y = rule.Hidden ? 2.2f : 0.8f;
    }

    static string Records() => Game.RecSv.RecordsStageComplete[0] == 0 ? "" : $"{Texts.BestRoundRecord}{Record(0)}\n{Texts.LastRoundRecord}{Record(1)}";

    /// A run that did not reach its end has no time.
    static string Record(int which)
    {
        var complete = Texts.Complete((Game.RecSv.RecordsStageComplete[which] * 100).ToString("F1", CultureInfo.InvariantCulture));
        return Game.RecSv.RecordsTime[which] is var time && time != default ? $"{RunEnd.ChangeTimeSpanFormat(time)} ({complete})" : complete;
    }

    // ---- what the bells call for

    void NextLanguage()
    {
        Switches.Lang = (Array.IndexOf(Texts.Languages, Texts.Language) + 1) % Texts.Languages.Length;
        Game.ApplyLanguage();
        Write();
    }

    static void Share(MenuRow row)
    {
        Game.Device.CopyText($"{Texts.LookWhatIPlay} {Game.Settings.RatingPage}".Trim());
        row.Answer(Texts.Copied);
    }

    /// Without an address, the player sees at least where the game has noted what went wrong.
    static void WriteToUs(MenuRow row)
    {
        if (Game.Settings.SupportPage is { Length: > 0 } page) Game.Device.OpenPage(page);
        else if (Game.Device.Folder is { } folder)
        {
            Game.Device.OpenPage(new Uri(folder).AbsoluteUri);
            if (File.Exists(Path.Combine(folder, "log.txt"))) row.Answer(Texts.LogIsThere);
        }
    }

    Steps AskForCoupons()
    {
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
        Close();
        battle.Surrender();
    }
}
