using Com.Quillmoor.Core.Localization.LocaTool;

namespace ORV.ResourceLinking;

/// <summary>A language that the player can choose.</summary>
public class LocalizationResourceLink : Asset
{
    public Sprite? Icon;
    public Locale LanguageKey;
    public string LanguageName = "";

    /// <summary>In the settings, higher numbers come later; equal ones follow the order of the locales.</summary>
    public int ListOrder;
}
