/*
 * Checks that progress survives restarts, damaged or locked files, interrupted writes and cloud
 * merges, using real files in SaveFolder. OpenGame replaces the current World and loads the files,
 * so a second call in a test acts as a restart. Most tests fill or change records, save them,
 * tamper with the files through PathOf or ChangeField, and compare SerializeRecords before and
 * after. Cloud tests send with SaveToCloud and apply what ReadCloudSave returns by calling its
 * LoadCloudGameData delegate. Main is the program that the kill test starts as a separate process
 * and interrupts while it saves.
 */
using System.Diagnostics;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace VellowMere;

public sealed class SaveTests : TestWithSaveFolder
{
    /// <summary>
    /// Appends .json last, so PathOf("monsv.unreadable1") is monsv.unreadable1.json, while
    /// PathOf("monsv") + ".new" is monsv.json.new.
    /// </summary>
    string PathOf(string key) => Path.Combine(SaveFolder, key + ".json");

    /// <summary>Starts the game with the saved files.</summary>
    GameManager OpenGame(out SceneEntryMode mode)
    {
        // Creating a World makes it World.Current, so World.Current.Errors afterwards holds only
        // what was reported since this start. A test that needs the errors of an earlier start
        // must read them before it calls OpenGame again.
        _ = new World();
        var game = World.Current.PersistentScene.Add(new GameManager(new() { SaveFolder = SaveFolder }));
        // Loading from an empty folder also writes the files with their initial values. Several
        // tests rely on this and edit files directly after OpenGame, without saving first.
        mode = game.LoadLocalGameData();
        return game;
    }
    GameManager OpenGame() => OpenGame(out _);

    /// <summary>Changes all records that cloud saves contain, so that tests notice if one is lost.</summary>
    static void FillRecords(GameManager game)
    {
        // The extra ticks add 0.1234567 seconds, so a format that rounds to milliseconds would
        // fail the comparison.
        var day = new DateTime(2026, 2, 3, 4, 5, 6, DateTimeKind.Local).AddTicks(1234567);
        game.ProSv = new()
        {
            EndTime = day, PrevPort = PortraitId.Old, SelectedPort = PortraitId.Knight, PortNameLvl = [12, 7, 30],
            PortStat = [PortraitState.Standing, PortraitState.Standing, PortraitState.Fallen],
        };
        // 16777217 is 2^24 + 1, the first whole number that a float cannot hold, so a detour
        // through float would change it.
        game.MonSv = new() { RedFrag = 123456789, BlueFrag = 16777217, CouponAvailable = [false, true] };
        game.StoSv = new() { JewelLvl = 4 };
        game.RelSv = new() { Inven = [new(RelicKind.DUSTY_DIARY) { Cracks = 1, Level = 2 }, new(RelicKind.RED_CANDLE) { Cracks = 3, Level = 5 }, new()], StartInven = true };
        // The timers have to pass the checks made on loading: abilities 2 and 5 lie below
        // MediSlotIndex 7 and differ from each other, and -1 marks the unused timer, which has no
        // time.
        game.MedSv = new()
        {
            MediLvl = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12], MediSlotIndex = 7, MediUpTime = [day, default, day.AddDays(1)], MediUpTimeNum = [2, -1, 5],
        };
        game.RecSv = new() { RecordsTime = [new(1, 2, 3, 4), TimeSpan.FromMinutes(90)], RecordsStageComplete = [1, 0.3980583f], Round = 3 };
        game.DaiSv = new() { LastLoginTime = day, ConsecutiveDays = 5 };
        game.DifSv = new() { WLHistory = -3 };
    }

    /// <summary>
    /// Covers the eight records that FillRecords changes; a new record has to be added to both. The
    /// language, the shop and the pending story are not included, so tests check them separately.
    /// The array has the element type object, which makes the serializer use the actual type of
    /// each record.
    /// </summary>
    static string SerializeRecords(GameManager game) =>
        JsonSerializer.Serialize(new object[] { game.ProSv, game.MonSv, game.StoSv, game.RelSv, game.MedSv, game.RecSv, game.DaiSv, game.DifSv });

    [Fact]
    public void Progress_and_language_can_be_saved_and_loaded_again()
    {
        var game = OpenGame(out var mode);
        Assert.Equal(SceneEntryMode.StartWithOpening, mode);
        Assert.Equal(2, game.MedSv.MediSlotIndex);
        FillRecords(game);
        game.MenSv.Lang = 2;
        game.SaveLocalGameData(SaveSection.ALL);

        var again = OpenGame(out mode);
        Assert.Equal(SceneEntryMode.Start, mode);
        Assert.Equal(SerializeRecords(game), SerializeRecords(again));
        Assert.Equal(2, again.MenSv.Lang);
        Assert.Empty(World.Current.Errors);
    }

    [Fact]
    public void Saving_one_section_does_not_save_the_others()
    {
        var game = OpenGame();
        game.MonSv.RedFrag = 5;
        game.StoSv.JewelLvl = 5;
        game.SaveLocalGameData(SaveSection.MONEY);
        // The jewel level is 5 in memory but was not part of the saved section, so a restart still
        // finds 0.
        Assert.Equal((5, 0), (OpenGame().MonSv.RedFrag, OpenGame().StoSv.JewelLvl));
    }

    [Theory]
    [InlineData(1), InlineData(-1)]
    public void The_balance_of_wins_and_defeats_is_limited_to_ten(int outcome)
    {
        var game = OpenGame();
        // Two battles more than the limit: without it, the balance would reach 12 or -12. Loading
        // would then reject the file, as it does with 11.
        for (var battle = 0; battle < 12; battle++) game.SetWLHistoryAndSave(outcome);
        Assert.Equal(10 * outcome, OpenGame().DifSv.WLHistory);
    }

    /// <summary>Otherwise a power cut could save only some of them.</summary>
    [Fact]
    public void Changes_made_in_one_frame_are_saved_together()
    {
        var game = OpenGame();
        // Neither number can come from a file, so the comparison fails if the scene change has not
        // run.
        var before = (-1, -1);
        World.Current.ChangeScene(() =>
        {
            game.MonSv.RedFrag = 5;
            game.SaveLocalGameData(SaveSection.MONEY);
            // Reads the files inside the frame, after a save was requested: they must still hold
            // the old values. Outside a frame, the other tests find the new content directly after
            // SaveLocalGameData.
            before = Known();
            game.StoSv.JewelLvl = 1;
            game.SaveLocalGameData(SaveSection.STONE);
        });
        World.Current.Advance(World.StepTime);
        Assert.Equal(((0, 0), (5, 1)), (before, Known()));

        (int, int) Known() => ((int)Saved("monsv")["redFrag"]!, (int)Saved("stosv")["jewelLvl"]!);
        JsonNode Saved(string key) => JsonNode.Parse(File.ReadAllText(PathOf(key)))!;
    }

    /// <summary>A timer is invalid if its ability is unknown, instant or locked, or has a timer already.</summary>
    [Theory]
    [InlineData("[12, 3, 7]", new[] { -1, -1, -1 })]
    [InlineData("[4, 4, 1]", new[] { 4, -1, 1 })]
    public void Invalid_meditation_timers_are_removed_on_loading(string savedTimers, int[] loadedTimers)
    {
        var game = OpenGame();
        game.MedSv.MediSlotIndex = 7;
        game.MedSv.MediLvl[0] = 5;
        game.SaveLocalGameData(SaveSection.ALL);
        // There are 12 abilities, numbered from 0, so 12 is unknown; 3 is instant, and 7 is locked
        // while MediSlotIndex is 7. In the second case, the repeated 4 loses its second timer and
        // the others stay.
        ChangeField("medsv", "mediUpTimeNum", savedTimers);
        game = OpenGame();
        // The level shows that the file was repaired and not thrown away as damaged.
        Assert.Equal(5, game.MedSv.MediLvl[0]);
        Assert.Equal(loadedTimers, game.MedSv.MediUpTimeNum);
    }

    /// <summary>Some fields are only written for people who read the file. The game calculates them itself.</summary>
    [Fact]
    public void Contradictions_in_a_saved_file_are_corrected()
    {
        var game = OpenGame();
        FillRecords(game);
        game.SaveLocalGameData(SaveSection.ALL);
        var right = File.ReadAllText(PathOf("prosv"));
        // FillRecords leaves one of the three portraits fallen, so the right number is 1.
        ChangeField("prosv", "demise", "3");
        ChangeField("prosv", "portName", """["Anna", "Bob", "Carl"]""");
        Assert.Equal(1, OpenGame().ProSv.Demise);
        // Loading has to write the corrected file back. ChangeField moves a changed field to the
        // end, so equal text also means that the order of the fields is restored.
        Assert.Equal(right, File.ReadAllText(PathOf("prosv")));
    }

    /// <summary>Earlier versions of the game have saved them like this.</summary>
    [Fact]
    public void Relics_and_portrait_states_are_saved_as_numbers()
    {
        var game = OpenGame();
        FillRecords(game);
        game.SaveLocalGameData(SaveSection.ALL);
        // A relic becomes its kind, cracks and level: RED_CANDLE with 3 cracks at level 5 is
        // [8,3,5]. An empty place has the kind -1.
        Assert.Equal("[[0,1,2],[8,3,5],[-1,0,0]]", Saved("relsv", "inven"));
        Assert.Equal("[0,0,1]", Saved("prosv", "portStat"));
        // The seven fields are the five that FillRecords sets and the calculated demise and
        // portName. A new field in this record changes the count.
        Assert.Equal(("1", 7), (Saved("prosv", "demise"), JsonNode.Parse(File.ReadAllText(PathOf("prosv")))!.AsObject().Count));

        string Saved(string key, string field) => JsonNode.Parse(File.ReadAllText(PathOf(key)))![field]!.ToJsonString();
    }

    [Fact]
    public void Files_from_other_versions_of_the_game_can_be_loaded()
    {
        OpenGame();
        // The unknown greenFrag is ignored, and the missing second coupon gets its initial value,
        // true. The short list of abilities is filled up with zeros in the same way. Not every
        // list may be short: portNameLvl with two entries counts as damage in the test of damaged
        // files.
        File.WriteAllText(PathOf("monsv"), """{"redFrag": 7, "greenFrag": 9, "blueFrag": 8, "couponAvailable": [false]}""");
        ChangeField("medsv", "mediLvl", "[1, 2, 3]");
        var game = OpenGame();
        Assert.Equal((7, 8), (game.MonSv.RedFrag, game.MonSv.BlueFrag));
        Assert.Equal([false, true], game.MonSv.CouponAvailable);
        Assert.Equal([1, 2, 3, 0, 0, 0, 0, 0, 0, 0, 0, 0], game.MedSv.MediLvl);
        Assert.Empty(World.Current.Errors);
    }

    /// <summary>Sets a field of a saved file, or removes it if the value is null. Returns the new content of the file.</summary>
    string ChangeField(string key, string field, string? value)
    {
        var record = JsonNode.Parse(File.ReadAllText(PathOf(key)))!.AsObject();
        // Fails on a misspelt field name, which would otherwise add an unknown field and leave the
        // real one as it was.
        Assert.True(record.Remove(field));
        // The value is JSON text: "null" writes a null into the file, whereas a C# null leaves the
        // field out.
        if (value != null) record[field] = JsonNode.Parse(value);
        File.WriteAllText(PathOf(key), record.ToJsonString());
        return record.ToJsonString();
    }

    /// <summary>
    /// Rows with two arguments replace the whole file by `content`. In rows with three, `content`
    /// is the name of a field and `value` its new JSON text, or null to remove it. The default
    /// value "" tells the two apart.
    /// </summary>
    [Theory]
    [InlineData("prosv", "")]
    [InlineData("prosv", "{\"endTime\": \"2026-02-")]
    [InlineData("prosv", "null")]
    [InlineData("prosv", "<html>")]
    [InlineData("prosv", """{"name": "another game"}""")]
    [InlineData("prosv", "portNameLvl", "[1, 2]")]
    [InlineData("prosv", "portNameLvl", "[99, 0, 0]")]
    [InlineData("prosv", "portNameLvl", "null")]
    [InlineData("prosv", "portNameLvl", null)]
    [InlineData("prosv", "prevPort", "3")]
    [InlineData("prosv", "endTime", "\"0001-01-01T00:00:00+14:00\"")]
    [InlineData("etcsv", "eulaStr", "null")]
    [InlineData("monsv", "couponAvailable", "null")]
    [InlineData("monsv", "redFrag", "-1")]
    [InlineData("monsv", "redFrag", "99999999999")]
    [InlineData("monsv", "blueFrag", null)]
    [InlineData("relsv", "inven", "[[0, 0], [0, 0, 0], [0, 0, 0]]")]
    [InlineData("recsv", "recordsStageComplete", "[0, 1e30]")]
    [InlineData("difsv", "wLHistory", "11")]
    [InlineData("settings", """{"supportPage": "file:///home/nina/Downloads/help.desktop"}""")]
    [InlineData("settings", """{"ratingPage": "C:\Users\nina\Downloads\help.exe"}""")]
    public void A_damaged_file_is_renamed_and_the_others_are_loaded(string key, string content, string? value = "")
    {
        var game = OpenGame();
        // No row damages the shop's file, so this date shows that the other files were loaded as
        // usual.
        game.ShoSv.ShopAdTime = new(2026, 1, 1);
        game.SaveLocalGameData(SaveSection.ALL);
        if (value == "") File.WriteAllText(PathOf(key), content);
        else content = ChangeField(key, content, value);

        game = OpenGame(out var mode);
        Assert.Equal(SceneEntryMode.Start, mode);
        Assert.Equal(new(2026, 1, 1), game.ShoSv.ShopAdTime);
        Assert.Equal([0, 0, 0], game.ProSv.PortNameLvl);
        Assert.Equal(content, File.ReadAllText(PathOf(key + ".unreadable1")));
        Assert.Contains(World.Current.Errors, line => line.StartsWith(key + " is damaged"));

        // The added space makes the second damaged file differ from the first. It has to become
        // number 2 and must not replace the copy that exists already.
        File.WriteAllText(PathOf(key), content + " ");
        OpenGame();
        Assert.Equal(content + " ", File.ReadAllText(PathOf(key + ".unreadable2")));
    }

    [Fact]
    public void Loading_changes_no_file_while_one_of_them_is_locked()
    {
        var game = OpenGame();
        FillRecords(game);
        game.SaveLocalGameData(SaveSection.ALL);
        File.WriteAllText(PathOf("etcsv"), "damaged");
        // The load must fail before it touches anything. Otherwise etcsv would already be renamed
        // and replaced, although the game could not start.
        using (File.Open(PathOf("difsv"), FileMode.Open, FileAccess.ReadWrite, FileShare.None)) Assert.Throws<IOException>(() => OpenGame());
        Assert.Equal("damaged", File.ReadAllText(PathOf("etcsv")));
        Assert.Equal(SerializeRecords(game), SerializeRecords(OpenGame()));
    }

    [Fact]
    public void A_failed_save_is_repeated_with_the_next_one()
    {
        var game = OpenGame();
        // A folder occupies the path at which the new content of monsv is first written, so this
        // save fails while the old file stays intact.
        var obstacle = Directory.CreateDirectory(PathOf("monsv") + ".new");
        game.MonSv.RedFrag = 5;
        game.SaveLocalGameData(SaveSection.MONEY);
        Assert.Equal(0, OpenGame().MonSv.RedFrag);

        obstacle.Delete();
        // Asks for another section on purpose: the failed money section must still be waiting and
        // be written along with it.
        game.SaveLocalGameData(SaveSection.DAILY);
        Assert.Equal(5, OpenGame().MonSv.RedFrag);
    }

    /// <summary>While several files are saved, saving.json holds their new content. After a power cut, that file is left over.</summary>
    [Theory]
    [InlineData("null")]
    [InlineData("""{"monsv": "rubbish"}""")]
    [InlineData("""{"stosv": "{\"jewelLvl\": 1}", "monsv": "{}"}""")]
    [InlineData("""{"monsv": null}""")]
    public void An_interrupted_save_with_invalid_content_is_discarded(string content)
    {
        var game = OpenGame();
        FillRecords(game);
        game.SaveLocalGameData(SaveSection.ALL);
        File.WriteAllText(PathOf("saving"), content);
        // The journal counts as a whole. In the third row, the content for stosv is usable but
        // monsv lacks its fields, so the jewel level must stay 4 and not become 1.
        Assert.Equal(SerializeRecords(game), SerializeRecords(OpenGame()));
        Assert.False(File.Exists(PathOf("saving")));
    }

    /// <summary>For example, a virus scanner may have the file open.</summary>
    [Fact]
    public void An_interrupted_save_that_is_locked_is_completed_later()
    {
        var game = OpenGame();
        // The search text depends on the exact layout of the file, including the space after the
        // colon. If that changes, nothing is replaced and the last assertion fails.
        var money = File.ReadAllText(PathOf("monsv")).Replace("\"redFrag\": 0", "\"redFrag\": 5");
        // The journal maps each key to the complete new text of its file, as a string inside the
        // JSON.
        File.WriteAllText(PathOf("saving"), JsonSerializer.Serialize(new { monsv = money }));
        using (File.Open(PathOf("saving"), FileMode.Open, FileAccess.ReadWrite, FileShare.None)) Assert.Throws<IOException>(() => OpenGame());
        // Saving after a failed load must not lose the journal or put unloaded initial values in
        // place of its content: the 5 still has to arrive.
        Game.SaveChanges();
        Assert.Equal(5, OpenGame().MonSv.RedFrag);
    }

    /// <summary>The next start would undo the save.</summary>
    [Fact]
    public void Nothing_is_written_while_an_older_journal_cannot_be_replaced()
    {
        var game = OpenGame();
        File.WriteAllText(PathOf("saving"), "{}");
        // Blocks the replacement of the journal alone. The path for monsv is free, so a store that
        // skipped the journal would write the 5, and the next start would meet the old journal
        // beside newer files.
        var obstacle = Directory.CreateDirectory(PathOf("saving") + ".new");
        game.MonSv.RedFrag = 5;
        game.SaveLocalGameData(SaveSection.MONEY);
        Assert.False(game.SaveChanges());
        Assert.DoesNotContain("\"redFrag\": 5", File.ReadAllText(PathOf("monsv")));

        obstacle.Delete();
        Assert.True(game.SaveChanges());
        Assert.Equal(5, OpenGame().MonSv.RedFrag);
    }

    [Fact]
    public void Saving_does_not_write_through_symbolic_links()
    {
        var letter = Path.Combine(SaveFolder, "letter.txt");
        File.WriteAllText(letter, "Dear mother");
        // The link lies where the new content of monsv is first written. Opening that path for
        // writing without removing the link would overwrite the letter.
        if (!OperatingSystem.IsWindows()) File.CreateSymbolicLink(PathOf("monsv") + ".new", letter);  // Windows lets only administrators create links
        var game = OpenGame();
        FillRecords(game);
        game.SaveLocalGameData(SaveSection.ALL);
        Assert.Equal("Dear mother", File.ReadAllText(letter));
        Assert.Equal(SerializeRecords(game), SerializeRecords(OpenGame()));
    }

    [Fact]
    public void A_deleted_save_folder_is_restored_by_the_next_save()
    {
        var game = OpenGame();
        FillRecords(game);
        game.SaveLocalGameData(SaveSection.ALL);
        // Removes the save folder in the middle of the test. xUnit disposes the test once more at
        // its end, so Dispose has to cope with a second call.
        base.Dispose();
        // Asks for one section, but all files are gone. The store has to notice that and write the
        // others as well, or the restart would find initial values.
        game.SaveLocalGameData(SaveSection.MONEY);
        Assert.Equal(SerializeRecords(game), SerializeRecords(OpenGame(out var mode)));
        Assert.Equal(SceneEntryMode.Start, mode);
    }

    [Fact]
    public void Folders_links_pipes_and_huge_files_named_like_saved_files_are_replaced()
    {
        Directory.CreateDirectory(PathOf("monsv"));
        // Ten million opening brackets are both large and deeply nested, which could exhaust a
        // parser that reads them.
        File.WriteAllText(PathOf("medsv"), new('[', 10_000_000));
        if (!OperatingSystem.IsWindows())
        {
            // Reading /dev/zero never ends, and opening a pipe without a writer blocks. The load
            // must therefore look at what kind of file it has before it reads, or the test hangs.
            File.CreateSymbolicLink(PathOf("stosv"), "/dev/zero");
            Process.Start("mkfifo", PathOf("recsv")).WaitForExit();
        }
        var game = OpenGame();
        FillRecords(game);
        game.SaveLocalGameData(SaveSection.ALL);
        Assert.Equal(SerializeRecords(game), SerializeRecords(OpenGame()));
        // These are the errors of the second start, which must find ordinary files.
        Assert.Empty(World.Current.Errors);
    }

    [Fact]
    public void Impossible_relics_are_removed_on_loading()
    {
        var game = OpenGame();
        // unknown, broken, without a level
        game.RelSv.Inven = [new((RelicKind)99) { Level = 1 }, new(RelicKind.RED_CANDLE) { Cracks = 4, Level = 2 }, new(RelicKind.GLASS_BALL)];
        game.SaveLocalGameData(SaveSection.RELIC);
        // Four cracks make a relic broken. With three, as in FillRecords, it is kept.
        Assert.All(OpenGame().RelSv.Inven, relic => Assert.Equal(RelicKind.EMPTY, relic.Kind));
    }

    [Fact]
    public void The_game_goes_on_if_its_folder_cannot_be_written()
    {
        // An ordinary file stands where a parent folder is needed, so the save folder can neither
        // be found nor created.
        File.WriteAllText(Path.Combine(SaveFolder, "file"), "");
        _ = new World();
        var game = World.Current.PersistentScene.Add(new GameManager(new() { SaveFolder = Path.Combine(SaveFolder, "file", "records") }));
        game.LoadLocalGameData();
        game.MonSv.RedFrag = 3;
        game.SaveLocalGameData(SaveSection.MONEY);
        Assert.Equal(3, game.MonSv.RedFrag);
        Assert.Contains(World.Current.Errors, line => line.StartsWith("monsv cannot be written"));
    }

    /// <summary>Starts a process that saves all the time and prints what it has saved, and kills it.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Killing_the_game_loses_no_saved_progress(bool savesInBackground)
    {
        // All eight processes use the same folder, so each one goes on from the files that the
        // killed one before it left behind.
        for (var i = 0; i < 8; i++)
        {
            // Runs this test assembly as a program; Main receives the folder and the flag as its
            // arguments.
            using var child = Process.Start(new ProcessStartInfo("dotnet", [typeof(SaveTests).Assembly.Location, SaveFolder, $"{savesInBackground}"]) { RedirectStandardOutput = true })!;
            var saved = 0;
            for (var saves = 0; saves < 5; saves++) saved = int.Parse(child.StandardOutput.ReadLine()!);
            Thread.Sleep(Random.Shared.Next(10));               // any file may be half written now
            // Lines that were printed before the kill can still be in the pipe. The loop below
            // reads them too, because each printed number is a promise that must be found on the
            // disk.
            child.Kill();
            while (child.StandardOutput.ReadLine() is { } line) saved = int.Parse(line);
            child.WaitForExit();

            var game = OpenGame();
            Assert.Empty(World.Current.Errors);
            // The last save may be finished but not yet printed, which allows one more. In the
            // background, only multiples of 3 are printed: after 6, the saves 7, 8 and 9 may have
            // reached the disk, so 9 is allowed.
            Assert.InRange(game.MonSv.RedFrag, saved, saved + (savesInBackground ? 3 : 1));
            Assert.Equal(game.MonSv.RedFrag % 44, game.ProSv.PortNameLvl[0]);  // all files come from the same save
        }
        Assert.Empty(Directory.GetFiles(SaveFolder, "*unreadable*"));
    }

    /// <summary>
    /// Loops until the process is killed or an assertion throws. The order matters: a number is
    /// printed only after the wait has confirmed that it is on the disk.
    /// </summary>
    static void Main(string[] args)
    {
        _ = new World();
        var game = World.Current.PersistentScene.Add(new GameManager(new() { SaveFolder = args[0], SavesInBackground = bool.Parse(args[1]) }));
        game.LoadLocalGameData();
        for (; ; )
        {
            game.MonSv.RedFrag++;
            // Ties two files together: 50 fragments go with level 6. If the files came from
            // different saves, the numbers would not match.
            game.ProSv.PortNameLvl[0] = game.MonSv.RedFrag % 44;
            game.SaveLocalGameData(SaveSection.ALL);
            // In the background, two of three rounds go on without waiting, so new saves arrive
            // while older ones are still being written.
            if (game.Device.SavesInBackground && game.MonSv.RedFrag % 3 != 0) continue;
            game.WaitUntilSaved();
            Assert.Empty(World.Current.Errors);
            Console.WriteLine(game.MonSv.RedFrag);
        }
    }

    /// <summary>An error message that waits plays the slow disk.</summary>
    [Fact]
    public void The_game_goes_on_while_it_saves_in_the_background()
    {
        _ = new World();
        var game = World.Current.PersistentScene.Add(new GameManager(new() { SaveFolder = SaveFolder, SavesInBackground = true }));
        game.LoadLocalGameData();
        // The first start writes its files in the background too. They have to be finished before
        // the obstacle is placed, or their own failure could disturb the test.
        game.WaitUntilSaved();
        using var hasGoneOn = new ManualResetEventSlim();
        var hasStopped = false;
        // If the error were reported on the game's own thread, Set below could not be reached, the
        // wait would run out after five seconds and hasStopped would become true.
        World.Current.ErrorReported += _ => hasStopped |= !hasGoneOn.Wait(5_000);

        var obstacle = Directory.CreateDirectory(PathOf("monsv") + ".new");
        game.MonSv.RedFrag = 5;
        game.SaveLocalGameData(SaveSection.MONEY);
        game.StoSv.JewelLvl = 1;
        game.SaveLocalGameData(SaveSection.STONE);
        hasGoneOn.Set();
        // The money file is still blocked, so the save as a whole reports failure.
        Assert.False(game.SaveChanges());
        Assert.False(hasStopped);

        obstacle.Delete();
        Assert.True(game.SaveChanges());
        // OpenGame is evaluated first, so both values are read after the restart.
        Assert.Equal((5, 1), (OpenGame().MonSv.RedFrag, Game.StoSv.JewelLvl));
    }

    /// <summary>Looks at the files while the second of two records is serialized.</summary>
    [Fact]
    public void Half_of_a_save_is_never_written()
    {
        var store = new SaveStore(SaveFolder, savesInBackground: true, Assert.Fail);
        store.Read(new Dictionary<string, Action<string?>> { ["monsv"] = _ => { }, ["relsv"] = _ => { } });
        // Stays in place if the serializer never reads the observed record, and then the check for
        // an empty list fails.
        var filesMeanwhile = new[] { "none was serialized" };
        store.Save(("monsv", new LocalSaveMoney()), ("relsv", new ObservedRecord(() =>
        {
            // Runs while relsv is being serialized and monsv may be ready already. Asking the
            // store to save and waiting for it must not bring that half to the disk.
            store.Save();
            store.WaitUntilSaved();
            filesMeanwhile = Directory.GetFiles(SaveFolder, "*sv.json");
        })));
        Assert.Empty(filesMeanwhile);
        Assert.True(store.WaitUntilSaved());
        Assert.Equal(2, Directory.GetFiles(SaveFolder, "*sv.json").Length);
    }

    /// <summary>
    /// The serializer reads Value to write the record, so the callback runs in the middle of the
    /// serialization.
    /// </summary>
    sealed class ObservedRecord(Action onSerialize)
    {
        public int Value { get { onSerialize(); return 0; } }
    }

    // ---- cloud

    static CloudSave? ReadCloudSave(GameManager game) => game.FetchCloudSave().Result;
    /// <summary>
    /// Waits for the transfer, and wraps a failure in an AggregateException. The game itself takes
    /// note of the result only when its world advances, which is why some tests call Advance(0)
    /// afterwards and others leave it out.
    /// </summary>
    static void SaveToCloud(GameManager game) => game.SaveCloudGameData().Wait();

    [Fact]
    public void A_cloud_save_brings_the_progress_to_another_computer()
    {
        var game = OpenGame();
        // Null means that there is no cloud save. An invalid one gives an object whose
        // LoadCloudGameData is null.
        Assert.Null(ReadCloudSave(game));
        FillRecords(game);
        SaveToCloud(game);
        var sent = SerializeRecords(game);
        Assert.Equal(game.Tm.GetCurrentTime(), ReadCloudSave(game)!.SaveTime);

        // Imitates a new computer. The cloud save survives because it lies in a subfolder, which
        // GetFiles does not enter.
        foreach (var file in Directory.GetFiles(SaveFolder)) File.Delete(file);
        game = OpenGame();
        Assert.NotEqual(sent, SerializeRecords(game));
        ReadCloudSave(game)!.LoadCloudGameData!();
        Assert.Equal(sent, SerializeRecords(game));
        // Loading from the cloud must also write the local files, without a separate save.
        Assert.Equal(sent, SerializeRecords(OpenGame()));

        var cloud = JsonNode.Parse(File.ReadAllText(Path.Combine(SaveFolder, "cloud", "vellow-mere.json")))!.AsObject();
        Assert.Equal(57, cloud.Count);
        // A playing time is stored as a date counted from the start of year 1, so 90 minutes
        // become half past one on the first day.
        Assert.Equal(new DateTime(1, 1, 1, 1, 30, 0), cloud["recordsTime1"]!.GetValue<DateTime>());
    }

    [Fact]
    public void Cloud_saves_from_two_computers_are_merged()
    {
        // Each computer has its own World, and World.Current is merely the newest. Save needs the
        // right one to finish a cloud save.
        var worlds = new Dictionary<GameManager, World>();
        var (desk, laptop) = (Machine("desk"), Machine("laptop"));
        Play(desk, red: 100, jewels: 7, ringLevel: 3, days: 2);
        Save(desk);
        ReadCloudSave(laptop)!.LoadCloudGameData!();
        Play(desk, red: 140, jewels: 8, ringLevel: 4, days: 6);
        Save(desk);
        Play(laptop, red: 70, jewels: 8, ringLevel: 5, days: 3);
        laptop.ProSv.PortNameLvl = [9, 0, 0];
        Save(laptop);
        ReadCloudSave(desk)!.LoadCloudGameData!();
        // Changes since the shared save are added up: 100 + 40 - 30 fragments are 110, and ring
        // level 3 + 1 + 2 is 6. The jewel level went from 7 to 8 on both computers and stays 8.
        Assert.Equal((110, 8, 6, 9), (desk.MonSv.RedFrag, desk.StoSv.JewelLvl, desk.RelSv.Inven[0].Level, desk.ProSv.PortNameLvl[0]));
        Assert.Equal(new(2026, 2, 6), desk.ProSv.EndTime);

        // Both spend the same money before the folder is synchronised, and owe nothing. A new relic does not inherit levels.
        ReadCloudSave(laptop)!.LoadCloudGameData!();
        var cloudFile = Path.Combine(SaveFolder, "cloud", "vellow-mere.json");
        var older = File.ReadAllText(cloudFile);
        Play(desk, red: 10, jewels: 8, ringLevel: 6, days: 6);
        Save(desk);
        // Puts back the cloud file from before the desk's save, as if that save had not been
        // delivered yet.
        File.WriteAllText(cloudFile, older);
        Play(laptop, red: 20, jewels: 8, ringLevel: 7, days: 6);
        Save(laptop);
        Play(desk, red: 15, jewels: 8, ringLevel: 1, days: 6);
        desk.RelSv.Inven[0] = new(RelicKind.LUCKY_COIN) { Level = 2 };
        Save(desk);
        ReadCloudSave(laptop)!.LoadCloudGameData!();
        // 110 - 100 - 90 would be a debt of 80, which counts as 0; the desk's later gain of 5
        // remains. The new coin has its own level 2, without anything from the ring.
        Assert.Equal((5, 8, 2), (laptop.MonSv.RedFrag, laptop.StoSv.JewelLvl, laptop.RelSv.Inven[0].Level));

        GameManager Machine(string name)
        {
            Directory.CreateDirectory(Path.Combine(SaveFolder, name));
            // The path is relative to each computer's own save folder, so both meet in the same
            // cloud folder.
            File.WriteAllText(Path.Combine(SaveFolder, name, "settings.json"), """{"timeServer": "", "cloudFolder": "../cloud"}""");
            var game = new World().PersistentScene.Add(new GameManager(new() { SaveFolder = Path.Combine(SaveFolder, name) }));
            game.LoadLocalGameData();
            worlds[game] = World.Current;
            return game;
        }
        // Sets new totals; it does not add to the old ones.
        static void Play(GameManager game, int red, int jewels, int ringLevel, int days)
        {
            game.MonSv.RedFrag = red;
            game.StoSv.JewelLvl = jewels;
            game.ProSv.EndTime = new(2026, 2, days);
            game.RelSv.Inven[0] = new(RelicKind.RED_RING) { Level = ringLevel };
        }
        void Save(GameManager game)
        {
            SaveToCloud(game);
            worlds[game].Advance(0);
        }
    }

    /// <summary>With a slow cloud folder, the game may be closed before it knows that the save has arrived.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_cloud_save_counts_once_even_if_the_game_was_closed_meanwhile(bool isSyncRecordDamaged)
    {
        var game = OpenGame();
        game.MonSv.RedFrag = 10_000;
        SaveToCloud(game);
        World.Current.Advance(0);
        game.MonSv.RedFrag = 6_000;
        game.SaveLocalGameData(SaveSection.MONEY);
        // No Advance follows, so the game is closed before it notes that this save has arrived.
        SaveToCloud(game);
        if (isSyncRecordDamaged) File.WriteAllText(PathOf("closv"), "{");
        game = OpenGame();
        SaveToCloud(game);
        World.Current.Advance(0);
        ReadCloudSave(game)!.LoadCloudGameData!();
        // The 4,000 spent fragments are sent twice but must be subtracted once. Otherwise, 2,000
        // would be left.
        Assert.Equal(6_000, game.MonSv.RedFrag);
    }

    /// <summary>The cloud folder may be on a USB stick that is pulled out too early.</summary>
    [Fact]
    public void A_cloud_save_that_is_lost_is_made_up_for_by_the_next_one()
    {
        WriteSettings("""{"timeServer": "", "cloudFolder": "stick/cloud"}""");
        var (stick, cloudFile) = (Path.Combine(SaveFolder, "stick"), Path.Combine(SaveFolder, "stick", "cloud", "vellow-mere.json"));
        Directory.CreateDirectory(stick);
        var game = OpenGame();
        SaveWith(100);
        ReadCloudSave(game)!.LoadCloudGameData!();
        SaveWith(150);
        var older = File.ReadAllText(cloudFile);
        SaveWith(170);
        // The cloud is back at 150, although the game knows that its save of 170 succeeded. The
        // next save has to bring the lost 20 along with its own 30.
        File.WriteAllText(cloudFile, older);
        SaveWith(200);

        Directory.Move(stick, stick + " is away");
        // Each attempt fails with another amount. None of these may be counted in addition when
        // the stick is back, so the end result is exactly 250.
        for (var i = 0; i < 12; i++) Assert.Throws<AggregateException>(() => SaveWith(200 + i));
        Directory.Move(stick + " is away", stick);
        SaveWith(250);
        ReadCloudSave(game)!.LoadCloudGameData!();
        Assert.Equal(250, game.MonSv.RedFrag);

        void SaveWith(int fragments)
        {
            game.MonSv.RedFrag = fragments;
            // Advances even after a failure, so that the game learns the outcome before the next
            // attempt.
            try { SaveToCloud(game); }
            finally { World.Current.Advance(0); }
        }
    }

    /// <summary>The program that synchronises the cloud folder loses twelve saves of one computer, and the other one saves over what is left.</summary>
    [Fact]
    public void A_damaged_cloud_save_costs_no_computer_its_progress()
    {
        var laptopFolder = Directory.CreateDirectory(Path.Combine(SaveFolder, "laptop")).FullName;
        File.WriteAllText(Path.Combine(laptopFolder, "settings.json"), """{"timeServer": "", "cloudFolder": "../cloud"}""");
        var desk = OpenGame();
        PlayAndSave(desk, 100);
        var laptop = new World().PersistentScene.Add(new GameManager(new() { SaveFolder = laptopFolder }));
        laptop.LoadLocalGameData();
        ReadCloudSave(laptop)!.LoadCloudGameData!();
        // PlayAndSave does not advance the world, so the desk's game has not yet noted any of
        // these saves when the cloud file is damaged.
        for (var i = 0; i < 12; i++) PlayAndSave(desk, 1);
        File.WriteAllText(Path.Combine(SaveFolder, "cloud", "vellow-mere.json"), "{");
        PlayAndSave(laptop, 20);
        PlayAndSave(desk, 3);
        ReadCloudSave(desk)!.LoadCloudGameData!();
        // The laptop can put back what it had loaded, the 100, and its own 20. The desk's next
        // save has to restore its twelve single fragments as well as the new 3.
        Assert.Equal(100 + 12 + 20 + 3, desk.MonSv.RedFrag);
    }

    static void PlayAndSave(GameManager game, int fragments)
    {
        game.MonSv.RedFrag += fragments;
        SaveToCloud(game);
    }

    [Fact]
    public void A_copied_save_folder_adds_its_own_progress_to_the_cloud()
    {
        // An absolute path, because the settings are copied too: a relative one would give the
        // copy a cloud folder of its own.
        WriteSettings($$"""{"timeServer": "", "cloudFolder": "{{SaveFolder}}/cloud"}""");
        var desk = OpenGame();
        PlayAndSave(desk, 100);
        var copy = Directory.CreateDirectory(Path.Combine(SaveFolder, "copy")).FullName;
        foreach (var file in Directory.GetFiles(SaveFolder)) File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        var laptop = new World().PersistentScene.Add(new GameManager(new() { SaveFolder = copy }));
        laptop.LoadLocalGameData();
        PlayAndSave(desk, 20);
        File.Delete(Path.Combine(SaveFolder, "cloud", "vellow-mere.json"));
        PlayAndSave(laptop, 3);
        // Adds no fragments, but sends the desk's share again after the cloud file was deleted.
        // The 100 from before the copy must count once: 100 + 20 + 3 is 123.
        PlayAndSave(desk, 0);
        Assert.Equal(123, ReadCloudSave(desk)!.Variables!["redFrag"]!.GetValue<int>());
    }

    /// <summary>Older versions kept a list of their saves in closv.json, and only sums in the cloud file.</summary>
    [Theory]
    [InlineData(true, 157)]
    [InlineData(false, 137)]
    public void Progress_is_added_to_a_cloud_save_of_an_older_version(bool hasCloudFile, int fragmentsInCloud)
    {
        var game = OpenGame();
        PlayAndSave(game, 150);
        var cloudFile = Path.Combine(SaveFolder, "cloud", "vellow-mere.json");
        var cloud = JsonNode.Parse(File.ReadAllText(cloudFile))!.AsObject();
        cloud["saves"] = "1a2b3c4d";
        File.Delete(cloudFile);
        if (hasCloudFile) File.WriteAllText(cloudFile, cloud.ToJsonString());
        // The sent save with 130 fragments carries a mark that the cloud file also lists, so the
        // 130 are already in its 150 and just the new 7 are added. Without a cloud file, the total
        // is 130 + 7.
        File.WriteAllText(PathOf("closv"), """{"counters": {"redFrag": 100}, "sent": [{"mark": "1a2b3c4d", "counters": {"redFrag": 130}}], "loadedMarks": ""}""");
        game = OpenGame();
        game.MonSv.RedFrag = 130;
        PlayAndSave(game, 7);
        Assert.Equal(fragmentsInCloud, ReadCloudSave(game)!.Variables!["redFrag"]!.GetValue<int>());
    }

    /// <summary>One computer gets the new version after it has loaded the cloud save. Another one still has an older version, and saves 20 fragments.</summary>
    [Fact]
    public void Older_and_newer_versions_can_share_a_cloud_folder()
    {
        var game = OpenGame();
        PlayAndSave(game, 100);
        File.WriteAllText(PathOf("closv"), """{"counters": {"redFrag": 100}, "sent": []}""");
        game = OpenGame();
        PlayAndSave(game, 5);

        var cloudFile = Path.Combine(SaveFolder, "cloud", "vellow-mere.json");
        var cloud = JsonNode.Parse(File.ReadAllText(cloudFile))!.AsObject();
        // Acts as the other computer does: it raises the sum from 105 to 125 and adds its ID to
        // the list. The final 3 then make 128, so the new version has to accept changes to the
        // bare sum.
        cloud["redFrag"] = cloud["redFrag"]!.GetValue<int>() + 20;
        cloud["saves"] = $"{cloud["saves"]} 1a2b3c4d";
        File.WriteAllText(cloudFile, cloud.ToJsonString());
        PlayAndSave(game, 3);
        var variables = ReadCloudSave(game)!.Variables!;
        Assert.Equal(128, variables["redFrag"]!.GetValue<int>());
        Assert.Contains("1a2b3c4d", $"{variables["saves"]}");   // without its ID, the older version would add the 20 again
    }

    [Theory]
    [InlineData("")]
    [InlineData("[]")]
    [InlineData("{}")]
    [InlineData("portNameLvl1", 41)]
    [InlineData("invenRelicCrack0", "many")]
    [InlineData("blueFrag", -5)]
    public void An_invalid_cloud_save_is_not_loaded(string fieldOrContent, object? value = null)
    {
        var game = OpenGame();
        FillRecords(game);
        game.SaveLocalGameData(SaveSection.ALL);
        SaveToCloud(game);
        var file = Path.Combine(SaveFolder, "cloud", "vellow-mere.json");
        var cloud = JsonNode.Parse(File.ReadAllText(file))!;
        // Rows of at most two characters are the whole content of the file. Longer ones name a
        // field that gets the invalid value.
        if (fieldOrContent.Length > 2) cloud[fieldOrContent] = JsonSerializer.SerializeToNode(value);
        File.WriteAllText(file, fieldOrContent.Length > 2 ? cloud.ToJsonString() : fieldOrContent);

        // Makes the local records differ from the cloud save, so that loading it by mistake would
        // show.
        game.MonSv.RedFrag = 1;
        var before = SerializeRecords(game);
        Assert.Null(ReadCloudSave(game)!.LoadCloudGameData);
        Assert.Equal(before, SerializeRecords(game));
    }

    [Theory]
    [InlineData("", "{saves}/cloud")]
    [InlineData("Dropbox", "{saves}/Dropbox")]
    [InlineData("~/Dropbox", "{home}/Dropbox")]
    [InlineData("/mnt/Dropbox", "/mnt/Dropbox")]
    public void The_cloud_folder_can_be_absolute_relative_or_in_the_home_folder(string setting, string expectedFolder)
    {
        File.WriteAllText(PathOf("settings"), $$"""{"cloudFolder": "{{setting}}"}""");
        // The placeholders stand in for folders that differ between computers. An empty setting
        // means the folder "cloud" beside the saved files.
        expectedFolder = expectedFolder.Replace("{saves}", SaveFolder).Replace("{home}", Environment.GetFolderPath(Environment.SpecialFolder.UserProfile));
        Assert.Equal(Path.GetFullPath(expectedFolder), Path.GetFullPath(OpenGame().CloudFolder));
    }

    [Theory]
    [InlineData("""C:\Users\nina\Dropbox""", """C:\Users\nina\Dropbox""")]
    [InlineData("""C:\Users\nina\Dropbox\""", """C:\Users\nina\Dropbox\""")]
    [InlineData("""C:\\Users\\nina""", """C:\Users\nina""")]
    [InlineData("""\\server\temp""", """\\server\temp""")]
    [InlineData("""C:\\J\u00FCrgen""", """C:\Jürgen""")]
    public void Paths_in_the_settings_may_have_single_backslashes(string setting, string expectedFolder)
    {
        File.WriteAllText(PathOf("settings"), $$"""
            {
                "timeServer": "",
                "cloudFolder": "{{setting}}",
                "supportPage": "https://example.org/"
            }
            """);
        // The support page follows the path in the file, so it would be lost if the path swallowed
        // its closing quote.
        Assert.Equal((expectedFolder, "https://example.org/"), (OpenGame().Settings.CloudFolder, OpenGame().Settings.SupportPage));
        Assert.Empty(World.Current.Errors);
    }

    [Fact]
    public void A_negative_playing_time_does_not_break_cloud_saves()
    {
        var game = OpenGame();
        // The cloud format stores times as dates from year 1, which has no place for a negative
        // one. It has to become zero.
        game.RecSv.RecordsTime = [TimeSpan.FromDays(1), TimeSpan.FromHours(-3)];
        SaveToCloud(game);
        ReadCloudSave(game)!.LoadCloudGameData!();
        Assert.Equal([TimeSpan.FromDays(1), TimeSpan.Zero], game.RecSv.RecordsTime);
    }

    [Theory]
    [InlineData(false, 17)]
    [InlineData(true, 0)]
    public void A_cloud_save_replaces_the_pending_story(bool hasOtherStory, int fragments)
    {
        var game = OpenGame();
        game.ProSv.PortNameLvl = [5, 5, 0];
        if (!hasOtherStory) game.PendingStory = new() { PrevPort = PortraitId.Old, Level = 5, StageRedFrag = 17 };
        SaveToCloud(game);
        // The local story is now the opposite of what the cloud holds: none where the cloud has 17
        // fragments, and another one where the cloud has none. Loading must replace it in both
        // directions, even by nothing.
        game.PendingStory = hasOtherStory ? new() { PrevPort = PortraitId.Chris, Level = 5, StageRedFrag = 3 } : null;
        ReadCloudSave(game)!.LoadCloudGameData!();
        Assert.Equal(fragments, OpenGame().PendingStory?.StageRedFrag ?? 0);
    }

    // ---- the end of a run

    [Theory]
    [InlineData(10, 7, 7, "0 0 0", "3 7 7", 0)]
    [InlineData(3, 5, 5, "0 0 0", "3 0 5", 0)]
    [InlineData(4, 0, 2, "0 0 0", "4 0 0", 0)]
    [InlineData(20, 30, 5, "0 1 0", "20 0 5", 0)]
    [InlineData(33, 30, 30, "1 1 2", "33 30 0", 2)]
    public void The_highest_level_is_lost_after_a_run_and_can_be_bought_back(int ladyLevel, int oldManLevel, int knightLevel, string states, string levelsAfter, int portraitsDefeatedForGoodAfter)
    {
        // The lady falls back to 3, the others to 0, and what counts is how much would be lost.
        // With 10, 7 and 7, each would lose 7 and the first one does. With 4, 0 and 2, she would
        // lose 1 and the knight 2, so she keeps her level. In the fourth row, the portrait that
        // loses its levels also stops counting as defeated for good.
        var game = OpenGame();
        game.ProSv.PortNameLvl = [ladyLevel, oldManLevel, knightLevel];
        game.ProSv.PortStat = [.. states.Split(' ').Select(Enum.Parse<PortraitState>)];
        game.MonSv.BlueFrag = 1000;
        game.EtcSv.EulaStr = "accepted";
        var names = game.ProSv.PortName;

        var before = RunEnd.EndRun();
        // Levels 10, 7 and 7 give 24 / 103 * 1000, which is cut to 233.
        var reward = (int)((ladyLevel + oldManLevel + knightLevel) / 103f * 1000);
        game = OpenGame();
        Assert.Equal(levelsAfter, string.Join(' ', game.ProSv.PortNameLvl));
        Assert.Equal((portraitsDefeatedForGoodAfter, "accepted", 1000 + reward), (game.ProSv.Demise, game.EtcSv.EulaStr, game.MonSv.BlueFrag));
        Assert.Equal(game.Tm.GetCurrentTime().AddDays(7), game.ProSv.EndTime);

        RunEnd.RestoreProgress(before);
        game = OpenGame();
        Assert.Equal([ladyLevel, oldManLevel, knightLevel], game.ProSv.PortNameLvl);
        Assert.Equal(names, game.ProSv.PortName);
        // Buying back costs the 1,000 blue fragments from the beginning, while the reward of the
        // run is kept.
        Assert.Equal(reward, game.MonSv.BlueFrag);
    }

    [Fact]
    public void A_story_is_pending_until_its_scene_has_played()
    {
        var game = OpenGame();
        game.ProSv.PortNameLvl[1] = 5;
        game.SaveLocalGameData(SaveSection.PROG);
        // Setting the property also saves the story; no call to SaveLocalGameData follows.
        game.PendingStory = new() { PrevPort = PortraitId.Old, Level = 5, StageRedFrag = 17, CorRedfragMulti = 1.2f };
        Assert.Equal(17, OpenGame().PendingStory?.StageRedFrag);

        game = OpenGame();
        // The story belongs to level 5 of this portrait. At level 6 it no longer fits, so the
        // property gives null.
        game.ProSv.PortNameLvl[1] = 6;
        Assert.Null(game.PendingStory);
        game.PendingStory = null;
        Assert.False(File.Exists(PathOf("duesv")));
    }

    [Fact]
    public void The_end_of_a_run_cancels_the_pending_story_but_pays_its_rewards()
    {
        var game = OpenGame();
        game.ProSv.PortNameLvl = [20, 5, 0];
        game.PendingStory = new() { PrevPort = PortraitId.Old, Level = 5, StageRedFrag = 10, RelicFound = true };
        game.StageRedFrag = 10;
        game.MonSv.RedFrag = 7;
        RunEnd.EndRun();
        Assert.Equal([3, 5, 0], game.ProSv.PortNameLvl);
        Assert.Null(game.PendingStory);
        // The 7 fragments and the 10 from the story make 17, and RelicFound gives one relic. Empty
        // places have the kind -1 and are not counted.
        Assert.Equal((17, 1), (OpenGame().MonSv.RedFrag, Game.RelSv.Inven.Count(relic => relic.Kind >= 0)));
    }

    [Fact]
    public void Coupons_pay_only_once()
    {
        _ = new World();
        var now = new DateTime(2019, 7, 1);
        var game = World.Current.PersistentScene.Add(new GameManager(new() { SaveFolder = SaveFolder, GetSystemTime = () => now }));
        game.LoadLocalGameData();
        // The codes are redeemed in this order. A leading space or other capitals make a code
        // invalid, and the last one was used just before.
        Assert.Equal([0, 0, 0, 1000, 0], new[] { "OpenWindRoad", "bravomint", " BRAVOmint", "BRAVOmint", "BRAVOmint" }.Select(Coupons.RedeemCoupon));
        Assert.Equal((1000, 1000), (game.MonSv.RedFrag, OpenGame().MonSv.RedFrag));
    }

    [Fact]
    public void The_number_of_fragments_is_limited()
    {
        var game = OpenGame();
        game.MonSv.RedFrag = int.MaxValue;
        game.StageRedFrag = int.MaxValue;
        // Two amounts of int.MaxValue would wrap around to -2 in int arithmetic, so a limit
        // applied only on saving would come too late.
        game.MonSv.RedFrag += game.StageRedFrag;
        game.SaveLocalGameData(SaveSection.MONEY);
        Assert.Equal(999_999_999, OpenGame().MonSv.RedFrag);
    }
}
