/*
 * Listens to the character while the screen is open and lights one marker for each equipment
 * category that holds a broken item. HudView calls OnScreenOpen and OnScreenClose, which start and
 * stop the listening. The markers' active state doubles as the memory of what was broken before,
 * which decides whether the breaking sound plays.
 */
using ORV.Helpers;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace ORV.Views;

/// <summary>A figure on which each broken piece of equipment lights up; it is not there while all is whole.</summary>
public sealed class DurabilityView : Listener
{
    /// <summary>
    /// Each category here needs an arm in MarkerOf, which throws for any other.
    /// </summary>
    private static readonly ItemCategory[] DurabilityViewCategories =
        [ItemCategory.Head, ItemCategory.Torso, ItemCategory.Legs, ItemCategory.Feet, ItemCategory.Hands, ItemCategory.Back];

    public GameObject Background = null!;
    public GameObject BrokenIcon = null!;
    public Button TooltipActivator = null!;
    public GameObject BrokenHat = null!;
    public GameObject BrokenShirt = null!;
    public GameObject BrokenHands = null!;
    public GameObject BrokenPants = null!;
    public GameObject BrokenFeet = null!;
    public GameObject BrokenBackpack = null!;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    public void OnScreenOpen()
    {
        Listen<CharacterModel>(UpdateBrokenParts);
        // Brings the figure up to date at once, as equipment may have changed while nothing was
        // listening.
        UpdateBrokenParts(_modelCache.Get<CharacterModel>());
    }

    /// <summary>
    /// Ends the listening begun in OnScreenOpen, so a closed figure neither updates nor plays
    /// sounds.
    /// </summary>
    public void OnScreenClose() => StopListening();

    protected override void Created() => TooltipActivator.OnClick.AddListener(OnDurabilityClicked);

    private void UpdateBrokenParts(CharacterModel character)
    {
        bool isAnyBroken = false;
        bool isAnyNewlyBroken = false;
        foreach (var category in DurabilityViewCategories)
        {
            var marker = MarkerOf(category);
            // Durability 1 is still whole and 0 is broken. One broken item is enough to mark its
            // category.
            bool isBroken = character.Equipment.Exists(item => item.ItemDefinition.Category == category && item.Durability < 1);
            isAnyBroken |= isBroken;
            // Must be read before SetActive below overwrites it. When a hat breaks, its marker is
            // still off, so the sound is due; at the next update the marker is on and the same hat
            // stays silent.
            isAnyNewlyBroken |= isBroken && !marker.ActiveSelf;
            marker.SetActive(isBroken);
        }

        // Played once per update, however many pieces broke in it.
        if (isAnyNewlyBroken)
            _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.ItemBreaks);
        // The icon and background follow the sum of all categories, so they vanish when the last
        // broken piece is repaired or taken off.
        BrokenIcon.SetActive(isAnyBroken);
        Background.SetActive(isAnyBroken);
    }

    private GameObject MarkerOf(ItemCategory category) => category switch
    {
        ItemCategory.Head => BrokenHat,
        ItemCategory.Torso => BrokenShirt,
        ItemCategory.Legs => BrokenPants,
        ItemCategory.Feet => BrokenFeet,
        ItemCategory.Hands => BrokenHands,
        ItemCategory.Back => BrokenBackpack,
        _ => throw new ArgumentOutOfRangeException(nameof(category), category, null),
    };

    /// <summary>
    /// The tooltip is placed at the feet marker, whichever piece is broken.
    /// </summary>
    private void OnDurabilityClicked() => _tooltipHelper.ShowSimpleTextTooltip(
        BrokenFeet.Transform.ScreenCenter,
        _localizationService.GetTranslation("DurabilityIndicator.TooltipTitle"),
        _localizationService.GetTranslation("DurabilityIndicator.TooltipDescription"),
        preferBelowPositioning: true);
}
