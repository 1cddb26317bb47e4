/*
 * Scripts the first stage as one long story in Play, which awaits its steps in order, so a step
 * begins only when the one before it has returned. SetTheStage must come first, because it finds
 * the player, cameras, parrot, crab and HUD parts that the later steps use without a null check.
 * Shorter runs go on beside the story: pointer loops, the profile watcher, tracking and praise.
 * They are steered through shared fields such as _loopPoiClickHint, _skillTabOn and _exitButton.
 * Barriers wired before the stage loads are put up and taken down by the steps to keep the player
 * near the current lesson.
 */
using static ORV.Flow.Flow_ListenToGameStateChange;

namespace ORV.Flow;

/// <summary>The first stage: waking beside the wreck, a suitcase, a crab, a banana, a lore stone and a skill.</summary>
/// <remarks><see cref="Tutorial_IslandGuards"/> runs beside it. The HUD starts empty and fills part by part.</remarks>
public sealed class Tutorial_Island : GuidedTour
{
    private const float IntroSeconds = 3;
    private const int LongWait = 30;
    private const int ShortWait = 5;

    /// <summary>
    /// A fixed world position, not read from a marker object. ReadLoreStone uses it both to measure
    /// the player's distance and to place the pointer, so it has to be changed by hand if the stone
    /// moves.
    /// </summary>
    private static readonly Vector3 ClickHintKnowledge = new(56.25f, 2.469f, 63.62f);

    public GameObject TutorialCamera = null!;
    public GameObject DidaruraPosition1 = null!;
    public GameObject DidaruraPosition3 = null!;
    public GameObject DidaruraPosition5 = null!;
    /// <summary>
    /// May be left unset: Wire then looks it up by name, and a value that is already there wins.
    /// </summary>
    public GameObject? Didarura_Position_5a;
    public GameObject DidaruraPosition6 = null!;
    public GameObject DidaruraPosition7 = null!;
    public GameObject DidaruraPosition8 = null!;
    public GameObject DidaruraPosition9 = null!;
    public GameObject Hint0 = null!;
    public GameObject Hint1_1 = null!;
    public GameObject Hint1_2 = null!;
    public GameObject Hint2 = null!;
    public GameObject Hint5 = null!;
    public GameObject Hint6 = null!;
    public GameObject Hint7 = null!;
    public GameObject InvisibleWall01 = null!;
    public GameObject InvisibleWall02 = null!;
    public GameObject TriggerBerry = null!;
    public GameObject TriggerSuitcaseTwo = null!;
    public GameObject Tutorial_First_Battle = null!;
    public Texture DidaruraAngryImage = null!;
    public Texture DidaruraIdeaImage = null!;
    public Texture DidaruraSuspiciousImage = null!;

    /// <summary>
    /// Handed to Watch only by KeepProfileTabsAway. OpenSkills watches the same screen without it,
    /// so the two waits are kept apart.
    /// </summary>
    private readonly Flow_ListenToUIOpenClose _earlyProfile = new();
    private readonly Flow_WaitForReferenceFromService _profileParts = new();

    // Each barrier is a wall with the volume in which the parrot scolds, named for where it stands.
    private GameObject?[] _beyondBeach = [];
    /// <summary>
    /// Index 0 is the wall and the last index its volume, as Barrier returns them. OpenSuitcase
    /// relies on that order to remove the volume alone.
    /// </summary>
    private GameObject?[] _beforeCrab = [];
    private GameObject?[] _behindWreck = [];
    private GameObject?[] _behindCrab = [];
    private GameObject?[] _behindBay = [];
    private GameObject?[] _beyondBay = [];
    private GameObject?[] _onTheSpit = [];
    private GameObject?[] _beforeExit = [];

    private GameObject? _beforeSpit;
    private GameObject? _title;
    private GameObject? _indicator;
    private GameObject _player = null!;
    private GameObject _camera = null!;
    private GameObject _parrot = null!;
    private GameObject _crab = null!;
    private GameObject _bananaTree = null!;
    private GameObject _backpack = null!;
    private GameObject _backpackButton = null!;
    private GameObject _profile = null!;
    private GameObject _experience = null!;
    private GameObject _hunger = null!;
    /// <summary>
    /// The exit's button while it is on show, otherwise null. PointAtExit writes it, and LeadOut
    /// reads it to choose between button and place.
    /// </summary>
    private GameObject? _exitButton;
    /// <summary>
    /// OpenSuitcase clears it after the click. PointAtSuitcase reads it only at the head of its
    /// loop, so the round under way still waits for its hide message.
    /// </summary>
    private bool _loopPoiClickHint = true;
    /// <summary>
    /// Set once the lore stone has been clicked. It lets KeepProfileTabsAway leave its loop at the
    /// next opening of the profile.
    /// </summary>
    private bool _skillTabOn;

    protected override void Wire()
    {
        _title = Named("TitleLogo");
        _indicator = Named("IndicatorParticle");
        Didarura_Position_5a ??= Named("Didarura Position 5a");
        _beforeSpit = Named("TriggerSuitcase");
        WireSideAreas();
        // The three runs hang on the same event and go on side by side. Only Play carries the
        // story; the other two return nothing to it.
        WhenStageLoaded(Play);
        WhenStageLoaded(Arrive);
        WhenStageLoaded(KeepProfileTabsAway);
    }

    private void WireSideAreas()
    {
        var (angry, suspicious, idea) = (DidaruraAngryImage, DidaruraSuspiciousImage, DidaruraIdeaImage);
        _beyondBeach = Barrier(InvisibleWall01, "TriggerWait", "SpeechDidarura.NotYetDone", angry);
        _beforeCrab = Barrier(InvisibleWall02, "TriggerWait2", "SpeechDidarura.ComeHereAndGetItemFirst", suspicious);
        _behindWreck = Barrier(Named("InvisWall02a"), "TriggerWait2a", "SpeechDidarura.GetOverHere", angry);
        _behindCrab = Barrier(Named("InvisWall03"), "TriggerWait3", "SpeechDidarura.ComeOtherWay", suspicious);
        _beyondBay = Barrier(Named("InvisWall04"), "TriggerWait4", "SpeechDidarura.StayHealthy", suspicious);
        _behindBay = Barrier(Named("InvisWall04a"), "TriggerWait4a", "SpeechDidarura.GetToTheBay", angry);
        _onTheSpit = Barrier(Named("InvisWall05"), "TriggerWait5", "SpeechDidarura.InvalidWay", angry);
        _beforeExit = Barrier(Named("InvisWall06"), "TriggerWait6", "SpeechDidarura.CollectKnowledgePointFirst", idea);
        // WakeUp takes this barrier down, and stepping into the trigger puts it up again. The
        // trigger object itself therefore has to be up, which Play sees to at the start.
        WhenPlayerEnters(_beforeSpit, async () => PutUp(_onTheSpit));
        TrackOnce(TriggerBerry, "Player is at berry");
        TrackOnce(TriggerSuitcaseTwo, "Player is at suitcase two");
    }

    /// <summary>
    /// Returns the wall first and the volume last. Either may be null when no object of that name
    /// is found, so the arrays hold nullable entries. The scolding is wired here once, while
    /// putting up and taking down is left to the steps.
    /// </summary>
    private GameObject?[] Barrier(
        GameObject? wall, [Names(NameKind.ObjectName)] string volumeName, [Names(NameKind.TextKey)] string scolding,
        Texture portrait)
    {
        var volume = Named(volumeName);
        WhenPlayerEnters(volume, async () =>
        {
            // It would replace a line whose closing the story waits for.
            if (!IsShown(ScreenType.CharacterDialog))
                await Say(scolding, portrait);
        });
        return [wall, volume];
    }

    /// <summary>
    /// Runs beside Play, whose own ControlsOff comes only after SetTheStage has waited for a dozen
    /// objects. This one covers the time until then.
    /// </summary>
    private async FlowRun Arrive()
    {
        Track("Stage loaded");
        ControlsOff();
    }

    private async FlowRun Play()
    {
        // Every barrier starts closed, and each later step opens only what its lesson needs. A new
        // barrier has to be added here as well as to WireSideAreas.
        PutUp([
            .. _beyondBeach, .. _beforeCrab, .. _behindWreck, .. _behindCrab, .. _behindBay, .. _beyondBay, .. _onTheSpit,
            .. _beforeExit, _beforeSpit, _title,
        ]);
        await SetTheStage();
        await GlideToTheSleeper();
        await WakeUp();
        await FollowTheParrot();
        await OpenSuitcase();
        await FightCrab();
        await NoticeHunger();
        await PickBanana();
        await EatBanana();
        // Started after FightCrab has seen the level return, so the first battle is over and the
        // counting begins with the second. It is not awaited, so the story goes on whether or not
        // the player fights.
        Start(TrackFights);
        await GoOnAlone();
        await ReadLoreStone();
        await LearnFishing();
        await LeadToExit();
    }

    // On the beach

    private async FlowRun SetTheStage()
    {
        var hud = await Need("Hud", LongWait);
        _player = await Need("PlayerCharacter", LongWait);
        _camera = await Need("Camera", LongWait);
        _parrot = await Need("TutorialDidarura", LongWait);
        var enemySpawner = await Need("TutorialEnemySpawner", LongWait);
        _bananaTree = await Need("TutorialFoodSpawner", LongWait);
        _backpack = await Need("HudBackpack", ShortWait);
        var buffs = await Need("HudBuffBar", LongWait);
        _profile = await Need("HudProfile", ShortWait);
        _experience = await Need("HudXPBar", ShortWait);
        _backpackButton = await Need("HudBackpackButton", ShortWait);
        var map = await Need("HudMap", LongWait);
        var hungerIcon = await Need("HudHungerBackground", LongWait);
        _hunger = await Need("HudHungerContainer", LongWait);
        // The crab is taken to be the spawner's first child. With no child at all the story cannot
        // reach its battle, so it ends here with an exception and not later on a null.
        _crab = Children(enemySpawner).FirstOrDefault() ?? throw new DeadEndException("the crab is missing.");

        // Each part alone, so that what is hidden inside it stays hidden when it comes back.
        Withhold([buffs, _experience, hungerIcon, map, .. Children(hud)]);
        StillHunger();
        ControlsOff();
        TurnOff(_indicator);

        // The second puts the figure to sleep at once; the first alone would have it lie down before everybody's eyes.
        Flow_SetPlayerBoolAnimationState.In(_player, "Sleeping", true);
        Flow_SetPlayerTriggerAnimationState.In(_player, "Combat_Idle");

        // Picked on the way, it would have no button left for its lesson.
        Flow_EnableOrDisableTriggerCollider.Disable(this, _bananaTree);
    }

    private async FlowRun GlideToTheSleeper()
    {
        // Switched before the wait for the loading screens, so that the first picture after them
        // is the wreck and not the player's own view.
        SwitchCamera(_camera, TutorialCamera);
        // Both screens must be gone, or part of the glide would play out behind them.
        while (IsShown(ScreenType.Loading) || IsShown(ScreenType.LoadingTransition))
            await NextFrame();

        var (shot, goal) = (TutorialCamera.Transform, _camera.Transform);
        // The starting pose is copied because the ramp moves this very camera. Blending from its
        // current pose would add up the shares frame by frame and arrive too early.
        var (position, rotation) = (shot.Position, shot.Rotation);
        // The share is 0 at the start and 1 at the end. A quarter of the time covers about 0.05 of
        // the way, half of it 0.31 and three quarters 0.74.
        await Ramp(0, 1, IntroSeconds, time =>
        {
            // It lingers on the wreck, and comes to rest softly.
            float share = time * time * time * (4 - 3 * time);
            // The goal is read anew each frame, so the glide ends on the player's camera even if
            // that has moved meanwhile.
            shot.Position = Vector3.Lerp(position, goal.Position, share);
            shot.Rotation = Maths.Slerp(rotation, goal.Rotation, share);
        });
        // By now both cameras share one pose, so the change between them does not show.
        SwitchCamera(TutorialCamera, _camera);
        // Started and not awaited: the title fades for a second while the player is already
        // waking.
        Start(EndIntro);
    }

    private async FlowRun EndIntro()
    {
        var title = _title.Acting<CanvasGroup>();
        // Without a title or its CanvasGroup nothing is faded, but the second still passes and the
        // clean-up below still runs.
        await Ramp(1, 0, 1, opacity => title?.Alpha = opacity);
        TakeDown(_title);
        TurnOff(TutorialCamera);
        Track("Camera intro played");
    }

    private async FlowRun WakeUp()
    {
        // Kept quiet until FightCrab turns the ping on, so the crab draws no notice during the
        // suitcase lesson.
        Flow_EnableRadarPing.In(_crab, enable: false);
        Flow_SetPlayerBoolAnimationState.In(_player, "Sleeping", false);
        Flow_SetPlayerTriggerAnimationState.In(_player, "WakeUp");
        StillHunger();
        await Delay(1.3f);
        await Bubble("SpeechPlayerCharacter.Step001_Tooltip_WhereAmI", _player, inputDelay: 0, autoClose: 3);
        // These lie around the paths she is about to walk. Some close again behind her: the crab's
        // in NoticeHunger, the bay's in PickBanana and the spit's through its trigger.
        TakeDown([.. _behindCrab, .. _behindWreck, .. _behindBay, .. _onTheSpit]);
        FlyTo(DidaruraPosition1);
        Track("Player woke up");
        StillHunger();
        await Delay(1.5f);
    }

    private async FlowRun FollowTheParrot()
    {
        ControlsOn();
        Flow_Didarura_SetLookAt.In(_parrot, _player);
        PointAtWorld(PositionOf(Hint0));
        SetTalking(true);
        await Say("SpeechDidarura.Step002_FinallyAwakeN", DidaruraSuspiciousImage, 0.25f);
        SetTalking(false);
        await PlayerNear(PositionOf(Hint0), 3);
        HidePointer();
        // Opened only when she has come to the parrot, so the beach cannot be left before the
        // first lesson in walking is done.
        TakeDown(_beyondBeach);
        await Delay(0);
        Track("Player followed didarura");
        FlyTo(DidaruraPosition3);
        Track("Player triggered first objective");
    }

    // The suitcase and the crab

    private async FlowRun OpenSuitcase()
    {
        PointAtWorld(PositionOf(Hint1_1));
        await PlayerNear(PositionOf(Hint1_1), 2);
        HidePointer();
        // Not awaited, because it has to keep pointing while this step waits for the click.
        _ = PointAtSuitcase();
        await Message("TutorialFirstChestButtonClick");
        _loopPoiClickHint = false;

        // On her last steps to the suitcase she must not be told to open it first.
        TakeDown(_beforeCrab[^1]);
        await Watch(ScreenType.RewardChest).Closed;
        Track("Player opened suitcase");
        HidePointer();
    }

    private async FlowRun PointAtSuitcase()
    {
        while (_loopPoiClickHint)
        {
            // Reached again whenever the button was hidden without a click, so a player who walks
            // off is led back to the suitcase.
            PointAtWorld(PositionOf(Hint1_2));
            var button = await Message("TutorialFirstChestButtonShow");
            PointAt(button, restrict: true, ring: true, offset: Vector3.UnitY);
            Track("Didarura talked about suitcase");
            StopPlayer();
            await Message("TutorialFirstChestButtonHide");
        }

        HidePointer();
    }

    private async FlowRun FightCrab()
    {
        PointAtWorld(_crab, offset: new Vector3(0, 0.5f, 0));
        await NextFrame();

        // The click that ends his words may already be meant for the crab.
        var battle = Watch(ScreenType.BattleStart);
        // The volume went with the suitcase click; this opens the wall as well, or she could not
        // reach the crab.
        TakeDown(_beforeCrab);
        await Say("SpeechDidarura.Step006a_Defend", DidaruraSuspiciousImage, 0.2f);
        Flow_ActivateRadarPing.In(_crab);
        Track("Player saw enemy radar ping");
        Track("Walls disabled so player can get into combat");

        await battle.Opened;
        HidePointer();
        // Set between the opening of the battle's start screen and the return to the level, so it
        // applies to this battle.
        Flow_SetNextCombatFlow.In(Tutorial_First_Battle);
        Track("Player enters battle screen");
        await StateVisible(GameStateChangeType.Level);
        Track("Player finished battle");
        // Need is awaited before GiveBack is called, so nothing waits between giving these parts
        // back and withholding what lies inside them on the next line.
        GiveBack(_profile, _experience, await Need("HudHungerBackground"));
        Withhold(Child(_profile, "hud_notification", anyDepth: true), Child(_hunger, "exclamation_icon"), _hunger);
        await Delay(0.1f);
    }

    private async FlowRun NoticeHunger()
    {
        PointAtWorld(Hint2);
        FlyTo(DidaruraPosition5);
        await PlayerNear(PositionOf(Hint2), 4);
        SetTalking(true);
        await Say("SpeechDidarura.Step007_HurtHungryN", DidaruraIdeaImage, 0.25f);
        Track("Player recieved objective two");
        SetTalking(false);
        FlyTo(DidaruraPosition6);
        // Closes the way back once the parrot has moved on, so she follows it towards the food.
        PutUp(_behindCrab);
    }

    // The banana

    private async FlowRun PickBanana()
    {
        PointAtWorld(PositionOf(Didarura_Position_5a));
        await PlayerNear(PositionOf(Didarura_Position_5a), 4);
        // The tree's trigger has been off since SetTheStage. No wait lies between this line and
        // the listening below, so the message that shows the button is not missed.
        Flow_EnableOrDisableTriggerCollider.Enable(this, _bananaTree);
        Flow_MessageBrokerListener button = new();
        _ = KeepLeadingTo(button, PositionOf(Hint5), "TutorialFoodButtonShow", "TutorialFoodButtonHide", () =>
        {
            _ = Say("SpeechDidarura.Step008_BananaN", DidaruraSuspiciousImage, closeOnMouseDown: true);
            PutUp(_behindBay);
        });
        await Message("TutorialFoodButtonClick");
        // KeepLeadingTo has no exit of its own, and both its waits go through this listener.
        // Stopping it keeps the loop from pointing back at a tree already picked.
        button.Stop();
        await HandsDone();
        Track("Player found banana");
        SetTalking(false);
        HidePointer();
    }

    private async FlowRun EatBanana()
    {
        GiveBack(_backpack);
        TurnOff(NeedChild(_backpack, "full_notification"));
        LeadTo(_backpackButton);
        Track("Backpack now visible");
        await Watch(ScreenType.Inventory).Opened;
        Track("Player opened Inventory");
        HidePointer();
        SetTalking(true);
        TakeDown(_beyondBay);

        LeadToFood(await Need("InventoryGridGroup", LongWait), preferred: "item_FOOD_Banana");
        // Not awaited, so she can click the food while the parrot is still speaking.
        _ = Say("SpeechDidarura.Step009_Inventory", DidaruraSuspiciousImage, 0.25f);
        // One watch serves the opening and the closing. It is made before the wait, and its Closed
        // is tested again and again below.
        var details = Watch(ScreenType.ItemDetailPopup);
        await details.Opened;
        Track("Player clicked Banana");
        HidePointer();
        LeadTo(await Need("ItemDetailPopupBtnMain", timeOut: 2));
        SetTalking(false);
        // Any drop in the total ends the loop, whichever food she chose. Closing the popup ends it
        // too, so she is not held here.
        int carried = CountCarried();
        while (!details.Closed.IsCompleted && CountCarried() == carried)
            await NextFrame();
        HidePointer();

        // Whoever is still hurt may go on eating, but need not.
        if (!details.Closed.IsCompleted)
        {
            PointAt(await Need("StartCraftingPopupExitButton", timeOut: 2), ring: true, hideMask: true);
            await details.Closed;
            HidePointer();
        }

        Track("Player consumed Banana");

        if (IsShown(ScreenType.Inventory))
        {
            // Watched before the close button is looked up, so a player who closes the backpack
            // herself during that search does not leave the story waiting.
            var backpack = Watch(ScreenType.Inventory);
            LeadTo(await Need("InventoryCloseButton", timeOut: 10));
            await backpack.Closed;
        }

        Track("Player closed inventory");
        HidePointer();
    }

    /// <summary>
    /// Adds up the items, not the stacks. With stacks of 3 and 2 it gives 5, and after one is eaten
    /// 4, while the number of stacks would still be 2.
    /// </summary>
    private int CountCarried() => Game.ModelCache.Get<InventoryModel>().Items.Sum(stack => stack.Count);

    // Inland

    private async FlowRun TrackFights()
    {
        await Watch(ScreenType.BattleStart).Closed;
        Track("Player fought crab2");
        await Watch(ScreenType.BattleStart).Closed;
        Track("Player fought Lizard");
    }

    private async FlowRun GoOnAlone()
    {
        SetTalking(true);
        PointAtWorld(Hint6);
        await Say("SpeechDidarura.Step010_HandleYourself", DidaruraSuspiciousImage, 0.5f);
        await PlayerNear(PositionOf(Hint6), 3);
        HidePointer();
        Track("Player recieved objective three");
        SetTalking(false);
        FlyTo(DidaruraPosition7);
        // FlyTo only sets a target and does not wait for the arrival. Without these pauses the
        // last marker would replace the others and the parrot would skip its route.
        await Delay(2);
        FlyTo(DidaruraPosition8);
        await Delay(1.5f);
        FlyTo(DidaruraPosition9);
        Track("Didarura flew away");
    }

    private async FlowRun ReadLoreStone()
    {
        await PlayerNear(ClickHintKnowledge, 3.5f);
        Flow_MessageBrokerListener button = new();
        _ = KeepLeadingTo(
            button, ClickHintKnowledge, "KnowledgeElementalButtonShow", "KnowledgeElementalButtonHide",
            () => _ = Say("SpeechDidarura.Step011_Knowledge", DidaruraSuspiciousImage, 0.5f, closeOnMouseDown: true));
        await Message("KnowledgeElementalButtonClick");
        button.Stop();
        // Has to be set before the profile button is pointed at below, or KeepProfileTabsAway
        // would withhold the tabs at that opening and go round again.
        _skillTabOn = true;
        HidePointer();
        await HandsDone();

        LeadTo(NeedChild(_profile, "profile_btn"));
        _ = Say("SpeechDidarura.Step011a_UseKnowledge", DidaruraSuspiciousImage, closeOnMouseDown: true);
        Track("Player got knowledge");
    }

    /// <summary>A click beside the button, in what is lit with it, may lead her away again.</summary>
    private async FlowRun KeepLeadingTo(
        Flow_MessageBrokerListener button, Vector3 place, [Names(NameKind.Message)] string shown,
        [Names(NameKind.Message)] string hidden, Action advise)
    {
        // Each round leads from the place to the button and, once that is hidden, back to the
        // place. The advice is given only in the first round, so it is not repeated each time she
        // steps away.
        for (bool isFirstTime = true; ; isFirstTime = false)
        {
            PointAtWorld(place);
            LeadTo(await Message(shown, node: button));
            StopPlayer();
            if (isFirstTime)
                advise();
            await Message(hidden, node: button);
        }
    }

    // The skill and the way out

    /// <summary>The profile has no tabs until there is lore to spend, and then only that of the skills.</summary>
    private async FlowRun KeepProfileTabsAway()
    {
        List<GameObject> tabs;
        // The tabs are withheld before the flag is tested. An opening before the lore stone hides
        // them and loops; the first one after it hides them once more, leaves the loop and gives
        // back the first tab alone.
        do
        {
            await Watch(ScreenType.Profile, _earlyProfile).Opened;
            tabs = Children(await Need("CharacterProfileScreen", node: _profileParts));
            Withhold([await Need("NewSkillBadge", node: _profileParts), .. tabs]);
        }
        while (!_skillTabOn);

        GiveBack(tabs.FirstOrDefault());
    }

    private async FlowRun LearnFishing()
    {
        await OpenSkills();
        // If she already has the skill the loop below is skipped, and with it the steps that would
        // lead her on. The limit on clicks is therefore lifted here.
        if (KnowsFishing)
            AllowAllClicks();
        // Tested anew after each attempt, so a failed one starts over. If she has left the skill
        // screen, she is first led back to it through the profile.
        while (!KnowsFishing)
        {
            if (!IsShown(ScreenType.Skills))
            {
                LeadTo(NeedChild(_profile, "profile_btn"));
                await OpenSkills();
            }

            await Learn(FirstOf(await Need("SkillScrollrectPanel", ShortWait)));
        }

        // While the answer was on its way, she may have closed the screen herself.
        if (IsShown(ScreenType.Skills))
        {
            LeadTo(await Need("SkillsCloseButton"));
            Start(Praise);
            await Watch(ScreenType.Skills).Closed;
        }

        Track("Player left skill screen");
        HidePointer();
    }

    private async FlowRun OpenSkills()
    {
        await Watch(ScreenType.Profile).Opened;
        Track("Player is in profile screen");
        var tab = NeedChild(await Need("CharacterProfileScreen"), "tab");
        // KeepProfileTabsAway answers the same opening of the profile, so the tab is given back
        // here as well before it is pointed at.
        GiveBack(tab);
        LeadTo(tab);

        await Watch(ScreenType.Skills).Opened;
        Track("Player is in skill screen");
    }

    /// <summary>Without the skill the camp's lesson is none.</summary>
    private async FlowRun Learn(GameObject card)
    {
        LeadTo(card);
        var popup = Watch(ScreenType.SkillsPopup);
        await popup.Opened;
        Track("Player is in skillpopup screen");
        var learn = NeedChild(await Need("SkillPopupPopup", ShortWait), "normal_btn");
        // A button that cannot be used would leave her led to something that never answers, so the
        // story ends with an exception instead.
        if (!Flow_GetButtonState.In(learn))
            throw new DeadEndException("she cannot learn to fish.");

        LeadTo(learn);
        await popup.Closed;
        HidePointer();
        Track("Player left skillpopup screen");
        await Watch(ScreenType.SkillUnlock).Closed;
        // Comes before LearnFishing tests KnowsFishing again; otherwise a skill just learnt could
        // still count as missing and the lesson would repeat.
        await Answered();
    }

    private async FlowRun Praise()
    {
        await Say("SpeechDidarura.Step011c_LookSmarter", DidaruraSuspiciousImage);
        TakeDown(_beforeExit);
    }

    private async FlowRun LeadToExit()
    {
        PointAtWorld(PositionOf(Hint7));
        await Delay(0.1f);
        await Say("SpeechDidarura.Step012_WellDoneN", DidaruraSuspiciousImage);
        Track("Player accomplished objective 3");
        // Praise takes this barrier down too, but it is started only if the skill screen was still
        // open. This call opens the exit in the other case.
        TakeDown(_beforeExit);
        // This run and the four below go on beside the story while it waits for the click on the
        // exit.
        Start(PointAtExit);
        Start(() => StepAsideFor(ScreenType.Inventory));
        Start(() => StepAsideFor(ScreenType.Profile));
        Start(() => StepAsideFor(ScreenType.LootMinigame));
        Start(() => StepAsideFor(ScreenType.RewardChest));
        await Message("POIExitClick");
        HidePointer();
        Track("Player reached exit");
    }

    private async FlowRun PointAtExit()
    {
        while (true)
        {
            LeadOut();
            _exitButton = await Message("POIExitShow\n");
            LeadOut();
            await Message("POIExitHide");
            // Cleared before the next round, so that LeadOut falls back to the place. StepAsideFor
            // may call LeadOut at any time and must not find a button that is hidden.
            _exitButton = null;
        }
    }

    /// <summary>Nothing is darkened: a chest stands beside the exit, and may be opened first.</summary>
    private void LeadOut()
    {
        if (_exitButton.Exists())
            PointAt(_exitButton, ring: true, hideMask: true);
        else
            PointAtWorld(PositionOf(Hint7));
    }

    private async FlowRun StepAsideFor(ScreenType screen)
    {
        while (true)
        {
            await Watch(screen).Opened;
            HidePointer();
            // Waits for the screens in general and not just for its own, so the pointer does not
            // come back beneath another one opened from it.
            await ScreensClosed();
            LeadOut();
        }
    }

    /// <summary>
    /// A screen still loading counts as shown. A barrier thus stays silent when the story's dialog
    /// is about to appear, and not only once it is visible.
    /// </summary>
    private bool IsShown(ScreenType screen) => Game.UiService.IsVisible(screen) || Game.UiService.IsLoading(screen);

    private void FlyTo(GameObject marker) => Flow_Didarura_SetTargetPosition.In(_parrot, PositionOf(marker));

    private void SetTalking(bool isTalking) => Flow_Didarura_SetTalking.In(_parrot, isTalking);

    /// <summary>
    /// Called again around the pauses of WakeUp as well as in SetTheStage, so that hunger stands at
    /// 0 when she gets up.
    /// </summary>
    private static void StillHunger() => Flow_SetHunger.In(enabled: false, setHunger: 0);
}

/// <summary>Carries <see cref="Tutorial_Island"/>.</summary>
public sealed class Tutorial_Island_Component : FlowHost<Tutorial_Island>;
