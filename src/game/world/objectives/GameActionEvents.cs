using ORV.Models;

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
