/*
 * Carries out what happens to the player's pets by changing the cached models and publishing the
 * matching network request, without waiting for an answer. Models are looked up in ModelCache at
 * each use, and a pet handed in by a caller is often exchanged for the stable's own pet of the
 * same type, through GetPet or Current. The equipped pet's bonus is held by AttributeService, so
 * equipping, death, revival, level and rank changes must all keep it in step. A timer set up in
 * AfterInject revives pets whose time has come. Publishing the stable tells listeners that
 * something in it has changed.
 */
using ORV.Models.Embedded;
using ORV.Rules;
using ORV.Tools;
using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>The rules of the player's pets: they are summoned, fed, ranked up and taken along; they fall and return.</summary>
/// <remarks>Only the server adds a pet to the stable: a summon pays and asks.</remarks>
public class PetService
{
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly FeatureFlagService _featureFlagService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly AttributeService _attributeService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly CampService _campService = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly TimeManager _timeManager = null!;
    [Inject] private readonly NewsFeedService _newsFeedService = null!;
    [Inject] private readonly PetUnlockNotice _unlockNotice = null!;
    [Inject] private readonly ModelReloader _reloader = null!;
    [Inject] private readonly INetworkClient _networkClient = null!;
    [Inject] private readonly StageService _stageService = null!;

    /// <summary>
    /// Looked up at each use, since a stable from the server brings new pet objects and a kept
    /// reference would go stale.
    /// </summary>
    private PetStableModel Stable => _modelCache.Get<PetStableModel>();
    private CharacterModel Character => _modelCache.Get<CharacterModel>();
    private BalancingModel Balancing => _modelCache.Get<BalancingModel>();

    [Inject]
    public void AfterInject(UpdateManager updateManager) =>
        updateManager.Subscribe(RevivePetsThatAreDue, TriggerType.OncePerSecondRealTime);

    public bool IsPetFeatureUnlocked() => _featureFlagService.IsUnlocked(FeatureFlagService.UnlockedFeatureId.pets);

    public List<PetModel> GetAllPets() => Stable.Pets;

    public List<PetDefinitionModel> GetAllPetDefinitions() => [.. Balancing.PetDefinitions.Values];

    /// <summary>
    /// Null means the pet has not been summoned. The type serves as the key: Find stops at the
    /// first match.
    /// </summary>
    public PetModel? GetPet(string type) => Stable.Pets.Find(pet => pet.Type == type);

    public virtual PetModel? GetEquippedPet() => Character.EquippedPet;

    public bool IsPetSummoned(PetModel pet) => Stable.Pets.Contains(pet);

    public bool IsPetSummoned(string type) => GetPet(type) is not null;

    public bool IsAnyPetSummoned() => Stable.Pets.Count > 0;

    /// <summary>
    /// Compares types and not objects, so an outdated copy of the equipped pet still counts as
    /// equipped.
    /// </summary>
    public bool IsPetEquipped(PetModel? pet) => pet is not null && GetEquippedPet()?.Type == pet.Type;

    public bool IsPetEquipped(string type) => IsPetEquipped(GetPet(type));

    /// <summary>Having no pet counts as alive.</summary>
    public bool IsPetAlive(PetModel? pet) => pet?.Alive ?? true;

    /// <inheritdoc cref="IsPetAlive(PetModel)"/>
    public bool IsPetAlive(string type) => IsPetAlive(GetPet(type));

    public bool IsPetCurrency(string currencyType) =>
        Balancing.PetDefinitions.Values.Any(pet => pet.ShardCurrency == currencyType);

    public int GetAmountOfPetShards(PetModel pet) => GetAmountOfPetShards(pet.Definition);

    public int GetAmountOfPetShards(PetDefinitionModel definition) => _currencyService.GetCurrencyValue(definition.ShardCurrency);

    /// <summary>Pets that are summoned already count too.</summary>
    public bool HasEnoughPetShardsToUnlockAnyPet() => Balancing.PetDefinitions.Values.Any(HasShardsToSummon);

    /// <summary>
    /// Must be false once the pet is in the stable, because shards may pile up again after the
    /// summon.
    /// </summary>
    public bool CanUnlock(PetDefinitionModel definition) => HasShardsToSummon(definition) && !IsPetSummoned(definition.Type);

    public int GetShardsForNextRank(int rank) => PetRules.GetShardsForNextRank(Balancing, rank);

    /// <summary>For a pet that is not summoned yet, what summoning costs.</summary>
    public int GetShardsForNextRank(PetDefinitionModel definition) =>
        GetPet(definition.Type) is { } pet ? GetShardsForNextRank(pet.Rank) : definition.ShardUnlockAmount;

    /// <summary>
    /// Ranks count from 1 here: with five entries in BasePlayerAttributes, rank 5 is the highest. A
    /// missing pet is not at its highest rank, so callers that go on to use the pet must test for
    /// null themselves.
    /// </summary>
    public bool IsPetMaxRank(PetModel? pet) => pet is not null && pet.Rank >= pet.Definition.BasePlayerAttributes.Count;

    public bool IsPetMaxRank(PetDefinitionModel definition) => IsPetMaxRank(GetPet(definition.Type));

    public bool HasEnoughCurrencyToRankUp(PetModel? pet) =>
        pet is not null && !IsPetMaxRank(pet) && GetAmountOfPetShards(pet) >= GetShardsForNextRank(pet.Rank);

    /// <summary>There must be a higher rank, a pet building that allows it, and shards to pay for it.</summary>
    public bool CanPetRankUp(PetModel? pet) =>
        pet is not null
        && pet.Rank < pet.Definition.RankAttributeFactors.Count
        && pet.Rank < _campService.GetFunctionsSumForBuildingCategory(BuildingDefinition.BuildingCategory.Pet)
        && HasEnoughCurrencyToRankUp(pet);

    public bool CanPetRankUp(string type) => CanPetRankUp(GetPet(type));

    /// <summary>No pet gets ahead of its owner.</summary>
    public int GetMaxLevel() => Character.Level;

    public bool IsMaxLevel(PetModel pet) => pet.Level == GetMaxLevel();

    /// <summary>
    /// Zero means the pet is due. RevivePetsThatAreDue and UpdatePetModel compare with exactly
    /// TimeSpan.Zero, so a time already past must not come out negative.
    /// </summary>
    public TimeSpan GetTimeLeftForRevive(PetModel? pet) =>
        pet is null ? TimeSpan.Zero : TimeUtils.GetPositiveTimeSpan(_timeManager.GetCurrentServerTime(), pet.ReviveTimestamp);

    /// <summary>
    /// The price follows the time still left, so it has to be asked while the pet is dead; a living
    /// pet costs 0.
    /// </summary>
    public int GetReviveCost(PetModel pet) => pet.Alive ? 0 : PriceRules.GetPetReviveCost(GetTimeLeftForRevive(pet));

    /// <summary>In seconds.</summary>
    public int GetTotalReviveDuration(int petLevel) => PetRules.GetReviveSeconds(petLevel);

    public Modifier GetPetAttributes(PetDefinitionModel definition, int level, int rank) =>
        PetRules.GetAttributes(Balancing, definition, level, rank);

    /// <summary>What each rank, from the first, adds to the owner's bonus.</summary>
    public List<Modifier> GetModifierListByRankForPet(PetDefinitionModel definition, int petLevel) =>
    [
        .. definition.PlayerAttributes.Select((_, below) =>
            PetRules.GetOwnerBonus(definition, below + 1, petLevel).Diff(PetRules.GetOwnerBonus(definition, below, petLevel))),
    ];

    public bool IsPetUnlockPending() => _unlockNotice.IsPending;

    public bool TryOpenPetUnlockScreen() => _unlockNotice.TryShow();

    /// <summary>
    /// A pet already in the stable, or too few shards, ends in a logged error, with no request sent
    /// and no screen shown.
    /// </summary>
    public void SummonPet(PetDefinitionModel definition)
    {
        if (IsPetSummoned(definition.Type))
        {
            LoggingService.LogError($"Pet allready summoned: {definition.Type}");
        }
        else if (PayShards(definition, definition.ShardUnlockAmount))
        {
            _messageBroker.Pub(RequestMapping.petSummon(new() { type = definition.Type }));

            // The stable in the answer lacks what the player does for another pet until it arrives.
            _reloader.Reload(RequestMapping.petList);
            // Opens without waiting for the server, and gets the definition because the stable
            // holds no model of this pet yet.
            _uiService.Show(ScreenType.SummonPet, new PetDefinitionPopupData(definition));
        }
    }

    /// <summary>Whether the camp allows the rank is for the caller to ask.</summary>
    public void UpgradePet(string type)
    {
        // The tests run in this order so that shards are taken only for a summoned pet below its
        // highest rank. The price is that of the current rank: a pet at rank 2 pays
        // GetShardsForNextRank(2).
        if (GetPet(type) is not { } pet)
            LoggingService.LogError("Tried to upgrade not yet unlocked pet");
        else if (IsPetMaxRank(pet))
            LoggingService.LogError("Pet max level reached.");
        else if (PayShards(pet.Definition, GetShardsForNextRank(pet.Rank)))
            RaiseRank(pet);
    }

    public void FeedPet(PetModel pet, InventoryItemModel foodItem, InventoryModel inventoryModel)
    {
        _inventoryService.RemoveOneFromStack(foodItem, inventoryModel);
        // Goes by type, so the experience reaches the stable's own pet even when the caller holds
        // an older object.
        GainExp(pet.Type, foodItem.ItemDefinition.Experience);
        _messageBroker.Pub(RequestMapping.petFeed(new() { type = pet.Type, item_id = foodItem.Id }));
    }

    /// <summary>
    /// Takes nothing from the inventory, and the request names the pet but not the food.
    /// </summary>
    public void FeedPetFreemium(PetModel pet, ItemDefinition itemDefinition)
    {
        GainExp(pet.Type, itemDefinition.Experience);
        _messageBroker.Pub(RequestMapping.petFeedFree(new() { type = pet.Type }));
    }

    public void GainExp(string type, int gainedExperience)
    {
        if (GetPet(type) is not { } pet)
            return;

        // Works out level and remaining experience in one go, with the owner's level as the cap.
        // The model is changed afterwards.
        var reached = PetRules.GainExperience(Balancing, new(pet.Level, pet.Experience), gainedExperience, GetMaxLevel());
        pet.Experience = reached.Experience;
        // LevelUpPet raises the level by one, so going from 3 to 5 takes two turns. At the owner's
        // level it raises nothing, so this loop would not end if reached.Level could exceed
        // GetMaxLevel().
        while (pet.Level < reached.Level)
            LevelUpPet(pet);
        _messageBroker.Pub(Stable);
    }

    /// <summary>A new level heals the pet fully, and its bonus grows with it.</summary>
    public void LevelUpPet(PetModel pet)
    {
        if (pet.Level >= GetMaxLevel())
            return;

        pet.Level++;
        RefreshAttributes(pet);
        // A dead pet gives no bonus. Levels it gains meanwhile count for the owner once RevivePet
        // applies the modifier.
        if (pet.Alive && IsPetEquipped(pet))
            _attributeService.ApplyPetModifer(pet);
    }

    public void EquipPet(string type, bool notifyBackend)
    {
        if (GetPet(type) is { } pet)
            EquipPet(pet, notifyBackend);
        else
            LoggingService.LogError("Tried to equip not yet summoned pet");
    }

    public void EquipPet(PetModel pet, bool notifyBackend)
    {
        // Equipping the same pet again sends no request and does not apply the bonus a second
        // time.
        if (IsPetEquipped(pet))
            return;
        // The stable's own object is stored below, not the argument, so later changes to the
        // stable's pet are seen through the character too.
        if (GetPet(pet.Type) is not { } owned)
        {
            LoggingService.LogError("Pet not summoned yet. So it can't be Equiped.");
            return;
        }

        // The swap is told to the server by the one petEquip request below, so the previous pet
        // leaves silently. Its bonus must be gone before the new one is applied.
        if (GetEquippedPet() is { } previous)
            UnequipPet(previous, notifyBackend: false);
        Character.EquippedPet = owned;
        // A dead pet may be equipped; its bonus then waits for RevivePet.
        if (owned.Alive)
            _attributeService.ApplyPetModifer(owned);
        if (notifyBackend)
            AnnounceCompany(RequestMapping.petEquip(new() { type = pet.Type }));
        _messageBroker.Pub(Stable);
    }

    public void UnequipPet(string type, bool notifyBackend)
    {
        if (GetPet(type) is { } pet)
            UnequipPet(pet, notifyBackend);
        else
            LoggingService.LogError("Tried to unequip a pet that was not summoned yet.");
    }

    public void UnequipPet(PetModel pet, bool notifyBackend)
    {
        if (!IsPetEquipped(pet))
            return;

        Character.EquippedPet = null;
        // Calls the service directly: RemovePetModifer of this class asks whether the pet is
        // equipped, which is no longer true after the line above.
        _attributeService.RemovePetModifer();
        if (notifyBackend)
            AnnounceCompany(RequestMapping.petUnequip(new() { type = pet.Type }));
        _messageBroker.Pub(Stable);
    }

    public void RenamePet(PetModel pet, string name)
    {
        Current(pet).Name = name;
        _messageBroker.Pub(RequestMapping.petRename(new() { type = pet.Type, name = name }));
        _messageBroker.Pub(Stable);
    }

    /// <summary>A fallen pet stays equipped, without its bonus. The stable is not published.</summary>
    public void KillPet(PetModel? pet)
    {
        // Killing a dead pet again would push its revive time back, so it is refused, as is null.
        if (pet is null || !Current(pet).Alive)
        {
            LoggingService.LogError("Tried to kill a dead pet. >:) ");
            return;
        }

        pet = Current(pet);
        // Death sets the moment of return: at 12:00 with a duration of 600 seconds, the pet is due
        // at 12:10. GetTimeLeftForRevive counts down to it.
        pet.ReviveTimestamp = _timeManager.GetCurrentServerTime().AddSeconds(GetTotalReviveDuration(pet.Level));
        pet.Alive = false;
        RemovePetModifer(pet);
        var now = new Proto.Time { timestamp = _timeManager.GetCurrentServerTimeLong() };
        _messageBroker.Pub(RequestMapping.petKill(new() { type = pet.Type, now = now }));
    }

    /// <summary>Costs premium currency for as long as the pet's time has not come.</summary>
    public void RevivePet(PetModel pet, bool informBackend)
    {
        pet = Current(pet);
        // The price is asked before Alive is set, since a living pet costs 0. If the payment
        // fails, the pet stays dead and nothing is published.
        if (!_currencyService.PayWithPremium(GetReviveCost(pet)))
            return;

        pet.Alive = true;
        pet.Health = pet.AttributeCurrent.MaxHitpoints;
        _messageBroker.Pub(Stable);
        // KillPet left the pet equipped but took its bonus away, so it is given back here. A pet
        // that is not equipped must not touch the bonus of the one that is.
        if (IsPetEquipped(pet))
            _attributeService.ApplyPetModifer(pet);
        if (informBackend)
            _messageBroker.Pub(RequestMapping.petRevive(new() { type = pet.Type }));
    }

    /// <summary>
    /// Happens every second, and before experience is shared out. The server keeps the same clock, so it need not be told.
    /// </summary>
    public void RevivePetsThatAreDue()
    {
        var pets = Stable.Pets;
        // RevivePet publishes the stable in the middle of this loop. Going by index carries on if
        // a listener changes the list, where foreach would throw.
        for (int i = 0; i < pets.Count; i++)
        {
            if (!pets[i].Alive && GetTimeLeftForRevive(pets[i]) == TimeSpan.Zero)
                RevivePet(pets[i], informBackend: false);
        }
    }

    public virtual void FullHealEquippedPet()
    {
        // Does nothing without an equipped pet or with a dead one, since healing is not a way to
        // revive.
        if (GetEquippedPet() is not { Alive: true } pet)
            return;

        pet.Health = pet.AttributeCurrent.MaxHitpoints;
        _messageBroker.Pub(Stable);
    }

    public void RemovePetModifer(PetModel pet)
    {
        // The service is not told which pet is meant, so without this test the death of another
        // pet would take away the equipped one's bonus.
        if (IsPetEquipped(pet))
            _attributeService.RemovePetModifer();
    }

    /// <summary>Copies what the server has sent into the stable's pet of the same type, without publishing.</summary>
    /// <returns>That pet; null when the stable has none.</returns>
    public PetModel? UpdatePetModel(PetModel received)
    {
        if (GetPet(received.Type) is not { } pet)
            return null;

        // Must be read before the fields below are overwritten, because it depends on the Alive
        // and Health the pet has now.
        int mostHealth = GetMostHealth(pet.Type);
        pet.Definition = received.Definition;
        pet.Name = received.Name;
        pet.Level = received.Level;
        pet.Rank = received.Rank;
        pet.Experience = received.Experience;
        pet.ReviveTimestamp = received.ReviveTimestamp;
        // Worked out from the revive time just copied, not taken from received.Alive, so the line
        // above must come first.
        pet.Alive = GetTimeLeftForRevive(pet) == TimeSpan.Zero;
        RefreshAttributes(pet);
        // RefreshAttributes has filled the health up, which would heal wounds in the middle of a
        // stage. A living pet with 30 of 100 goes to 100 there and back to 30 here. Outside a
        // stage the limit is int.MaxValue and the pet stays at 100.
        pet.Health = Math.Min(pet.Health, mostHealth);
        return pet;
    }

    /// <summary>What a pet that the server sends may have: it hears no more of wounds in a stage than of the owner's.</summary>
    public int GetMostHealth(string type) =>
        _stageService.IsExploring && GetPet(type) is { Alive: true } pet ? pet.Health : int.MaxValue;

    /// <summary>An answer still due may hold experience that the server has shared with the pet of that moment.</summary>
    private void AnnounceCompany(NetworkRequest request)
    {
        // Read before publishing, because the request sent next may itself keep the client busy.
        bool isAnswerDue = !_networkClient.IsIdle;
        _messageBroker.Pub(request);
        if (isAnswerDue)
            _reloader.Reload(RequestMapping.petList);
    }

    /// <summary>Each stable that the server sends brings new objects, while a caller may still hold an old one.</summary>
    private PetModel Current(PetModel pet) => GetPet(pet.Type) ?? pet;

    private bool HasShardsToSummon(PetDefinitionModel pet) => GetAmountOfPetShards(pet) >= pet.ShardUnlockAmount;

    private bool PayShards(PetDefinitionModel definition, int amount)
    {
        // False means nothing may be handed out: callers go on only when this returns true.
        bool wasPaid = _currencyService.PayWithCurrency(definition.ShardCurrency, amount);
        if (!wasPaid)
            LoggingService.LogError($"Not enough currency for: {definition.Type}");
        return wasPaid;
    }

    private void RaiseRank(PetModel pet)
    {
        _messageBroker.Pub(RequestMapping.petUpgrade(new() { type = pet.Type }));
        // Remembered now, because UnequipPet clears it.
        bool isEquipped = IsPetEquipped(pet);
        // Taking the pet off removes the bonus of the old rank, and EquipPet below applies that of
        // the new one if the pet is alive. Both stay silent towards the server, which learns of
        // the rank from petUpgrade.
        UnequipPet(pet, notifyBackend: false);
        pet.Rank++;
        // Needs the raised rank, so it follows the increment and comes before the pet is equipped
        // again.
        RefreshAttributes(pet);
        if (isEquipped)
            EquipPet(pet, notifyBackend: false);
        _newsFeedService.RemovePetEntry(pet);
        _uiService.Show(ScreenType.PetRankUp, new PetDefinitionPopupData(pet.Definition));
        _messageBroker.Pub(Stable);
    }

    /// <summary>
    /// Level, Rank and Definition must be set before this call, as the base values come from them.
    /// The pet's present modifier is then set again on the new base. Health ends at the maximum, so
    /// a caller that wants to keep wounds has to lower it afterwards, as UpdatePetModel does.
    /// </summary>
    private void RefreshAttributes(PetModel pet)
    {
        pet.AttributeBase = GetPetAttributes(pet.Definition, pet.Level, pet.Rank);
        AttributeRules.SetModifier(pet, pet.AttributeModifier);
        pet.Health = pet.AttributeCurrent.MaxHitpoints;
    }

    /// <summary>
    /// Fits the timer's callback; the seconds are not needed, because being due is measured against
    /// the server's time.
    /// </summary>
    private void RevivePetsThatAreDue(float seconds) => RevivePetsThatAreDue();
}
