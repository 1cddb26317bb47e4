namespace ORV.Tests;

/// <summary>Notes the pages that the game would open, and opens none.</summary>
public sealed class RecordingBrowser : ExternalLinks
{
    public List<Uri> Pages { get; } = [];

    protected override bool OpenInBrowser(Uri page)
    {
        Pages.Add(page);
        return true;
    }
}
