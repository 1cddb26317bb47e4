/*
 * Plays through the story teaser, speakers and passing remarks in a stage, and the button that
 * skips a tutorial, each in a fresh TestGame. Fakes for stages and skills are bound before the
 * game is built, and both write to one list of calls. Remarks are mostly provoked by walking the
 * player away to x 50, hiding the tooltip, and walking back, so that a visible tooltip belongs to
 * the latest visit. A click on a set piece is a pointer event published at the pixel where the
 * piece appears.
 */
using ORV.Game.Pathfinding;
using ORV.Msgs.Ui;
using ORV.StageGenerator.Modules.SetPieces;
using ORV.StoryStage;

namespace ORV.Tests.Screens;

/// <summary>The teaser, the speakers that stand in a stage, and the developers' way past a tutorial.</summary>
public sealed class StoryPropTests : IDisposable
{
    /// <summary>
    /// Stands in the place of the game's own HUD scene and holds just a canvas on the HUD layer,
    /// which is enough for the skip button to attach to.
    /// </summary>
    private const string BareHud = """
        <scene><widget name="Hud"><Canvas /><UiLayout ScreenType="Hud" UiLayer="HudLayer" /></widget></scene>
        """;

    /// <summary>
    /// The same object the game resolves as StageService; the cast in the constructor relies on the
    /// binding made there.
    /// </summary>
    private readonly FakeStageService _stages;
    private readonly TestGame _game;
    private readonly Transform _player;

    public StoryPropTests()
    {
        _game = new TestGame(container =>
        {
            container.Bind<StageService>().To<FakeStageService>();
            container.Bind<SkillService>().To<NotingSkillService>();
        }, new() { ["scenes/ui/Hud.xml"] = BareHud }).LoadConfiguration();
        _stages = (FakeStageService)_game.Get<StageService>();
        _player = _game.AddPlayer();
    }

    private UiService Ui => _game.Get<UiService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ATeaserFadesOutOnceAndCanBeShownAgain()
    {
        var closings = _game.Record<UiElementClosedEvent>();
        // The second round repeats everything on the reused view, which must be fully opaque again
        // after having faded, and swaps which widget is clicked first, since both the button and
        // the picture close it.
        for (int showing = 1; showing <= 2; showing++)
        {
            var view = _game.Open<StoryTeaserView>(ScreenType.Teaser, new StoryTeaserData { TeaserText = "Minimap.Exit" });
            _game.AssertFramesAllocateNothing();
            Assert.Equal(("Exit", 1), (view.TeaserText.Value, view.RequireComponent<CanvasGroup>().Alpha));

            _game.Click(showing == 1 ? view.CloseButton : view.TeaserImage);
            // Comes while the view is already fading. It must not start a second closing, which
            // the event count of one per showing would reveal.
            _game.Click(showing == 1 ? view.TeaserImage : view.CloseButton);
            Assert.True(Ui.IsVisible(ScreenType.Teaser));

            _game.Step(30);
            Assert.False(Ui.IsVisible(ScreenType.Teaser));
            Assert.Equal(showing, closings.Count);
        }
    }

    [Fact]
    public void AClickThatWasMeantForTheMapLeavesTheTeaserOpen()
    {
        var view = _game.Open<StoryTeaserView>(ScreenType.Teaser, new StoryTeaserData { TeaserText = "Minimap.Exit" });
        _game.World.Input.Hover(_game.World.ScreenSize / 2);

        // Right after opening the click is ignored; 60 frames later the same click works. The
        // button losing its interactability marks the start of the closing, which visibility would
        // show only once the fade is over.
        _game.Click(view.TeaserImage);
        Assert.True(view.CloseButton.Interactable);

        _game.Step(60);
        _game.Click(view.TeaserImage);
        Assert.False(view.CloseButton.Interactable);
    }

    [Fact]
    public void ASpeakerStopsThePlayerAsOftenAsItHasSomethingToSay()
    {
        var walker = _player.GameObject.AddComponent<Walker>();
        var speaker = _game.Place(new TriggerSpeechbubble { Description = "Ahoy!" });
        // Carries just the parameters that are read back in Speaking, so the talking state can be
        // observed without a real animation.
        speaker.Animator = speaker.GameObject.AddComponent(new Animator
        {
            Graph = new AnimatorGraph { Bools = ["IsTalking"], Ints = ["RandomIdle"], States = [new() { Name = "Idle" }] },
        });

        // Something other than the player enters first, which must not make the speaker talk.
        _game.Walk(new GameObject("Pet").AddComponent<SphereCollider>().Transform, 0);
        Assert.Equal((false, false, 0), Speaking());
        _game.Walk(_player, 0);
        Assert.Equal((true, true, 3), Speaking());
        Assert.Equal("Ahoy!", Ui.GetLoadedBaseView<TooltipView>(ScreenType.Tooltip)!.Desctiption.Value);

        Ui.Hide(ScreenType.Tooltip);
        // Leaving and coming back enters the trigger a second time. There was a single text, so
        // the speaker stays silent and the count of stops remains 1.
        _game.Walk(_player, 9);
        _game.Walk(_player, 0);
        Assert.Equal((false, false, 0), Speaking());
        Assert.Equal(1, walker.Stops);

        (bool, bool, int) Speaking() => (
            Ui.IsVisible(ScreenType.Tooltip),
            speaker.Animator.GetBool(Animator.IdOf("IsTalking")),
            speaker.Animator.GetInteger(Animator.IdOf("RandomIdle")));
    }

    [Fact]
    public void TheCastawayRemarksOnThingsInPassingButSeldomAndNeverTwice()
    {
        // The three stand at x 0, 10 and 20. The last repeats the first, so even after a long
        // enough silence it has nothing new to offer.
        string[] remarks = ["SetPiece_bench", "SetPiece_mossy_log", "SetPiece_bench"];
        foreach (var (number, remark) in remarks.Index())
            _game.Place(new PassingRemark { Text = $"SpeechPlayerCharacter.{remark}" }, x: 10 * number);
        var walker = _player.GameObject.AddComponent<Walker>();

        Assert.Equal(Remark("bench"), HeardAt(0));
        // Too soon after the first remark. Stepping 61 seconds' worth of frames lets the same
        // place speak.
        Assert.Null(HeardAt(10));
        _game.Step(61 * 60);
        Assert.Equal(Remark("mossy_log"), HeardAt(10));
        _game.Step(61 * 60);
        Assert.Null(HeardAt(20));
        // Unlike a speaker, a passing remark never halts the player.
        Assert.Equal(0, walker.Stops);

        string? HeardAt(float x)
        {
            // Away from all three places first, so the walk that follows enters afresh, and the
            // hidden tooltip cannot be left over from an earlier call.
            _game.Walk(_player, x: 50);
            Ui.Hide(ScreenType.Tooltip);
            _game.Walk(_player, x);
            return Ui.IsVisible(ScreenType.Tooltip)
                ? Ui.GetLoadedBaseView<TooltipView>(ScreenType.Tooltip)!.Desctiption.Value : null;
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatSheHasRemarkedOnOutlastsARestartButNotTheNight(bool quitsInStage)
    {
        // Choosing a remark also marks it as used, which is why asking for the same one later
        // gives null.
        Assert.Equal("bench", Choose("bench"));
        // The memory has to be kept on both ways out, by quitting within the stage and by
        // completing it.
        if (quitsInStage)
            _game.World.Application.Quit();
        else
            _game.Broker.Pub(new StageCompletedEvent());
        _game.Restart().LoadConfiguration();

        Assert.Null(Choose("bench"));
        // Moves the last remark eight hours into the past instead of waiting, after which the same
        // one may be chosen again.
        _game.Models.Get<RemarksModel>().LastAt -= 8 * 3600;
        Assert.Equal("bench", Choose("bench"));

        // Resolves the memory on every call, so after the restart it asks the new game's object
        // and not the old one.
        string? Choose(string remark) => _game.Get<RemarkMemory>().Choose(remark, now: 0, isAskedFor: false);
    }

    [Fact]
    public void AClickOnASetPieceBringsItsRemarkHoweverOftenAndSoon()
    {
        PlaceBench(x: 0);

        // The second click at 0 is heard although the remark is used and no time has passed. The
        // click at 1.5 lies within the plot's radius of 3 but beside the model, and so brings
        // nothing.
        foreach (var (x, isHeard) in ((float, bool)[])[(0, true), (0, true), (1.5f, false)])
        {
            _game.Walk(_player, x: 50);
            Ui.Hide(ScreenType.Tooltip);
            var pixel = _game.World.Rendering.MainCamera!.WorldToScreenPoint(Vector3.Right * x);
            _game.Get<ORVMessageBroker>().Pub(new UiPointerEvent(UiPointerEvent.EventType.Down) { Position = pixel });
            _game.Walk(_player, 0);
            Assert.Equal(isHeard, Ui.IsVisible(ScreenType.Tooltip));
        }
    }

    [Fact]
    public void OfTwoThingsThatAreAlikeSheNeverSaysTheSame()
    {
        PlaceBench(x: 0);
        PlaceBench(x: 10);

        // The order matters: the piece clicked first gets the plain text, and its twin has to take
        // another. Asking both again must give the same pair, so the choice stays with the piece.
        string first = HeardOnClick(0), second = HeardOnClick(10);

        Assert.Equal(Remark("bench"), first);
        Assert.NotEqual(first, second);
        Assert.Equal((first, second), (HeardOnClick(0), HeardOnClick(10)));
    }

    /// <summary>
    /// Two alike pieces would differ, as the previous test shows; the Wonder component makes them
    /// agree, which is how one thing met on two visits keeps its words.
    /// </summary>
    [Fact]
    public void AWonderIsTheSameOneOnTheNextVisit()
    {
        PlaceBench(x: 0).AddComponent<Wonder>();
        PlaceBench(x: 10).AddComponent<Wonder>();

        Assert.Equal(HeardOnClick(0), HeardOnClick(10));
    }

    [Theory]
    [InlineData("SetPiece_bench", 3, 4)]
    [InlineData("Tableau_picnic", 4.5f, 6)]
    public void ALongRemarkStaysLonger(string remark, float secondsThere, float secondsGone)
    {
        _game.Place(new PassingRemark { Text = $"SpeechPlayerCharacter.{remark}" }, x: 0);
        _game.Walk(_player, 0);

        // Checks both ends of the span. The picnic text is still there after 270 frames and gone
        // 90 later, while the shorter bench text lasts 180 frames but not 240.
        _game.Step((int)(secondsThere * 60));
        Assert.True(Ui.IsVisible(ScreenType.Tooltip));
        _game.Step((int)((secondsGone - secondsThere) * 60));
        Assert.False(Ui.IsVisible(ScreenType.Tooltip));
    }

    [Fact]
    public void SheSpeaksOfATableauOnceItsFirstPieceIsInSight()
    {
        var tableau = _game.Place(new PassingRemark { Text = "SpeechPlayerCharacter.Tableau_picnic" });
        var blanket = new GameObject("blanket").AddComponent<SetPiece>().Transform;
        blanket.SetParent(tableau.Transform);
        // The player stands at the remark's own position, but the piece is far off, so arriving is
        // not enough to set it off.
        blanket.Position = Vector3.Right * 100;

        _game.Walk(_player, 0);
        Assert.False(Ui.IsVisible(ScreenType.Tooltip));
        blanket.Position = Vector3.Zero;
        // The player has not moved, so the remark must have been waiting for the piece and does
        // not depend on entering the place again.
        _game.Step(3);
        Assert.True(Ui.IsVisible(ScreenType.Tooltip));
    }

    [Fact]
    public void TheNextStepOfWhoeverClicksHerWayDoesNotEndARemark()
    {
        PlaceBench(x: 0);
        _game.Walk(_player, 0);

        Assert.True(IsHeardAfterClick());
        // The second tap comes some 100 frames after the remark began, well under the 180 it lasts
        // by itself, so it is the tap that ends it and not the time.
        _game.Step(60);
        Assert.False(IsHeardAfterClick());

        bool IsHeardAfterClick()
        {
            _game.Step(20);
            _game.World.Input.Tap(Vector2.Zero);
            _game.Step(2);
            return Ui.IsVisible(ScreenType.Tooltip);
        }
    }

    [Fact]
    public void AClickOnARemarkDoesNotBringItAgain()
    {
        PlaceBench(x: 0);
        _game.Walk(_player, 0);
        Assert.True(Ui.IsVisible(ScreenType.Tooltip));

        var pixel = _game.World.Rendering.MainCamera!.WorldToScreenPoint(Vector3.Zero);
        // The remark is still showing at this moment. The click must not be stored as a request,
        // or the short walk afterwards would bring the same words back.
        _game.Get<ORVMessageBroker>().Pub(new UiPointerEvent(UiPointerEvent.EventType.Down) { Position = pixel });
        Ui.Hide(ScreenType.Tooltip);
        _game.Walk(_player, 0.1f);

        Assert.False(Ui.IsVisible(ScreenType.Tooltip));
    }

    /// <summary>
    /// A released build gets no button even at the very start, and a development build gets none at
    /// a progress of 1000. The next test shows that 999 still does.
    /// </summary>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1000)]
    public void PlayersAndVeteransGetNoSkipButton(bool isDevelopmentBuild, int storyProgress) =>
        Assert.Null(OfferSkip(isDevelopmentBuild, storyProgress));

    [Theory]
    [InlineData(Proto.StageDefinition.Type.STORY, "skill_t1_fishing exit")]
    [InlineData(Proto.StageDefinition.Type.CAMP, "exit")]
    public void SkippingGrantsWhatTheStageTeachesAndLeaves(Proto.StageDefinition.Type type, string calls)
    {
        // Set before the button is placed, as the kind of stage decides whether a skill is granted
        // before leaving or the stage is simply left.
        _stages.Stage.Definition.Type = type;
        var button = OfferSkip(isDevelopmentBuild: true, storyProgress: 999)!;
        Assert.Equal(new Rect(0, 1000, 80, 80), button.RectTransform.ScreenRect);

        _game.Click(button);
        _game.Step(2);

        // Skill and exit are written to the same list, so this checks their order as well: the
        // skill has to be learned before the stage is left.
        Assert.Equal(calls, string.Join(' ', _stages.Calls));
        Assert.False(button.Exists());
    }

    private string HeardOnClick(float x)
    {
        _game.Walk(_player, x: 50);
        Ui.Hide(ScreenType.Tooltip);
        var pixel = _game.World.Rendering.MainCamera!.WorldToScreenPoint(Vector3.Right * x);
        // The click is published while the player is still far away, and the remark follows on
        // arrival. This order is what makes it a requested remark.
        _game.Get<ORVMessageBroker>().Pub(new UiPointerEvent(UiPointerEvent.EventType.Down) { Position = pixel });
        _game.Walk(_player, x);
        Assert.True(Ui.IsVisible(ScreenType.Tooltip));
        return Ui.GetLoadedBaseView<TooltipView>(ScreenType.Tooltip)!.Desctiption.Value;
    }

    /// <summary>On a broad plot, most of which is bare ground.</summary>
    private GameObject PlaceBench(float x)
    {
        var piece = _game.Place(new PassingRemark { Text = "SpeechPlayerCharacter.SetPiece_bench" }, x).GameObject;
        piece.AddComponent(new SetPiece { Radius = 3 });
        // Gives a click something to hit that is smaller than the plot around it.
        piece.AddComponent(new ModelRenderer { Model = _game.World.Resources.Load<Model>("models/props/bunker_crate") });
        return piece;
    }

    /// <summary>
    /// Looks the text up in the game's own translations, so a reworded line does not break the
    /// tests.
    /// </summary>
    private string Remark(string piece) =>
        _game.Get<LocalizationService>().GetTranslation($"SpeechPlayerCharacter.SetPiece_{piece}");

    private Button? OfferSkip(bool isDevelopmentBuild, int storyProgress)
    {
        _game.Models.Get<GameConfigurationModel>().IsDevelopmentBuild = isDevelopmentBuild;
        _game.Models.Get<CharacterModel>().StoryProgress = storyProgress;
        // Placed before the HUD is loaded, so the button has to wait for the HUD and attach itself
        // when it appears. The result is null if it never does.
        _game.Place(new TutorialSkipButton());
        _game.Step(3);
        Ui.LoadScreen(ScreenType.Hud);
        _game.Step(3);
        return GameObject.Find("SkipTutorialButton/SkipTutorialButton")?.GetComponent<Button>();
    }

    /// <summary>
    /// Counts the requests to stop and does nothing else, so a test can tell who interrupts the
    /// player.
    /// </summary>
    private sealed class Walker : PathfindingAgent
    {
        public int Stops { get; private set; }

        public override void StopMovement() => Stops++;
    }

    /// <summary>
    /// Writes learned skills into the stage fake's list, which keeps skills and exits in one
    /// sequence. It needs StageService to be bound to that fake, or the cast throws.
    /// </summary>
    private sealed class NotingSkillService(StageService stages) : SkillService
    {
        public override void LearnSkill(string skillId) => ((FakeStageService)stages).Calls.Add(skillId);
    }
}
