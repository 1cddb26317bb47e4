/*
 * Runs one automatic pass through a stage as a chain of states kept in the FarmingModel.
 * StartFarming takes the water and asks the server; a yes leads to OpenPlayback, a failure to
 * UndoStart. After the events have been told, the pets, chests, backpack and recipes follow, then
 * EndRun and LeaveRun, which sets the state back to Idle. Steps that wait for the player end in a
 * callback that announces the next state through the broker. Level-up displays are held back from
 * the start until FinishFarming or UndoStart releases them, so each run has to reach one of the
 * two.
 */
using ORV.Tools;
using static ORV.Models.BalancingModel;
using static ORV.Models.FarmingEventModel;
using static ORV.Models.FarmingModel;

namespace ORV.Services;

/// <summary>Has the server play a mastered stage, and leads through what follows the playback: pets, chests, backpack.</summary>
/// <remarks>
/// It alone sets the state of the <see cref="FarmingModel"/>, and publishes that after each step; whoever shows the run calls
/// the next.
/// </remarks>
public class FarmingService
{
    public const int RequiredStarsForAutoFarm = 3;
    /// <summary>
    /// Bounds for the random hunger shown after a run in which the player neither had a food buff
    /// nor starved; those two cases have fixed values.
    /// </summary>
    public const int RandomHungerEndValueWhenNotDeadmin = 20;
    public const int RandomHungerEndValueWhenNotDeadMax = 60;
    public const int WellFed = 100;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly NetworkManager _networkManager = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly StageService _stageService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly LevelUpService _levelUpService = null!;
    [Inject] private readonly BuffService _buffService = null!;
    [Inject] private readonly CraftingService _craftingService = null!;
    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly CharacterService _characterService = null!;

    private static Proto.Time Now => new() { timestamp = TimeUtils.GetUnixTimeStampNow() };

    private FarmingModel Farming => _modelCache.Get<FarmingModel>();

    private CharacterModel Character => _modelCache.Get<CharacterModel>();

    /// <summary>
    /// Both conditions must hold: two stars on a generated stage are not enough, nor are three
    /// stars on a stage of another type.
    /// </summary>
    public bool IsStageAutoFarmable(StageDefinitionModel stage) =>
        stage.Type == Proto.StageDefinition.Type.GENERATED
        && _modelCache.Get<JourneyModel>().GetStarsForStage(stage.StageId) == RequiredStarsForAutoFarm;

    public void StartFarming(StageModel stage, StageDefinitionModel definition, RegionDefinitionModel region)
    {
        // Noted before paying, because UndoStart works out from it how much water is still
        // missing.
        int water = Character.Water;
        // The state is checked first, so a second tap while the server is being asked returns
        // before any water is taken. If the payment fails, nothing has been changed yet.
        if (Farming.CurrentState == FarmingState.Start || !_currencyService.PayWithWater(region.WaterCosts))
            return;

        _levelUpService.DontShowLevelUps();
        // Set before the message goes out, which closes the gap in which another call could pay
        // again.
        Farming.CurrentState = FarmingState.Start;
        // A copy for the playback. The cards count this number down and leave the character's own
        // health alone.
        Farming.Health = Character.Health;
        Farming.PetLevelAtStart = Character.EquippedPet?.Level ?? 0;
        // Snapshot of the amounts before the run. OpenPlayback compares it with the pets' prices
        // to tell which of them this run has made affordable.
        Farming.CurrenciesAtFarmingStart = [];
        foreach (var currency in Character.Currencies)
            Farming.CurrenciesAtFarmingStart[currency.Definition.Type] = currency.Amount;

        _networkManager.SendMessage(
            RequestMapping.mapFarm(new Proto.StageStart { id = definition.StageId, health = Farming.Health, now = Now }),
            () => OpenPlayback(stage, definition, region),
            () => UndoStart(water));
    }

    /// <summary>A player who has survived gets the chests as one more event.</summary>
    public void InitWithProtoEvents(List<FarmingEventModel> events)
    {
        var farming = Farming;
        farming.HasPlayerDied = events.Exists(happening => happening.IsKillingTrigger());
        farming.HasPlayerStarved = events.Exists(happening => happening.Trigger == FarmingTrigger.Starved);
        farming.HasFoodBuff = events.Exists(happening => happening.Trigger == FarmingTrigger.FoodBuff);
        // The arms are tried in order, so a food buff wins over starving: with both events in the
        // list the hunger ends at 100 and not at 0.
        farming.EndHungerValue = farming switch
        {
            { HasFoodBuff: true } => WellFed,
            { HasPlayerStarved: true } => 0,
            _ => RandomStream.Shared.Range(RandomHungerEndValueWhenNotDeadmin, RandomHungerEndValueWhenNotDeadMax),
        };
        if (!farming.HasPlayerDied)
            farming.Events.Add(new FarmingEventModel { Trigger = FarmingTrigger.MiniGame });
    }

    /// <summary>The events are being told, one after the other.</summary>
    public void StartPlayback() => Farming.CurrentState = FarmingState.ShowEvents;

    /// <summary>
    /// Keeps the health between 1 and the maximum, even in a run that ends in death. With a maximum
    /// of 100, 30 - 50 gives 1 and 90 + 20 gives 100.
    /// </summary>
    public void UpdateFarmingHealth(int healthChange) =>
        Farming.Health = Math.Max(1, Math.Min(Farming.Health + healthChange, Character.AttributeCurrent.MaxHitpoints));

    public void UpdateFarmingPetHealth(int healthChange)
    {
        if (Character.EquippedPet is not { } pet)
            return;

        // This changes the equipped pet itself, unlike the player's health, which is a copy. It
        // stops at 1 and has no upper limit here; the stable is published so that its listeners
        // learn of the change.
        pet.Health = Math.Max(1, pet.Health + healthChange);
        _messageBroker.Pub(_modelCache.Get<PetStableModel>());
    }

    /// <summary>Shows the pets that the run has won, one after the other.</summary>
    public void StartPetUnlock()
    {
        // Hands itself to the popup as the callback, so each call takes the next pet from the
        // queue. With two pets it runs three times, and the third call finds the queue empty and
        // clears the pending flag.
        if (Farming.UnlockedPets.TryDequeue(out var pet))
            _uiService.Show(ScreenType.UnlockPet, new UnlockPetPopupView.ScreenData(pet, StartPetUnlock));
        else
            Farming.HasUnlockedPetsPending = false;
        // Announced on each call, also while a popup is open. Listeners have to ask
        // IsPetUnlockFinished before they move on.
        Announce(FarmingState.ShowPetReward);
    }

    public bool IsPetUnlockFinished() => !Farming.HasUnlockedPetsPending;

    public void StartMiniGame()
    {
        Farming.CurrentState = FarmingState.MiniGame;

        // First, because chests without loot close at once.
        _messageBroker.Sub<MiniGameFinishedMessage>(OnMiniGameFinished);
        _uiService.Show(ScreenType.LootMinigame,
            new LootMinigameView.LootMiniGameWindowData(Farming.CurrentStage!.StageLoot, null));
    }

    public void CheckInventoryOverload()
    {
        // Set before the request for room. If the callback comes at once, setting it afterwards
        // would overwrite InventoryOverloadSolved.
        Farming.CurrentState = FarmingState.InventoryOverload;
        _stageService.WhenBackpackFits(OnRoomMade);
    }

    public void FinishFarming()
    {
        // Reports the end to the server: a death without details, a survival with the stage and
        // the time.
        _messageBroker.Pub(Farming.HasPlayerDied
            ? RequestMapping.mapDie()
            : RequestMapping.mapComplete(new Proto.StageComplete { id = Farming.CurrentStage!.Id, now = Now }));
        // Not published here. CheckRecipeUnlocks does so once no popup is needed, and it compares
        // against this very state, so it has to be called last.
        Farming.CurrentState = FarmingState.ShowBlueprintReward;
        _buffService.ProcessBuffsAfterStage();
        _petService.FullHealEquippedPet();
        _levelUpService.CancelDontShowLevelUps();
        CheckRecipeUnlocks();
    }

    /// <summary>
    /// Once the result is on show. Whoever has survived gains the region's experience, and hears of the pet that the chests have
    /// completed.
    /// </summary>
    /// <returns>What the region was worth.</returns>
    public int EndRun()
    {
        Farming.CurrentState = FarmingState.End;
        if (Farming.HasPlayerDied)
            return 0;

        var region = _balancingService.GetRegionDefinition(Farming.CurrentStage!.Definition.Region);
        // Reckoned before GainExp touches the character, so no change there can alter the number
        // that is returned for display.
        int experience = _characterService.GetModifiedExperience(region);
        _characterService.GainExp(region);
        _petService.TryOpenPetUnlockScreen();
        return experience;
    }

    /// <summary>Lets the next run begin, and asks what this one has left of the stage.</summary>
    public void LeaveRun()
    {
        _messageBroker.Pub(RequestMapping.mapStage(new Proto.Identifier { id = Farming.CurrentStage!.Id }));
        Farming.CurrentState = FarmingState.Idle;
    }

    private void OpenPlayback(StageModel stage, StageDefinitionModel definition, RegionDefinitionModel region)
    {
        (Farming.CurrentStage, Farming.CurrentStageDefinition, Farming.CurrentRegionDefinition) = (stage, definition, region);
        // True even when no pet was won; StartPetUnlock has to run once on the empty queue to
        // clear it.
        Farming.HasUnlockedPetsPending = true;
        _uiService.Hide(ScreenType.StageInfoPopup);
        _uiService.Show(ScreenType.Farming);
        foreach (var pet in _balancingService.GetAllPetDefinitions().Where(_petService.CanUnlock))
        {
            // CanUnlock judges the present amounts, this line those from before the run. With a
            // price of 50, going from 40 to 55 shards queues the pet, while 50 at the start means
            // it was affordable already. A currency missing from the snapshot counts as 0.
            if (Farming.CurrenciesAtFarmingStart.GetValueOrDefault(pet.ShardCurrency) < pet.ShardUnlockAmount)
                Farming.UnlockedPets.Enqueue(pet);
        }
    }

    /// <summary>A refusal may have brought the water back already. A lost answer may have been a yes: the server knows.</summary>
    private void UndoStart(int waterBefore)
    {
        Farming.CurrentState = FarmingState.Idle;
        // Gives back only what is missing. From 100 water with 90 left it refunds 10; if the water
        // is back at 100, or above it, the refund is 0.
        _currencyService.RefundWater(Math.Max(0, waterBefore - Character.Water));
        _messageBroker.Pub(RequestMapping.characterLoad());
        _messageBroker.Pub(RequestMapping.inventoryList());
        _uiService.Hide(ScreenType.StageInfoPopup);
        _levelUpService.CancelDontShowLevelUps();
    }

    private void OnMiniGameFinished(MiniGameFinishedMessage message)
    {
        // StartMiniGame subscribes anew for each run, so a subscription left behind would queue
        // the recipes twice next time.
        _messageBroker.Unsubscribe<MiniGameFinishedMessage>(OnMiniGameFinished);
        // Queued before the announcement, since a listener may go straight on to the steps that
        // lead to CheckRecipeUnlocks.
        foreach (string recipe in message.UnlockedRewards.Values.SelectMany(item => item.ItemDefinition.UnlockRecipes))
            Farming.UnlockedRecipes.Enqueue(_balancingService.GetRecipeDefinition(recipe));
        Announce(FarmingState.MiniGameFinished);
    }

    private void OnRoomMade()
    {
        // Replaces the playback's running count with the character's real health before listeners
        // are told.
        Farming.Health = Character.Health;
        Announce(FarmingState.InventoryOverloadSolved);
    }

    /// <summary>
    /// Shows one recipe at a time. Closing the popup calls this again, so two new recipes give
    /// popup, close, popup, close. If no popup was needed and the state is unchanged, publishing
    /// the model moves the run on.
    /// </summary>
    private void CheckRecipeUnlocks()
    {
        // Peeking leaves the recipe in the queue, so the Dequeue below takes the same one that was
        // checked.
        if (Farming.UnlockedRecipes.TryPeek(out var recipe) && _craftingService.IsNewlyUnlocked(recipe))
        {
            _messageBroker.Sub<UnlockBlueprintPopupClosed>(OnBlueprintUnlockPopupClosed);
            _uiService.Show(ScreenType.UnlockBlueprint,
                new UnlockBlueprintPopupView.PopupData(Farming.UnlockedRecipes.Dequeue()));
        }
        else if (Farming.CurrentState == FarmingState.ShowBlueprintReward)
        {
            // Otherwise the result is on show already, since a blueprint uncovered the screen.
            _messageBroker.Pub(Farming);
        }
    }

    private void OnBlueprintUnlockPopupClosed(UnlockBlueprintPopupClosed message)
    {
        // Has to come before the next check, which may subscribe again; the other way round it
        // would remove the new subscription.
        _messageBroker.Unsubscribe<UnlockBlueprintPopupClosed>(OnBlueprintUnlockPopupClosed);
        CheckRecipeUnlocks();
    }

    /// <summary>
    /// The state is set before publishing, so listeners that read the model find the new one.
    /// </summary>
    private void Announce(FarmingState state)
    {
        Farming.CurrentState = state;
        _messageBroker.Pub(Farming);
    }
}
