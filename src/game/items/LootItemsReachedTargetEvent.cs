namespace ORV.Signals;

/// <summary>All flying icons of one kind of loot have arrived.</summary>
public sealed record LootItemsReachedTargetEvent(LootItem.LootTypeEnum PetShard);
