using Com.Quillmoor.Core.Localization.LocaTool;

namespace ORV.ResourceLinking;

/// <summary>The button of a special offer and the screen that it opens.</summary>
public class SpecialOfferResourceLink : Asset
{
    public string Type = "";
    public Sprite? OfferButtonSprite;
    public ScreenTypeSelector Screen = new();

    [TextKey(LocalizationService.KeyPrefix)]
    public string BundleNameLocaKey = "";

    public FeatureFlagService.FeatureFlagId FeatureFlag;
}
