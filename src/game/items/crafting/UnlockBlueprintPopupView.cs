using ORV.Models;

namespace ORV.Views;

/// <summary>The popup for a blueprint that has become whole. Only its view data exists so far.</summary>
public class UnlockBlueprintPopupView : Component
{
    /// <summary>The recipe that the player has learned.</summary>
    public sealed record PopupData(BalancingModel.RecipeDefinition Recipe);
}
