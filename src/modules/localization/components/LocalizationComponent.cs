namespace Com.Quillmoor.Core.Localization.LocaTool;

/// <summary>Translates a list of text widgets, plain and rich ones alike.</summary>
public class LocalizationComponent : BaseLocalizationComponent<LocalizationComponent.Entry, Text>
{
    public override void SetText(Entry entry, string? localizedText)
    {
        if (entry.TextFormatter is { } formatter)
            formatter.Text = GetFinalText(formatter.Text, localizedText);
        else if (entry.Text.Exists())
            entry.Text.Value = GetFinalText(entry.Text.Value, localizedText);
    }

    /// <summary>A whole key, prefix included, and its text widget.</summary>
    [Inline]
    public sealed class Entry : BaseEntry<Text>;
}
