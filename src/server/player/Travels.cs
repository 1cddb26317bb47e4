namespace ORV.Server;

/// <summary>Which stages are open to the player, the one that they are in, and what leaving it means.</summary>
internal sealed class Travels(Player player)
{
    /// <summary>The visit to a stage that is under way.</summary>
    public StageRun Run => State.Run ?? throw new Refusal(ErrorCodes.NotInStage);

    /// <summary>Whoever has died in a farmed stage finds nothing more in it.</summary>
    public StageRun LiveRun => Run is { IsLost: false } run ? run : throw new Refusal(ErrorCodes.NotInStage);

    public bool IsInCamp => GetStage(Run.Stage.id).type == StageDefinition.Type.CAMP;

    private PlayerState State => player.State;

    public StageDefinition GetStage(int id) =>
        player.Design.Stages.GetValueOrDefault(id) ?? throw new Refusal(ErrorCodes.StageNotFound);

    public VisitedStage? FindVisit(int id) => State.Journey.visitedStages.Find(visit => visit.definition == id);

    public Stage Enter(StageStart request, bool isFarmed)
    {
        var definition = GetStage(request.id);
        Refusal.Unless(IsOpen(definition), ErrorCodes.StageNotFound);
        var stage = State.ShownStages.Take(definition.id) ?? throw new Refusal(ErrorCodes.NotInStage);

        // The item search lets a stage be farmed from the camp, which the player does not leave for it.
        while (State.Run is not null && !(isFarmed && IsInCamp))
            End();
        State.Run = new StageRun { Stage = stage, IsFarmed = isFarmed, Camp = State.Run, Coins = PayFor(definition) };
        State.Journey.position = definition.id;
        if (definition.type != StageDefinition.Type.CAMP)
        {
            player.Character.AgeBuffsForStage();

            // Only a farmed run tells of her health. What she wins back in a stage that she plays must not be lost afterwards.
            if (!isFarmed)
                State.Health = Math.Max(State.Health, player.Character.Attributes.MaxHitpoints);
            player.Quests.Count(QuestType.PROGRESS_STAGE_START, 1, $"{definition.id}", definition.region);
        }

        return stage;
    }

    public void Leave()
    {
        // The client lets nobody out with too full a backpack, and sells what is left over without a request.
        if (!IsInCamp)
            player.Belongings.Sell(InventoryRules.GetOverflow(player.Belongings.Backpack));
        End();
    }

    /// <summary>
    /// Ends what the client has never closed. What was found in it stays found, and too full a backpack waits for the next exit,
    /// which asks what to do about it.
    /// </summary>
    /// <returns>The challenge whose coins the player has back.</returns>
    public Identifier? Abandon()
    {
        var run = State.Run;
        while (State.Run is not null)
            End();

        // The coins are for the hoard: they are spent once it is open, and for whoever has been beaten.
        if (run is not { Coins: { } coins, IsLost: false, ChestsOpened: 0 })
            return null;

        player.Purse.PayBack(coins);
        return new Identifier { id = run.Stage.id };
    }

    /// <summary>
    /// For a stage that nobody has been in. It counts for the hour of the start, so no water has flowed since. A challenge is left to
    /// <see cref="Abandon"/>.
    /// </summary>
    public void UndoStart()
    {
        if (GetStage(Run.Stage.id) is { coop_only: false } stage)
        {
            State.Water += GetPrice(stage);
            End();
        }
    }

    public void RecordVisit(StageDefinition stage, int stars)
    {
        var visit = State.Journey.visitedStages
            .FindOrAdd(visit => visit.definition == stage.id, () => new() { definition = stage.id });
        visit.stars = Math.Max(visit.stars, stars);
        visit.playthroughs++;

        if (player.Design.StageContents[stage.id].StoryProgress is { } progress)
            State.StoryProgress = Math.Max(State.StoryProgress, progress + stars);
        player.UnlockFeature(stage.unlockFeature);
    }

    public void GainExperience(StageDefinition stage) =>
        player.Character.GainExperience(player.Balancing.GetRegion(stage.region).Experience);

    private void End()
    {
        player.Character.RestAfterStage();

        // The client adds this experience itself after the playback, so it must not be in the answer to the run.
        if (Run is { IsFarmed: true, IsLost: false } run)
            GainExperience(GetStage(run.Stage.id));
        State.Run = Run.Camp;
        if (State.Run is { } camp)
            State.Journey.position = camp.Stage.id;
    }

    private bool IsOpen(StageDefinition stage)
    {
        bool IsVisited(int id) => id == GameDesign.CampStageId || FindVisit(id) is not null;

        int played = FindVisit(stage.id) is { } visited ? Math.Max(1, visited.playthroughs) : 0;
        return (IsVisited(stage.id) || stage.connections.Exists(IsVisited))
            && (stage.id is GameDesign.CampStageId or GameDesign.OpeningStageId || IsVisited(GameDesign.OpeningStageId))
            && (stage.allowed_playthroughs <= 0 || played < stage.allowed_playthroughs)
            && stage.stars_required >= 0
            && stage.stars_required <= State.Journey.visitedStages.Sum(visit => visit.stars)
            && (stage.feature_flag.Length == 0 || player.Design.IsEnabled(stage.feature_flag));
    }

    private int GetPrice(StageDefinition stage) => player.Balancing.GetRegion(stage.region).WaterCosts;

    /// <returns>The coins, for a stage that takes them in place of water.</returns>
    private Currency? PayFor(StageDefinition stage)
    {
        int price = GetPrice(stage);
        if (!stage.coop_only)
        {
            player.Purse.PayWater(price);
            return null;
        }

        string type = stage.currency.Length > 0 ? stage.currency : GameDesign.CoopCoins;
        player.Purse.Pay(type, price);
        return new Currency { type = type, amount = price };
    }
}
