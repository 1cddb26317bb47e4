/*
 * Decides whether the press of an action button may be carried out, and then either runs the
 * behaviour's Trigger or leaves the player with a tooltip. TryUsingActionButton checks the rules
 * and passes an allowed use to Use, which goes by way of the player's hands if the place has a
 * gesture. A refusal is explained along two paths: a PoiEventNotUsable message, heard through the
 * subscription made in AfterInject, names a missing item, while TryUsingActionButton itself looks
 * for a missing skill. Both paths end in Say.
 */
using ORV.Controller;

namespace ORV.ActionButton;

/// <summary>Uses a place for the player if the rules allow it, and says what is missing if they do not.</summary>
public sealed class PlayerActionButtonUser
{
    [Inject] private readonly PoiService _poiService = null!;
    [Inject] private readonly KnowledgepointService _knowledgepointService = null!;
    [Inject] private readonly SkillService _skillService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly GameObjectLookupService _lookupService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly ItemSearchService _itemSearchService = null!;
    [Inject] private readonly ItemSearchStageProvider _searchedStages = null!;
    [Inject] private readonly IslandMapService _islandMapService = null!;

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker) => messageBroker.Sub<PoiEventNotUsable>(OnPoiUnusableMessage);

    /// <summary>
    /// The result tells whether the rules allowed the use, not whether Trigger has run, since the
    /// hands may get it only as a callback.
    /// </summary>
    public bool TryUsingActionButton(ActionButtonBehaviour behaviour)
    {
        bool isUsable = false;
        // The variable turns true only when the check returns true, so a check that fails midway
        // can never lead to Use.
        LoggingService.LogFailureOf(() => isUsable = IsActionButtonUsable(behaviour));
        if (isUsable)
            Use(behaviour);
        else
            TellOfMissingSkill(behaviour.PoiModel as PointOfInterestModel);
        return isUsable;
    }

    /// <summary>It is booked at once, whatever the player's hands still have to do. Only a script's own device waits.</summary>
    private void Use(ActionButtonBehaviour behaviour)
    {
        // It takes both a place with a gesture and a player whose Handiwork is active and enabled.
        // If either is absent, Trigger runs at once, so a use never depends on an animation being
        // available.
        if (behaviour.Location?.GetComponent<PlaceResponse>() is { Gesture: { } gesture } place
            && _lookupService.GetPlayer()?.GetComponent<Handiwork>() is { IsActiveAndEnabled: true } hands)
        {
            // A null PoiModel marks the script's device: booking then only hands Trigger to
            // WhenLetGo. With a model, booking is Trigger itself.
            Action book = behaviour.PoiModel is null ? () => place.WhenLetGo(behaviour.Trigger) : behaviour.Trigger;
            hands.Use(place, gesture, book);
        }
        else
        {
            behaviour.Trigger();
        }
    }

    /// <summary>
    /// Empty, like a reason without an arm here, gives null, which the caller logs instead of
    /// showing a tooltip.
    /// </summary>
    private static string? TextKeyOf(PoiUnusableReason reason) => reason switch
    {
        PoiUnusableReason.QuestItemMissing => "PointOfInterests.poi_required_item_quest",
        PoiUnusableReason.NeedToCraft => "PointOfInterests.poi_required_item",
        PoiUnusableReason.NeedCraftingRecipe => "PointOfInterests.poi_required_item_unknown",
        PoiUnusableReason.NeedToRepair => "PointOfInterests.poi_required_item_broken_unknown",
        PoiUnusableReason.NeedToCraftOrRepair => "PointOfInterests.poi_required_item_broken",
        _ => null,
    };

    /// <summary>
    /// A place without a model has no rule to break. A new type of model needs its own arm, because
    /// the last one refuses whatever the others do not know.
    /// </summary>
    private bool IsActionButtonUsable(ActionButtonBehaviour behaviour) => behaviour.PoiModel switch
    {
        null => true,
        PointOfInterestModel poi => _poiService.CanUsePoi(poi),
        KnowledgePointModel knowledgePoint => _knowledgepointService.CanUseKnowledgePoint(knowledgePoint),
        StageLootModel loot => loot.Load > 0,
        _ => false,
    };

    private void OnPoiUnusableMessage(PoiEventNotUsable message)
    {
        if (TextKeyOf(message.Reason) is not { } key)
        {
            LoggingService.LogError($"Failed to identify the reason for a POI's unusable state:{message.Reason}");
            return;
        }

        // The definition must list at least one item, and only the first is named. An item "rope"
        // would be looked up as "Items.Type_rope".
        string item = message.PoiDefinition.RequiredItems[0];
        Say(key, $"Items.Type_{item}", message.Reason == PoiUnusableReason.QuestItemMissing ? TellWhereToLook(item) : null);
    }

    /// <summary>The likeliest place that the player knows, if there is one.</summary>
    private string? TellWhereToLook(string item)
    {
        // The first source of the stage type wins, so the order that GetSources gives decides
        // which stage is named. Without such a source the hint is null, and the tooltip has no
        // description.
        var sources = _itemSearchService.GetSources(_itemSearchService.GetItemSearchDefinitions(item));
        return sources.Find(source => source.Type == ItemSearchStageProvider.Type) is { } source
            ? _localizationService.GetFormattedString(
                "PointOfInterests.poi_where_to_find",
                _islandMapService.GetStageNameTranslation(_searchedStages.RequireStage(source)))
            : null;
    }

    /// <summary>The rules announce only items, and a button that does nothing at all would seem broken.</summary>
    private void TellOfMissingSkill(PointOfInterestModel? poi)
    {
        // The pattern also turns away a null model, a place with a load of 0 and a missing or
        // empty skill name, so an exhausted place is not blamed on a skill.
        if (poi is { Load: > 0, Definition.RequiredSkill: { Length: > 0 } skill } && !_skillService.HasLearnedSkill(skill))
            Say("PointOfInterests.poi_required_skill", missingKey: $"Skills.Name_{skill}");
    }

    /// <summary>
    /// The name of what is missing is translated first and then set into the translated sentence,
    /// so both keys must exist in the texts.
    /// </summary>
    private void Say(string sentenceKey, string missingKey, string? hint = null) => _uiService.Show(
        ScreenType.Tooltip,
        new TooltipView.TooltipViewData
        {
            Title = _localizationService.GetFormattedString(sentenceKey, _localizationService.GetTranslation(missingKey)),
            Description = hint,
            Target = _lookupService.GetPlayer()?.Transform,

            // From the feet, since the button that was refused floats at the height of the head.
            FollowTargetHeightOffset = Vector3.Zero,
            PreferBelowPositioning = true,
        });
}
