using ORV.Objectives.Events;
using ORV.Tools;
using ORV.Utils;
using static ORV.Models.BalancingModel;
using static ORV.Models.BalancingModel.BuildingDefinition;
using static ORV.Models.NewsFeedUpdateModel;

namespace ORV.Services;

/// <summary>Collects what has become possible since the player was last in the camp, and keeps it on the device.</summary>
public class NewsFeedService
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ConfigurationService _configurationService = null!;
    [Inject] private readonly CampService _campService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly PetService _petService = null!;

    private int _lastPremium = -1;
    private int _lastLevel = -1;
    private bool _areUpgradesDirty;

    /// <summary>What the camp tells of; new skills are told by their own screen.</summary>
    public static NewsFeedUpdateType[] CampNews { get; } = EnumUtil.Invert(NewsFeedUpdateType.SkillUnlocked);

    private NewsFeedModel Feed => _modelCache.Get<NewsFeedModel>();

    private BalancingModel Balancing => _modelCache.Get<BalancingModel>();

    /// <summary>In the order of their types.</summary>
    private List<NewsFeedUpdateModel>[] Lists => [.. EnumUtil.GetValues<NewsFeedUpdateType>().Select(ListOf)];

    [Inject]
    public void AfterInject(UpdateManager updateManager)
    {
        updateManager.Subscribe(OnSecond, TriggerType.OncePerSecondRealTime);
        _messageBroker.Sub<PlayerCredentialsModel>(OnLogin);
        _messageBroker.Sub<CharacterModel>(OnCharacterChanged);
        _messageBroker.Sub<CampModel>(_ => _areUpgradesDirty = true);
        _messageBroker.Sub<InventoryModel>(_ => _areUpgradesDirty = true);
        _messageBroker.Sub<CampInventoryModel>(_ => _areUpgradesDirty = true);
        _messageBroker.Sub<JobCompleteMessage>(done => Add(NewsFeedUpdateType.JobComplete, done.JobData.Type, done.EndTime));
        _messageBroker.Sub<RecipeUnlockedMessage>(OnRecipeUnlocked);
        _messageBroker.Sub<ItemLootEvent>(OnItemLooted);
    }

    public virtual void RemoveRecipeEntry(CraftingRecipeModel recipe) => Remove(recipe.Definition.Type, Feed.UnlockedRecipes);

    public void RemoveSkillEntry(SkillDefinition skill) => Remove(skill.SkillId, Feed.UnlockedSkills);

    public virtual void RemoveBuildingEntries(BuildingDefinition building) =>
        Remove(building.Type, Feed.AvailableUpgrades, Feed.UnlockedBuildings);

    public virtual void RemovePetEntry(PetModel pet) => Remove(pet.Type, Feed.UpgradablePets);

    public virtual void AddUnlockedBuilding(string buildingType) => Add(NewsFeedUpdateType.BuildingUnlocked, buildingType);

    public virtual void AddUnlockablePet(PetDefinitionModel pet) => AddPetNews(NewsFeedUpdateType.PetUnlockable, pet);

    public virtual void AddUpgradablePet(PetDefinitionModel pet) => AddPetNews(NewsFeedUpdateType.PetUpgradable, pet);

    /// <summary>The news of these kinds that the player has yet to see, and can see to in this camp.</summary>
    public List<NewsFeedUpdateModel> GetFilteredUpdates(int campTier, NewsFeedUpdateType[] types)
    {
        if (Lists.Sum(list => list.RemoveAll(entry => !IsValid(entry))) > 0)
            Save();
        return [.. Filter(campTier, types)];
    }

    public bool HasFilteredUpdates(int campTier, NewsFeedUpdateType[] types) => Filter(campTier, types).Any();

    public int GetUnreadUpdateCount(int campTier, NewsFeedUpdateType[] types) => GetFilteredUpdates(campTier, types).Count;

    /// <summary>Where the player can see to it, if that is in this camp.</summary>
    public BuildingDefinition? FindBuilding(NewsFeedUpdateModel entry, int campTier)
    {
        string type = entry.UpdateType switch
        {
            NewsFeedUpdateType.RecipeUnlocked => Balancing.Recipes[entry.DefinitionType].CraftingStation,
            NewsFeedUpdateType.JobComplete => Balancing.JobDefinitions[entry.DefinitionType].BuildingDefinition,
            _ => entry.DefinitionType,
        };
        return entry.UpdateType is NewsFeedUpdateType.PetUnlockable or NewsFeedUpdateType.PetUpgradable
            ? Balancing.Buildings.Values.FirstOrDefault(pen => pen.Category == BuildingCategory.Pet && pen.Tier == campTier)
            : Balancing.Buildings.GetValueOrDefault(type) is { } building && building.Tier == campTier ? building : null;
    }

    /// <summary>Hidden news stays, so that it is not told again.</summary>
    public void RemoveEntries(int campTier, NewsFeedUpdateType[] types)
    {
        GetFilteredUpdates(campTier, types).ForEach(entry => ListOf(entry.UpdateType).Remove(entry));
        Save();
    }

    public void HideEntries(List<NewsFeedUpdateModel> entries)
    {
        entries.ForEach(entry => entry.IsHidden = true);
        Save();
    }

    /// <summary>Publishes even if the job's news has gone already: the building's mark follows the publication.</summary>
    public void RemoveCompletedJob(string jobType)
    {
        Feed.CompletedJobs.RemoveAll(entry => entry.DefinitionType == jobType);
        Save();
    }

    /// <returns>
    /// Whether to celebrate it as the first of its kind. The camp's lesson, which can start again, counts on that.
    /// </returns>
    public bool AddMade(RecipeDefinition recipe)
    {
        if (!_characterService.HasCompletedTutorial())
            return true;

        if (Feed.RecipesMade.Contains(recipe.Type))
            return false;

        Feed.RecipesMade.Add(recipe.Type);
        Save();
        return true;
    }

    /// <summary>The server counts all that are open.</summary>
    public void SetFriendRequestsSeen(List<int> ids)
    {
        if (ids.SequenceEqual(Feed.FriendRequestsSeen))
            return;

        Feed.FriendRequestsSeen = ids;
        Save();
    }

    public bool IsNewRecipeAvailable(BuildingDefinition station) => Feed.UnlockedRecipes.Exists(entry =>
        IsValid(entry) && Balancing.Recipes.GetValueOrDefault(entry.DefinitionType)?.CraftingStation == station.Type);

    /// <summary>The device may have several accounts, and keeps the news of one.</summary>
    private void OnLogin(PlayerCredentialsModel login)
    {
        if (login.PlayerId == 0 || login.PlayerId == Feed.PlayerId)
            return;

        if (Feed.PlayerId != 0)
        {
            Array.ForEach(Lists, list => list.Clear());
            Feed.RecipesMade.Clear();
            Feed.FriendRequestsSeen.Clear();
        }

        Feed.PlayerId = login.PlayerId;
        _lastLevel = -1;
        Save();
    }

    private void OnCharacterChanged(CharacterModel character)
    {
        _areUpgradesDirty |= character.Premium != _lastPremium;
        _lastPremium = character.Premium;

        bool hasLevelledUp = _lastLevel != -1 && character.Level != _lastLevel;
        _lastLevel = character.Level;
        if (!hasLevelledUp)
            return;

        foreach (var skill in Balancing.Skills.Values.Where(skill => skill.LevelRequirement == character.Level))
            Append(NewsFeedUpdateType.SkillUnlocked, skill.SkillId);
        Save();
    }

    private void OnRecipeUnlocked(RecipeUnlockedMessage unlocked)
    {
        if (_characterService.HasCompletedTutorial())
            Add(NewsFeedUpdateType.RecipeUnlocked, unlocked.RecipeDefinition.Type);
    }

    private void OnItemLooted(ItemLootEvent loot)
    {
        if (!_petService.IsPetFeatureUnlocked())
            return;

        var pets = loot.Item.ItemDefinition.PurseReward
            .SelectMany(charms => Balancing.PetDefinitions.Values.Where(pet => pet.ShardCurrency == charms.type));
        foreach (var pet in pets)
        {
            if (_petService.CanUnlock(pet))
                AddUnlockablePet(pet);
            else if (_petService.CanPetRankUp(pet.Type))
                AddUpgradablePet(pet);
        }
    }

    private void OnSecond(float elapsed)
    {
        if (_areUpgradesDirty)
            UpdateAvailableBuildingUpgrades();
    }

    /// <summary>An upgrade that stays affordable keeps its entry, with its time and whether it is hidden.</summary>
    private void UpdateAvailableBuildingUpgrades()
    {
        _areUpgradesDirty = false;
        var affordable = _campService.GetAvailableBuildingUpgrades().ConvertAll(building => building.Type);
        int changes =
            Feed.AvailableUpgrades.RemoveAll(entry => !entry.IsBuildingEntry() || !affordable.Contains(entry.DefinitionType))
            + affordable.Count(type => Append(NewsFeedUpdateType.BuildingUpgradeAvailable, type));
        if (changes == 0)
        {
            // Each find in a stage leads here, and must not wait for the disk. The buildings' marks want to hear all the same.
            _messageBroker.Pub(Feed);
            return;
        }

        Feed.AvailableUpgrades.Sort((left, right) => right.UpdateTime.CompareTo(left.UpdateTime));
        Save();
    }

    private void AddPetNews(NewsFeedUpdateType type, PetDefinitionModel pet)
    {
        if (!Feed.IsPetHavingNews(pet.Type))
            Add(type, pet.Type);
    }

    private void Add(NewsFeedUpdateType type, string definitionType, DateTime? time = null)
    {
        if (Append(type, definitionType, time))
            Save();
    }

    /// <returns>False when the list tells of it already.</returns>
    private bool Append(NewsFeedUpdateType type, string definitionType, DateTime? time = null)
    {
        bool isNews = !ListOf(type).Exists(entry => entry.DefinitionType == definitionType);
        if (isNews)
            ListOf(type).Add(new NewsFeedUpdateModel(definitionType, time ?? TimeUtils.GetDateTimeNow(), type));
        return isNews;
    }

    private void Remove(string definitionType, params List<NewsFeedUpdateModel>[] lists)
    {
        if (lists.Sum(list => list.RemoveAll(entry => entry.DefinitionType == definitionType)) > 0)
            Save();
    }

    private void Save()
    {
        _configurationService.SaveJson(Feed);
        _messageBroker.Pub(Feed);
    }

    private IEnumerable<NewsFeedUpdateModel> Filter(int campTier, NewsFeedUpdateType[] types) =>
        types.Distinct().Order().SelectMany(ListOf).Where(entry =>
            !entry.IsHidden
            && IsValid(entry)
            && !IsAsleep(entry)
            && (entry.UpdateType == NewsFeedUpdateType.SkillUnlocked || FindBuilding(entry, campTier) is not null));

    /// <summary>Its pet lies unconscious, and the pen offers nothing but to wake it. The news waits that long.</summary>
    private bool IsAsleep(NewsFeedUpdateModel entry) =>
        entry.UpdateType == NewsFeedUpdateType.PetUpgradable && !_petService.IsPetAlive(entry.DefinitionType);

    /// <summary>
    /// The file outlives data sets, so what an entry names may be gone; a pet may have been called elsewhere; and a site that
    /// was built on stays listed for whoever then closes the game in the camp.
    /// </summary>
    private bool IsValid(NewsFeedUpdateModel entry) => entry.ContainsValidData() && entry.UpdateType switch
    {
        NewsFeedUpdateType.SkillUnlocked => Balancing.Skills.ContainsKey(entry.DefinitionType),
        NewsFeedUpdateType.RecipeUnlocked => Balancing.Recipes.ContainsKey(entry.DefinitionType),
        NewsFeedUpdateType.JobComplete => Balancing.JobDefinitions.ContainsKey(entry.DefinitionType),
        NewsFeedUpdateType.PetUnlockable =>
            Balancing.PetDefinitions.TryGetValue(entry.DefinitionType, out var pet) && _petService.CanUnlock(pet),
        NewsFeedUpdateType.PetUpgradable => _petService.CanPetRankUp(entry.DefinitionType),
        NewsFeedUpdateType.BuildingUnlocked =>
            Balancing.Buildings.TryGetValue(entry.DefinitionType, out var site) && !_campService.IsBuildingAvailable(site),
        _ => Balancing.Buildings.ContainsKey(entry.DefinitionType),
    };

    private List<NewsFeedUpdateModel> ListOf(NewsFeedUpdateType type) => type switch
    {
        NewsFeedUpdateType.BuildingUnlocked => Feed.UnlockedBuildings,
        NewsFeedUpdateType.BuildingUpgradeAvailable => Feed.AvailableUpgrades,
        NewsFeedUpdateType.SkillUnlocked => Feed.UnlockedSkills,
        NewsFeedUpdateType.RecipeUnlocked => Feed.UnlockedRecipes,
        NewsFeedUpdateType.JobComplete => Feed.CompletedJobs,
        NewsFeedUpdateType.PetUnlockable => Feed.UnlockablePets,
        NewsFeedUpdateType.PetUpgradable => Feed.UpgradablePets,
        _ => [],
    };
}
