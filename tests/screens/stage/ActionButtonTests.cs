/*
 * Checks when a place in a stage offers its action button, where the button stands, what a press
 * does and who is told of it. Tests put a place into the scene, walk the player into its range and
 * then look for the buttons or click them. A substitute for the service behind the places can
 * refuse or fail on demand, and a substitute level supplies a simple cave as sub-stage. The button
 * view is opened in the constructor, after the player has been added.
 */
using ORV.ActionButton;
using ORV.ActionButton.Implementation;
using ORV.Msgs.Ui;
using ORV.SceneStates;
using ORV.StageGenerator;
using static ORV.Flow.Flow_MessageBrokerListener;
using static ORV.Tests.Screens.StageSteps;

namespace ORV.Tests.Screens;

/// <summary>When a place shows its button, and what a press does.</summary>
public sealed class ActionButtonTests : IDisposable
{
    private readonly TestGame _game;
    private readonly Transform _player;
    private readonly FakePoiService _pois;

    public ActionButtonTests()
    {
        // The substitutes are bound before the configuration is loaded, and the cast below depends
        // on that binding.
        _game = new TestGame(container =>
        {
            container.Bind<PoiService>().To<FakePoiService>();
            container.Bind<LevelState>().To<LevelWithCave>();
        }).LoadConfiguration();
        _pois = (FakePoiService)_game.Get<PoiService>();
        _player = _game.AddPlayer();
        OpenView();
    }

    /// <summary>
    /// Searches the scenes on each use, so the list is a snapshot; after a walk or a click it has
    /// to be asked for again.
    /// </summary>
    private List<UiSubviewActionbutton> Buttons => _game.World.Scenes.FindComponents<UiSubviewActionbutton>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EachPlaceInRangeHasItsOwnButtonOverIt()
    {
        List<string> used = [];
        _game.Place(new GenericActionButtonLocation(), x: -2).Actions.AddListener(() => used.Add("west"));
        _game.Place(new GenericActionButtonLocation(), x: 2).Actions.AddListener(() => used.Add("east"));
        _game.Place(new GenericActionButtonLocation(), x: 8);

        _game.Walk(_player, 0);
        Assert.Equal(2, Buttons.Count);
        // The two buttons stand 120 to the left and right of the middle of the screen at 960, for
        // places two units to either side. The place at 8 is out of range.
        AssertNear(new(840, 648), Buttons[0].Transform.Position.XY);
        AssertNear(new(1080, 648), Buttons[1].Transform.Position.XY);
        _game.Click(Buttons[1]);
        Assert.Equal(["east"], used);
        _game.AssertFramesAllocateNothing();

        // At -3 the western place is one unit away and the eastern one five, so just the first
        // keeps its button.
        _game.Walk(_player, -3);
        Assert.Single(Buttons);
    }

    /// <summary>
    /// Without an offset the button would cover the player in the middle of the screen. The last
    /// row is the hardest, as player and place coincide and give no direction in which to move
    /// aside.
    /// </summary>
    [Theory]
    [InlineData(0, -1.8f)]
    [InlineData(0.3f, -1.5f)]
    [InlineData(0, 0)]
    public void TheButtonSwingsAsideForThePlayer(float x, float z)
    {
        _game.Place(new GenericActionButtonLocation { ButtonOffset = Vector3.Zero }, x, z);
        _game.Walk(_player, 0);

        Assert.False(((RectTransform)Assert.Single(Buttons).Transform).ScreenRect.Contains(_game.World.ScreenSize / 2));
    }

    [Fact]
    public void TheButtonOfAThingAtTheTopLeavesTheCountersFree()
    {
        _game.Place(new GenericActionButtonLocation { ButtonOffset = new(0, 20, 20) });
        _game.Walk(_player, 0);

        // The offset would carry the button far off the top. It is held at the edge instead, with
        // its upper side at 976 or lower, which leaves 104 for the counters.
        Assert.InRange(((RectTransform)Assert.Single(Buttons).Transform).ScreenRect.YMax, 900, 1080 - 104);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(9, 0)]
    public void WhileItsButtonShowsAThingIsPartOfIt(float playerX, int expected)
    {
        int uses = 0;
        var place = _game.Place(new GenericActionButtonLocation());
        place.Actions.AddListener(() => uses++);
        var thing = new GameObject("Thing") { Layer = Layers.IndexOf("CustomInteractionPoint") };
        // The thing is placed relative to its parent, so it sits right at the place, and its
        // collider can take the tap instead of the button.
        thing.Transform.SetParent(place.Transform, keepWorldPlacement: false);
        thing.AddComponent<BoxCollider>();
        _game.Walk(_player, playerX);

        // Two taps at different spots but one expected use: a tap on the thing counts, and not
        // simply a tap anywhere. With the player at 9 there is no button, so neither counts.
        _game.TapAt(_game.World.ScreenSize / 2 + new Vector2(20, -20));
        _game.TapAt(_game.World.ScreenSize / 2 + new Vector2(0, -90));

        Assert.Equal(expected, uses);
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void ThePressOrTheReleaseCounts(bool downMeansClick, int usesAtThePress)
    {
        int uses = 0;
        _game.Place(new GenericActionButtonLocation { MouseDownMeansClick = downMeansClick }).Actions.AddListener(() => uses++);
        _game.Walk(_player, 0);

        // The tap is spread over frames: the first step handles the press and the second the
        // release. The total stays at one in both rows, so a button that acts on the press ignores
        // the release.
        _game.World.Input.Tap(Buttons[0].Icon.Transform.Position.XY);
        _game.Step();
        Assert.Equal(usesAtThePress, uses);
        _game.Step();
        Assert.Equal(1, uses);
    }

    [Theory]
    [InlineData(0.2f, 1)]
    [InlineData(0.5f, 0)]
    public void AClickWhereTheButtonWasAMomentAgoCounts(float secondsLater, int expected)
    {
        int uses = 0;
        _game.Place(new GenericActionButtonLocation()).Actions.AddListener(() => uses++);
        _game.Walk(_player, 0);
        // The position is kept before the camera moves, since the button then follows its place to
        // another spot on the screen.
        var aim = Buttons[0].Transform.Position.XY;

        _game.World.Rendering.MainCamera!.Transform.Position += new Vector3(4, 0, 0);
        _game.Step();
        // The old spot is still good after 0.2 s and no longer after 0.5 s.
        _game.Step(seconds: secondsLater);
        _game.TapAt(aim);

        Assert.Equal(expected, uses);
    }

    /// <summary>
    /// The pet's collider has no tag, so a place that wants the player ignores it, while an empty
    /// tag lets any collider in.
    /// </summary>
    [Theory]
    [InlineData("Player", 0)]
    [InlineData("", 1)]
    public void APetCountsOnlyWhereEveryColliderDoes(string tag, int buttons)
    {
        _game.Place(new GenericActionButtonLocation { TargetColliderTag = tag }, x: 5);

        _game.Walk(new GameObject("Pet").AddComponent<SphereCollider>().Transform, 5);

        Assert.Equal(buttons, Buttons.Count);
    }

    [Fact]
    public void TheButtonIsThereWhicheverComesLast()
    {
        // Without the view the places still have to register. The first one appears around a
        // player who is already standing there.
        _game.Get<UiService>().Unload(ScreenType.ActionButtons);
        _game.Walk(_player, 0);
        _game.Place(new GenericActionButtonLocation());
        _game.Step(seconds: 0.05f);
        var late = new GameObject("Late");
        late.AddComponent<SphereCollider>().IsTrigger = true;
        late.AddComponent<PickUpCoopPartnerActionButtonLocation>();
        _game.Models.Get<StageModel>().CoopPartnerModel = new CoopPartnerModel();
        // The second place gets its dependencies a few frames after its collider, so it has
        // already met the player before it can register.
        _game.Step(3);
        _game.Get<InstantiationService>().ResolveComponentDependencies(late);

        // The view comes last and must build buttons for what the manager has kept, not just for
        // places that register from now on.
        OpenView();

        Assert.Equal(2, Buttons.Count);
        Assert.Equal(2, _game.Get<ActionButtonManager>().GetRegisteredButtons().Count);
    }

    [Fact]
    public void APlaceThatIsSwitchedOffOrDestroyedTakesItsButtonAlong()
    {
        var first = _game.Place(new GenericActionButtonLocation());
        var second = _game.Place(new GenericActionButtonLocation());
        _game.Walk(_player, 0);

        // One place is switched off and the other destroyed. Both buttons have to go at once, as
        // no step lies between this and the check.
        first.IsEnabled = false;
        second.GameObject.DestroyNow();
        Assert.Empty(Buttons);

        // Walking out and in again would bring back the button of a place that still listened for
        // the player.
        _game.Walk(_player, 9);
        _game.Walk(_player, 0);
        Assert.Empty(Buttons);
    }

    [Fact]
    public void APlaceChangesItsLookWithEachUseUntilItIsExhausted()
    {
        var removals = _game.Record<MinimapService.RemoveMarkerEvent>();
        var bush = PlaceBush(load: 4);
        // The index is the number of uses left. From a load of 4, the first click leaves 3 and
        // shows Full, the second leaves 2 and shows Half, the third leaves 1, where null keeps the
        // look, and the fourth leaves 0 and shows Bare.
        bush.ActionButtonBehaviour.VisualsForUsageStatus = [new("Bare"), null, new("Half"), new("Full")];
        bush.ActionButtonBehaviour.TriggerParticle = new GameObject("Leaves");
        _game.Walk(_player, 0);

        List<string> looks = [];
        // Runs until the button is gone; the limit of nine looks stops the loop if it never goes.
        // The marker may be removed by the last use alone, so it is checked before each click.
        while (Buttons is [var button] && looks.Count < 9)
        {
            Assert.Empty(removals);
            _game.Click(button);
            // Single also proves that the previous look was taken away before the new one was
            // added.
            looks.Add(Assert.Single(bush.Transform.Children.ToArray()).Name);
        }

        Assert.Equal(["Full(Clone)", "Half(Clone)", "Half(Clone)", "Bare(Clone)"], looks);
        Assert.Same(bush.GameObject, Assert.Single(removals).PoiParent);
        Assert.Equal(new Vector3(0, 0.5f, 0), GameObject.Find("Leaves(Clone)")!.Transform.Position);
        _game.Walk(_player, 9);
        _game.Walk(_player, 0);
        Assert.Empty(Buttons);
    }

    [Fact]
    public void CopiesOfATemplateDoNotShareTheirUses()
    {
        var template = new GameObject("Bush").AddComponent<LootItemActionButtonLocation>();
        var (first, second) = (template.Instantiate(), template.Instantiate());

        // Emptying one copy must leave the other usable, which fails if both hold the same
        // behaviour object.
        first.EncounterDefinition = new PointOfInterestModel { Load = 0, Definition = new() };

        Assert.True(second.ActionButtonBehaviour.HasUsagesLeft());
    }

    /// <summary>
    /// Each row makes the service fail at another point. A refusal is an ordinary answer and logs
    /// nothing, while an exception in the check or in the use is logged once. The press is told in
    /// each row, the success just when the use went through.
    /// </summary>
    [Theory]
    [InlineData("nothing", "click success", 0)]
    [InlineData("refusal", "click", 0)]
    [InlineData("check", "click", 1)]
    [InlineData("use", "click", 1)]
    public void ScriptsHearOfEveryPressAndOfThoseThatSucceed(string trouble, string heard, int errors)
    {
        var bush = PlaceBush(load: 2);
        (bush.FlowClickEventName, bush.FlowSuccessfulClickEventName) = ("click", "success");
        _pois.Trouble = trouble;
        _game.Walk(_player, 0);
        var messages = _game.Record<FlowBrokerMessage>();

        _game.Click(Buttons[0]);

        Assert.Equal(heard, string.Join(' ', messages.Select(message => message.MessageTypeName)));
        Assert.All(messages.Skip(1), success => Assert.Same(bush.GameObject, success.MessageData));
        Assert.Equal(errors, _game.TakeErrors().Count);
        // The button survives in each row: a successful use lowers the load from 2 to 1, and a
        // failed one does not touch it.
        Assert.Single(Buttons);
    }

    [Fact]
    public void ScriptsAreHandedTheButtonWhenItComesAndGoes()
    {
        var messages = _game.Record<FlowBrokerMessage>();
        _game.Place(new GenericActionButtonLocation { FlowShowEventName = "shown", FlowHideEventName = "hidden" });

        _game.Walk(_player, 0);
        // Kept while the button is there, because the message about its hiding has to carry the
        // same object.
        var button = Buttons[0].GameObject;
        _game.Walk(_player, 9);

        Assert.Equal([new("shown", button), new("hidden", button)], messages);
    }

    [Theory]
    [InlineData(PoiUnusableReason.QuestItemMissing, "I need to find this first: Pickaxe")]
    [InlineData(PoiUnusableReason.NeedToCraft, "I need to craft this first: Pickaxe")]
    [InlineData(PoiUnusableReason.NeedCraftingRecipe, "I need the recipe for this first: Pickaxe")]
    [InlineData(PoiUnusableReason.NeedToRepair, "I need to repair this first: Pickaxe")]
    [InlineData(PoiUnusableReason.NeedToCraftOrRepair, "I need to repair or replace this first: Pickaxe")]
    public void ThePlayerSaysWhatIsMissing(PoiUnusableReason reason, string words)
    {
        _game.Broker.Pub(new PoiEventNotUsable(reason, new() { RequiredItems = ["item_MATERIAL_Pickaxe"] }));
        _game.Step(2);

        Assert.Equal(words, _game.Get<UiService>().GetLoadedBaseView<TooltipView>(ScreenType.Tooltip)!.Title.Value);
    }

    [Fact]
    public void ThePlayerRemarksOnTheFirstUseOnly()
    {
        PlaceBush(load: 3).UsageSpeechBubble = "Minimap.Find";
        _game.Walk(_player, 0);

        _game.Click(Buttons[0]);
        Assert.True(_game.Get<UiService>().IsVisible(ScreenType.Tooltip));
        // Long enough for the remark to vanish, so that a visible tooltip after the second click
        // could only be a new one.
        _game.Step(130);
        _game.Click(Buttons[0]);
        Assert.False(_game.Get<UiService>().IsVisible(ScreenType.Tooltip));
    }

    [Fact]
    public void AnEmptyKnowledgePointOrChestOffersNothing()
    {
        IEncounterDefinitionReceiver<KnowledgePointModel> stone = _game.Place(new UseKnowledgepointActionButtonLocation());
        IEncounterDefinitionReceiver<StageLootModel> chest = _game.Place(new StageLootActionButtonLocation());
        stone.EncounterDefinition = new() { Load = 0, RegionDefinition = new() };
        // The variable and the chest share this object, so lowering its load below empties the
        // chest itself.
        var loot = chest.EncounterDefinition = new() { Load = 1 };
        _game.Walk(_player, 0);

        // Single shows that the stone, with nothing left, offers no button beside that of the
        // chest.
        _game.Click(Assert.Single(Buttons));
        // The substitute service just remembers the chest, so the test empties it and announces
        // the change itself.
        loot.Load = 0;
        _game.Broker.Pub(new UiViewUpdate<UiDataActionbutton>(_pois.OpenedChest!.GetData()));

        Assert.Empty(Buttons);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APartnerIsOfferedUntilPickedUp(bool isTraderUnlocked)
    {
        var partner = _game.Models.Get<StageModel>().CoopPartnerModel = new CoopPartnerModel();
        if (isTraderUnlocked)
            _game.Models.Get<CharacterModel>().UnlockedFeatures["trader"] = 1;
        var (stranger, companion) = (new Sprite(Texture.White), new Sprite(Texture.White));
        _game.Place(new PickUpCoopPartnerActionButtonLocation { Icon = stranger, DarerirIcon = companion });
        _game.Walk(_player, 0);
        // The plain icon belongs to the case with the trader unlocked, the other one to the case
        // without.
        Assert.Same(isTraderUnlocked ? stranger : companion, Assert.Single(Buttons).Icon.Sprite);

        partner.CoopPartnerStatus = CoopPartnerModel.CoopStatus.Discovered;
        // The new status alone is not announced; this event makes the place look at it again.
        _game.Broker.Pub(new UiEvent<CoopPickUpView>(null!));

        Assert.Empty(Buttons);
    }

    [Fact]
    public void ADoorTakesThePlayerIntoItsSubStage()
    {
        _game.Place(new EnterSubStageActionButtonLocation { SubStageIndex = 2, SubStageSpawnPosition = new(30, 1, 4) });
        _game.Walk(_player, 0);

        _game.Click(Buttons[0]);

        Assert.Equal("Cave 2", _player.Parent?.Name);
        // The cave lies at (1, 1, 1), so a spawn point taken as local would put the player at (31,
        // 2, 5). The expected value shows that it is a world position.
        Assert.Equal(new Vector3(30, 1, 4), _player.Position);
    }

    private void OpenView() => _game.Open<ActionButtonView>(ScreenType.ActionButtons);

    private LootItemActionButtonLocation PlaceBush(int load) =>
        _game.Place(new LootItemActionButtonLocation { EncounterDefinition = new() { Load = load, Definition = new() } });

    private sealed class FakePoiService : PoiService
    {
        public string Trouble { get; set; } = "";

        public StageLootActionButtonLocation? OpenedChest { get; private set; }

        /// <summary>
        /// Read on each call, so a test can set the trouble after the places have been made.
        /// </summary>
        public override bool CanUsePoi(PointOfInterestModel? poi) =>
            Trouble == "check" ? throw new InvalidOperationException() : Trouble != "refusal";

        public override List<InventoryItemModel> UsePoi(PointOfInterestModel? poi, bool showChestReward)
        {
            // The exception is thrown before the new load is stored, so a failed use costs
            // nothing.
            poi!.Load -= Trouble == "use" ? throw new InvalidOperationException() : 1;
            return [];
        }

        public override void UseStageLoot(StageLootActionButtonLocation location) => OpenedChest = location;
    }

    private sealed class LevelWithCave(GameStateServices services)
        : LevelState(services, null!, null!, null!, null!, null!, null!, null!)
    {
        /// <summary>
        /// Makes a new object on each call, named after the index and away from the origin, so that
        /// local and world positions differ.
        /// </summary>
        public override GameObject ActivateSubStage(int index) => new($"Cave {index}") { Transform = { Position = Vector3.One } };
    }
}
