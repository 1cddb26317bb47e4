namespace ORV.Server;

/// <summary>Building, and moving items between backpack and storage.</summary>
internal static class CampEndpoints
{
    public static void Map(Routes routes)
    {
        routes.Serve("/camp/list", player => new() { message_camp = player.Camp.ToWire() });
        routes.Book<EntityIdentifier>("/camp/upgrade", Upgrade);
        routes.Book<Identifier>("/camp/store", (player, stack) =>
            Move(player, stack, player.State.Backpack, player.Camp.Storage));
        routes.Book<Identifier>("/camp/withdraw", (player, stack) =>
            Move(player, stack, player.State.Storage, player.Belongings.Backpack));
    }

    /// <summary>The request does not say how the client has paid, so a level costs either gems or materials.</summary>
    private static void Upgrade(Player player, EntityIdentifier request)
    {
        var building = player.Balancing.Buildings.Require(request.type);
        Refusal.Unless(player.State.Buildings.ContainsKey(building.Type), ErrorCodes.BuildingLocked);
        player.Camp.Raise(building);

        var level = building.Levels[player.Camp.GetLevel(building.Type)];
        player.Purse.PayPremium(level.Premium);
        player.Belongings.Remove(player.Belongings.RequireMaterials(level.Materials, ErrorCodes.BuildingNeedsMaterials));
    }

    private static GodMessage Move(Player player, Identifier request, IInventoryModel source, IInventoryModel destination)
    {
        var stack = source.Items.Require(item => item.Id == request.id, ErrorCodes.ItemNotFound);
        var moved = player.Models.ConvertItemToInventoryItem(stack.ToWire());
        moved.Count = InventoryRules.GetMovableCount(stack, destination);
        Refusal.Unless(moved.Count > 0, ErrorCodes.NoRoom);

        // A part of a stack moves only when it all fits onto others, so no id ends up on both sides.
        stack.Count -= moved.Count;
        if (stack.Count == 0)
            source.Items.Remove(stack);
        InventoryRules.Add(destination, moved);
        return new GodMessage { message_inventory = player.Belongings.Backpack.ToWire(), message_camp = player.Camp.ToWire() };
    }
}
