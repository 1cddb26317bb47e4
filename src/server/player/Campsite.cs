using static ORV.Models.BalancingModel.BuildingDefinition;

namespace ORV.Server;

/// <summary>A player's buildings and what they make room for.</summary>
internal sealed class Campsite(Player player)
{
    /// <summary>With the size that it has at this moment.</summary>
    public CampInventoryModel Storage
    {
        get
        {
            player.State.Storage.Size = GetCapacity(BuildingCategory.Storage);
            return player.State.Storage;
        }
    }

    public int GetLevel(string building) => player.State.Buildings.GetValueOrDefault(building);

    /// <summary>What all buildings of the category add up to: slots, beds, water or pet ranks.</summary>
    public int GetCapacity(BuildingCategory category) => CampRules.GetFunctionSum(
        player.State.Buildings.Select(built => KeyValuePair.Create(player.Balancing.GetBuilding(built.Key), built.Value)),
        category);

    public void Raise(BalancingModel.BuildingDefinition building)
    {
        Refusal.Unless(GetLevel(building.Type) < building.MaxLevel, ErrorCodes.BuildingAtMaxLevel);
        player.State.Buildings[building.Type] = GetLevel(building.Type) + 1;
        player.Quests.Count(QuestType.ACHIEVEMENT_UPGRADE_BUILDINGS, 1, building.Type);
    }

    public Camp ToWire() => new Camp { inventory = Storage.ToWire() }.With(
        camp => camp.buildings,
        player.State.Buildings.Select(built => new Building { definition = built.Key, level = built.Value }));
}
