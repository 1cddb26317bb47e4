namespace ORV.Server;

/// <summary>Looking at stages, entering them and leaving them.</summary>
internal static class MapEndpoints
{
    private const int AllStars = 3;
    private const string StartPath = "/map/start";

    public static void Map(Routes routes)
    {
        routes.Serve("/map/island", player => new() { message_island = player.Design.Island });
        routes.Serve<Identifier>("/map/stage", Show);
        routes.Book<StageComplete>("/map/complete", (player, request) => WithNews(player, () => Complete(player, request)));
        routes.Book("/map/cancel", player => WithNews(player, () => Cancel(player)));
        routes.Book("/map/die", player => WithNews(player, () => Die(player)));
        routes.Book("/map/revive", Revive);

        // The client pays before it asks, so a refusal brings its water back.
        routes.Book<StageStart>(StartPath, Start).OnRefusal = CharacterEndpoints.Load;
        routes.Book<StageStart>("/map/farm", Farm).OnRefusal = CharacterEndpoints.Load;
    }

    /// <summary>
    /// The end of a stage is when the player hears from the castaways, and that a partner is free again. The perks get new
    /// rolls, since the client has no other use under way.
    /// </summary>
    private static GodMessage WithNews(Player player, Action endStage)
    {
        bool hadPartner = player.State.Run?.Stage.partner is not null;
        endStage();
        player.AnnounceIndicators();
        bool hasNews = player.Neighbours.CatchUp() || hadPartner;
        return new GodMessage { message_friend_list = hasNews ? player.Companions.ToWire() : null };
    }

    /// <summary>A stage stays as it was shown until it is entered, so that looking again brings no better loot.</summary>
    private static GodMessage Show(Player player, Identifier request)
    {
        var definition = player.Travels.GetStage(request.id);
        var shown = player.State.ShownStages;
        var stage = shown.Find(definition.id) ?? shown.Keep(new StageMaker(player, definition).Make());
        return new GodMessage { message_stage = stage };
    }

    private static void Start(Player player, StageStart request)
    {
        var stage = player.Travels.Enter(request, isFarmed: false);
        if (player.Travels.GetStage(stage.id).coop_only)
            stage.partner = player.Companions.Enlist(request.coop_partner_id);
    }

    private static GodMessage Farm(Player player, StageStart request)
    {
        var stage = player.Travels.Enter(request, isFarmed: true);
        var definition = player.Travels.GetStage(stage.id);
        bool isMastered = player.Travels.FindVisit(stage.id)?.stars == AllStars;
        Refusal.Unless(isMastered && definition.type == StageDefinition.Type.GENERATED, ErrorCodes.StageNotFound);

        player.State.Health = Math.Clamp(request.health, 1, player.Character.Attributes.MaxHitpoints);
        var run = new FarmingRun(player, new Encounters(player));
        if (run.Play())
        {
            Reward(player, definition, AllStars);
        }
        else
        {
            // Whoever has fallen gets up at once: the game may be closed before the playback ends. An injury that is over by then
            // goes first, or she would lack what it has cost.
            player.Travels.Run.IsLost = true;
            player.Character.RestAfterStage();
            player.Character.RestoreHealth();
        }

        // The run has used up rolls of luck of which the client knows nothing.
        player.AnnounceIndicators();
        return new GodMessage
        {
            message_farming_complete = new FarmingComplete().With(wire => wire.events, run.Events),
            message_pet_stable = player.Stable.ToWire(),
            message_tavrin = player.Character.ToWire(),
            message_inventory = player.Belongings.Backpack.ToWire(),
        };
    }

    private static void Complete(Player player, StageComplete request)
    {
        var run = player.State.Run;
        Refusal.Unless(run?.Stage.id == request.id, ErrorCodes.StageNotStarted);
        player.Travels.Leave();
        if (run.IsFarmed)
            return;

        var definition = player.Travels.GetStage(request.id);
        int mostStars = player.Design.StageContents[definition.id].MostStars;
        int stars = Math.Clamp(request.objectives_completed, 0, mostStars);
        player.Travels.RecordVisit(definition, stars);
        if (definition.type == StageDefinition.Type.CAMP)
            return;

        player.Quests.Count(QuestType.HIDDEN_FAIL_OBJECTIVES, mostStars - stars);
        if (!definition.coop_only && run.Stage is { partner: not null, coop_status: Stage.CoopStatus.UNCONSCIOUS })
            player.Quests.Count(QuestType.HIDDEN_IGNORE_COOP);
        player.Travels.GainExperience(definition);
        Reward(player, definition, stars);
    }

    private static void Reward(Player player, StageDefinition stage, int stars)
    {
        var region = player.Balancing.GetRegion(stage.region);
        int journeyPoints = (int)MathF.Floor(region.WaterCosts * player.Balancing.JourneyPointMultiplier[stars]);
        player.State.Journey.journeyPoints += journeyPoints;

        player.Quests.Count(QuestType.ACHIEVEMENT_GATHER_JOURNEY_POINTS, journeyPoints);
        player.Quests.Count(QuestType.ACHIEVEMENT_COMPLETE_STAGES, 1, $"{stage.id}", stage.region);
        if (player.Stable.Equipped is not null)
            player.Quests.Count(QuestType.PROGRESS_PET_PLAY_STAGE, 1, $"{stage.id}", stage.region);
    }

    /// <summary>
    /// Under the id of the stage's start it comes from a game that had ended before it heard that the stage was open. That game
    /// now starts again, which ends a challenge and pays back its coins.
    /// </summary>
    private static void Cancel(Player player)
    {
        Refusal.Unless(!player.Travels.IsInCamp, ErrorCodes.CannotCancelCamp);
        if (player.Account.PastRequests.LastOrDefault() == GameRequest.KeyOf(StartPath, player.Context.RequestId))
            player.Travels.UndoStart();
        else
            player.Travels.Leave();
    }

    private static void Die(Player player)
    {
        player.Travels.Leave();
        player.Character.RestoreHealth();
    }

    private static void Revive(Player player)
    {
        var stage = player.Travels.Run.Stage;
        var definition = player.Travels.GetStage(stage.id);
        Refusal.Unless(definition.revive_enabled, ErrorCodes.InvalidCosts);

        player.Purse.PayWater(++stage.deaths * player.Balancing.GetRegion(definition.region).WaterCosts);
        player.Character.RestoreHealth();
        player.Quests.Count(QuestType.HIDDEN_REVIVE);
    }
}
