namespace ORV.Server;

/// <summary>Reports from inside a stage. The client has granted the loot already, so no answer repeats it.</summary>
internal static class EncounterEndpoints
{
    public static void Map(Routes routes)
    {
        routes.Book<Identifier>("/encounter/usePoi", UsePoi);
        routes.Book<Identifier>("/encounter/killEnemy", KillEnemy);
        routes.Book("/encounter/discoverKnowledge", DiscoverKnowledge);
        routes.Book("/encounter/lootReward", OpenChest);
        routes.Book("/encounter/coopDiscovered", player => SetPartnerStatus(player, Stage.CoopStatus.DISCOVERED));
        routes.Book("/encounter/coopDied", player => SetPartnerStatus(player, Stage.CoopStatus.DEAD));
        routes.Book("/encounter/loseChallenge", player => player.Travels.Run.IsLost = true);
    }

    private static GodMessage UsePoi(Player player, Identifier request)
    {
        var encounters = new Encounters(player);
        return ReportWear(encounters.Use(encounters.Stage.pois.Require(poi => poi.id == request.id, ErrorCodes.PoiEmpty)));
    }

    /// <summary>Enemies that the client has made up, or that others have called in, bring nothing and are no fault.</summary>
    private static GodMessage KillEnemy(Player player, Identifier request)
    {
        var encounters = new Encounters(player);
        if (request.id < StageMaker.FirstId)
            return new GodMessage();

        var enemies = encounters.Stage.enemies.SelectMany(group => group.enemies);
        return ReportWear(encounters.Kill(enemies.Require(enemy => enemy.id == request.id, ErrorCodes.NoSuchEnemy)));
    }

    private static GodMessage ReportWear(Spoils spoils) =>
        new() { message_item_change = spoils.Worn is { } worn ? new ItemChange { item = worn.ToWire() } : null };

    private static void DiscoverKnowledge(Player player) => new Encounters(player).DiscoverKnowledge();

    /// <summary>Whichever chest the player picks holds the next loot; only the first is free.</summary>
    private static void OpenChest(Player player)
    {
        var run = player.Travels.LiveRun;
        Refusal.Unless(run.ChestsOpened < run.Stage.loot.Count, ErrorCodes.ChestEmpty);
        player.Purse.PayPremium(player.Balancing.CostAdditionalLoot.ElementAtOrDefault(run.ChestsOpened - 1));
        if (run.ChestsOpened == 0)
            player.State.FirstFinds.AddOnce(FirstFind.InStage(run.Stage.id));
        player.Belongings.Grant(run.Stage.loot[run.ChestsOpened++].items);
    }

    private static void SetPartnerStatus(Player player, Stage.CoopStatus status) =>
        player.Travels.Run.Stage.coop_status = status;
}
