namespace VellowMere.Desktop;

/// The files that come with the program.
static class Assets
{
    public static string Folder(string name) => Path.Combine(AppContext.BaseDirectory, "assets", name);
}
