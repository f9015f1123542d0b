/*
 * Builds the settings menu as a column of rows beside a page of run records, and keeps the world
 * paused while the window exists. The constructor assembles the nodes; OnCreated then starts the
 * coroutine that pauses the world and takes input, and pressed rows run the actions below or the
 * cloud steps. Rows read their text and state through delegates again and again, so an action only
 * has to change the setting. The records page is written once instead, and needs UpdateRecordsPage
 * after a language change.
 */
namespace VellowMere;

/// <summary>The settings menu, which pauses the game.</summary>
public partial class Menu : Window
{
    static LocalSaveMenu Options => Game.MenSv;

    /// <summary>
    /// Close compares against this, so stepping through the languages back to the first one causes
    /// no restart.
    /// </summary>
    readonly string initialLanguage = Texts.Language;
    /// <summary>
    /// Null outside a battle. It is looked up once, before the constructor body runs, because
    /// CreateRows chooses rows by it.
    /// </summary>
    readonly Referee? battle = World.Current.Find<Referee>();
    readonly Sprite arrowKeyCaps = new("cap-arrows", 0.95f, 0.58f) { X = -2.55f, DrawOrder = 1 };
    readonly Label weekLabel = new() { Position = new(0.95f, 5.1f), Align = Align.Left, Font = Font.Numbers, TextColour = Palette.Wine };
    readonly Label recordsLabel = new() { Position = new(0.95f, 3), Align = Align.Left, TextColour = Palette.Ink, LineHeight = 1.7f };
    readonly Sprite separator = new("", 10.74f, 0.04f) { Position = new(5.98f, 1.72f), Rotation = 0.76f, Tint = Palette.Straw };
    readonly Label warningLabel = new() { X = 0.95f, Align = Align.Left, TextColour = Palette.Wine };

    public Menu()
    {
        Game.SignInAutomatically();
        Add(new PassageBackground());
        Add(new Sprite("menu-board"));
        Add(new VersionLabel());
        AddAll(CreateRows());
        Add(arrowKeyCaps);
        Add(new Sprite("menu-page", 12.6f, 6.93f) { Position = new(5.9f, 2.75f) });
        Add(separator);
        Add(weekLabel);
        Add(recordsLabel);
        Add(warningLabel);
        EscapeButton = Add(new MenuBtn(Close));
        UpdateRecordsPage();
    }

    /// <summary>
    /// The third argument tunes the bell in semitones, falling down the column: 12 doubles the
    /// pitch, -12 halves it. An empty text hides a row and blocks its press, which is how the
    /// language row disappears during a battle.
    /// </summary>
    MenuRow[] CreateRows() =>
    [
        new("music", 6, 12, () => Options.Music ? Texts.MusicOn : Texts.MusicOff, _ => Options.Music = !Options.Music) { IsOn = () => Options.Music },
        new("sound", 4.9f, 10, () => Options.Sound ? Texts.SoundOn : Texts.SoundOff, _ => Options.Sound = !Options.Sound) { IsOn = () => Options.Sound },
        new("keypad", 3.8f, 7, () => Options.VirtualKeypad ? Texts.VirtualKeypadOn : Texts.VirtualKeypadOff, _ => Options.VirtualKeypad = !Options.VirtualKeypad)
            { IsOn = () => Options.VirtualKeypad, IsEnabled = () => battle == null },
        new("language", 2.7f, 3, () => battle == null ? Texts.LanguageEnglish : "", _ => NextLanguage()),
        new("sign-in", 1.35f, 2, () => Game.IsSignedIn ? Texts.CloudSignOut : Texts.CloudSignIn, SignInOrOut),
        new("save", 0.25f, 0, () => Texts.CloudSave, row => Start(SaveToCloud(row))) { IsEnabled = () => Game.IsSignedIn },
        new("load", -0.85f, -2, () => Texts.CloudLoad, _ => Start(LoadFromCloud())) { IsEnabled = () => Game.IsSignedIn && battle is not { GameIsEnd: true } },
        new("share", -2.2f, -5, () => Texts.ShareTheAppWith, CopyShareText),
        new("write", -3.3f, -9, () => Texts.FeedbackBugReport, OpenSupport),
        new("credits", -4.4f, -10, () => Texts.CreditLicense, _ => World.Add(new MenuCredits())),
        battle == null
            ? new("coupon", -5.75f, -12, () => Texts.CouponCode, _ => Start(AskForCoupons()))
            : new("surrender", -5.75f, -12, () => Texts.Surrender, _ => Surrender(battle)) { IsEnabled = () => !battle.GameIsEnd },
    ];

    protected override void OnCreated()
    {
        base.OnCreated();
        Start(PauseGame());
    }

    /// <summary>Pauses the game until the menu is gone, whatever closes it.</summary>
    Steps PauseGame()
    {
        World.IsPaused = true;
        AcceptInput();
        try
        {
            // The loop has no exit of its own: it ends when the coroutine is stopped along with
            // the window, and only then does the finally block reconsider the pause. Close
            // therefore doesn't touch the pause.
            while (true)
            {
                arrowKeyCaps.IsHidden = FocusedButton is not MenuRow;
                // The key caps float 0.65 above the focused row, so the row at 6 puts them at
                // 6.65.
                if (FocusedButton is MenuRow row) arrowKeyCaps.Y = row.Y + 0.65f;
                yield return Frame;
            }
        }
        finally { World.IsPaused = World.Find<Menu>() != null; }  // another menu may have been opened in the same moment
    }

    /// <summary>
    /// Pressing the corner button, rather than calling Close, gives the menu key the same sound and
    /// path as a click.
    /// </summary>
    protected override bool TryHandleKey(Key key)
    {
        if (key == Key.Menu) EscapeButton!.Press();
        return key == Key.Menu;
    }

    /// <summary>Closes the menu. Restarts the corridor if the language has changed.</summary>
    void Close()
    {
        Destroy();
        if (Texts.Language != initialLanguage) SceneDirector.Run(SceneEntryMode.Surrender);
    }

    // ---- the page with the records

    void UpdateRecordsPage()
    {
        weekLabel.Text = Texts.Week(Game.RecSv.Round);
        weekLabel.ShrinkToFit(0.78f, 10);
        recordsLabel.Text = GetRecordsText().WithBoldNumbers();
        recordsLabel.ShrinkToFit(0.5f, 10.2f, 2);
        warningLabel.Text = Texts.YouNeedToUse;
        warningLabel.ShrinkToFit(0.54f, 10.2f, 1.6f);
        separator.IsHidden = recordsLabel.Text == "";
        // Without records the warning moves up into the space they would have filled.
        warningLabel.Y = separator.IsHidden ? 2.2f : 0.8f;
    }

    /// <summary>
    /// A best result of 0 counts as no record yet; the empty text also hides the separator.
    /// </summary>
    static string GetRecordsText() =>
        Game.RecSv.RecordsStageComplete[0] == 0 ? ""
        : $"{Texts.BestRoundRecord}{FormatRecord(0)}\n{Texts.LastRoundRecord}{FormatRecord(1)}";

    /// <summary>Returns the result of the best run (0) or the last run (1) as text.</summary>
    static string FormatRecord(int recordIndex)
    {
        // Records are stored as fractions: 0.425 is shown as 42.5.
        var complete = Texts.Complete((Game.RecSv.RecordsStageComplete[recordIndex] * 100).ToLocalString("F1"));
        var time = Game.RecSv.RecordsTime[recordIndex];
        // A zero time means there is none to show, so the percentage stands alone.
        return time == default ? complete : $"{RunEnd.ChangeTimeSpanFormat(time)} ({complete})";
    }

    // ---- actions of the rows

    void NextLanguage()
    {
        // The remainder wraps the last language to the first: with three, index 2 gives 3 % 3 = 0.
        // A language not in the list has index -1 and also leads to 0. MenuRow.Press saves after
        // this returns.
        Options.Lang = (Array.IndexOf(Texts.Languages, Texts.Language) + 1) % Texts.Languages.Length;
        Game.ApplyLanguage();
        UpdateRecordsPage();
    }

    static void CopyShareText(MenuRow row)
    {
        // Trim drops the trailing space left when there is no rating page.
        Game.Device.CopyToClipboard($"{Texts.LookWhatIPlay} {Game.Settings.RatingPage}".Trim());
        row.ShowTemporaryText(Texts.Copied);
    }

    /// <summary>Opens the support page; without one, the folder of the log file.</summary>
    static void OpenSupport(MenuRow row)
    {
        if (Game.Settings.SupportPage is { Length: > 0 } page) Game.Device.OpenWebPage(page);
        else if (Game.Device.SaveFolder is { } folder)
        {
            // Converts the folder path to a file URI, the form a web page opener takes.
            Game.Device.OpenWebPage(new Uri(folder).AbsoluteUri);
            if (File.Exists(Path.Combine(folder, "log.txt"))) row.ShowTemporaryText(Texts.LogIsThere);
        }
    }

    Steps AskForCoupons()
    {
        var box = World.Add(new CouponBox { ShowsBackdrop = true });
        // The box stays open after each code, good or bad, so several can be entered in turn; only
        // declining leaves the loop.
        while (true)
        {
            yield return box.Ask();
            if (!box.IsConfirmed) break;
            var isGood = Coupons.RedeemCoupon(box.Code) > 0;
            if (isGood)
            {
                // Redeeming doesn't move the number on display, so the wallet is told to count to
                // the new balance, if one is present.
                World.Find<RedWallet>()?.CountToBalance();
                box.Text = Texts.YouReceivedCouponReward;
            }
            SoundManager.PlaySound(isGood ? SfxId.Ring : SfxId.Chain, isGood ? "" : "tug");
            box.Code = "";
        }
        yield return box.Close();
    }

    void Surrender(Referee battle)
    {
        // The language row is hidden in battle, so it can't make Close start a scene change ahead
        // of the surrender.
        Close();
        battle.Surrender();
    }
}
