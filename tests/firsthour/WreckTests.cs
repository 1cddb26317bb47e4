/*
 * Plays the wreck stage from the first screen to its exit and checks how the lesson leads,
 * corrects and restrains the player. The tests share no state: xUnit builds the class anew for
 * each, with a rig of its own that Dispose closes. PlayTo is the usual way in and plays until a
 * given step is tracked. From there a test clicks, walks or holds back the server's answers, then
 * looks at widgets, models or steps. Step names are compared as plain text and must match what is
 * tracked letter for letter.
 */
using ORV.Flow;
using static ORV.Tests.Element;
using static ORV.Tests.FirstHour.Newcomer;
using static ORV.Tests.FirstHourVerbs;

namespace ORV.Tests.FirstHour;

public sealed class WreckTests : IDisposable
{
    /// <summary>
    /// Created but not started, so a test can still replace a reply of the server before the first
    /// step.
    /// </summary>
    private readonly Rig _rig = Create();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void ANewPlayerIsLedFromTheLogoToTheCamp()
    {
        _rig.PlaysOpening();

        // The flight is taken out of the order and checked on its own below, so it may fall
        // anywhere between the others. Cutting at the first step that names the camp keeps the
        // list to this stage.
        Assert.Equal(
            [
                "Stage loaded", "Camera intro played", "Player woke up", "Player followed didarura",
                "Player triggered first objective", "Didarura talked about suitcase", "Player opened suitcase",
                "Player saw enemy radar ping", "Walls disabled so player can get into combat", "Player enters battle screen",
                "Battle stage loaded", "Didarura talked to the player", "Combat begins", "Player finished battle",
                "Player recieved objective two", "Player found banana", "Backpack now visible", "Player opened Inventory",
                "Player clicked Banana", "Player consumed Banana", "Player closed inventory", "Player recieved objective three",
                "Player fought crab2", "Player fought Lizard", "Player got knowledge", "Player is in profile screen",
                "Player is in skill screen", "Player is in skillpopup screen", "Player left skillpopup screen",
                "Player left skill screen", "Player accomplished objective 3", "Player reached exit",
            ],
            _rig.TrackedSteps().Where(step => step != "Didarura flew away").TakeWhile(step => !step.Contains("Camp")));
        Assert.Contains("Didarura flew away", _rig.TrackedSteps());
        Assert.True(_rig.Get<SkillService>().HasLearnedSkill("skill_t1_fishing"));
        _rig.PlayUntil(() => _rig.Get<StageService>().GetCurrentStage()?.Id == Camp);
        _rig.WaitsForStage().AssertAgreesWithServer();
    }

    [Fact]
    public void TheSleeperGetsUpOnceAndIsNotKnockedOver()
    {
        PlayTo("Stage loaded");
        List<string> poses = [];

        // The condition doubles as a probe: at each check it reads the animator's state and adds
        // it only if it differs from the last one, so a pose held for many frames counts once.
        _rig.PlayUntil(() =>
        {
            var body = _rig.Castaway().GetComponentsInChildren<Animator>().FirstOrDefault(one => one.Graph?.Name == "person");
            if (body?.GetCurrentState()?.Name is { } pose && pose != poses.LastOrDefault())
                poses.Add(pose);
            return _rig.Shows(ScreenType.CharacterDialog);
        });

        // Poses before the first Sleep are skipped. Falling back would put another name among the
        // three, such as Sleep, WakeUp, Sleep.
        Assert.Equal(["Sleep", "WakeUp", "Move"], poses.SkipWhile(pose => pose != "Sleep").Take(3));
    }

    [Fact]
    public void WhoQuitsAfterLearningToFishIsNotAskedToLearnItAgain()
    {
        PlayTo("Player left skillpopup screen");
        // With the line forgotten, the steps of the killed session are gone, and the absence
        // checked below speaks of the second one alone.
        _rig.Settle().Kill().Line.Forget();

        _rig.PlaysOpening();

        Assert.DoesNotContain("Player is in skillpopup screen", _rig.TrackedSteps());
        Assert.Contains("Player reached exit", _rig.Settle().TrackedSteps());
    }

    /// <summary>Without it nobody could fish in the camp, and so not get out of its lesson.</summary>
    [Theory]
    [InlineData(200)]
    [InlineData(404)]
    public void TheWayOutOpensOnlyWhenTheServerHasBookedTheFirstSkill(int status)
    {
        var refusal = Line.Envelope(new Proto.GodMessage { error = "tavrin/learn/insufficient_level" });
        _rig.Line.Replace("/character/learn", _ => refusal with { StatusCode = status });
        PlayTo("Player left skill screen");
        _rig.TakeErrors();

        // Two visits and two requests by the time she leaves the skill screen: the refusal leads
        // back to the popup, not on to the exit.
        Assert.Equal(2, _rig.TrackedSteps().Count(step => step == "Player is in skillpopup screen"));
        Assert.Equal(2, _rig.Line.Paths.Count(path => path == "/character/learn"));
        _rig.AssertAgreesWithServer();
    }

    [Fact]
    public void WhoeverClosesTheSkillsBeforeTheAnswerIsLedOnWithoutThem()
    {
        PlayTo("Player is in skillpopup screen");
        // Answers are held from before the first click until the screen is closed. Released any
        // earlier, the answer could arrive first, and the case would not be tested.
        _rig.Line.IsHeld = true;
        _rig.Taps(Widget("SkillsPopup", "normal_btn"));
        _rig.Taps(Widget("SkillUnlock", "confirm_btn"));
        _rig.Taps(Widget("Skills", "close_btn"));
        _rig.Line.IsHeld = false;

        var heard = _rig.PlaysTowards(Wreck, until: () => _rig.HasFinished(Wreck));

        Assert.DoesNotContain(heard, words => words.Contains("Click the cross"));
    }

    [Fact]
    public void WhatTheFirstSkillIsGoodForIsLitWhileSheIsToLearnIt()
    {
        PlayTo("Player is in skillpopup screen");
        _rig.Step(60);

        var light = _rig.ViewOf<TutorialScreenMaskView>(ScreenType.TutorialScreenMask).MaskView;
        var words = _rig.ViewOf<SkillsPopupView>(ScreenType.SkillsPopup).Description.RectTransform.ScreenRect;
        Assert.True(light.GameObject.ActiveSelf);
        // A rectangle that contains two opposite corners of the text contains all of it.
        Assert.True(light.RectTransform.ScreenRect.Contains(words.Min) && light.RectTransform.ScreenRect.Contains(words.Max));
    }

    [Theory]
    [InlineData("Player recieved objective three", "Hint2", "Go back to the bay")]
    [InlineData("Player recieved objective two", "Hint0", "Come the other way")]
    public void AWrongWayMeetsTheParrot(string step, string goal, string words)
    {
        PlayTo(step);

        WalkStraightTo(goal);

        _rig.Sees(Widget("CharacterDialog").Saying(words));
    }

    /// <summary>A wall goes up behind her as his words end, and the click that ends them may lead through there.</summary>
    [Fact]
    public void WhoeverTurnsBackAtTheParrotsWordsIsNotShutOut()
    {
        PlayTo("Player finished battle");
        _rig.PlaysTowards(Wreck, until: () => _rig.Shows(ScreenType.CharacterDialog));
        _rig.Rest(TimeSpan.FromSeconds(1), frameSeconds: 0.02f);

        for (int clicks = 0; clicks < 10; clicks++)
        {
            // The same point each time, at 15 percent of the screen's width and height, drives her
            // in one direction for ten clicks of 40 frames.
            _rig.Clicks(_rig.World.ScreenSize * 0.15f);
            _rig.Step(40);
        }

        // Height is left out, and a place within 1 of the goal is enough. What counts is that no
        // wall cuts her off from the bay.
        var (here, bay) = (_rig.Castaway().Transform.Position.XZ, GameObject.Find("Didarura Position 5a")!.Transform.Position.XZ);
        Assert.True(_rig.Get<PathfindingService>().CanReach(here, bay, within: 1), $"She stands at {here}.");
    }

    /// <summary>As they say themselves. A mere click on them leads nowhere.</summary>
    [Fact]
    public void WhoeverPressesTheParrotsWordsAndHoldsOnWalks()
    {
        PlayTo("Player closed inventory");
        var advice = Widget("CharacterDialog").Saying("Hold the mouse button");
        _rig.PlaysTowards(Wreck, until: () => _rig.Player.Look(advice) is not null);
        _rig.Rest(TimeSpan.FromSeconds(1), frameSeconds: 0.02f);
        // Her position is taken before the press, as both checks measure from it: no movement
        // after 20 frames, a distance of 2 to 8 after 120 in all.
        var (spot, before) = (_rig.Sees(Widget("CharacterDialog", "message")).Centre, _rig.Castaway().Transform.Position);

        _rig.World.Input.Press(Input.MouseFinger, spot);
        _rig.Step(20);
        Assert.Equal(before, _rig.Castaway().Transform.Position);

        _rig.Step(100);
        Assert.InRange(Vector3.Distance(before, _rig.Castaway().Transform.Position), 2, 8);

        _rig.World.Input.Release(Input.MouseFinger, spot);
    }

    [Fact]
    public void TheNooksReportThemselvesOnceAndTheSpitCloses()
    {
        PlayTo("Player recieved objective three");

        // Each nook is visited twice in alternation, so a guard that only remembers the latest
        // nook would let a second report through.
        foreach (string nook in (string[])["poi_berryBush", "poi_suitcaseSpare", "poi_berryBush", "poi_suitcaseSpare"])
            _rig.Player.WalksTo(nook, whenHeldUp: () => _rig.Copes());
        _rig.Player.WalksTo("TriggerWait5");

        _rig.Sees(Widget("CharacterDialog").Saying("more sand"));
        Assert.Equal(
            ["Player is at berry", "Player is at suitcase two"],
            _rig.TrackedSteps().Where(step => step.StartsWith("Player is at")));
    }

    [Fact]
    public void TheBananaIsPointedAtWhateverLiesBeforeIt()
    {
        PlayTo("Player found banana");
        // Added before the inventory opens, so the banana is not the only thing in it and a hint
        // tied to a fixed slot could pick the wrong one.
        _rig.Cheat("item_add", ("itemDefinition", "item_CONSUMABLE_Bandage"), ("amount", 1));

        PlayTo("Player clicked Banana");

        Assert.Equal("item_FOOD_Banana", _rig.Models.Get<InventoryPopupModel>().SelectedItem!.ItemDefinition.Type);
    }

    /// <summary>The hand used to stay at "Eat", and nothing else could be clicked until she was well.</summary>
    [Fact]
    public void OneBananaIsEnoughForWhoeverIsStillHurt()
    {
        PlayTo("Player clicked Banana");
        // Set by hand so that she has more to eat and reason to: the lesson must go on after one
        // banana, which takes the count from 3 to 2.
        var (bananas, character) = (_rig.Models.Get<InventoryPopupModel>().SelectedItem!, _rig.Models.Get<CharacterModel>());
        (bananas.Count, character.Health) = (3, 10);

        _rig.Taps(Widget("ItemDetailPopup", "main_btn"));
        _rig.Taps(Widget("ItemDetailPopup", "close_btn"));

        PlayTo("Player closed inventory");
        Assert.Equal(2, bananas.Count);
    }

    [Fact]
    public void WhatHasNotBeenExplainedStaysOutOfSight()
    {
        PlayTo("Player followed didarura");
        Assert.Empty(_rig.ButtonsInReach());

        _rig.PlaysTowards(Wreck, until: () => _rig.Shows(ScreenType.BattleHud) && _rig.Shows(ScreenType.CharacterDialog));
        Assert.True(TimeManager.IsPaused);
        Assert.Null(_rig.Player.Look(InABattle.Pause));
        _rig.PlaysTowards(Wreck, until: () => _rig.Shows(ScreenType.BattleEnd));
        _rig.SeesNo(Widget("BattleEnd", "dealt"));

        PlayTo("Player finished battle");
        // The model holds a hunger of 60 at this point, so its absence from the screen below is
        // hiding and not a missing value.
        Assert.Equal(60, _rig.WaitsForStage().Models.Get<CharacterModel>().Hunger.Current);
        _rig.Sees(Widget("Hud", "health"));
        _rig.SeesNo(Widget("Hud", "hunger"));
        _rig.SeesNo(Widget("Hud", "hungry"));
        _rig.Taps(Widget("Hud", "profile_btn"));
        _rig.Sees(Widget("Profile"));
        _rig.SeesNo(Widget("Profile", "tab"));

        PlayTo("Player clicked Banana");
        _rig.SeesNo(Widget("Inventory", "inventory_buy_slots"));
        _rig.SeesNo(Widget("ItemDetailPopup", "sell_btn"));

        // Removing this component in the middle of the lesson must bring the button back, which
        // shows that the hiding hangs on it. The step gives the removal a frame to take effect.
        _rig.World.Scenes.FindComponents<Tutorial_IslandGuards_Component>().Single().Destroy();
        _rig.Step();
        _rig.Sees(Widget("Inventory", "inventory_buy_slots"));
    }

    /// <summary>She is sent out of reach of what she shall use, and the lesson must neither end there nor go on without it.</summary>
    [Theory]
    [InlineData("Player recieved objective two", "Player found banana")]
    [InlineData("Didarura flew away", "Player got knowledge")]
    public void WhoeverClicksBesideAPlacesButtonIsLedBackToIt(string before, string after)
    {
        PlayTo(before);
        // One round for each corner of the lit area. Each waits for the light to come back after
        // the last click led her away, and the awaited step must still be missing 120 frames
        // later.
        for (int corner = 0; corner < 4; corner++)
        {
            _rig.PlaysTowards(Wreck, until: () => _rig.LitCorners().Count > 0);
            _rig.Rest(TimeSpan.FromSeconds(1), frameSeconds: 0.02f);
            _rig.Clicks(_rig.LitCorners()[corner]);
            _rig.Step(120);
            Assert.DoesNotContain(after, _rig.TrackedSteps());
        }

        PlayTo(after);
    }

    /// <summary>The click that the parrot asks for also ends his speech.</summary>
    [Fact]
    public void TheFirstClickOnAnActionStrikes()
    {
        PlayTo("Battle stage loaded");
        _rig.PlayUntil(() => _rig.Shows(ScreenType.CharacterDialog));
        _rig.Rest(TimeSpan.FromSeconds(1), frameSeconds: 0.02f);
        // Ends the first speech only. The click on the action further down is then made while the
        // words about Strike are still open.
        _rig.Clicks(_rig.World.ScreenSize / 2);
        _rig.Sees(Widget("CharacterDialog").Saying("Click Strike"));
        _rig.Rest(TimeSpan.FromSeconds(1), frameSeconds: 0.02f);

        var actions = _rig.Get<FlowService>().GetReference("BattleHudButtons")!.Transform.Children;
        // Confirms that the first child is the right button before its centre is clicked;
        // otherwise a reordered row would only show up as a crab that is never hit.
        Assert.Contains(actions[0].GetComponentsInChildren<Text>(), label => label.Value == "Strike");
        _rig.Clicks(((RectTransform)actions[0]).ScreenRect.Center);

        var crab = _rig.Combat().AliveEnemies.Single();
        _rig.PlayUntil(() => crab.Health < 60);
    }

    /// <summary>She reads, closes what the parrot says, and has not clicked an action yet.</summary>
    [Fact]
    public void NothingStrikesWhoeverHasAMoveToChoose()
    {
        PlayTo("Combat begins");
        for (int second = 0; second < 60; second++)
        {
            if (_rig.Shows(ScreenType.CharacterDialog))
                _rig.Clicks(_rig.World.ScreenSize / 2);
            _rig.Step(60);
        }

        var (me, crab) = (_rig.Combat().PlayerParticipant!, _rig.Combat().AliveEnemies.Single());
        // Her initiative stands at 100 and the crab's still at 0 after 60 rounds of 60 frames: the
        // fight waits for her choice.
        Assert.Equal((100, 100, 0), (me.Initiative, me.Health, crab.Initiative));

        // The wait must not be a standstill: once she strikes, the crab's initiative has to rise.
        _rig.PlayUntil(() =>
        {
            _rig.Strikes();
            return crab.Initiative > 0;
        });
    }

    /// <summary>A beach full of mail invites to be read.</summary>
    [Fact]
    public void AClickOnTheMailIsAnswered()
    {
        PlayTo("Player recieved objective three");
        _rig.Player.WalksTo("letters", whenHeldUp: () => _rig.Copes());

        var mail = GameObject.Find("letters")!.Transform.Position;
        _rig.PlayUntil(() =>
        {
            // Projected afresh at each try, since the camera may have moved in between.
            _rig.Clicks(_rig.World.Rendering.MainCamera!.WorldToScreenPoint(mail).XY);
            _rig.Step(60);
            return _rig.Shows(ScreenType.Tooltip);
        });
    }

    /// <summary>
    /// Starts the rig only when no step is tracked yet, so calls can follow one another within a
    /// test. Steps are not forgotten in between: one tracked earlier already fulfils the condition,
    /// so a repetition cannot be waited for this way.
    /// </summary>
    private void PlayTo(string step)
    {
        if (_rig.TrackedSteps().Count == 0)
            _rig.Start();
        _rig.PlaysTowards(Wreck, until: () => _rig.TrackedSteps().Contains(step));
    }

    /// <summary>As somebody does who sees no walls: clicks the ground in that direction until spoken to.</summary>
    private void WalkStraightTo(string goal)
    {
        var aim = GameObject.Find(goal)!.Transform.Position;
        // The limit counts PlayUntil's own frames, while each check steps another 30 inside, so
        // she has far longer than 40 frames to be spoken to.
        _rig.WaitsForStage().PlayUntil(
            () =>
            {
                // Aims one unit ahead of her and anew at each check, so the click lands close to
                // her even when the goal is out of view. Nearer than one unit, the aim is the goal
                // itself.
                var near = Maths.MoveTowards(_rig.Castaway().Transform.Position, aim, 1);
                _rig.Clicks(_rig.World.Rendering.MainCamera!.WorldToScreenPoint(near).XY);
                _rig.Step(30);
                return _rig.Shows(ScreenType.CharacterDialog);
            },
            maxFrames: 40);
    }
}
