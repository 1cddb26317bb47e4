using ORV.ActionButton.Implementation;
using ORV.Models;

namespace ORV.Services;

/// <summary>Books the use of things in a stage. That is not built yet, so nothing yields anything.</summary>
public class PoiService
{
    public virtual bool CanUsePoi(PointOfInterestModel poi)
    {
        if (poi.Load <= 0)
            return false;
        if (poi.Definition is { RequiredItems: [], RequiredSkill: "" })
            return true;

        Unbuilt.Reached("Checking the tools and skills that a place asks for");
        return false;
    }

    /// <summary>Gives the items received.</summary>
    public virtual List<InventoryItemModel> UsePoi(PointOfInterestModel? poi, bool showChestReward)
    {
        Unbuilt.Reached("Using a point of interest");
        return [];
    }

    public virtual void UseStageLoot(StageLootActionButtonLocation location) => Unbuilt.Reached("Opening the stage's chests");
}
