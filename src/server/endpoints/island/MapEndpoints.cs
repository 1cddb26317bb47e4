namespace ORV.Server;

/// <summary>Looking at stages, entering them and leaving them.</summary>
internal static class MapEndpoints
{
    private const int AllStars = 3;

    public static void Map(Routes routes)
    {
        routes.Serve("/map/island", player => new() { message_island = player.Design.Island });
        routes.Serve<Identifier>("/map/stage", Show);
        routes.Book<StageComplete>("/map/complete", (player, request) => WithNews(player, () => Complete(player, request)));
        routes.Book("/map/cancel", player => WithNews(player, () => Cancel(player)));
        routes.Book("/map/die", player => WithNews(player, () => Die(player)));
        routes.Book("/map/revive", Revive);

        // The client pays before it asks, so a refusal brings its water back.
        routes.Book<StageStart>("/map/start", Start).OnRefusal = CharacterEndpoints.Load;
        routes.Book<StageStart>("/map/farm", Farm).OnRefusal = CharacterEndpoints.Load;
    }

    public static StageRun GetRun(Player player) => player.State.Run ?? throw new Refusal(ErrorCodes.NotInStage);

    /// <summary>Whoever has died in a farmed stage finds nothing more in it.</summary>
    public static StageRun GetLiveRun(Player player) =>
        GetRun(player) is { IsLost: false } run ? run : throw new Refusal(ErrorCodes.NotInStage);

    /// <summary>Ends what the client has never closed. What was found in it stays found.</summary>
    /// <returns>The challenge whose coins the player has back.</returns>
    public static Identifier? AbandonRun(Player player)
    {
        var run = player.State.Run;
        while (player.State.Run is not null)
            Leave(player);

        // The coins are for the hoard: they are spent once it is open, and for whoever has been beaten.
        if (run is not { Coins: { } coins, IsLost: false, ChestsOpened: 0 })
            return null;

        player.Purse.PayBack(coins);
        return new Identifier { id = run.Stage.id };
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
        var definition = GetDefinition(player, request.id);
        var shown = player.State.ShownStages;
        var stage = shown.Find(definition.id) ?? shown.Keep(new StageMaker(player, definition).Make());
        return new GodMessage { message_stage = stage };
    }

    private static void Start(Player player, StageStart request)
    {
        var stage = Enter(player, request, isFarmed: false);
        if (GetDefinition(player, stage.id).coop_only)
            stage.partner = player.Companions.Enlist(request.coop_partner_id);
    }

    private static GodMessage Farm(Player player, StageStart request)
    {
        var stage = Enter(player, request, isFarmed: true);
        var definition = GetDefinition(player, stage.id);
        bool isMastered = FindVisit(player, stage.id)?.stars == AllStars;
        Refusal.Unless(isMastered && definition.type == StageDefinition.Type.GENERATED, ErrorCodes.StageNotFound);

        player.State.Health = Math.Clamp(request.health, 1, player.Character.Attributes.MaxHitpoints);
        var run = new FarmingRun(player, new Encounters(player));
        if (run.Play())
            Reward(player, definition, AllStars);
        else
            GetRun(player).IsLost = true;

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

    private static Stage Enter(Player player, StageStart request, bool isFarmed)
    {
        var definition = GetDefinition(player, request.id);
        Refusal.Unless(IsOpen(player, definition), ErrorCodes.StageNotFound);
        var stage = player.State.ShownStages.Take(definition.id) ?? throw new Refusal(ErrorCodes.NotInStage);

        // The item search lets a stage be farmed from the camp, which the player does not leave for it.
        while (player.State.Run is not null && !(isFarmed && IsInCamp(player)))
            Leave(player);
        int price = player.Balancing.GetRegion(definition.region).WaterCosts;
        Currency? coins = null;
        if (definition.coop_only)
        {
            coins = new() { type = definition.currency.Length > 0 ? definition.currency : GameDesign.CoopCoins, amount = price };
            player.Purse.Pay(coins.type, coins.amount);
        }
        else
        {
            player.Purse.PayWater(price);
        }

        player.State.Run = new StageRun { Stage = stage, IsFarmed = isFarmed, Camp = player.State.Run, Coins = coins };
        player.State.Journey.position = definition.id;
        if (definition.type != StageDefinition.Type.CAMP)
        {
            player.Character.AgeBuffsForStage();
            player.Quests.Count(QuestType.PROGRESS_STAGE_START, 1, $"{definition.id}", definition.region);
        }

        return stage;
    }

    private static bool IsOpen(Player player, StageDefinition stage)
    {
        bool IsVisited(int id) => id == GameDesign.CampStageId || FindVisit(player, id) is not null;

        int played = FindVisit(player, stage.id) is { } visited ? Math.Max(1, visited.playthroughs) : 0;
        return (IsVisited(stage.id) || stage.connections.Exists(IsVisited))
            && (stage.id is GameDesign.CampStageId or GameDesign.OpeningStageId || IsVisited(GameDesign.OpeningStageId))
            && (stage.allowed_playthroughs <= 0 || played < stage.allowed_playthroughs)
            && stage.stars_required >= 0
            && stage.stars_required <= player.State.Journey.visitedStages.Sum(visit => visit.stars)
            && (stage.feature_flag.Length == 0 || player.Design.IsEnabled(stage.feature_flag));
    }

    private static void Complete(Player player, StageComplete request)
    {
        var run = player.State.Run;
        Refusal.Unless(run?.Stage.id == request.id, ErrorCodes.StageNotStarted);
        Leave(player);
        if (run.IsFarmed)
            return;

        var definition = GetDefinition(player, request.id);
        int mostStars = player.Design.StageContents[definition.id].MostStars;
        int stars = Math.Clamp(request.objectives_completed, 0, mostStars);
        RecordVisit(player, definition, stars);
        if (definition.type == StageDefinition.Type.CAMP)
            return;

        player.Quests.Count(QuestType.HIDDEN_FAIL_OBJECTIVES, mostStars - stars);
        if (!definition.coop_only && run.Stage is { partner: not null, coop_status: Stage.CoopStatus.UNCONSCIOUS })
            player.Quests.Count(QuestType.HIDDEN_IGNORE_COOP);
        GainExperience(player, definition);
        Reward(player, definition, stars);
    }

    private static void RecordVisit(Player player, StageDefinition stage, int stars)
    {
        var state = player.State;
        var visit = state.Journey.visitedStages
            .FindOrAdd(visit => visit.definition == stage.id, () => new() { definition = stage.id });
        visit.stars = Math.Max(visit.stars, stars);
        visit.playthroughs++;

        if (player.Design.StageContents[stage.id].StoryProgress is { } progress)
            state.StoryProgress = Math.Max(state.StoryProgress, progress + stars);
        player.UnlockFeature(stage.unlockFeature);
    }

    private static void GainExperience(Player player, StageDefinition stage) =>
        player.Character.GainExperience(player.Balancing.GetRegion(stage.region).Experience);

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

    private static void Cancel(Player player)
    {
        Refusal.Unless(!IsInCamp(player), ErrorCodes.CannotCancelCamp);
        Leave(player);
    }

    /// <summary>After a farmed death the client does not get up by itself.</summary>
    private static GodMessage Die(Player player)
    {
        bool isFarmed = GetRun(player).IsFarmed;
        Leave(player);
        player.Character.RestoreHealth();
        return isFarmed ? CharacterEndpoints.Load(player) : new GodMessage();
    }

    private static void Revive(Player player)
    {
        var stage = GetRun(player).Stage;
        var definition = GetDefinition(player, stage.id);
        Refusal.Unless(definition.revive_enabled, ErrorCodes.InvalidCosts);

        player.Purse.PayWater(++stage.deaths * player.Balancing.GetRegion(definition.region).WaterCosts);
        player.Character.RestoreHealth();
        player.Quests.Count(QuestType.HIDDEN_REVIVE);
    }

    private static void Leave(Player player)
    {
        // The client lets nobody out with too full a backpack, and sells what is left over without a request.
        if (!IsInCamp(player))
            player.Belongings.Sell(InventoryRules.GetOverflow(player.Belongings.Backpack));
        player.Character.RestAfterStage();

        // The client adds this experience itself after the playback, so it must not be in the answer to the run.
        if (GetRun(player) is { IsFarmed: true, IsLost: false } run)
            GainExperience(player, GetDefinition(player, run.Stage.id));
        player.State.Run = GetRun(player).Camp;
        if (player.State.Run is { } camp)
            player.State.Journey.position = camp.Stage.id;
    }

    private static bool IsInCamp(Player player) =>
        GetDefinition(player, GetRun(player).Stage.id).type == StageDefinition.Type.CAMP;

    private static StageDefinition GetDefinition(Player player, int id) =>
        player.Design.Stages.GetValueOrDefault(id) ?? throw new Refusal(ErrorCodes.StageNotFound);

    private static VisitedStage? FindVisit(Player player, int id) =>
        player.State.Journey.visitedStages.Find(visit => visit.definition == id);
}
