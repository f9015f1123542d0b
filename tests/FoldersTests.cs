using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace VellowMere;

public class FoldersTests
{
    /// <summary>What starts the next scene or opens the menu.</summary>
    static readonly string[] usedFromBelow = ["SceneDirector", "MenuBtn"];

    /// <summary>README lists the folders of `game` from the top down.</summary>
    [Fact]
    public void Folders_use_only_those_below_them()
    {
        var game = $"{GetSourceFolder()}/game";
        var rows = Regex.Matches(File.ReadAllText($"{game}/../README.md"), @"^\| (`(\w+)` ?)+\|", RegexOptions.Multiline);
        var folders = rows.SelectMany(row => row.Groups[2].Captures).Select(folder => folder.Value).Reverse().ToList();
        Assert.Equal(Directory.GetDirectories(game).Select(Path.GetFileName).Except(["bin", "obj"]).Order(), folders.Order());

        var files = (
            from folder in folders
            from path in Directory.GetFiles($"{game}/{folder}", "*.cs", SearchOption.AllDirectories)
            select (Name: Path.GetFileName(path), Floor: folders.IndexOf(folder), Code: Regex.Replace(File.ReadAllText(path), "//.*", ""))).ToList();
        var lowestFloors = (
            from file in files
            from Match type in Regex.Matches(file.Code, @"\b(class|struct|record|enum|interface) (\w+)")
            group file.Floor by type.Groups[2].Value).ToDictionary(type => type.Key, type => type.Min());

        Assert.Empty(
            from file in files
            from type in Regex.Matches(file.Code, @"(?<![\w.])((?<=new )\w+|\w+(?=\.[A-Z]|>|[][?]* (?!is |and |or )\w))").Select(use => use.Value)
            where lowestFloors.GetValueOrDefault(type) > file.Floor && !usedFromBelow.Contains(type)
            where !file.Code.Contains($" {type} {{ get")        // a property of the same name
            select $"{file.Name} uses {type}");
    }

    static string GetSourceFolder([CallerFilePath] string thisFile = "") => Path.GetFullPath("../..", thisFile);
}
