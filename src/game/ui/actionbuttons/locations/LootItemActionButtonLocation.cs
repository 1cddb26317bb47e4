/*
 * Yields the items of a point of interest at the press of its button. Trigger first lets the
 * player speak, if this place has a text and has not used it yet, and then passes the location's
 * encounter definition to PoiService.UsePoi.
 */
using Com.Quillmoor.Core.Localization.LocaTool;

namespace ORV.ActionButton.Implementation;

/// <summary>A bush, a rock or a chest that yields items.</summary>
public sealed class LootItemActionButtonLocation
    : ActionButtonLocation<LootItemActionButtonLocation.LootItemActionButtonBehaviour>
{
    private const float SpeechBubbleSeconds = 2;

    public bool ShowChestReward;

    /// <summary>What the player says at the first use; may be empty.</summary>
    [TextKey(LocalizationService.KeyPrefix)]
    public string UsageSpeechBubble = "";

    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly GameObjectLookupService _lookupService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    /// <summary>
    /// Held by this component alone, so each place speaks once for as long as its component lives.
    /// </summary>
    private bool _speechBubbleShown;

    private void ShowUsageSpeechBubble()
    {
        // With an empty text the method ends here and the flag stays false.
        if (_speechBubbleShown || UsageSpeechBubble.Length == 0)
            return;

        _speechBubbleShown = true;
        _uiService.Show(ScreenType.Tooltip, new TooltipView.TooltipViewData
        {
            Description = _localizationService.GetTranslation(UsageSpeechBubble),
            CloseDelay = SpeechBubbleSeconds,
            Target = _lookupService.GetPlayer()?.Transform,
        });
    }

    public sealed class LootItemActionButtonBehaviour : ActionButtonBehaviour
    {
        public override void Trigger()
        {
            // The behaviour keeps nothing of its own here: text, flag and reward setting are all
            // read from the location at the press.
            var location = GetLocation<LootItemActionButtonLocation>();
            location.ShowUsageSpeechBubble();
            PoiService.UsePoi(location.EncounterDefinition, location.ShowChestReward);
        }
    }
}
