/*
 * Plays a farming run from a written list of events. Begin starts the run on the server, publishes
 * the events, fills the farming model and only then shows the screen. Underway stops there, while
 * Complete and Failed go on to PlayToTheEnd, which hurries the cards and waits for the model to
 * reach its end state. The model is shared with the view, so it has to be complete before Shown.
 */
using ORV.Proto;
using static ORV.Models.FarmingModel;
using static ORV.Proto.FarmingEvent.Trigger;

namespace ORV.Samples;

/// <summary>A farming run with every kind of card, as it plays and as it ends.</summary>
public sealed class FarmingSample() : ItemSample(ScreenType.Farming)
{
    private const string Axe = "item_MATERIAL_StoneAxe";

    /// <summary>
    /// Built anew at each reading, so no two runs share an event object.
    /// </summary>
    private static FarmingEvent[] Trip =>
    [
        new() { trigger = ITEM_COLLECTED, itemDefinition = "item_MATERIAL_Bamboo", value = 3, badge = 12 },
        new() { trigger = TOOL_USED, itemDefinition = Axe, value = -1 },
        new() { trigger = ITEM_BROKEN, item = new() { definition = Axe, count = 1 } },
        new() { trigger = TOOL_MISSING, itemDefinition = "item_MATERIAL_Pickaxe" },
        new() { trigger = SKILL_MISSING, skillDefinition = "skill_t2_fishing" },
        new() { trigger = HAZARD_DAMAGE, hazardDefinition = "hazard_thornBush", value = -14 },
        new() { trigger = INJURY, buffDefinition = "buff_injury_Cut" },
        new() { trigger = PERK, perkType = "AVOID_HAZARD" },
        new() { trigger = HAZARD_RESISTED, hazardDefinition = "hazard_quicksand" },
        new() { trigger = ENEMY_GROUP, enemyDefinitions = { "enemy_boar", "enemy_snake" }, value = -42, badge = 135 },
        new() { trigger = ENEMY_GROUP_PET, enemyDefinitions = { "enemy_boar" }, value = -20 },
        new() { trigger = ITEM_LOOTED, item = new() { definition = "item_MATERIAL_Tusk", count = 2 }, value = 2 },
        new() { trigger = EQUIPMENT_DAMAGED, item = new() { definition = "item_HANDS_Club", durability = 9 }, value = -1 },
        new() { trigger = LEVELUP_PET, value = 1 },
        new() { trigger = KNOWLEDGE_COLLECTED, knowledgeType = KnowledgeType.PLANT, value = 2 },
    ];

    private FarmingModel Farming => Models.Get<FarmingModel>();

    public IEnumerator<Wait> Underway() => Begin(Trip);

    public IEnumerator<Wait> Complete()
    {
        // The meal goes in front of the trip's 15 events, which makes 16 in all.
        yield return Wait.For(Begin([new() { trigger = FOOD_BUFF, buffDefinition = "buff_food_Cake", value = -1 }, .. Trip]));
        yield return Wait.For(PlayToTheEnd());
    }

    public IEnumerator<Wait> Failed()
    {
        FarmingEvent[] endings = [new() { trigger = DIED_PET }, new() { trigger = STARVED }, new() { trigger = DIED }];
        // Drops the trip's last event, the collected knowledge, and adds the three endings: 14 + 3
        // = 17 events. The player's death comes last.
        yield return Wait.For(Begin([.. Trip[..^1], .. endings]));
        yield return Wait.For(PlayToTheEnd());
    }

    /// <summary>The server knows of a run in this stage, so that it takes the report at the end.</summary>
    private IEnumerator<Wait> Begin(FarmingEvent[] events)
    {
        const int StageId = 9;
        yield return Wait.For(EnterMap());
        bool isStarted = false;
        Broker.Pub(RequestMapping.mapStage(new Identifier { id = StageId }));
        // The flag is set by the callback, and the wait below holds back all the rest until then.
        Get<NetworkManager>().SendMessage(RequestMapping.mapStart(new StageStart { id = StageId }), () => isStarted = true, null);
        yield return Wait.Until(() => isStarted);

        var run = new FarmingComplete();
        run.events.AddRange(events);
        Broker.Pub(run);
        var definition = Models.Get<IslandModel>().GetStageDefinition(StageId)!;
        var chests = new StageLootModel();
        chests.StageLoot.AddRange([[Stack("MATERIAL_Rope")], [Stack("MATERIAL_Nails")], [Stack("FOOD_Cake")]]);
        // The pet's level at the start is put one below its present one, to fit the trip's
        // level-up of 1: a pet at level 5 set out at 4. This needs an equipped pet.
        Farming.CurrentStage = new StageModel { Id = StageId, StageLoot = chests, Definition = definition };
        (Farming.Health, Farming.PetLevelAtStart) = (Character.Health, Character.EquippedPet!.Level - 1);
        // Set after the stage, the health and the pet's level, so that whatever acts on the state
        // finds them in place.
        Farming.CurrentState = FarmingState.Start;
        yield return Shown();
        yield return Wait.Seconds(2);
    }

    private IEnumerator<Wait> PlayToTheEnd()
    {
        View<FarmingView>().DelayBetweenCards = 0;
        // Only a player who lived is led to the chests. After a death, waiting for that screen
        // would hold up the sample.
        if (!Farming.HasPlayerDied)
        {
            yield return Wait.Until(() => Ui.IsVisible(ScreenType.LootMinigame));
            Ui.Unload(ScreenType.LootMinigame);
            // Takes the place of opening the chests: the screen is unloaded, and the run is told
            // that the game is over with no loot picked.
            Broker.Pub(new MiniGameFinishedMessage([]));
        }

        yield return Wait.Until(() => Farming.CurrentState == FarmingState.End);
        yield return Wait.Seconds(0.6f);
    }
}
