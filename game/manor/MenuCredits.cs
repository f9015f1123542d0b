/*
 * Shows the credits on a paper scroll, which the constructor fills completely: first the studio
 * mark and two translated lines, then the text embedded in the assembly. Once the window is
 * created it accepts input and passes keys on to the scroll, while the corner button destroys it.
 */
namespace VellowMere;

/// <summary>The credits and licences, which scroll by themselves until the player does.</summary>
public class MenuCredits : Window
{
    const float FontSize = 0.6f, SmallFontSize = 0.42f;

    readonly PaperScroll scroll = new(14.5f, 6.3f, -5.6f) { AutoScrollSpeed = 0.5f };

    public MenuCredits()
    {
        Add(new PassageBackground());
        Add(scroll);
        EscapeButton = Add(new MenuBtn(Destroy));
        WriteCredits();
    }

    void WriteCredits()
    {
        scroll.AddText("", FontSize, Palette.Wine);
        scroll.AddPicture(new("studio-mark", 6.2f, 5.26f));
        scroll.AddText("", FontSize, Palette.Wine);
        scroll.AddText(Texts.AllPlannedAndDeveloped, FontSize, Palette.Wine);
        scroll.AddText(Texts.DeveloperName, FontSize, Palette.Ink);
        scroll.AddText("", FontSize, Palette.Wine);
        // The resource must be embedded under exactly this name; otherwise the stream is null and
        // the reader throws.
        using var file = new StreamReader(typeof(MenuCredits).Assembly.GetManifestResourceStream("credits")!);
        while (file.ReadLine() is { } line)
        {
            // A line such as "# Fonts" becomes the heading "Fonts". Other lines shrink from 101
            // characters on, counted before bold markup is added.
            if (line.StartsWith("# ")) scroll.AddText(line[2..], FontSize, Palette.Wine);
            else scroll.AddText(line.WithBoldNumbers(), line.Length > 100 ? SmallFontSize : FontSize, Palette.Ink);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        AcceptInput();
    }

    protected override bool TryHandleKey(Key key) => scroll.TryHandleKey(key);
}
