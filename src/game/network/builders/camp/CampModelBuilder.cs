using ORV.Rules;

namespace ORV.Builder;

/// <summary>Keeps the camp's buildings and storage, and the water limit that follows from the buildings.</summary>
public sealed class CampModelBuilder : BaseModelBuilder<CampModel>
{
    protected override void RegisterConverters() => RegisterConverter<Proto.Camp>(CreateOrUpdateCampModel);

    private CampModel CreateOrUpdateCampModel(Proto.Camp wire)
    {
        var buildings = wire.buildings.ConvertAll(building => (Balancing.GetBuilding(building.definition), building.level));
        var storage = GetOrInit<CampInventoryModel>();
        Records.Fill(storage, wire.inventory ?? new Proto.Inventory());

        var camp = GetOrInit<CampModel>();

        // What stands keeps its level if it is not listed. A site that is not listed was never unlocked: the skill was refused.
        var levels = camp.BuildingLevels.Where(built => built.Value > 0)
            .Select(built => (built.Key, built.Value)).Concat(buildings).ToList();

        // The last entry of a building counts, with its key: the one in the table may be of an older data set.
        camp.BuildingLevels.Clear();
        foreach (var (definition, level) in levels.GroupBy(built => built.Item1).Select(entries => entries.Last()))
            camp.BuildingLevels.Add(definition, level);

        GetOrInit<CurrencyModel>().BuildingWaterLimitIncrease = WaterRules.GetBuildingIncrease(camp.BuildingLevels);
        MessageBroker.Pub(storage);
        return camp;
    }
}
