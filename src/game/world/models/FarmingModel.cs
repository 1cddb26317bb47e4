using ORV.Helper;
using static ORV.Models.BalancingModel;

namespace ORV.Models;

/// <summary>A finished stage that the server has played again for the player, and how far its playback is.</summary>
public sealed class FarmingModel : IModel
{
    public enum FarmingState
    {
        Idle, Start, ShowEvents, MiniGame, MiniGameFinished, InventoryOverload, InventoryOverloadSolved, ShowPetReward,
        ShowBlueprintReward, End,
    }

    public List<FarmingEventModel> Events { get; set; } = [];
    public StageModel? CurrentStage { get; set; }
    public StageDefinitionModel? CurrentStageDefinition { get; set; }
    public RegionDefinitionModel? CurrentRegionDefinition { get; set; }
    public FarmingState CurrentState { get; set; }
    public bool HasPlayerDied { get; set; }
    public bool HasPlayerStarved { get; set; }
    public bool HasFoodBuff { get; set; }
    public Queue<RecipeDefinition> UnlockedRecipes { get; set; } = [];
    public SerializableDictionary<string, int> CurrenciesAtFarmingStart { get; set; } = [];
    public Queue<PetDefinitionModel> UnlockedPets { get; set; } = [];
    public bool HasUnlockedPetsPending { get; set; } = true;
    public int PetLevelAtStart { get; set; }

    /// <summary>The character's health as the playback shows it.</summary>
    public int Health { get; set; }
    public int EndHungerValue { get; set; }
}
