/*
 * Writes a fixed heading and then the embedded credits text onto a paper, which from then on
 * handles the keys.
 */
namespace VellowMere;

/// <summary>Who has made the game, and what it is made with, under which licences. The paper unrolls by itself until somebody pulls it.</summary>
public class MenuCredits : Window
{
    const float Letters = 0.6f, SmallPrint = 0.42f;

    readonly PaperScroll paper = new(14.5f, 6.3f, -5.6f) { Pace = 0.5f };

    public MenuCredits()
    {
        Add(new Passage());
        Add(paper);
        Back = Add(new MenuBtn(Destroy));
        Write();
    }

    void Write()
    {
        paper.Write("", Letters, Palette.Wine);
        paper.Draw(new("studio-mark", 6.2f, 5.26f));
        paper.Write("", Letters, Palette.Wine);
        paper.Write(Texts.AllPlannedAndDeveloped, Letters, Palette.Wine);
        paper.Write(Texts.DeveloperName, Letters, Palette.Ink);
        paper.Write("", Letters, Palette.Wine);
        // The text must be embedded under exactly this name. Otherwise the stream is null and the
        // reader's constructor throws.
        using var file = new StreamReader(typeof(MenuCredits).Assembly.GetManifestResourceStream("credits")!);
        while (file.ReadLine() is { } line)
        {
            // "# Music" becomes the heading "Music". Other lines are set in small print from 101
            // characters on.
            if (line.StartsWith("# ")) paper.Write(line[2..], Letters, Palette.Wine);
            else paper.Write(line.StrongNumbers(), line.Length > 100 ? SmallPrint : Letters, Palette.Ink);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        BeRead();
    }

    protected override bool Take(Key key) => paper.Take(key);
}
