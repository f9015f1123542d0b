using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace VellowMere.Desktop;

/// <summary>Something without which the game cannot be played, said in one line.</summary>
sealed class MissingRequirementException(string what) : Exception(what);

/// <summary>The player's machine: where the game keeps its files, and what it can ask of the system.</summary>
static unsafe class Platform
{
    /// <summary>VELLOW_MERE_HOME, or the place that the system has for such files.</summary>
    public static string GetSaveFolder()
    {
        var folder = Environment.GetEnvironmentVariable("VELLOW_MERE_HOME") is { Length: > 0 } said ? said
            : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Vellow Mere");
        return Path.GetFullPath(folder);
    }

    /// <summary>Two letters, as in "ko".</summary>
    public static string GetLanguage()
    {
        using var locales = SDL_GetPreferredLocales();
        return locales is { Count: > 0 } ? Marshal.PtrToStringUTF8((nint)locales[0].language) ?? "en" : "en";
    }

    /// <summary>One of the game's texts, in a window of the system, for when there is no game to show it in. Returns what it said.</summary>
    public static string ShowMessage(string textName, params object[] values)
    {
        var said = string.Format(TextTable.GetPages(textName, GameManager.GetLanguageFor(GetLanguage()))[0], values);
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, "Vellow Mere", said, null);
        return said;
    }

    public static void OpenPage(string address) => SDL_OpenURL(address);
    public static void CopyText(string text) => SDL_SetClipboardText(text);
}
