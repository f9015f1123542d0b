namespace VellowMere.Desktop;

/// <summary>The files that come with the program.</summary>
static class Assets
{
    public static string GetFolder(string name) => Path.Combine(AppContext.BaseDirectory, "assets", name);
}
