/*
 * Builds paths to the asset folders that lie beside the program.
 */
namespace VellowMere.Desktop;

static class Assets
{
    public static string GetFolder(string name) => Path.Combine(AppContext.BaseDirectory, "assets", name);
}
