namespace ORV.Objectives.Events;

/// <summary>Marks a message that tells objectives, the HUD and the feedback what has just happened.</summary>
public interface IEvent;

/// <summary>Something happened to an item.</summary>
public abstract record ItemBaseEvent(InventoryItemModel Item) : IEvent;

/// <summary>One entry of some loot was granted to the player.</summary>
public sealed record ItemLootEvent(InventoryItemModel Item) : ItemBaseEvent(Item);

/// <summary>One unit of an item was used.</summary>
public sealed record ItemUsedEvent(InventoryItemModel Item) : ItemBaseEvent(Item);

/// <summary>The player's character lost health.</summary>
public sealed record PlayerReceivedDamageEvent : IEvent;

/// <summary>An item was put on.</summary>
public sealed record ItemEquipEvent(InventoryItemModel Item) : ItemBaseEvent(Item);

/// <summary>An item was taken off.</summary>
public sealed record ItemUnequipEvent(InventoryItemModel Item) : ItemBaseEvent(Item);

/// <summary>An item was thrown away.</summary>
public sealed record ItemTrashedEvent(InventoryItemModel Item) : ItemBaseEvent(Item);

/// <summary>An enemy fell in battle: one of the stage's own, or one that was called in.</summary>
public sealed record EnemyKilledEvent(BalancingModel.EnemyDefinition Enemy, bool WasCalled = false) : IEvent;

/// <summary>A point of interest was used.</summary>
public sealed record PoiUsedEvent(BalancingModel.PoiDefinition PoiDefintition) : IEvent;

/// <summary>The stage's knowledge point was used.</summary>
public sealed record KnowledgePointUsedEvent(KnowledgePointModel KnowledgePoint) : IEvent;

/// <summary>The co-op partner was found and has joined.</summary>
public sealed record CoopPartnerPickupEvent : IEvent;

/// <summary>The co-op partner died.</summary>
public sealed record CoopPartnerDeathEvent : IEvent;
