/*
 * Keeps the level of each camp building in the cached CampModel and answers what the next level
 * costs. Each way to upgrade first checks the building, then takes gems or materials, and raises
 * the level locally without waiting for the server. They meet in UpgradeBuilding, which raises the
 * level, renews the storage size or water limit that follows from it, and publishes the changed
 * models. It does no checks of its own, so CanUpgradeBuilding must have agreed before it is
 * called.
 */
using ORV.Helpers;
using ORV.Rules;
using static ORV.Models.BalancingModel;
using static ORV.Models.BalancingModel.BuildingDefinition;
using static ORV.Models.PaymentProductListModel;
using Material = ORV.Models.BalancingModel.RecipeDefinition.Material;

namespace ORV.Services;

/// <summary>Unlocks, builds and upgrades the camp's buildings, and tells what they cost and give.</summary>
/// <remarks>A locked building counts as one of level 0 everywhere but in <see cref="IsUnlocked"/>.</remarks>
public class CampService
{
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly NetworkManager _networkManager = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly RequiredItemsService _requiredItemsService = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly TutorialService _tutorialService = null!;
    [Inject] private readonly NewsFeedService _newsFeedService = null!;
    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;

    /// <summary>
    /// Read from the cache at each use, so that a model replaced there is seen at the next call.
    /// </summary>
    private CampModel Camp => _modelCache.Get<CampModel>();

    private BalancingModel Balancing => _modelCache.Get<BalancingModel>();

    public virtual List<BuildingDefinition> GetAvailableBuildingUpgrades() => [.. Balancing.Buildings.Values.Where(IsUpgradable)];

    public virtual bool HasAvailableBuildingUpgrades() => Balancing.Buildings.Values.Any(IsUpgradable);

    public virtual bool IsUnlocked(BuildingDefinition building) => Camp.BuildingLevels.ContainsKey(building);

    /// <summary>Both the gems and the materials of the next level are there.</summary>
    public virtual bool IsMaterialAvailable(BuildingDefinition building) =>
        _currencyService.HasSufficientPremium(GetRequiredPremium(building))
        && _requiredItemsService.AreIngredientsAvailable(GetRequiredMaterials(building));

    public virtual int GetRequiredPremium(BuildingDefinition building, PaymentBuildingOffer? offer) =>
        CampRules.GetDiscountedPrice(GetRequiredPremium(building), offer?.Discount ?? 0);

    /// <summary>
    /// Also 0 at the highest level, where there is no next one; so 0 alone does not mean that a
    /// free upgrade is to be had.
    /// </summary>
    public virtual int GetRequiredPremium(BuildingDefinition building) => GetNextBuildingLevel(building)?.Premium ?? 0;

    public virtual List<ItemDefinition> GetMissingResources(BuildingDefinition building) => IsAtMaxLevel(building)
        ? []
        : _requiredItemsService.CalculateMissingIngredients(building, GetBuildingLevel(building) + 1);

    /// <summary>It has been built.</summary>
    public virtual bool IsBuildingAvailable(BuildingDefinition building) => GetBuildingLevel(building) > 0;

    public virtual int GetBuildingLevel(BuildingDefinition building) => Camp.BuildingLevels.GetValueOrDefault(building);

    public virtual void UpgradeBuildingWithPremium(BuildingDefinition building)
    {
        // The check stands before Pay, so a locked or finished building costs nothing.
        if (!CanUpgradeBuilding(building) || !Pay(building, GetRequiredPremium(building)))
            return;

        SendUpgrade(building);
        UpgradeBuilding(building);
    }

    /// <summary>The server is not told: it learns of the level from the purchase of the offer.</summary>
    public virtual void UpgradeBuildingWithPremium(BuildingDefinition building, PaymentBuildingOffer offer)
    {
        if (CanUpgradeBuilding(building) && Pay(building, GetRequiredPremium(building, offer)))
            UpgradeBuilding(building);
    }

    public virtual void UpgradeBuildingWithResources(BuildingDefinition building)
    {
        if (!CanUpgradeBuilding(building))
            return;

        if (!IsMaterialAvailable(building))
        {
            LoggingService.LogError("Not enough materials available to build.");
            return;
        }

        // Must be read before UpgradeBuilding: the level goes from 0 to 1 there, and the building
        // would no longer count as new.
        bool isFirstConstruction = !IsBuildingAvailable(building);
        // Must also come before the level rises, because the materials are those of the level
        // after the current one. Going from 1 to 2 takes those of level 2; read afterwards, they
        // would be those of level 3.
        RemoveIngredientsForUpgradeFromInventory(GetRequiredMaterials(building));
        UpgradeBuilding(building);
        if (building.IsPremiumBuilding())
            _newsFeedService.RemoveBuildingEntries(building);
        SendUpgrade(building);
        if (isFirstConstruction)
            _tutorialService.TriggerJobBuildingTutorial();
    }

    public virtual int GetFunctionsSumForBuildingCategory(BuildingCategory category) =>
        CampRules.GetFunctionSum(Camp.BuildingLevels, category);

    /// <summary>
    /// The building joins at level 0, ready to be built. The server unlocks it by its own rules and is not told.
    /// </summary>
    public virtual void UnlockBuilding(BuildingDefinition building)
    {
        // A building that is there already keeps its level, and nothing is published or announced
        // again.
        if (!Camp.BuildingLevels.TryAdd(building, 0))
            return;

        _messageBroker.Pub(Camp);
        _newsFeedService.AddUnlockedBuilding(building.Type);
    }

    /// <summary>
    /// Levels is read by level number. With a MaxLevel of 3, level 0 gives Levels[1] and level 2
    /// gives Levels[3]; at level 3 the answer is null, and Levels[4] is not touched.
    /// </summary>
    public BuildingLevel? GetNextBuildingLevel(BuildingDefinition building) =>
        IsAtMaxLevel(building) ? null : building.Levels[GetBuildingLevel(building) + 1];

    public List<Material> GetRequiredMaterials(BuildingDefinition building) => GetNextBuildingLevel(building)?.Materials ?? [];

    /// <summary>What goes into parts that are made on the way because there are too few of them; by item type.</summary>
    public List<(string Type, int Count)> GetMaterialsForMissingParts(BuildingDefinition building)
    {
        var parts = GetRequiredMaterials(building);
        // Subtraction binds tighter than ??, so a type that is no part itself gives null and falls
        // back to the whole amount. If 5 of a type go in and the parts name 2 of it, 3 are listed;
        // if they name 5 or more, it is left out.
        return
        [
            .. from used in _requiredItemsService.CalculateRequiredIngredients(parts)
               let count = used.Value - parts.Find(part => part.ItemDefinition.Type == used.Key)?.Count ?? used.Value
               where count > 0
               select (used.Key, count),
        ];
    }

    /// <summary>
    /// Icon 0 serves level 1, and also level 0. With 3 icons, level 5 shows the last, icon 2. The
    /// test for an empty array is needed because Math.Clamp throws if the upper bound, then -1, is
    /// below the lower.
    /// </summary>
    public Sprite? GetSpriteForBuilding(BuildingDefinition building, int level) =>
        _resourceLinkingService.Get<BuildingResourceLink>(building.Type)?.Icons is { Length: > 0 } icons
            ? icons[Math.Clamp(level - 1, 0, icons.Length - 1)]
            : null;

    /// <summary>A building that is not built yet shows its first level.</summary>
    public Sprite? GetSpriteForCurrentBuildingLevel(BuildingDefinition building) =>
        GetSpriteForBuilding(building, GetBuildingLevel(building));

    public Sprite? GetSpriteForNextBuildingLevel(BuildingDefinition building) =>
        GetSpriteForBuilding(building, Math.Min(GetBuildingLevel(building) + 1, building.MaxLevel));

    /// <summary>The building's kin in all camps, the lowest tier first.</summary>
    public List<BuildingDefinition> GetTierBuildings(BuildingDefinition building)
    {
        // A family is gathered at the first request and then kept in the cached model under its
        // name; a missing name becomes an empty one, since a key cannot be null. Callers get the
        // kept list itself, so changing it would change it for later callers too.
        var families = _modelCache.Get<TierCacheModel>().BuildingTiers;
        string name = building.Building ?? "";
        if (!families.TryGetValue(name, out var family))
        {
            family = [.. Balancing.Buildings.Values.Where(kin => kin.Building == building.Building).OrderBy(kin => kin.Tier)];
            families.Add(name, family);
        }

        return family;
    }

    public BuildingDefinition? GetTierBuilding(BuildingDefinition building, int tier) =>
        GetTierBuildings(building).Find(kin => kin.Tier == tier);

    private bool IsAtMaxLevel(BuildingDefinition building) => GetBuildingLevel(building) >= building.MaxLevel;

    private bool IsUpgradable(BuildingDefinition building) =>
        IsUnlocked(building) && !IsAtMaxLevel(building) && IsMaterialAvailable(building);

    private bool CanUpgradeBuilding(BuildingDefinition building)
    {
        // Locked is tested first, because such a building has level 0 and would otherwise pass the
        // level test.
        string? refusal = !IsUnlocked(building) ? "Building is locked."
            : IsAtMaxLevel(building) ? "Max level reached for building."
            : null;
        if (refusal is not null)
            LoggingService.LogError(refusal);
        return refusal is null;
    }

    private bool Pay(BuildingDefinition building, int price)
    {
        bool isPaid = _currencyService.PayWithPremium(price);
        if (!isPaid)
            LoggingService.LogError($"Insufficient premium for building offer:{building.Type}");
        return isPaid;
    }

    private void RemoveIngredientsForUpgradeFromInventory(List<Material> materials)
    {
        var backpack = _modelCache.Get<InventoryModel>();
        IInventoryModel[] inventories = [backpack, _modelCache.Get<CampInventoryModel>()];
        var required = _requiredItemsService.CalculateRequiredIngredients(materials);
        foreach (var (type, amount) in required)
            _inventoryService.RemoveItemFromInventories(Balancing.GetItem(type), amount, inventories);
        if (required.Count > 0)
            _messageBroker.Pub(backpack);
    }

    private void UpgradeBuilding(BuildingDefinition building)
    {
        // Needs an entry for the building, as ++ reads it first and a missing key throws. Comes
        // first so that the sums below count the new level.
        Camp.BuildingLevels[building]++;
        if (building.Category == BuildingCategory.Storage)
        {
            var storage = _modelCache.Get<CampInventoryModel>();
            storage.Size = GetFunctionsSumForBuildingCategory(BuildingCategory.Storage);
            _messageBroker.Pub(storage);
        }
        else if (building.Category == BuildingCategory.Water)
        {
            var currencies = _modelCache.Get<CurrencyModel>();
            currencies.BuildingWaterLimitIncrease = WaterRules.GetBuildingIncrease(Camp.BuildingLevels);
            _messageBroker.Pub(currencies);
        }

        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.Construct);
        // Published after the models that depend on it, so whoever hears of the new level finds
        // the storage size and water limit renewed.
        _messageBroker.Pub(Camp);
    }

    /// <summary>The level is paid and shown at once; if the server does not follow, its word undoes both.</summary>
    private void SendUpgrade(BuildingDefinition building) =>
        _networkManager.SendMessage(RequestMapping.campUpgrade(new() { type = building.Type }), null, () =>
        {
            // Nothing is undone by hand: the three requests ask for character, inventory and camp
            // anew, because payment and level were changed without waiting for the answer.
            _messageBroker.Pub(RequestMapping.characterLoad());
            _messageBroker.Pub(RequestMapping.inventoryList());
            _messageBroker.Pub(RequestMapping.campList());
        });
}
