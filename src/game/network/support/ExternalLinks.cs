using System.ComponentModel;
using System.Diagnostics;

namespace ORV.Services;

/// <summary>Opens web pages in the player's browser, and nothing else: a link may come from a server.</summary>
public class ExternalLinks
{
    /// <summary>False if it is no absolute http or https address, or there is no browser.</summary>
    public bool Open(string? link)
    {
        if (Uri.TryCreate(link, UriKind.Absolute, out var page) && page.Scheme is "http" or "https")
            return OpenInBrowser(page);

        LoggingService.LogError($"'{link}' is no web address and is not opened.");
        return false;
    }

    protected virtual bool OpenInBrowser(Uri page)
    {
        try
        {
            // This hands the address to the system's opener as one argument; no command interpreter sees it.
            Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose();
            return true;
        }
        catch (Win32Exception exception)
        {
            LoggingService.LogError($"No browser could be started: {exception.Message}");
            return false;
        }
    }
}
