namespace Com.Quillmoor.Core.Localization.LocaTool;

/// <summary>Fills widgets with translations when it starts and whenever it is told that the language has changed.</summary>
public abstract class BaseLocalizationComponent<TEntry, TText> : Component where TEntry : BaseEntry<TText> where TText : Component
{
    public List<TEntry> Entries = [];

    public void OnLocalizationUpdate() => Refresh();

    public virtual void Refresh()
    {
        foreach (var entry in Entries)
        {
            if (entry.Text.Exists())
                SetText(entry, LocalizationManager.GetString(entry.Key));
        }
    }

    public abstract void SetText(TEntry entry, string? localizedText);

    /// <summary>An empty translation leaves what the designer wrote, marked as missing.</summary>
    public static string GetFinalText(string currentText, string? localizedText)
    {
        if (!string.IsNullOrEmpty(localizedText))
            return localizedText;
        return currentText.StartsWith(LocalizationData.MissingMark) ? currentText : LocalizationData.MissingMark + currentText;
    }

    protected override void Started() => Refresh();
}
