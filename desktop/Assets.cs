namespace VellowMere.Desktop;

/// <summary>The files that come with the program.</summary>
static class Assets
{
    public static string Folder(string name) => Path.Combine(AppContext.BaseDirectory, "assets", name);
}
