/*
 * Presses the window's close button in different places and checks whether the game asks first,
 * waits or closes at once. Each test builds its own Rig, often through EntersStage, and then calls
 * CloseWindow, which also runs a few frames so the game can react. IsClosing tells whether the
 * application is quitting, and the recorded requests show how the stage was ended on the server.
 */
using static ORV.Tests.Element;
using static ORV.Tests.InAStage;

namespace ORV.Tests.Stages;

/// <summary>The close button of the window, pressed anywhere in the game.</summary>
public sealed class ClosingTests : IDisposable
{
    private static readonly Element Question = Widget("Confirmation", "message");
    private static readonly Element Stay = Widget("Confirmation", "cancel_btn");

    /// <summary>
    /// Set at the start of each test and not in a constructor, because the tests need different
    /// accounts and stages.
    /// </summary>
    private Rig _rig = null!;

    public void Dispose() => _rig.Dispose();

    private bool IsClosing => _rig.World.Application.IsQuitting;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void InAStageAndItsBattlesItAsksWhatTheMapsButtonAsks(bool inBattle)
    {
        EntersStage(inBattle);
        CloseWindow();
        _rig.Sees(Question.Saying("You keep what you have found. But you earn no stars"));
        _rig.Taps(Stay);
        _rig.Step(10);
        // The question pauses the game, so staying has to let it run again.
        Assert.False(TimeManager.IsPaused);

        CloseWindow();
        // Forty clubs are more than she can carry away, so giving up leads to the inventory
        // warning first. The game must not close before that is dealt with.
        _rig.Cheat("item_add", ("itemDefinition", "item_HANDS_Club"), ("amount", 40));
        _rig.Taps(GiveUpForGood);
        _rig.Sees(Widget("InventoryWarningPopup"));
        Assert.False(IsClosing);
        _rig.Taps(Widget("InventoryWarningPopup", "trade_all_btn"));

        _rig.PlayUntil(() => IsClosing);
        _rig.Quit();
        // The stage is given up exactly once, though the window was closed twice and the game quit
        // afterwards.
        Assert.Single(_rig.Line.Paths, "/map/cancel");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void PressedOnceMoreItClosesAsSoonAsTheQuestionCanBeRead(bool inBattle)
    {
        EntersStage(inBattle);
        // Two presses in quick succession do not close the game, as the question has hardly
        // appeared. About 75 frames later a press counts as an answer.
        CloseWindow();
        CloseWindow();
        Assert.False(IsClosing);

        _rig.Step(75);
        CloseWindow();

        Assert.True(IsClosing);
        // Closing this way skips giving up, so the server is not told that the stage was
        // cancelled.
        Assert.DoesNotContain("/map/cancel", _rig.Line.Paths);
    }

    [Fact]
    public void WhoeverLeavesWithoutALineIsLetGo()
    {
        EntersStage(inBattle: false);
        _rig.Line.IsCut = true;
        // A request is needed for the broken line to be noticed; the wait ends when the connection
        // status reports it.
        _rig.Broker.Pub(RequestMapping.questList());
        _rig.PlayUntil(() => !_rig.Get<IConnectionStatusService>().IsOnlineAndHasServerConnection());

        CloseWindow();
        _rig.Taps(GiveUpForGood);

        // Closes right after the tap, since waiting for an answer from the server would never end.
        Assert.True(IsClosing);
    }

    [Fact]
    public void OnTheMapAndInTheCampNobodyAsks()
    {
        _rig = new Rig().Start();
        CloseWindow();
        Assert.True(IsClosing);

        // The game is started again, as the first half has already closed it.
        _rig.Quit().Start().EntersCamp();
        CloseWindow();
        Assert.True(IsClosing);
    }

    /// <summary>Neither its lessons nor what is being said there keep her from answering.</summary>
    [Fact]
    public void TheFirstBeachBeginsAnewAndCanBeStayedOnAtAnyMoment()
    {
        _rig = new Rig(new RigSettings { Account = ORV.Server.SampleAccount.Fresh }).Start();

        // The watch runs again and again along the whole first beach, so the question must open
        // and go away at whatever point she has reached.
        _rig.Player.PlaysTheWreck(watch: _ =>
        {
            CloseWindow();
            _rig.Sees(Question.Saying("start over on this beach"));
            _rig.Taps(Stay);
            _rig.SeesNo(Question);
        });

        Assert.False(IsClosing);
    }

    [Fact]
    public void WhoeverLeavesTheFirstBeachIsLetGo()
    {
        _rig = new Rig(new RigSettings { Account = ORV.Server.SampleAccount.Fresh }).Start();
        CloseWindow();
        _rig.Taps(GiveUpForGood);
        Assert.True(IsClosing);
    }

    /// <summary>The question would open in a stage that is just going away.</summary>
    [Fact]
    public void OnTheWayIntoABattleItAsksOnceThatIsThere()
    {
        _rig = new Rig().KeepsThePeace().Start().EntersStage(19).IsAmbushedBy("enemy_crab");
        _rig.Taps(InABattle.Start);
        // Stops in the middle of the change to the battle, when the stage is leaving and the
        // battle is not there yet.
        _rig.PlayUntil(() => _rig.Get<StateMachine>().IsInTransition);

        CloseWindow();

        // The question is found after the change, and staying leaves a battle that can still be
        // won.
        _rig.Taps(Stay);
        _rig.WinsBattle();
        Assert.False(IsClosing);
    }

    /// <summary>
    /// The stage is already ending by exit or by cancelling, so the press asks nothing and is
    /// remembered until that is done.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnTheWayOutOfAStageItClosesOnceThatIsLeft(bool byExit)
    {
        EntersStage(inBattle: false);
        (byExit ? (Action)_rig.Get<StageService>().ExitStage : _rig.Get<StageService>().CancelStage)();
        _rig.Step();

        CloseWindow();
        Assert.False(IsClosing);

        _rig.PlayUntil(() => IsClosing);
        _rig.Quit();
        // Closing must not add a cancel of its own to the ending that was under way.
        Assert.Single(_rig.Line.Paths, byExit ? "/map/complete" : "/map/cancel");
    }

    /// <summary>
    /// Keeps chance enemies away, so the one battle is the ambush asked for here.
    /// </summary>
    private void EntersStage(bool inBattle)
    {
        _rig = new Rig().KeepsThePeace().Start().EntersStage(19);
        if (inBattle)
            _rig.IsAmbushedBy("enemy_crab").EntersBattle();
    }

    /// <summary>
    /// The three frames let the game take up the press before a test looks at the result.
    /// </summary>
    private void CloseWindow()
    {
        _rig.World.Application.CloseWindow();
        _rig.Step(3);
    }
}
