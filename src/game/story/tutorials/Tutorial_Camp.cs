using ORV.ActionButton.Implementation;
using static ORV.Flow.NameKind;

namespace ORV.Flow;

/// <summary>The first visit to the camp: gather, make a rod, fish, build a fire, cook, eat and set out.</summary>
public sealed class Tutorial_Camp : GuidedTour
{
    private const int Casts = 3;

    /// <summary>A server that refuses more often has another reason than a moment's trouble.</summary>
    private const int MostTries = 3;

    /// <summary>In frames: the experience has to fly to its bar first.</summary>
    private const int LongestWaitForLevel = 300;

    /// <summary>The six works before the meal make it welcome, and are too few to slow her down.</summary>
    private const float HungerFromWork = 10;

    private static readonly Vector3 OverTheExit = new(48.741f, 2, 30);

    /// <summary>Shares of the screen: the parrot on the right, and his bubble beside or above him.</summary>
    private static readonly Vector2 RightHandSide = new(0.88f, 0.22f), LeftOfHim = new(0.56f, 0.13f), AboveHim = new(0.8f, 0.77f);

    /// <summary>At the branches, the liana, the workbench, the pool, the stones and the fireplace.</summary>
    public GameObject? ClickHint001, ClickHint002, ClickHint003, ClickHint004, ClickHint005, ClickHint006;

    /// <summary>At the workbench, the pool, the fireplace and the exit.</summary>
    public GameObject? DidaruraPosition1, DidaruraPosition2, DidaruraPosition3, Didarura_Position_4;

    public GameObject? TutorialTriggerWall1, TutorialTriggerWall2, TutorialTriggerWall3, TutorialTriggerWall4;
    public GameObject? TutorialTriggerWall5, TutorialTriggerWall6, TutorialTriggerWall7, TutorialTriggerWall8;
    public Texture DidaruraIdeaImage = null!;
    public Texture DidaruraSuspiciousImage = null!;

    private readonly FlowTimer _nextLookAtBuilding = new();

    private GameObject? _player, _parrot, _backpackButton, _building, _buildingButtons;
    private GameObject? _branches, _liana, _workbench, _pool, _stones, _fireplace, _wayOut;
    private GameObject? _yardWall, _wallAfterBranches;
    private GameObject?[] _wallsBeforeBranches = [], _exitWalls = [], _hiddenBuildings = [];

    protected override void Wire()
    {
        FindTheCamp();
        WhenStageLoaded(Arrive);
        SendBack("SpeechDidarura.CampStep002a_Collider1", DidaruraIdeaImage, TutorialTriggerWall1, TutorialTriggerWall2);
        SendBack("SpeechDidarura.CampStep002b_GetLiana", DidaruraSuspiciousImage, TutorialTriggerWall3, TutorialTriggerWall4);
        SendBack("SpeechDidarura.CampStep003a_GetFish", DidaruraSuspiciousImage, TutorialTriggerWall5, TutorialTriggerWall6);
        SendBack("SpeechDidarura.CampStep004a_MakeFire", DidaruraSuspiciousImage, TutorialTriggerWall7, TutorialTriggerWall8);
    }

    private void FindTheCamp()
    {
        ClickHint001 ??= Named("ClickHint001");
        ClickHint006 ??= Named("ClickHint006");
        (_parrot, _wayOut) = (Named("TutorialDidarura"), Named("ClickHint007"));
        (_branches, _liana, _stones) = (Named("poi_branch"), Named("poi_liana"), Named("poi_stone"));
        _pool = Named("poi_smallfishingspot");
        (_workbench, _fireplace) = (Named("building_t1_workbench"), Named("building_t1_campfire"));
        (_yardWall, _wallAfterBranches) = (Named("BlockingWall"), Named("Trigger3"));
        _wallsBeforeBranches = [Named("Trigger2"), Named("Trigger1")];
        _exitWalls = [Named("BlockingWall3"), Named("BlockingWall2")];
        _hiddenBuildings = [Named("PaymentBuilding"), Named("InboxBuilding"), Named("BuildingQuestlog")];
    }

    /// <summary>A wall never interrupts the parrot: the beat that waits for his words would wait for ever.</summary>
    private void SendBack([Names(TextKey)] string words, Texture portrait, params GameObject?[] walls)
    {
        foreach (var wall in walls)
        {
            WhenPlayerEnters(wall, async () =>
            {
                if (!Game.UiService.IsVisible(ScreenType.CharacterDialog))
                    await Say(words, portrait);
            });
        }
    }

    // Arrival

    private async FlowRun Arrive()
    {
        if (Flow_CheckStoryProgress.In(StoryPoints.AfterCamp))
        {
            Destroy([_yardWall, .. _exitWalls, _parrot]);
        }
        else
        {
            Start(ShowRound);
            Start(HideSlotsForSale);
            Start(LimitProfile);
            Start(HideHudBars);
            Track("Tutorial Camp: Entering Camp");
            Start(async () => Withhold(await Need("HudQuest")));
        }

        Flow_SetHunger.In(enabled: false, setHunger: 0);
    }

    private async FlowRun ShowRound()
    {
        // Without his lesson the parrot has no more business here than the walls.
        PutUp([_yardWall, .. _exitWalls, .. _wallsBeforeBranches, _parrot]);
        if (!KnowsFishing)
            throw new DeadEndException("she has not learnt to fish.");

        Withhold(await Need("HudMap", timeOut: 5));
        _player = await Need("PlayerCharacter", timeOut: 5);
        Withhold(_hiddenBuildings);
        await Need("TutorialDidarura", timeOut: 5);
        await Need("TutorialPOIBranch", timeOut: 1);
        await Need("TutorialPOILiana", timeOut: 1);
        await Need("TutorialPOIStone", timeOut: 1);
        Log.Info("_________refs found_________");
        await Greet();
        foreach (var work in (Func<FlowRun>[])[GatherBranches, GatherLiana, MakeRod, Fish, GatherStones, BuildFire])
        {
            await work();
            Flow_SetHunger.In(enabled: false, Game.ModelCache.Get<CharacterModel>().Hunger.Current + HungerFromWork);
        }

        await Cook();
        await Eat();
        await SetOut();
    }

    private async FlowRun Greet()
    {
        Flow_EnableOrDisableTriggerCollider.Disable(this, [_fireplace, _workbench, _pool, _stones, _branches, _liana]);
        await CelebrateLevel();
        TalkToPlayer();
        await Say("SpeechDidarura.CampStep001_NewHome", DidaruraIdeaImage);

        // On his usual side he would sit on the branches.
        PointAtWorld(PositionOf(ClickHint001));
        await Say("SpeechDidarura.CampStep002_GetBranch", DidaruraSuspiciousImage,
            characterAt: RightHandSide, bubbleAt: LeftOfHim, mirror: true);
    }

    private async FlowRun HideSlotsForSale()
    {
        await Watch(ScreenType.Inventory).Opened;
        Withhold(Named("inventory_buy_slots"));
    }

    private async FlowRun HideHudBars()
    {
        await Need("HudWater", timeOut: 2);
        await Need("HudPremium", timeOut: 2);
        var moreGems = await Need("PremiumPlusButton", timeOut: 2);
        var moreWater = await Need("WaterPlusButton", timeOut: 2);
        var buffs = await Need("HudBuffBar", timeOut: 2);
        var hunger = await Need("HudHungerContainer");
        Withhold(moreGems, moreWater, hunger, buffs);
    }

    // The rod

    private async FlowRun GatherBranches()
    {
        var gathering = GatherForGood(_branches, () => Gather(
            ClickHint001, "TutorialBranchButtonShow", "TutorialBranchButtonHide", "TutorialBranchButtonClick"));
        Track("Tutorial Camp - Didarura Introduction finished");
        await gathering;

        Track("Tutorial Camp - Branches collected");
        Flow_EnableOrDisableTriggerCollider.Enable(this, _liana, _wallAfterBranches);
        ControlsOn();
        TakeDown(_wallsBeforeBranches);
    }

    private async FlowRun GatherLiana()
    {
        PointAtWorld(PositionOf(ClickHint002));
        await Instruct("SpeechDidarura.CampStep003_GetLiana");
        await GatherForGood(_liana, () => Gather(
            ClickHint002, "TutorialLianaButtonShow", "TutorialLianaButtonHide", "TutorialLianaButtonClick"));

        PointAtWorld(PositionOf(ClickHint003));
        FlyTo(DidaruraPosition1);
        TalkToPlayer();
        var praise = Instruct("SpeechDidarura.CampStep004_GreatN");
        Track("Tutorial Camp - Liana collected");
        ControlsOn();
        Flow_EnableOrDisableTriggerCollider.Enable(this, _workbench);
        await praise;
    }

    private async FlowRun MakeRod()
    {
        await ComeTo(ClickHint003, "crafting_button", timeOut: 10, step: "Tutorial Camp - Workbench Building hud open");
        await Open(ScreenType.WorkbenchCraftingView, await Need("BuildCraftingButton", timeOut: 10));
        Track("Tutorial Camp - Workbench crafting view open");

        LeadToRecipe(await Need("RecipesList", timeOut: 10), "recipe_Workbench_FishingRod");
        await Watch(ScreenType.ItemDetailPopup).Opened;
        Track("Tutorial Camp - Workbench item detail popup open");
        LeadTo(await Need("ItemDetailPopupBtnMain", timeOut: 10));
        await Watch(ScreenType.CraftResult).Opened;
        Track("Tutorial Camp - Workbench item detail popup open");
        await Close(ScreenType.CraftResult, "CraftResultCollectButton", timeOut: 10);
        Track("Tutorial Camp - Fishing rod crafted");
        Flow_EnableOrDisableTriggerCollider.Enable(this, _pool);

        await Close(ScreenType.WorkbenchCraftingView, "CraftingRecipesViewCloseButton", timeOut: 10, isFree: true);
        FlyTo(DidaruraPosition2);
        HidePointer();
        Track("Tutorial Camp - Closed workbench crafting view");
    }

    // The meal

    private async FlowRun Fish()
    {
        PointAtWorld(PositionOf(ClickHint004));
        await Instruct("SpeechDidarura.CampStep005_GoodJobN");
        await Gather(
            ClickHint004, "TutorialSmallFishingspotButtonShow", "TutorialSmallFishingspotButtonHide",
            "TutorialSmallFishingspotButtonClick", Casts, _pool);

        ControlsOn();
        PointAtWorld(PositionOf(ClickHint005));
        var praise = Instruct("SpeechDidarura.CampStep006_NiceN");
        _ = OpenYard();
        Track("Tutorial Camp - Player caught a fish");
        await praise;
    }

    /// <summary>The backpack goes until the meal is cooked, so that the catch is not eaten raw.</summary>
    private async FlowRun OpenYard()
    {
        _backpackButton = await Need("HudBackpackButton");
        TakeDown(_yardWall);
        Withhold(_backpackButton);
    }

    private async FlowRun GatherStones()
    {
        await PlayerNear(PositionOf(ClickHint005), radius: 2);
        await GatherForGood(_stones, () => Gather(
            ClickHint005, "TutorialStoneButtonShow", "TutorialStoneButtonHide", "TutorialStoneButtonClick",
            advice: "SpeechDidarura.CampStep007_GetStone"));

        ControlsOn();
        HidePointer();
        FlyTo(DidaruraPosition3);
        Track("Tutorial Camp - Stone collected");
        Flow_EnableOrDisableTriggerCollider.Enable(this, _fireplace);
    }

    /// <summary>Whoever has quit after building it finds the fire burning.</summary>
    private async FlowRun BuildFire()
    {
        await ComeTo(ClickHint006, "cooking_button", timeOut: 5);
        if (NeedChild(_buildingButtons, "build_btn") is { ActiveSelf: true } build)
        {
            // What the server refuses is a building site again.
            do
            {
                await Open(ScreenType.BuildPopup, build);
                await Close(ScreenType.BuildPopup, "BuildOrSkillPopupButton", timeOut: 10);
                await HandsDone();

                // Her first fire is to be seen before the next lesson darkens it.
                ControlsOff();
                await Delay(2);
                await Answered();
            }
            while (build.ActiveSelf);
            Track("Tutorial Camp - Fireplace built");
        }

        // On his usual side his words would cover the button that they name.
        HidePointer();
        StopPlayer();
        _ = Say("SpeechDidarura.CampStep007a_SolidFireN", DidaruraSuspiciousImage, closeOnMouseDown: true,
            characterAt: RightHandSide, bubbleAt: AboveHim, mirror: true);
    }

    private async FlowRun Cook()
    {
        await Open(ScreenType.CampfireCraftingView, await Need("BuildCookingButton", timeOut: 10));
        LeadToRecipe(await Need("RecipesList", timeOut: 10), "recipe_Campfire_GrilledFish");
        await Watch(ScreenType.ItemDetailPopup).Opened;

        var cook = await Need("ItemDetailPopupBtnMain", timeOut: 10);
        LeadTo(cook);

        // Without the ingredients the popup switches the button off altogether.
        if (Flow_GetButtonState.In(cook) && cook.RequireComponent<Button>().IsEnabled)
        {
            await Watch(ScreenType.CraftResult).Opened;
            await Close(ScreenType.CraftResult, "CraftResultCollectButton", timeOut: 10);
            Track("Tutorial Camp - Stocking Fish crafted");
            HidePointer();
        }
        else
        {
            await Close(ScreenType.ItemDetailPopup, "StartCraftingPopupExitButton", timeOut: 2);
        }

        await Close(ScreenType.CampfireCraftingView, "CraftingRecipesViewCloseButton", timeOut: 2);
    }

    private async FlowRun Eat()
    {
        GiveBack(_backpackButton);
        await Instruct("SpeechDidarura.CampStep007b_CookedFood");
        LeadTo(_backpackButton);
        await Watch(ScreenType.Inventory).Opened;
        HidePointer();

        LeadToFood(await Need("InventoryGridGroup", timeOut: 30), preferred: "item_FOOD_GrilledFish");
        await Watch(ScreenType.ItemDetailPopup).Opened;
        HidePointer();
        Flow_Didarura_SetTalking.In(_parrot, isTalking: false);
        await Close(ScreenType.ItemDetailPopup, "ItemDetailPopupBtnMain", timeOut: 2);
        HidePointer();
        await Close(ScreenType.Inventory, "InventoryCloseButton", timeOut: 10);
    }

    private async FlowRun SetOut()
    {
        PointAtWorld(PositionOf(_wayOut));
        await Instruct("SpeechDidarura.CampStep008_LetsGoN");
        FlyTo(Didarura_Position_4);
        TakeDown(_exitWalls);
        await PlayerNear(PositionOf(_wayOut), radius: 3);

        PointAtWorld(OverTheExit);
        await Delay(0.8f);
        TurnOff(_parrot);
        Track("Tutorial Camp - Reached Exit");
    }

    // What the beats share

    private FlowOutput Instruct([Names(TextKey)] string words) => Say(words, DidaruraSuspiciousImage);

    private void FlyTo(GameObject? perch) => Flow_Didarura_SetTargetPosition.In(_parrot, PositionOf(perch));

    private void TalkToPlayer()
    {
        Flow_Didarura_SetTalking.In(_parrot, isTalking: true);
        Flow_Didarura_SetLookAt.In(_parrot, _player);
    }

    /// <summary>Holds the player at a place while its button shows, until that has been clicked often enough.</summary>
    /// <param name="source">Once it is empty, that will do: of two clicks at once, only one is heard.</param>
    /// <param name="advice">Words about the button, which is there by then.</param>
    private async FlowRun Gather(
        GameObject? hint, [Names(NameKind.Message)] string show, [Names(NameKind.Message)] string hide,
        [Names(NameKind.Message)] string click, int times = 1, GameObject? source = null, [Names(TextKey)] string? advice = null)
    {
        Flow_MessageBrokerListener button = new();
        _ = FollowButton();
        for (int clicks = 0; clicks < times && !IsEmpty(source); clicks++)
            await Message(click);
        button.Stop();
        await HandsDone();
        await CelebrateLevel();

        async FlowRun FollowButton()
        {
            while (true)
            {
                Hold(at: await Message(show, node: button), hideMask: true);
                if (advice is not null)
                    _ = Say(advice, DidaruraSuspiciousImage, closeOnMouseDown: true);
                advice = null;
                await Message(hide, node: button);
                Release(towards: hint);
            }
        }
    }

    private static bool IsEmpty(GameObject? source) =>
        source.OrNull()?.GetComponent<LootItemActionButtonLocation>()?.ActionButtonBehaviour.HasUsagesLeft() == false;

    /// <summary>Its screen would come up behind the parrot's next words. The bar has yet to count up to it.</summary>
    private async FlowRun CelebrateLevel()
    {
        var (shown, character) = (Game.ModelCache.Get<LevelUpModel>(), Game.ModelCache.Get<CharacterModel>());
        for (int frames = 0; frames < LongestWaitForLevel && IsDue(); frames++)
            await NextFrame();
        await ScreensClosed();

        bool IsDue() => shown.HasLevelUpScreenToShow || shown.CurrentLevelShown < character.Level;
    }

    /// <summary>What the server refuses is gone from the backpack again, and lies where it was, to be gathered anew.</summary>
    private async FlowRun GatherForGood(GameObject? place, Func<FlowRun> gather)
    {
        if (place.OrNull()?.GetComponent<LootItemActionButtonLocation>()?.EncounterDefinition is not { Loot.Count: > 0 } source)
            throw new DeadEndException("there is nothing to gather.");

        var find = CopyOf(source.Loot.Peek());
        string type = find[0].ItemDefinition.Type;
        for (int tries = 0; tries < MostTries; tries++)
        {
            var gathering = gather();
            Flow_EnableOrDisableTriggerCollider.Enable(this, place);
            await gathering;

            // The game shows a find at once, and not each refusal makes it look again.
            Game.MessageBroker.Pub(RequestMapping.characterLoad());
            Game.MessageBroker.Pub(RequestMapping.inventoryList());
            await Answered();
            if (Game.ModelCache.Get<InventoryModel>().Items.Exists(stack => stack.ItemDefinition.Type == type))
                return;

            Flow_EnableOrDisableTriggerCollider.Disable(this, place);
            source.Loot.Enqueue(CopyOf(find));
            source.Load++;
            await Delay(0.1f);
        }

        throw new DeadEndException("the server books nothing of what she gathers.");

        static List<InventoryItemModel> CopyOf(List<InventoryItemModel> stacks) =>
            stacks.ConvertAll(stack => stack.WithCount(stack.Count));
    }

    /// <summary>Until the player stands at a building that offers that button.</summary>
    private async FlowRun ComeTo(GameObject? hint, [Names(ObjectName)] string button, int timeOut, string? step = null)
    {
        PointAtWorld(PositionOf(_building = hint));
        while (true)
        {
            var hud = Watch(ScreenType.BuildingHud);
            await hud.Opened;
            if (step is not null)
                Track(step);
            _buildingButtons = await Need("BuildBuildButton", timeOut);
            for (var offer = NeedChild(_buildingButtons, button); !hud.Closed.IsCompleted; await NextFrame(_nextLookAtBuilding))
            {
                if (offer.ActiveSelf)
                    return;
            }
        }
    }

    /// <summary>By a button of the building that the player came to last, and is led back to after slipping away.</summary>
    private async FlowRun Open(ScreenType screen, GameObject button)
    {
        Flow_ListenToUIOpenClose hud = new();
        _ = FollowButton();
        await Watch(screen).Opened;
        hud.Stop();
        ControlsOn();

        async FlowRun FollowButton()
        {
            while (true)
            {
                if (!button.ActiveInHierarchy)
                    Release(towards: _building);
                await Watch(ScreenType.BuildingHud, hud).Opened;
                if (button.ActiveInHierarchy)
                    Hold(at: button);
                await hud.Closed;
            }
        }
    }

    /// <summary>Leads to a button of an open screen, until that screen has gone.</summary>
    /// <param name="isFree">She may also stay and look around.</param>
    private async FlowRun Close(ScreenType screen, [Names(NameKind.Key)] string button, int timeOut, bool isFree = false)
    {
        // What has been made is there to be admired.
        bool hideMask = isFree || screen == ScreenType.CraftResult;
        PointAt(await Need(button, timeOut), restrict: !isFree, ring: true, hideMask);
        if (Game.UiService.IsVisible(screen))
            await Watch(screen).Closed;
        if (isFree)
            await ScreensClosed();
    }

    /// <param name="hideMask">What her hands do out there is to be seen: the float dips when a fish bites.</param>
    private void Hold(GameObject? at, bool hideMask = false)
    {
        StopPlayer();
        ControlsOff();
        PointAt(at, restrict: true, ring: true, hideMask);
    }

    private void Release(GameObject? towards)
    {
        ControlsOn();
        PointAtWorld(PositionOf(towards));
    }
}

/// <summary>Carries <see cref="Tutorial_Camp"/>.</summary>
public sealed class Tutorial_Camp_Component : FlowHost<Tutorial_Camp>;
