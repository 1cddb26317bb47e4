using Com.Quillmoor.Core.Localization.LocaTool;

namespace ORV.ResourceLinking;

/// <summary>A language that the player can choose.</summary>
public class LocalizationResourceLink : Asset
{
    public Sprite? Icon;
    public Locale LanguageKey;
    public string LanguageName = "";
}
