using static ORV.Objectives.Events.AudioVisualFeedbackBaseEvent;

namespace ORV.Objectives.Events;

/// <summary>Asks for a sound and an effect around the character.</summary>
public abstract record AudioVisualFeedbackBaseEvent(FeedbackReason Reason, ItemFeedbackType ItemType = default) : IEvent
{
    public enum FeedbackReason { Levelup, Eat, Heal, ItemBroke, ItemEquip, ItemRepair, ItemSell, ItemReceive, GainXp }

    public enum ItemFeedbackType { Default, Knowledge, Blueprint, Premium, Xp }
}

/// <summary>The character reached a new level.</summary>
public sealed record LevelupFeedbackEvent() : AudioVisualFeedbackBaseEvent(FeedbackReason.Levelup);

/// <summary>The character ate.</summary>
public sealed record EatFeedbackEvent() : AudioVisualFeedbackBaseEvent(FeedbackReason.Eat);

/// <summary>The character was healed by an item.</summary>
public sealed record HealFeedbackEvent() : AudioVisualFeedbackBaseEvent(FeedbackReason.Heal);

/// <summary>An item was sold.</summary>
public sealed record ItemSellFeedbackEvent() : AudioVisualFeedbackBaseEvent(FeedbackReason.ItemSell);

/// <summary>The character received something.</summary>
public sealed record ItemReceiveFeedbackEvent(ItemFeedbackType ItemType)
    : AudioVisualFeedbackBaseEvent(FeedbackReason.ItemReceive, ItemType);

/// <summary>An item broke.</summary>
public sealed record ItemBrokeFeedbackEvent() : AudioVisualFeedbackBaseEvent(FeedbackReason.ItemBroke);

/// <summary>An item was put on.</summary>
public sealed record ItemEquipFeedbackEvent() : AudioVisualFeedbackBaseEvent(FeedbackReason.ItemEquip);

/// <summary>An item was repaired.</summary>
public sealed record ItemRepairFeedbackEvent() : AudioVisualFeedbackBaseEvent(FeedbackReason.ItemRepair);

/// <summary>The character gained experience.</summary>
public sealed record GainXpFeedbackEvent() : AudioVisualFeedbackBaseEvent(FeedbackReason.GainXp);
