using System.Diagnostics;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace VellowMere;

public sealed class SaveTests : FolderTests
{
    string FileOf(string key) => Path.Combine(folder, key + ".json");

    /// <summary>The game, closed and opened again.</summary>
    GameManager Open(out SceneEntryMode mode)
    {
        _ = new World();
        var game = World.Current.PersistentScene.Add(new GameManager(new() { Folder = folder }));
        mode = game.LoadLocalGameData();
        return game;
    }
    GameManager Open() => Open(out _);

    /// <summary>Nothing at its default, so that whatever is forgotten shows.</summary>
    static void Play(GameManager game)
    {
        var day = new DateTime(2026, 2, 3, 4, 5, 6, DateTimeKind.Local).AddTicks(1234567);
        game.ProSv = new()
        {
            EndTime = day, PrevPort = PortraitId.Old, SelectedPort = PortraitId.Knight, PortNameLvl = [12, 7, 30], PortStat = [Fate.Stands, Fate.Stands, Fate.Fallen],
        };
        game.MonSv = new() { RedFrag = 123456789, BlueFrag = 16777217, CouponAvailable = [false, true] };
        game.StoSv = new() { JewelLvl = 4 };
        game.RelSv = new() { Inven = [new(RelicKind.DUSTY_DIARY) { Cracks = 1, Level = 2 }, new(RelicKind.RED_CANDLE) { Cracks = 3, Level = 5 }, new()], StartInven = true };
        game.MedSv = new()
        {
            MediLvl = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12], MediSlotIndex = 7, MediUpTime = [day, default, day.AddDays(1)], MediUpTimeNum = [2, -1, 5],
        };
        game.RecSv = new() { RecordsTime = [new(1, 2, 3, 4), TimeSpan.FromMinutes(90)], RecordsStageComplete = [1, 0.3980583f], Round = 3 };
        game.DaiSv = new() { LastLoginTime = day, ConsecutiveDays = 5 };
        game.DifSv = new() { WLHistory = -3 };
    }

    static string All(GameManager game) =>
        JsonSerializer.Serialize(new object[] { game.ProSv, game.MonSv, game.StoSv, game.RelSv, game.MedSv, game.RecSv, game.DaiSv, game.DifSv });

    [Fact]
    public void What_was_saved_is_there_again()
    {
        var game = Open(out var mode);
        Assert.Equal(SceneEntryMode.StartWithOpening, mode);
        Assert.Equal(2, game.MedSv.MediSlotIndex);
        Play(game);
        game.MenSv.Lang = 2;
        game.SaveLocalGameData(SaveSection.ALL);

        var again = Open(out mode);
        Assert.Equal(SceneEntryMode.Start, mode);
        Assert.Equal(All(game), All(again));
        Assert.Equal(2, again.MenSv.Lang);
        Assert.Empty(World.Current.Errors);
    }

    [Fact]
    public void A_section_is_saved_alone()
    {
        var game = Open();
        (game.MonSv.RedFrag, game.StoSv.JewelLvl) = (5, 5);
        game.SaveLocalGameData(SaveSection.MONEY);
        Assert.Equal((5, 0), (Open().MonSv.RedFrag, Open().StoSv.JewelLvl));
    }

    /// <summary>Twelve in a row: the file has room for ten.</summary>
    [Theory]
    [InlineData(1), InlineData(-1)]
    public void Who_always_wins_or_loses_keeps_his_record(int each)
    {
        var game = Open();
        for (var battle = 0; battle < 12; battle++) game.SetWLHistoryAndSave(each);
        Assert.Equal(10 * each, Open().DifSv.WLHistory);
    }

    /// <summary>The power may fail at any time.</summary>
    [Fact]
    public void What_changes_in_one_frame_is_saved_as_one()
    {
        var game = Open();
        var before = (-1, -1);
        World.Current.ChangeScene(() =>
        {
            game.MonSv.RedFrag = 5;
            game.SaveLocalGameData(SaveSection.MONEY);
            before = Known();
            game.StoSv.JewelLvl = 1;
            game.SaveLocalGameData(SaveSection.STONE);
        });
        World.Current.Advance(World.StepTime);
        Assert.Equal(((0, 0), (5, 1)), (before, Known()));

        (int, int) Known() => ((int)Saved("monsv")["redFrag"]!, (int)Saved("stosv")["jewelLvl"]!);
        JsonNode Saved(string key) => JsonNode.Parse(File.ReadAllText(FileOf(key)))!;
    }

    /// <summary>Unknown, bought at once, not open yet; and two for one.</summary>
    [Theory]
    [InlineData("[12, 3, 7]", new[] { -1, -1, -1 })]
    [InlineData("[4, 4, 1]", new[] { 4, -1, 1 })]
    public void A_timer_that_cannot_run_is_free(string saved, int[] running)
    {
        var game = Open();
        game.MedSv.MediSlotIndex = 7;
        game.MedSv.MediLvl[0] = 5;
        game.SaveLocalGameData(SaveSection.ALL);
        Change("medsv", "mediUpTimeNum", saved);
        game = Open();
        Assert.Equal(5, game.MedSv.MediLvl[0]);
        Assert.Equal(running, game.MedSv.MediUpTimeNum);
    }

    /// <summary>What follows from something else is written for whoever reads the file, and never believed.</summary>
    [Fact]
    public void A_file_that_contradicts_itself_is_put_right()
    {
        var game = Open();
        Play(game);
        game.SaveLocalGameData(SaveSection.ALL);
        var right = File.ReadAllText(FileOf("prosv"));
        Change("prosv", "demise", "3");
        Change("prosv", "portName", """["Anna", "Bob", "Carl"]""");
        Assert.Equal(1, Open().ProSv.Demise);
        Assert.Equal(right, File.ReadAllText(FileOf("prosv")));
    }

    /// <summary>As all games so far have written them.</summary>
    [Fact]
    public void The_bag_and_the_fallen_are_numbers_in_their_files()
    {
        var game = Open();
        Play(game);
        game.SaveLocalGameData(SaveSection.ALL);
        Assert.Equal("[[0,1,2],[8,3,5],[-1,0,0]]", Saved("relsv", "inven"));
        Assert.Equal("[0,0,1]", Saved("prosv", "portStat"));
        Assert.Equal(("1", 7), (Saved("prosv", "demise"), JsonNode.Parse(File.ReadAllText(FileOf("prosv")))!.AsObject().Count));

        string Saved(string key, string field) => JsonNode.Parse(File.ReadAllText(FileOf(key)))![field]!.ToJsonString();
    }

    [Fact]
    public void Other_versions_files_are_understood()
    {
        Open();
        File.WriteAllText(FileOf("monsv"), """{"redFrag": 7, "greenFrag": 9, "blueFrag": 8, "couponAvailable": [false]}""");
        Change("medsv", "mediLvl", "[1, 2, 3]");
        var game = Open();
        Assert.Equal((7, 8), (game.MonSv.RedFrag, game.MonSv.BlueFrag));
        Assert.Equal([false, true], game.MonSv.CouponAvailable);
        Assert.Equal([1, 2, 3, 0, 0, 0, 0, 0, 0, 0, 0, 0], game.MedSv.MediLvl);
        Assert.Empty(World.Current.Errors);
    }

    /// <summary>A field gets another value, or none: then it is gone.</summary>
    string Change(string key, string field, string? value)
    {
        var record = JsonNode.Parse(File.ReadAllText(FileOf(key)))!.AsObject();
        Assert.True(record.Remove(field));
        if (value != null) record[field] = JsonNode.Parse(value);
        File.WriteAllText(FileOf(key), record.ToJsonString());
        return record.ToJsonString();
    }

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
    public void A_damaged_file_is_set_aside_and_the_others_stay(string key, string content, string? value = "")
    {
        var game = Open();
        game.ShoSv.ShopAdTime = new(2026, 1, 1);
        game.SaveLocalGameData(SaveSection.ALL);
        if (value == "") File.WriteAllText(FileOf(key), content);
        else content = Change(key, content, value);

        game = Open(out var mode);
        Assert.Equal(SceneEntryMode.Start, mode);
        Assert.Equal(new(2026, 1, 1), game.ShoSv.ShopAdTime);
        Assert.Equal([0, 0, 0], game.ProSv.PortNameLvl);
        Assert.Equal(content, File.ReadAllText(FileOf(key + ".unreadable1")));
        Assert.Contains(World.Current.Errors, line => line.StartsWith(key + " is damaged"));

        File.WriteAllText(FileOf(key), content + " ");
        Open();
        Assert.Equal(content + " ", File.ReadAllText(FileOf(key + ".unreadable2")));
    }

    [Fact]
    public void What_cannot_be_read_just_now_stays_as_it_is()
    {
        var game = Open();
        Play(game);
        game.SaveLocalGameData(SaveSection.ALL);
        File.WriteAllText(FileOf("etcsv"), "damaged");
        using (File.Open(FileOf("difsv"), FileMode.Open, FileAccess.ReadWrite, FileShare.None)) Assert.Throws<IOException>(() => Open());
        Assert.Equal("damaged", File.ReadAllText(FileOf("etcsv")));
        Assert.Equal(All(game), All(Open()));
    }

    [Fact]
    public void What_could_not_be_saved_is_saved_later()
    {
        var game = Open();
        var obstacle = Directory.CreateDirectory(FileOf("monsv") + ".new");
        game.MonSv.RedFrag = 5;
        game.SaveLocalGameData(SaveSection.MONEY);
        Assert.Equal(0, Open().MonSv.RedFrag);

        obstacle.Delete();
        game.SaveLocalGameData(SaveSection.DAILY);
        Assert.Equal(5, Open().MonSv.RedFrag);
    }

    /// <summary>What several files are about to say lies there after a power cut.</summary>
    [Theory]
    [InlineData("null")]
    [InlineData("""{"monsv": "rubbish"}""")]
    [InlineData("""{"stosv": "{\\"jewelLvl\\": 1}", "monsv": "{}"}""")]
    [InlineData("""{"monsv": null}""")]
    public void What_was_being_saved_and_makes_no_sense_replaces_nothing(string text)
    {
        var game = Open();
        Play(game);
        game.SaveLocalGameData(SaveSection.ALL);
        File.WriteAllText(FileOf("saving"), text);
        Assert.Equal(All(game), All(Open()));
        Assert.False(File.Exists(FileOf("saving")));
    }

    /// <summary>A scanner looks at it after the power cut, and he gives up waiting.</summary>
    [Fact]
    public void What_was_being_saved_and_cannot_be_read_just_now_is_kept()
    {
        var game = Open();
        File.WriteAllText(FileOf("saving"), JsonSerializer.Serialize(new { monsv = File.ReadAllText(FileOf("monsv")).Replace("\"redFrag\": 0", "\"redFrag\": 5") }));
        using (File.Open(FileOf("saving"), FileMode.Open, FileAccess.ReadWrite, FileShare.None)) Assert.Throws<IOException>(() => Open());
        Game.SaveTheRest();
        Assert.Equal(5, Open().MonSv.RedFrag);
    }

    [Fact]
    public void No_link_leads_to_another_file()
    {
        var letter = Path.Combine(folder, "letter.txt");
        File.WriteAllText(letter, "Dear mother");
        if (!OperatingSystem.IsWindows()) File.CreateSymbolicLink(FileOf("monsv") + ".new", letter);      // there, only an administrator may
        var game = Open();
        Play(game);
        game.SaveLocalGameData(SaveSection.ALL);
        Assert.Equal("Dear mother", File.ReadAllText(letter));
        Assert.Equal(All(game), All(Open()));
    }

    [Fact]
    public void A_folder_that_was_removed_comes_back_whole()
    {
        var game = Open();
        Play(game);
        game.SaveLocalGameData(SaveSection.ALL);
        base.Dispose();
        game.SaveLocalGameData(SaveSection.MONEY);
        Assert.Equal(All(game), All(Open(out var mode)));
        Assert.Equal(SceneEntryMode.Start, mode);
    }

    [Fact]
    public void What_is_no_file_of_ours_is_set_aside_too()
    {
        Directory.CreateDirectory(FileOf("monsv"));
        File.WriteAllText(FileOf("medsv"), new('[', 10_000_000));
        if (!OperatingSystem.IsWindows())
        {
            File.CreateSymbolicLink(FileOf("stosv"), "/dev/zero");
            Process.Start("mkfifo", FileOf("recsv")).WaitForExit();
        }
        var game = Open();
        Play(game);
        game.SaveLocalGameData(SaveSection.ALL);
        Assert.Equal(All(game), All(Open()));
        Assert.Empty(World.Current.Errors);
    }

    [Fact]
    public void A_slot_with_a_relic_that_cannot_be_is_empty()
    {
        var game = Open();
        game.RelSv.Inven = [new((RelicKind)9) { Level = 1 }, new(RelicKind.RED_CANDLE) { Cracks = 4, Level = 2 }, new(RelicKind.GLASS_BALL)];   // unknown, broken, without a level
        game.SaveLocalGameData(SaveSection.RELIC);
        Assert.All(Open().RelSv.Inven, relic => Assert.Equal(RelicKind.EMPTY, relic.Kind));
    }

    [Fact]
    public void A_folder_that_cannot_be_written_is_no_reason_to_stop()
    {
        File.WriteAllText(Path.Combine(folder, "file"), "");
        _ = new World();
        var game = World.Current.PersistentScene.Add(new GameManager(new() { Folder = Path.Combine(folder, "file", "records") }));
        game.LoadLocalGameData();
        game.MonSv.RedFrag = 3;
        game.SaveLocalGameData(SaveSection.MONEY);
        Assert.Equal(3, game.MonSv.RedFrag);
        Assert.Contains(World.Current.Errors, line => line.StartsWith("monsv cannot be written"));
    }

    /// <summary>Kills a game that does nothing but save, and say what is saved.</summary>
    [Fact]
    public void A_game_that_is_killed_loses_nothing()
    {
        for (var i = 0; i < 8; i++)
        {
            using var child = Process.Start(new ProcessStartInfo("dotnet", [typeof(SaveTests).Assembly.Location, folder]) { RedirectStandardOutput = true })!;
            var saved = 0;
            for (var saves = 0; saves < 5; saves++) saved = int.Parse(child.StandardOutput.ReadLine()!);
            Thread.Sleep(Random.Shared.Next(10));       // any file may be the one that is being written
            child.Kill();
            while (child.StandardOutput.ReadLine() is { } line) saved = int.Parse(line);
            child.WaitForExit();

            var game = Open();
            Assert.Empty(World.Current.Errors);
            Assert.InRange(game.MonSv.RedFrag, saved, saved + 1);
            Assert.Equal(game.MonSv.RedFrag % 44, game.ProSv.PortNameLvl[0]);       // all files of one save, or none
        }
        Assert.Empty(Directory.GetFiles(folder, "*unreadable*"));
    }

    static void Main(string[] args)
    {
        _ = new World();
        var game = World.Current.PersistentScene.Add(new GameManager(new() { Folder = args[0] }));
        game.LoadLocalGameData();
        for (; ; )
        {
            game.MonSv.RedFrag++;
            game.ProSv.PortNameLvl[0] = game.MonSv.RedFrag % 44;
            game.SaveLocalGameData(SaveSection.ALL);
            Console.WriteLine(game.MonSv.RedFrag);
        }
    }

    // ---- cloud

    static CloudSave? Cloud(GameManager game) => game.AskCloud().Result;
    static void Upload(GameManager game) => game.SaveCloudGameData().Wait();

    [Fact]
    public void The_cloud_carries_everything_to_another_machine()
    {
        var game = Open();
        Assert.Null(Cloud(game));
        Play(game);
        Upload(game);
        var sent = All(game);
        Assert.Equal(game.Tm.GetCurrentTime(), Cloud(game)!.SaveTime);

        foreach (var file in Directory.GetFiles(folder)) File.Delete(file);
        game = Open();
        Assert.NotEqual(sent, All(game));
        Cloud(game)!.LoadCloudGameData!();
        Assert.Equal(sent, All(game));
        Assert.Equal(sent, All(Open()));

        var cloud = JsonNode.Parse(File.ReadAllText(Path.Combine(folder, "cloud", "vellow-mere.json")))!.AsObject();
        Assert.Equal(57, cloud.Count);
        Assert.Equal(new DateTime(1, 1, 1, 1, 30, 0), cloud["recordsTime1"]!.GetValue<DateTime>());
    }

    [Fact]
    public void What_two_machines_have_gained_and_spent_adds_up()
    {
        var worlds = new Dictionary<GameManager, World>();
        var (desk, laptop) = (Machine("desk"), Machine("laptop"));
        Play(desk, red: 100, jewels: 7, ringLevel: 3, days: 2);
        Save(desk);
        Cloud(laptop)!.LoadCloudGameData!();
        Play(desk, red: 140, jewels: 8, ringLevel: 4, days: 6);
        Save(desk);
        Play(laptop, red: 70, jewels: 8, ringLevel: 5, days: 3);
        laptop.ProSv.PortNameLvl = [9, 0, 0];
        Save(laptop);
        Cloud(desk)!.LoadCloudGameData!();
        Assert.Equal((110, 8, 6, 9), (desk.MonSv.RedFrag, desk.StoSv.JewelLvl, desk.RelSv.Inven[0].Level, desk.ProSv.PortNameLvl[0]));
        Assert.Equal(new(2026, 2, 6), desk.ProSv.EndTime);

        GameManager Machine(string name)
        {
            Directory.CreateDirectory(Path.Combine(folder, name));
            File.WriteAllText(Path.Combine(folder, name, "settings.json"), """{"timeServer": "", "cloudFolder": "../cloud"}""");
            var game = new World().PersistentScene.Add(new GameManager(new() { Folder = Path.Combine(folder, name) }));
            game.LoadLocalGameData();
            worlds[game] = World.Current;
            return game;
        }
        static void Play(GameManager game, int red, int jewels, int ringLevel, int days)
        {
            (game.MonSv.RedFrag, game.StoSv.JewelLvl, game.ProSv.EndTime) = (red, jewels, new(2026, 2, days));
            game.RelSv.Inven[0] = new(RelicKind.RED_RING) { Level = ringLevel };
        }
        void Save(GameManager game)
        {
            Upload(game);
            worlds[game].Advance(0);
        }
    }

    /// <summary>A slow folder answers when the game is closed already, or the power fails in between.</summary>
    [Fact]
    public void What_has_arrived_in_the_cloud_counts_once_though_nobody_was_told()
    {
        var game = Open();
        game.MonSv.RedFrag = 10_000;
        Upload(game);
        World.Current.Advance(0);
        game.MonSv.RedFrag = 6_000;
        game.SaveLocalGameData(SaveSection.MONEY);
        Upload(game);
        game = Open();
        Upload(game);
        World.Current.Advance(0);
        Cloud(game)!.LoadCloudGameData!();
        Assert.Equal(6_000, game.MonSv.RedFrag);
    }

    /// <summary>A stick that is pulled out too early forgets its last file; while it is away, the player may try again and again.</summary>
    [Fact]
    public void A_cloud_save_that_is_lost_is_made_up_for_by_the_next_one()
    {
        WriteSettings("""{"timeServer": "", "cloudFolder": "stick/cloud"}""");
        var (stick, cloudFile) = (Path.Combine(folder, "stick"), Path.Combine(folder, "stick", "cloud", "vellow-mere.json"));
        Directory.CreateDirectory(stick);
        var game = Open();
        SaveWith(100);
        Cloud(game)!.LoadCloudGameData!();
        SaveWith(150);
        var older = File.ReadAllText(cloudFile);
        SaveWith(170);
        File.WriteAllText(cloudFile, older);
        SaveWith(200);

        Directory.Move(stick, stick + " is away");
        for (var i = 0; i < 12; i++) Assert.Throws<AggregateException>(() => SaveWith(200 + i));
        Directory.Move(stick + " is away", stick);
        SaveWith(250);
        Cloud(game)!.LoadCloudGameData!();
        Assert.Equal(250, game.MonSv.RedFrag);

        void SaveWith(int fragments)
        {
            game.MonSv.RedFrag = fragments;
            try { Upload(game); }
            finally { World.Current.Advance(0); }
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData("[]")]
    [InlineData("{}")]
    [InlineData("portNameLvl1", 41)]
    [InlineData("invenRelicCrack0", "many")]
    [InlineData("blueFrag", -5)]
    public void A_cloud_save_that_does_not_fit_changes_nothing(string nameOrContent, object? value = null)
    {
        var game = Open();
        Play(game);
        game.SaveLocalGameData(SaveSection.ALL);
        Upload(game);
        var file = Path.Combine(folder, "cloud", "vellow-mere.json");
        var cloud = JsonNode.Parse(File.ReadAllText(file))!;
        if (nameOrContent.Length > 2) cloud[nameOrContent] = JsonSerializer.SerializeToNode(value);
        File.WriteAllText(file, nameOrContent.Length > 2 ? cloud.ToJsonString() : nameOrContent);

        game.MonSv.RedFrag = 1;
        var before = All(game);
        Assert.Null(Cloud(game)!.LoadCloudGameData);
        Assert.Equal(before, All(game));
    }

    [Theory]
    [InlineData("", "{saves}/cloud")]
    [InlineData("Dropbox", "{saves}/Dropbox")]
    [InlineData("~/Dropbox", "{home}/Dropbox")]
    [InlineData("/mnt/Dropbox", "/mnt/Dropbox")]
    public void The_clouds_folder_is_found_as_it_is_meant(string written, string folder)
    {
        File.WriteAllText(FileOf("settings"), $$"""{"cloudFolder": "{{written}}"}""");
        folder = folder.Replace("{saves}", this.folder).Replace("{home}", Environment.GetFolderPath(Environment.SpecialFolder.UserProfile));
        Assert.Equal(Path.GetFullPath(folder), Path.GetFullPath(Open().CloudFolder));
    }

    [Theory]
    [InlineData("""C:\Users\nina\Dropbox""", """C:\Users\nina\Dropbox""")]
    [InlineData("""C:\Users\nina\Dropbox\""", """C:\Users\nina\Dropbox\""")]
    [InlineData("""C:\\Users\\nina""", """C:\Users\nina""")]
    [InlineData("""\\server\temp""", """\\server\temp""")]
    [InlineData("""C:\\J\u00FCrgen""", """C:\Jürgen""")]
    public void Backslashes_are_read_as_they_are_meant(string written, string folder)
    {
        File.WriteAllText(FileOf("settings"), $$"""
            {
                "timeServer": "",
                "cloudFolder": "{{written}}",
                "supportPage": "https://example.org/"
            }
            """);
        Assert.Equal((folder, "https://example.org/"), (Open().Settings.CloudFolder, Open().Settings.SupportPage));
        Assert.Empty(World.Current.Errors);
    }

    [Fact]
    public void A_clock_that_was_set_back_does_not_stop_the_cloud()
    {
        var game = Open();
        game.RecSv.RecordsTime = [TimeSpan.FromDays(1), TimeSpan.FromHours(-3)];
        Upload(game);
        Cloud(game)!.LoadCloudGameData!();
        Assert.Equal([TimeSpan.FromDays(1), TimeSpan.Zero], game.RecSv.RecordsTime);
    }

    [Theory]
    [InlineData(false, 17)]
    [InlineData(true, 0)]
    public void The_cloud_brings_its_own_due_story(bool another, int fragments)
    {
        var game = Open();
        game.ProSv.PortNameLvl = [5, 5, 0];
        if (!another) game.DueStory = new() { PrevPort = PortraitId.Old, Level = 5, StageRedFrag = 17 };
        Upload(game);
        game.DueStory = another ? new() { PrevPort = PortraitId.Chris, Level = 5, StageRedFrag = 3 } : null;
        Cloud(game)!.LoadCloudGameData!();
        Assert.Equal(fragments, Open().DueStory?.StageRedFrag ?? 0);
    }

    // ---- the end of a run

    [Theory]
    [InlineData(10, 7, 7, "0 0 0", "3 7 7", 0)]
    [InlineData(3, 5, 5, "0 0 0", "3 0 5", 0)]
    [InlineData(4, 0, 2, "0 0 0", "4 0 0", 0)]
    [InlineData(20, 30, 5, "0 1 0", "20 0 5", 0)]
    [InlineData(33, 30, 30, "1 1 2", "33 30 0", 2)]
    public void The_highest_portrait_is_set_back_and_can_be_bought_back(int chris, int old, int knight, string stat, string after, int demise)
    {
        var game = Open();
        game.ProSv.PortNameLvl = [chris, old, knight];
        game.ProSv.PortStat = [.. stat.Split(' ').Select(Enum.Parse<Fate>)];
        game.MonSv.BlueFrag = 1000;
        game.EtcSv.EulaStr = "accepted";
        var names = game.ProSv.PortName;

        var before = RunEnd.EndRun();
        var reward = (int)((chris + old + knight) / 103f * 1000);
        game = Open();
        Assert.Equal(after, string.Join(' ', game.ProSv.PortNameLvl));
        Assert.Equal((demise, "accepted", 1000 + reward), (game.ProSv.Demise, game.EtcSv.EulaStr, game.MonSv.BlueFrag));
        Assert.Equal(game.Tm.GetCurrentTime().AddDays(7), game.ProSv.EndTime);

        RunEnd.RestoreProgress(before);
        game = Open();
        Assert.Equal([chris, old, knight], game.ProSv.PortNameLvl);
        Assert.Equal(names, game.ProSv.PortName);
        Assert.Equal(reward, game.MonSv.BlueFrag);
    }

    [Fact]
    public void A_story_scene_stays_due_until_it_has_played()
    {
        var game = Open();
        game.ProSv.PortNameLvl[1] = 5;
        game.SaveLocalGameData(SaveSection.PROG);
        game.DueStory = new() { PrevPort = PortraitId.Old, Level = 5, StageRedFrag = 17, CorRedfragMulti = 1.2f };
        Assert.Equal(17, Open().DueStory?.StageRedFrag);

        game = Open();
        game.ProSv.PortNameLvl[1] = 6;
        Assert.Null(game.DueStory);
        game.DueStory = null;
        Assert.False(File.Exists(FileOf("duesv")));
    }

    [Fact]
    public void What_is_due_goes_with_its_run()
    {
        var game = Open();
        game.ProSv.PortNameLvl = [20, 5, 0];
        game.DueStory = new() { PrevPort = PortraitId.Old, Level = 5, StageRedFrag = 10, RelicFound = true };
        (game.StageRedFrag, game.MonSv.RedFrag) = (10, 7);
        RunEnd.EndRun();
        Assert.Equal([3, 5, 0], game.ProSv.PortNameLvl);
        Assert.Null(game.DueStory);
        Assert.Equal((17, 1), (Open().MonSv.RedFrag, Game.RelSv.Inven.Count(relic => relic.Kind >= 0)));      // but what was won is his
    }

    [Fact]
    public void Coupons_pay_once_and_in_time()
    {
        _ = new World();
        var now = new DateTime(2019, 7, 1);
        var game = World.Current.PersistentScene.Add(new GameManager(new() { Folder = folder, Clock = () => now }));
        game.LoadLocalGameData();
        Assert.Equal([0, 0, 0, 1000, 0], new[] { "OpenWindRoad", "bravomint", " BRAVOmint", "BRAVOmint", "BRAVOmint" }.Select(Coupons.RedeemCoupon));
        Assert.Equal((1000, 1000), (game.MonSv.RedFrag, Open().MonSv.RedFrag));
    }

    [Fact]
    public void A_full_purse_stays_full()
    {
        var game = Open();
        game.MonSv.RedFrag = int.MaxValue;
        game.StageRedFrag = int.MaxValue;
        game.MonSv.RedFrag += game.StageRedFrag;
        game.SaveLocalGameData(SaveSection.MONEY);
        Assert.Equal(999_999_999, Open().MonSv.RedFrag);
    }
}
