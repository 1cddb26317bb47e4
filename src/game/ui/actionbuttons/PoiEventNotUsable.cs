using static ORV.Models.BalancingModel;

namespace ORV.ActionButton;

/// <summary>What the player must do about an item that a place asks for.</summary>
public enum PoiUnusableReason { Empty, QuestItemMissing, NeedToCraft, NeedCraftingRecipe, NeedToRepair, NeedToCraftOrRepair }

/// <summary>A place cannot be used for want of an item.</summary>
public sealed record PoiEventNotUsable(PoiUnusableReason Reason, PoiDefinition PoiDefinition);
