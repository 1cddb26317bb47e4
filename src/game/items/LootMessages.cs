namespace ORV.Msgs.Ui;

/// <summary>A loot icon has been placed and looks for the counter to fly to.</summary>
public sealed record LootDroppedInScene(LootItem Data);

/// <summary>The stacks that an answer of the server has added to the inventory.</summary>
public sealed record LootReceivedMessage(List<InventoryItemModel> Loot);
