/*
 * Plays a made-up farming run through the real screens. After the injection, AfterInject publishes
 * the events, puts a stage with loot into the farming model and opens the farming screen. Update
 * then watches for the loot minigame, and its appearance is the pass. If it never appears, nothing
 * is reported and the time limit of IntegrationTestHost decides.
 */
using ORV.Messaging;
using ORV.Models;
using ORV.Proto;
using ORV.Services;
using ORV.Ui;
using ORV.UI;
using ORV.Views;
using static ORV.Proto.FarmingEvent.Trigger;

namespace ORVTest;

/// <summary>A farming run with one event of each common kind is played back, up to the chests at its end.</summary>
public sealed class TestAutoFarmingEvents : BaseIntegrationTest
{
    private const string Blueprint = "item_CONSUMABLE_BlueprintSteelKnife";
    private const string Geyser = "hazard_geyserSmall";
    private const int Chests = 3;

    private UiService _uiService = null!;
    /// <summary>
    /// Stays null until AfterInject has run, which keeps Update from looking for chests before the
    /// run is set up.
    /// </summary>
    private FarmingModel? _farming;

    /// <summary>
    /// Builds new events at each read, so removing some from a run does not change this list.
    /// </summary>
    private static FarmingEvent[] Events =>
    [
        new() { trigger = ITEM_COLLECTED, item = new() { definition = Blueprint }, itemDefinition = Blueprint, value = 2 },
        new() { trigger = EQUIPMENT_DAMAGED, item = new() { definition = "item_MATERIAL_Palmleaf" } },
        new() { trigger = TOOL_USED, itemDefinition = "item_MATERIAL_Saw" },
        new() { trigger = SKILL_MISSING, skillDefinition = "skill_t2_fishing" },
        new() { trigger = FOOD_BUFF, buffDefinition = "buff_food_Cake" },
        new() { trigger = ENEMY_GROUP, enemyDefinitions = { "enemy_wolf", "enemy_frilledLizard" }, value = 5 },
        new() { trigger = HAZARD_DAMAGE, hazardDefinition = Geyser },
        new() { trigger = KNOWLEDGE_COLLECTED, knowledgeType = KnowledgeType.ANIMAL, value = 1 },
        new() { trigger = DIED },
        new() { trigger = STARVED },
        new() { trigger = ITEM_LOOTED, item = new() { definition = Blueprint }, value = 2 },
        new() { trigger = HAZARD_RESISTED, hazardDefinition = Geyser },
    ];

    [Inject]
    public void AfterInject(
        UiService uiService, ModelCache modelCache, ORVMessageBroker messageBroker, BalancingService balancing)
    {
        _uiService = uiService;
        var run = new FarmingComplete();
        run.events.AddRange(Events);
        messageBroker.Pub(run);

        // All kinds can be read. It is played back without those after which no chests would come.
        run.events.RemoveAll(happening => happening.trigger is DIED or STARVED);
        // The same object goes out a second time, now with ten of its twelve events.
        messageBroker.Pub(run);

        var nails = balancing.GetItemDefinition("item_MATERIAL_Nails");
        var loot = new StageLootModel();
        // Each pass adds a list of its own with a single item, so the loot is three lists of one
        // stack of nails, not one list of three.
        for (int i = 0; i < Chests; i++)
            loot.StageLoot.Add([new InventoryItemModel { ItemDefinition = nails, Count = 1 }]);

        _farming = modelCache.Get<FarmingModel>();
        // Stage and state are filled in before the screen is shown, so that it does not open on a
        // half-prepared model.
        _farming.CurrentStage =
            new StageModel { StageLoot = loot, Definition = new StageDefinitionModel { Region = "region_1" } };
        _farming.CurrentState = FarmingModel.FarmingState.Start;
        uiService.Show(ScreenType.Farming);
    }

    protected override void Update()
    {
        if (_farming is null || !World.Scenes.FindComponents<LootMinigameView>().Exists(view => view.IsActiveAndEnabled))
            return;

        // State and screen are put back before the report, because the host moves on to the next
        // test after it. Should Update come here again before the host switches this object off,
        // the second report is ignored, as the host has already cleared its running test.
        _farming.CurrentState = FarmingModel.FarmingState.Idle;
        _uiService.Hide(ScreenType.LootMinigame);
        IntegrationTestHost.Pass(this);
    }
}
