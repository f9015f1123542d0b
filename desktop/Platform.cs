using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace VellowMere.Desktop;

/// <summary>Thrown if the game cannot start. Only its message is logged.</summary>
sealed class StartupException(string message) : Exception(message);

/// <summary>What the game asks of the operating system.</summary>
static unsafe class Platform
{
    /// <summary>Returns the folder in the environment variable VELLOW_MERE_HOME or, without it, one in the user's application data.</summary>
    public static string GetSaveFolder()
    {
        var folder = Environment.GetEnvironmentVariable("VELLOW_MERE_HOME") is { Length: > 0 } path ? path
            : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Vellow Mere");
        return Path.GetFullPath(folder);
    }

    /// <summary>Returns the language code of the system, like "ko".</summary>
    public static string GetLanguageCode()
    {
        using var locales = SDL_GetPreferredLocales();
        return locales is { Count: > 0 } ? Marshal.PtrToStringUTF8((nint)locales[0].language) ?? "en" : "en";
    }

    /// <summary>Shows a text from <see cref="Texts"/> in a message box, with `values` inserted, and returns it.</summary>
    public static string ShowMessage(string textName, params object[] values)
    {
        var message = string.Format(TextTable.GetPages(textName, GameManager.GetLanguageFor(GetLanguageCode()))[0], values);
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, "Vellow Mere", message, null);
        return message;
    }

    public static void OpenWebPage(string address) => SDL_OpenURL(address);
    public static void CopyText(string text) => SDL_SetClipboardText(text);
}
