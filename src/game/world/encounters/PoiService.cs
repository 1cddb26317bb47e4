using ORV.ActionButton;
using ORV.ActionButton.Implementation;
using ORV.Combat;
using ORV.Controller;
using ORV.Objectives;
using ORV.Objectives.Events;
using ORV.Objectives.Handlers;
using static ORV.Models.BalancingModel;
using static ORV.Services.InventoryService;

namespace ORV.Services;

/// <summary>Grants what places, chests and beaten enemies yield at once, and tells the server, which books the same.</summary>
public class PoiService
{
    private const string ItemSubCategoryTool = "tool";

    /// <summary>An enemy that the server does not know of.</summary>
    private const int UnlistedEnemyId = -1;

    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly BuffService _buffService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly SkillService _skillService = null!;
    [Inject] private readonly CombatCalculationService _combatCalculationService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;
    [Inject] private readonly INetworkClient _client = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly GameObjectLookupService _lookupService = null!;

    /// <summary>Places that have been used, the latest last; the first ones may be answered by now.</summary>
    private readonly List<PoiDefinition> _used = [];

    private InventoryModel Backpack => _modelCache.Get<InventoryModel>();

    /// <summary>The first item that is missing or broken is announced, for the player to be told.</summary>
    public virtual bool CanUsePoi(PointOfInterestModel? poi)
    {
        if (poi is null)
            throw new InvalidOperationException("Poi null, not provided by backend or not set on prefab");
        if (poi.Load <= 0)
            return false;
        if (poi.Definition is not { } definition)
            return true;
        if (definition.RequiredSkill.Length > 0 && !_skillService.HasLearnedSkill(definition.RequiredSkill))
            return false;

        foreach (string type in definition.RequiredItems)
        {
            if (FindFaultWith(_balancingService.GetItemDefinition(type)) is not { } reason)
                continue;

            _messageBroker.Pub(new PoiEventNotUsable(reason, definition));
            return false;
        }
        return true;
    }

    /// <summary>What follows a goal's title if the player lacks something for its place.</summary>
    public string NameMissingFor(StageObjective goal) =>
        goal.Handler is UsePoiObjectiveHandler
        && FindMissingFor(_balancingService.GetPoiDefinition(goal.TargetDefinitionType)) is { } missing
            ? _localizationService.GetFormattedString("StageInfoPopup.Missing", _localizationService.GetTranslation(missing))
            : "";

    /// <summary>The name's text key of the first skill or item that the player lacks for such a place, if any.</summary>
    public string? FindMissingFor(PoiDefinition place)
    {
        if (place.RequiredSkill.Length > 0 && !_skillService.HasLearnedSkill(place.RequiredSkill))
            return $"Skills.Name_{place.RequiredSkill}";

        string? item = Array.Find(
            place.RequiredItems, type => FindFaultWith(_balancingService.GetItemDefinition(type)) is not null);
        return item is null ? null : $"Items.Type_{item}";
    }

    /// <summary>
    /// The chests open when the player's hands are on the lid. Whoever has clicked twice may have looted them by then.
    /// </summary>
    public virtual void UseStageLoot(StageLootActionButtonLocation location) => _lootFeedbackService.WhenSeen(() =>
    {
        if (location.StageLootModel is { Load: > 0, StageLoot.Count: > 0 } loot)
            _uiService.Show(ScreenType.LootMinigame, new LootMinigameView.LootMiniGameWindowData(loot, location.GetData()));
    });

    /// <summary>Takes what one chest holds. Its first item is the prize, and is put on if nothing of its kind is worn.</summary>
    public virtual void OpenStageLoot(StageLootModel stageLoot, List<InventoryItemModel> items)
    {
        _inventoryService.GrantLoot(items, Backpack, LootFeedbackType.DontShowLootFeedback);
        _messageBroker.Pub(RequestMapping.encounterLootReward());
        if (items is not [var prize, ..])
            return;

        stageLoot.RecievedPrices.Add(prize);
        _characterService.AutoEquipItem(prize);
    }

    /// <param name="showChestReward">The loot is shown in a chest, instead of flying to the backpack.</param>
    /// <returns>The items received.</returns>
    public virtual List<InventoryItemModel> UsePoi(PointOfInterestModel? poi, bool showChestReward)
    {
        if (!CanUsePoi(poi))
            throw new InvalidOperationException("You don't fulfill the requirements for this Poi");

        poi!.Load--;
        if (poi.Definition is not { } definition)
            return [];

        _used.Add(definition);
        _messageBroker.Pub(RequestMapping.encounterUsePoi(new Proto.Identifier { id = poi.Id }));
        foreach (string type in definition.ConsumeItem ? definition.RequiredItems : [])
            _inventoryService.RemoveItemFromInventory(_balancingService.GetItemDefinition(type), Backpack, 1);
        if (poi.Loot.TryDequeue(out var loot))
            Grant(loot, showChestReward ? definition.Type : null);

        CheckAndApplyInjury(definition);
        _messageBroker.Pub(Backpack);
        _characterService.GainRankingPoints(definition.RankingPoints);
        _lootFeedbackService.SpawnExp(_characterService.GainExp(definition));
        _messageBroker.Pub(new PoiUsedEvent(definition));
        return loot ?? [];
    }

    public virtual void KillEnemy(MonsterModel monster, CombatModel combat)
    {
        combat.RewardProvided = true;
        if (monster.Id == UnlistedEnemyId)
            return;

        if (monster.Loot.Count > 0)
            _inventoryService.GrantLoot(monster.Loot, Backpack, LootFeedbackType.DontShowLootFeedback);
        _messageBroker.Pub(RequestMapping.encounterKillEnemy(new Proto.Identifier { id = monster.Id }));
        _characterService.GainRankingPoints(monster.Definition.RankingPoints);
        _lootFeedbackService.SpawnExp(_characterService.GainExp(monster.Definition));
    }

    private PoiUnusableReason? FindFaultWith(ItemDefinition item)
    {
        if (_inventoryService.HasItemOfType(item, Backpack))
        {
            if (item.MaxDurability < 1 || (_inventoryService.HasIntactItemOfType(item, Backpack) && !MayHaveWornOut(item.Type)))
                return null;
            return IsRecipeKnown(item) ? PoiUnusableReason.NeedToCraftOrRepair : PoiUnusableReason.NeedToRepair;
        }

        if (item.SubType != ItemSubCategoryTool)
            return PoiUnusableReason.QuestItemMissing;
        return IsRecipeKnown(item) ? PoiUnusableReason.NeedToCraft : PoiUnusableReason.NeedCraftingRecipe;
    }

    /// <summary>Only the answer to a use says what it has worn down.</summary>
    private bool MayHaveWornOut(string tool)
    {
        int unanswered = _client.FindActions().Count(action => action.Destination == RequestMapping.Api.EncounterUsePoi);
        _used.RemoveRange(0, Math.Max(0, _used.Count - unanswered));
        return _inventoryService.GetCompleteDurabilityByItemType(tool, Backpack)
            <= _used.Count(place => place.RequiredItems.Contains(tool));
    }

    private bool IsRecipeKnown(ItemDefinition item) => _modelCache.Get<CraftingModel>().Recipes.Values
        .FirstOrDefault(recipe => recipe.GetDisplayItem().Type == item.Type)?.IsUnlocked() ?? false;

    private void Grant(List<InventoryItemModel> loot, string? chest)
    {
        _inventoryService.GrantLoot(
            loot, Backpack, chest is null ? LootFeedbackType.ShowLootFeedback : LootFeedbackType.DontShowLootFeedback);
        if (chest is not null)
            _lootFeedbackService.WhenSeen(() => _uiService.Show(ScreenType.RewardChest, new RewardChest.Find(chest, loot)));
    }

    private void CheckAndApplyInjury(PoiDefinition poi)
    {
        var character = _modelCache.Get<CharacterModel>();
        if (poi.InjuryBuff.Length == 0
            || _combatCalculationService.InjuryCheck(poi.InjuryChance, character.AttributeCurrent.Toughness))
        {
            return;
        }

        _buffService.ObtainBuff(character, _balancingService.GetBuffDefinition(poi.InjuryBuff));
        _messageBroker.Pub(character);
        _lootFeedbackService.WhenSeen(Flinch);
    }

    private void Flinch() => _lookupService.GetPlayer()?.GetComponent<CharacterCustomizationController>()
        ?.SetTrigger(CharacterAnimationStates.HazardAttack);
}
