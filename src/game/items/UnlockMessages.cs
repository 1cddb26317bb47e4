namespace ORV.Messaging;

/// <summary>The loot mini game is over.</summary>
public sealed record MiniGameFinishedMessage(Dictionary<string, InventoryItemModel> UnlockedRewards);

/// <summary>The last part of a blueprint has made its recipe craftable.</summary>
public sealed record RecipeUnlockedMessage(BalancingModel.RecipeDefinition RecipeDefinition);

/// <summary>The player has made something at a building of the camp.</summary>
public sealed record RecipeCraftedMessage(BalancingModel.RecipeDefinition RecipeDefinition);
