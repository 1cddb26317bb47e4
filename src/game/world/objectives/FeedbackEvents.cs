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
