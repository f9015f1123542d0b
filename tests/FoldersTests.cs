using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace VellowMere;

public class FoldersTests
{
    /// <summary>What every folder may use: it starts the next scene or opens the menu.</summary>
    static readonly string[] exceptions = ["SceneDirector", "MenuBtn"];

    /// <summary>Finds types as in `new Grid`, `is Grid`, `Grid.Width`, `Find&lt;Grid>`, `Grid grid`, `Grid Board { get; }`, and base classes at the end of a line.</summary>
    static readonly Regex typeUse = new(@"(?<![\w.])((?<=new |is )\w+|\w+(?=\.[A-Z]|>|[][?]* (?!is |and |or )\w|\n{))");

    /// <summary>README lists the folders of `game` from the top down.</summary>
    [Fact]
    public void Folders_use_only_those_below_them()
    {
        var game = $"{GetSourceFolder()}/game";
        var rows = Regex.Matches(File.ReadAllText($"{game}/../README.md"), @"^\| (`(\w+)` ?)+\|", RegexOptions.Multiline);
        var folders = rows.SelectMany(row => row.Groups[2].Captures).Select(folder => folder.Value).Reverse().ToList();
        foreach (var folder in Directory.GetDirectories(game).Select(path => Path.GetFileName(path)).Except(["bin", "obj"]))
            Assert.True(folders.Contains(folder), $"README doesn't list game/{folder}");

        var files = (
            from folder in folders
            from path in Directory.GetFiles($"{game}/{folder}", "*.cs", SearchOption.AllDirectories)
            let code = Regex.Replace(File.ReadAllText(path), "//.*", "")
            select (Path: Path.GetRelativePath(game, path), Floor: folders.IndexOf(folder), Code: code)).ToList();
        var lowestFloors = (
            from file in files
            from Match type in Regex.Matches(file.Code, @"\b(class|struct|record|enum|interface) (\w+)")
            group file.Floor by type.Groups[2].Value).ToDictionary(type => type.Key, type => type.Min());

        var mistakes =
            from file in files
            from type in typeUse.Matches(file.Code).Select(use => use.Value).Distinct().Except(exceptions)
            let floor = lowestFloors.GetValueOrDefault(type)
            where floor > file.Floor && !file.Code.Contains($" {type} {{ get")  // a property may have the name of a type
            select $"{file.Path} uses {type} from {folders[floor]}, which stands above {folders[file.Floor]} in README";
        Assert.True(!mistakes.Any(), string.Join('\n', mistakes));
    }

    static string GetSourceFolder([CallerFilePath] string thisFile = "") => Path.GetFullPath("../..", thisFile);
}
