/*
 * Drives the objective service with messages, clock ticks and changes to the character, and checks
 * statuses, stars, progress and titles. A test hands its objectives to Begin, or their types to
 * BeginStory; both end in StartObjectives. Do then turns words such as "crab crab" into actions
 * through ActionOf, and CompleteStage gives the verdict. The stage that the constructor cuts down
 * and the character of _map are shared by the steps of a test, and xUnit builds both anew for each
 * case, so a deed lasts until its test ends.
 */
using ORV.Builder;
using ORV.Msgs.GameStateManager;
using ORV.Objectives;
using ORV.Objectives.Events;
using ORV.Objectives.Handlers;
using ORV.Rules;
using static ORV.Models.BalancingModel;
using static ORV.Objectives.StageObjective;
using static ORV.Objectives.StageObjective.ObjectiveStatus;
using static ORV.Objectives.StageObjective.ObjectiveType;

namespace ORV.Tests.Map;

/// <summary>Objectives in a stage with two crabs and one palm that bears once, judged by what the player does there.</summary>
public sealed class ObjectiveTests : IDisposable
{
    /// <summary>
    /// The pool from which a test drops the deeds that decide its objective. "calledBoar" stands
    /// twice because the stage holds two enemies: if called ones counted, KillAll would be won here
    /// without a crab. A word that ActionOf does not know throws.
    /// </summary>
    private static readonly string[] AllDeeds =
    [
        "calledBoar", "calledBoar", "crab", "palm", "stone", "loot", "eat", "bandage", "study", "hurt", "wear", "break", "meet",
        "mourn", "learn", "second", "declare", "losePet",
    ];

    private readonly MapGame _map;
    private readonly StageModel _stage;

    /// <summary>
    /// Cuts stage 3 down until its counts are known. With the stage's own loot and that of the
    /// crabs gone, the palm is the one source left, so a single "loot" fulfils FindAllItems.
    /// </summary>
    public ObjectiveTests()
    {
        _map = new MapGame();
        _stage = _map.FetchStage(3);
        _stage.StageLoot = null;
        // The right side is read in full before the property is set, so the old groups can feed
        // the new one. Take(2) accepts fewer than two enemies without complaint, and the kill
        // counts in the tests would then be off.
        _stage.EnemyGroups = [new() { Enemies = [.. _stage.EnemyGroups.SelectMany(group => group.Enemies).Take(2)] }];
        _stage.EnemyGroups[0].Enemies.ForEach(crab => crab.Loot.Clear());
        _stage.PointsOfInterest = [new PointOfInterestModel { Definition = Balancing.GetPoi("poi_palm"), Loot = new([[]]) }];
    }

    private Rig Game => _map.Game;

    private ObjectiveService Objectives => Game.Get<ObjectiveService>();

    private BalancingModel Balancing => Game.Models.Get<BalancingModel>();

    public void Dispose() => _map.Dispose();

    /// <summary>
    /// The status is read while the stage still runs, the stars when it ends. Prohibitions such as
    /// NoEating stay Available in play and win only at the end, and PetFinish shows no loss before
    /// the end either. A third crab or palm shows that overshooting does no harm; a boar or a
    /// stone, that another kind does not count.
    /// </summary>
    [Theory]
    [InlineData(KillAll, "crab", Available, 0)]
    [InlineData(KillAll, "crab boar crab", Successful, 1)]
    [InlineData(KillSpecificEnemy, "crab boar", Available, 0)]
    [InlineData(KillRarestEnemy, "crab crab crab", Successful, 1)]
    [InlineData(UseSpecificPoi, "palm stone", Available, 0)]
    [InlineData(UseRarestPoi, "palm palm palm", Successful, 1)]
    [InlineData(FindAllItems, "", Available, 0)]
    [InlineData(FindAllItems, "loot loot", Successful, 1)]
    [InlineData(GainKnowledge, "study", Successful, 1)]
    [InlineData(NoHealthLoss, "eat", Available, 1)]
    [InlineData(NoHealthLoss, "hurt", Failed, 0)]
    [InlineData(NoEating, "bandage", Available, 1)]
    [InlineData(NoEating, "eat", Failed, 0)]
    [InlineData(NoEquipmentBreaks, "wear", Available, 1)]
    [InlineData(NoEquipmentBreaks, "break", Failed, 0)]
    [InlineData(Learn, "learn", Available, 0)]
    [InlineData(Learn, "learn learnMuch", Successful, 1)]
    [InlineData(Run, "second second", Available, 1)]
    [InlineData(Run, "second second second", Failed, 0)]
    [InlineData(Help, "", Available, 0)]
    [InlineData(Help, "meet", Available, 1)]
    [InlineData(Help, "meet mourn", Failed, 0)]
    [InlineData(PetFinish, "", Available, 1)]
    [InlineData(PetFinish, "losePet", Available, 0)]
    public void AnObjectiveIsJudgedDuringPlayAndAtTheEnd(ObjectiveType type, string deeds, ObjectiveStatus duringPlay, int stars)
    {
        var objective = Objective(type, type is UseSpecificPoi or UseRarestPoi ? "poi_palm" : "enemy_crab");
        Begin(objective);

        Do(deeds);

        Assert.Equal(duringPlay, objective.Status);
        Assert.Equal(stars, Objectives.CompleteStage());
        // The end leaves no objective open: NoEating after "bandage" goes from Available to
        // Successful, Help without a meeting from Available to Failed.
        Assert.Equal(stars == 1 ? Successful : Failed, objective.Status);
    }

    /// <summary>The client has no rules for the two that are left out, and no stage may ask for them.</summary>
    public static TheoryData<ObjectiveType> All => new(Enum.GetValues<ObjectiveType>().Except([MakeItNaked, MisterFister]));

    /// <summary>
    /// Plays the stage twice with opposite deeds, and the star must change sides. For KillAll, all
    /// but the crabs gives 0 and two crabs give 1; for NoEating, all but "eat" gives 1 and "eat"
    /// gives 0.
    /// </summary>
    [Theory]
    [MemberData(nameof(All))]
    public void AStarComesByWhatTheObjectiveSaysAndByNothingElse(ObjectiveType type)
    {
        var (decisive, wins) = MeaningOf(type);
        string target = type is UseSpecificPoi or UseRarestPoi or UseAdditionalUniquePoi ? "poi_palm" : "enemy_crab";

        Begin(Objective(type, target));
        // The filter goes by word, so it drops a decisive deed however often it is listed.
        Do(string.Join(' ', AllDeeds.Where(deed => !decisive.Split(' ').Contains(deed))));
        Assert.Equal(wins ? 0 : 1, Objectives.CompleteStage());

        // A fresh objective and a new load start the count again, but the character stays the
        // same. Nothing here brings back a pet that "losePet" has taken, so the half without the
        // decisive deeds has to come first.
        Begin(Objective(type, target));
        Do(decisive);
        Assert.Equal(wins ? 1 : 0, Objectives.CompleteStage());
    }

    [Fact]
    public void CountingReportsProgressUntilTheObjectiveIsDecided()
    {
        var progress = Game.Record<ObjectiveProgressChangedEvent>();
        var done = Game.Record<ObjectiveCompleteEvent>();
        Begin(Objective(NoEating), Objective(KillAll));
        // Begin has started them already. A second start must neither repeat a message nor leave a
        // subscription behind at the end.
        Objectives.StartObjectives();

        Do("crab crab crab");

        // The first crab reports index 1 with 1 of 2. The second is announced by the completion
        // event instead of by progress, and the third by nothing.
        Assert.Equal([new(1, 1, 2)], progress);
        Assert.Equal([new(1)], done);
        Assert.Equal(2, Objectives.CompleteStage());
        // Ending the stage has to release the handlers, or kills in a later stage would still
        // reach them.
        Assert.Equal(0, Game.Broker.GetSubscriptionCount(typeof(EnemyKilledEvent)));
    }

    [Fact]
    public void AManualObjectiveHearsOnlyItsOwnIndexAndTheOpeningStageGivesNoStars()
    {
        var handler = new ManualObjectiveHandler(Game.Broker, Game.Models);
        var manual = new StageObjective { Enabled = true, Status = Available, Handler = handler };
        // Set before Begin, because the load request carries this stage.
        _stage.Id = IslandMapService.TutorialStageId;
        Begin(Objective(NoEating), manual);

        Game.Broker.Pub(new ManualObjectiveCompleteEvent(0));
        Assert.Empty(Objectives.FindObjectives(Successful));
        Game.Broker.Pub(new ManualObjectiveCompleteEvent(1));

        // Here the end judges nothing: the fulfilled objective earns no star, and NoEating stays
        // Available where another stage would have made it Successful.
        Assert.Equal(0, Objectives.CompleteStage());
        Assert.Equal([Available, Successful], Statuses());
    }

    [Fact]
    public void StoryObjectivesOpenInTurnAndOutlastABattle()
    {
        var (root, marks) = BeginStory(KillAll, GainKnowledge, FindAllItems);

        Assert.Equal([Available, Unavailable, Unavailable], Statuses());
        Assert.Equal([true, false, false], marks.Select(mark => mark.ActiveSelf));

        // One of two crabs leaves KillAll open, while "study" fulfils the second objective before
        // its turn, and that is enough to open the third.
        Do("crab study");
        // Switching the root off and on stands for the battle. The crab from before must still
        // count, since one more has to complete KillAll.
        root.SetActive(false);
        root.SetActive(true);
        Assert.Equal([Available, Successful, Available], Statuses());

        Do("crab");
        Assert.Equal([Successful, Successful, Available], Statuses());
        Assert.Equal([false, false, true], marks.Select(mark => mark.ActiveSelf));
    }

    [Fact]
    public void AClockThatRunsFromTheStartIsListedFromTheStartAndHoldsUpNoOther()
    {
        BeginStory(KillAll, Run, FindAllItems);
        Assert.Equal([Available, Available, Unavailable], Statuses());

        // Both crabs complete KillAll while Run is still undecided; waiting for Run would keep
        // FindAllItems closed to the end of the stage.
        Do("crab crab");

        Assert.Equal([Successful, Available, Available], Statuses());
    }

    [Fact]
    public void AStoryObjectiveThatIsLostAheadOfItsTurnHoldsUpNoOther()
    {
        BeginStory(KillAll, NoEating, FindAllItems);

        // Eating comes first, while KillAll is still open. The lost NoEating is then passed over,
        // and the two crabs open FindAllItems.
        Do("eat crab crab");

        Assert.Equal([Successful, Failed, Available], Statuses());
    }

    [Fact]
    public void WhatWasLearntBeforeAnotherObjectiveOpenedStillCounts()
    {
        var learn = Objective(Learn);
        Begin(learn);
        // Stops one point short of the goal, so the single point of "learn" decides. If opening
        // another objective took a new starting value, that point would be the first instead of
        // the last.
        _map.Character.CurrentExperience += ((LearnObjectiveHandler)learn.Handler).MaxStageExperience - 1;
        Game.Broker.Pub(_map.Character);

        Objectives.InitializeAvailableObjectives();
        Do("learn");

        Assert.Equal(Successful, learn.Status);
    }

    [Fact]
    public void AClockGoesOnWhenAnotherObjectiveOpens()
    {
        var clock = Objective(Run);
        Begin(clock);
        Do("second second");

        // Two seconds are within the limit and the third breaks it. Were the clock set back here,
        // only one second would have passed and Run would still be Available.
        Objectives.InitializeAvailableObjectives();
        Do("second");

        Assert.Equal(Failed, clock.Status);
    }

    [Fact]
    public void EveryObjectiveOfTheIslandHasATitle()
    {
        Assert.Equal("Hunt every " + Translate("Enemy.enemy_crab"), Title(KillSpecificEnemy, "enemy_crab"));
        Assert.Equal("Defeat " + Translate("Enemy.enemy_crab_boss"), Title(KillSpecificEnemy, "enemy_crab_boss"));
        Assert.Equal("Shake the palms", Title(UseRarestPoi, "poi_palm"));
        // The 2 is the Count that the Objective helper gives.
        Assert.Equal("Finish within 2 seconds", Title(Run, ""));
        // A title that contains "!Base." fails the test. Types that may name an enemy are asked
        // with a common one and with a boss, because the two are worded differently, as the first
        // two titles show.
        Assert.All(
            Enum.GetValues<ObjectiveType>().Except([MakeItNaked, MisterFister, ManualObjective, UseSpecificPoi, UseRarestPoi]),
            type => Assert.DoesNotContain("!Base.", Title(type, "enemy_crab") + Title(type, "enemy_crab_boss")));

        string Title(ObjectiveType type, string target) => Objectives.GetObjectiveTitle(Objective(type, target));

        string Translate(string key) => Game.Get<LocalizationService>().GetTranslation(key);
    }

    [Fact]
    public void WhatCannotBeDoneWithoutAKeyIsNamedWithItAtTheExit()
    {
        var key = Balancing.GetItem("item_MATERIAL_RustyKey");
        var backpack = Game.Models.Get<InventoryModel>();
        // The sample player may own the key already, so it is taken away first; otherwise the
        // first check would depend on the account.
        backpack.Items.RemoveAll(stack => stack.ItemDefinition == key);
        Begin(Objective(UseAdditionalUniquePoi, "poi_lockedChest"));
        Assert.Contains("Rusty Key", NameGoal());

        backpack.Items.Add(new() { ItemDefinition = key, Count = 1 });
        Assert.DoesNotContain("Rusty Key", NameGoal());

        // The goal is named anew at each call, so the same objective loses the hint as soon as the
        // key lies in the backpack.
        string NameGoal() => Objectives.NameOpenGoals(Game.Get<PoiService>())[0];
    }

    /// <summary>The deeds that decide about the star, and whether they win or cost it.</summary>
    private static (string Deeds, bool Wins) MeaningOf(ObjectiveType type) => type switch
    {
        KillAll or KillSpecificEnemy or KillRarestEnemy => ("crab crab", true),
        UseSpecificPoi or UseRarestPoi or UseAdditionalUniquePoi => ("palm palm", true),
        FindAllItems => ("loot", true),
        GainKnowledge => ("study", true),
        Learn => ("learn learnMuch", true),
        Help => ("meet", true),
        ManualObjective => ("declare", true),
        NoHealthLoss => ("hurt", false),
        NoEating => ("eat", false),
        NoEquipmentBreaks => ("break", false),
        Run => ("second second second", false),
        PetFinish => ("losePet", false),
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, "What does its text ask of the player?"),
    };

    /// <summary>
    /// Evaluated when the assertion walks through it, so it shows the statuses of that moment.
    /// </summary>
    private IEnumerable<ObjectiveStatus> Statuses() => Objectives.GetAllObjectives().Select(objective => objective.Status);

    /// <summary>
    /// Builds an objective that is open and has its handler, but gets its Index only in Begin.
    /// Count is 2 whatever the type; for Run it means that two seconds pass and a third fails.
    /// </summary>
    private StageObjective Objective(ObjectiveType type, string target = "") => new()
    {
        Type = type,
        Count = 2,
        TargetDefinitionType = target,
        Enabled = true,
        Status = Available,
        Handler = type == ManualObjective
            ? new ManualObjectiveHandler(Game.Broker, Game.Models)
            : StageModelBuilder.GetObjectiveHandler(type, _stage, Game.Broker, Game.Models, Game.Get<UpdateManager>()),
    };

    /// <summary>
    /// Loads the stage with these objectives and starts them. The position in the list becomes the
    /// Index by which progress, completion and manual events name an objective. Without arguments
    /// the list is empty, which BeginStory relies on.
    /// </summary>
    private void Begin(params List<StageObjective> objectives)
    {
        objectives.ForEach(objective => objective.Index = objectives.IndexOf(objective));
        _stage.Objectives = objectives;
        Game.Broker.Pub(new StageLoadRequest(_stage, _stage.Definition));
        Objectives.StartObjectives();
    }

    /// <summary>
    /// Starts objectives that come from components in the scene: the stage is loaded with an empty
    /// list, and the loader on the root stands above one child per type. The marks are returned in
    /// the order of the types.
    /// </summary>
    private (GameObject Root, List<GameObject> Marks) BeginStory(params ObjectiveType[] types)
    {
        Begin();
        var root = new GameObject("Objectives");
        // ToList is needed because Select is lazy: without it the children would not exist yet
        // when the loader is added and the dependencies are resolved.
        var marks = types.Select(type =>
        {
            var source = new GameObject($"{type}").AddComponent<StoryStageObjective>();
            source.Transform.SetParent(root.Transform);
            source.Objective.Type = type;
            return source.Hightlight = new GameObject("Mark");
        }).ToList();
        root.AddComponent<StoryStageObjectiveLoader>();
        Game.Get<InstantiationService>().ResolveComponentDependencies(root);
        // Begin's own start met an empty list, so the objectives from the scene need this one.
        Objectives.StartObjectives();
        return (root, marks);
    }

    private void Do(string deeds)
    {
        // Removing empty entries lets "" mean that nothing is done; a plain split would yield one
        // empty word, and ActionOf would throw.
        foreach (string deed in deeds.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            ActionOf(deed)();
    }

    /// <summary>
    /// Turns a word into an action that Do runs at once. "wear" leaves a durability of 1 and
    /// "break" one of 0. The learning deeds join two delegates, so the experience has risen by the
    /// time the character is published. "losePet" sends no message at all and only changes the pet.
    /// </summary>
    private Action ActionOf(string deed) => deed switch
    {
        "crab" or "boar" => Tell(new EnemyKilledEvent(Balancing.GetEnemy($"enemy_{deed}"))),
        "calledBoar" => Tell(new EnemyKilledEvent(Balancing.GetEnemy("enemy_boar"), WasCalled: true)),
        "palm" or "stone" => Tell(new PoiUsedEvent(Balancing.GetPoi($"poi_{deed}"))),
        "loot" => Tell(new ItemLootEvent(Item(ItemDefinition.ItemCategory.Food))),
        "eat" => Tell(new ItemUsedEvent(Item(ItemDefinition.ItemCategory.Food))),
        "bandage" => Tell(new ItemUsedEvent(Item(ItemDefinition.ItemCategory.Consumable))),
        "study" => Tell(new KnowledgePointUsedEvent(_stage.KnowledgePoint!)),
        "hurt" => Tell(new PlayerReceivedDamageEvent()),
        "wear" or "break" => Tell(new Proto.ItemChange { item = new Proto.Item { durability = deed == "wear" ? 1 : 0 } }),
        "meet" => Tell(new CoopPartnerPickupEvent()),
        "mourn" => Tell(new CoopPartnerDeathEvent()),
        "learn" or "learnMuch" => (() => _map.Character.CurrentExperience += deed == "learn" ? 1 : 500) + Tell(_map.Character),
        "second" => PassSecond,
        "declare" => Tell(new ManualObjectiveCompleteEvent(0)),
        "losePet" => () => _map.Character.EquippedPet!.Alive = false,
        _ => throw new ArgumentException(deed),
    };

    /// <summary>
    /// Steps the game until a probe on the once-per-second tick has fired, so the second is one of
    /// game time and not of the test's own clock.
    /// </summary>
    private void PassSecond()
    {
        bool hasPassed = false;
        Game.Get<UpdateManager>().Subscribe(_ => hasPassed = true, TriggerType.OncePerSecondGameTime);
        Game.StepUntil(() => hasPassed);
    }

    /// <summary>
    /// The message is built now and sent when the action runs. T is inferred from the argument, so
    /// it goes out under its own type.
    /// </summary>
    private Action Tell<T>(T message) => () => Game.Broker.Pub(message);

    /// <summary>
    /// Throws if the sample player carries nothing of the category, so "loot", "eat" and "bandage"
    /// depend on what the account holds.
    /// </summary>
    private InventoryItemModel Item(ItemDefinition.ItemCategory category) =>
        Game.Models.Get<InventoryModel>().Items.First(item => item.ItemDefinition.Category == category);
}
