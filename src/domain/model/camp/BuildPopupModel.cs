namespace ORV.Models;

/// <summary>The building that the buttons of the building HUD are about.</summary>
public sealed class BuildPopupModel : IModel
{
    public BalancingModel.BuildingDefinition? BuildingDefintion { get; set; }
}
