namespace ORV.Localization;

/// <summary>Fills a view's widgets from the keys of one category; calls chain, and a missing widget is passed over.</summary>
public sealed class ViewLocalizationHelper(string translationCategory, LocalizationService? service)
{
    public ViewLocalizationHelper Translate(Text? widget, string key)
    {
        if (widget.Exists() && service is not null)
            widget.Value = service.GetTranslation($"{translationCategory}.{key}");
        return this;
    }

    /// <summary>Writes to the first text on the button or below it, also while the view is still hidden.</summary>
    public ViewLocalizationHelper Translate(Button? button, string key) =>
        Translate(button.OrNull()?.GetComponentInChildren<Text>(includeInactive: true), key);
}
