using ORV.Managers;
using ORV.Messaging;
using ORV.Models;
using ORV.Rules;
using ORV.Tools;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>Tells how the player's pets are, lets them grow, and brings dead ones back when their time has come.</summary>
public class PetService
{
    private ORVMessageBroker _messageBroker = null!;
    private ModelCache _modelCache = null!;
    private FeatureFlagService _featureFlagService = null!;
    private CurrencyService _currencyService = null!;
    private AttributeService _attributeService = null!;
    private CampService _campService = null!;
    private TimeManager _timeManager = null!;

    private PetStableModel Stable => _modelCache.Get<PetStableModel>();
    private BalancingModel Balancing => _modelCache.Get<BalancingModel>();

    [Inject]
    public void AfterInject(
        ORVMessageBroker messageBroker,
        ModelCache modelCache,
        FeatureFlagService featureFlagService,
        CurrencyService currencyService,
        AttributeService attributeService,
        CampService campService,
        TimeManager timeManager,
        UpdateManager updateManager)
    {
        _messageBroker = messageBroker;
        _modelCache = modelCache;
        _featureFlagService = featureFlagService;
        _currencyService = currencyService;
        _attributeService = attributeService;
        _campService = campService;
        _timeManager = timeManager;
        updateManager.Subscribe(RevivePetsThatAreDue, TriggerType.OncePerSecondRealTime);
    }

    public bool IsPetFeatureUnlocked() => _featureFlagService.IsUnlocked(FeatureFlagService.UnlockedFeatureId.pets);

    public List<PetModel> GetAllPets() => Stable.Pets;

    public PetModel? GetPet(string type) => Stable.Pets.Find(pet => pet.Type == type);

    public virtual PetModel? GetEquippedPet() => _modelCache.Get<CharacterModel>().EquippedPet;

    /// <summary>No pet gets ahead of its owner.</summary>
    public int GetMaxLevel() => _modelCache.Get<CharacterModel>().Level;

    /// <summary>Having no pet counts as alive.</summary>
    public bool IsPetAlive(PetModel? pet) => pet?.Alive ?? true;

    public TimeSpan GetTimeLeftForRevive(PetModel? pet) =>
        pet is null ? TimeSpan.Zero : TimeUtils.GetPositiveTimeSpan(_timeManager.GetCurrentServerTime(), pet.ReviveTimestamp);

    public int GetReviveCost(PetModel pet) => pet.Alive ? 0 : PriceRules.GetPetReviveCost(GetTimeLeftForRevive(pet));

    /// <summary>There must be a higher rank, a pet building that allows it, and shards to pay for it.</summary>
    public bool CanPetRankUp(PetModel? pet) =>
        pet is not null
        && pet.Rank < Math.Min(pet.Definition.RankAttributeFactors.Count, pet.Definition.BasePlayerAttributes.Count)
        && pet.Rank < _campService.GetFunctionsSumForBuildingCategory(BuildingDefinition.BuildingCategory.Pet)
        && _currencyService.GetCurrencyValue(pet.Definition.ShardCurrency) >= PetRules.GetShardsForNextRank(Balancing, pet.Rank);

    /// <summary>A new level heals the pet fully.</summary>
    public void GainExp(string type, int gainedExperience)
    {
        if (GetPet(type) is not { } pet)
            return;

        int ownerLevel = _modelCache.Get<CharacterModel>().Level;
        var reached = PetRules.GainExperience(Balancing, new(pet.Level, pet.Experience), gainedExperience, ownerLevel);
        pet.Experience = reached.Experience;
        if (reached.Level > pet.Level)
            SetLevel(pet, reached.Level);
        _messageBroker.Pub(Stable);
    }

    public virtual void FullHealEquippedPet()
    {
        if (GetEquippedPet() is not { Alive: true } pet)
            return;

        pet.Health = pet.AttributeCurrent.MaxHitpoints;
        _messageBroker.Pub(Stable);
    }

    /// <summary>Copies what the server has sent into the stable's pet of the same type, without publishing.</summary>
    /// <returns>That pet; null when the stable has none.</returns>
    public PetModel? UpdatePetModel(PetModel received)
    {
        if (GetPet(received.Type) is not { } pet)
            return null;

        pet.Definition = received.Definition;
        pet.Name = received.Name;
        pet.Rank = received.Rank;
        pet.Experience = received.Experience;
        pet.ReviveTimestamp = received.ReviveTimestamp;
        pet.Alive = GetTimeLeftForRevive(pet) == TimeSpan.Zero;
        SetLevel(pet, received.Level);
        return pet;
    }

    private void SetLevel(PetModel pet, int level)
    {
        pet.Level = level;
        pet.AttributeBase = PetRules.GetAttributes(Balancing, pet.Definition, level, pet.Rank);
        AttributeRules.SetModifier(pet, pet.AttributeModifier);
        pet.Health = pet.AttributeCurrent.MaxHitpoints;
    }

    /// <summary>The server keeps the same clock, so it need not be told.</summary>
    private void RevivePetsThatAreDue(float seconds)
    {
        var pets = Stable.Pets;
        for (int i = 0; i < pets.Count; i++)
        {
            if (!pets[i].Alive && GetTimeLeftForRevive(pets[i]) == TimeSpan.Zero)
                Revive(pets[i]);
        }
    }

    private void Revive(PetModel pet)
    {
        pet.Alive = true;
        pet.Health = pet.AttributeCurrent.MaxHitpoints;
        _messageBroker.Pub(Stable);
        if (GetEquippedPet()?.Type == pet.Type)
            _attributeService.ApplyPetModifer(pet);
    }
}
