/*
 * Plays the start of a stage in a simulated game and checks that the client's water, coins and
 * items match what the server has booked. xUnit makes a new instance for each test, so each has
 * its own started Rig, disposed afterwards. A test typically picks a stage, taps the popup's start
 * button, steps a few frames, then disturbs the walk by a purchase, a jump in time or a changed
 * answer on the line. The request "/map/start" divides the time before the server takes the price
 * from the time after it. Most tests end with AssertAgreesWithServer, which has meaning only once
 * the disturbance has played out.
 */
namespace ORV.Tests.Accounts;

/// <summary>Client and server agree on the price once a stage has begun, and on what its cheats have brought.</summary>
public sealed class StagePaymentTests : IDisposable
{
    private readonly Rig _rig = new Rig().Start();

    private int Coins => _rig.Get<CurrencyService>().GetCurrencyValue("coop_coins");

    private int ItemsInBackpack => _rig.Models.Get<InventoryModel>().Items.Sum(item => item.Count);

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void WaterThatIsBoughtDuringTheWalkDoesNotUndoThePayment()
    {
        BuysWaterOnTheWalkTo(19, "StageInfoPopup");
        _rig.AssertAgreesWithServer();
    }

    /// <summary>The server, which takes the price only then, had no room for what came meanwhile.</summary>
    [Fact]
    public void WaterThatComesDuringALongWalkIsNotShownOnTopOfAFullStore()
    {
        // The jump fills the water up to its limit, and the assertion below guards that premise:
        // with a store not yet full the test would miss its case.
        _rig.Jump(TimeSpan.FromHours(3));
        _rig.Settle();
        Assert.Equal(_rig.Get<CurrencyService>().GetWaterLimit(), _rig.Models.Get<CharacterModel>().Water);
        _rig.KeepsThePeace().Player.PicksStage(19);
        _rig.Taps(Element.Widget("StageInfoPopup", "button_start"));
        _rig.Step(5);

        // Must fall between the tap on start and the opening of the stage, because only there does
        // the price leave a gap in the client's store that new water could fill.
        _rig.Jump(TimeSpan.FromMinutes(16));

        _rig.WaitsForStage();
        _rig.AssertAgreesWithServer();
    }

    /// <summary>Whoever starts the game there ends the visit here. A lesson may wait for her to use what she has found.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatIsNotBookedOfAVisitStaysUntilItIsOver(bool isEndedByAnotherComputer)
    {
        _rig.KeepsThePeace().EntersStage(19);
        // Both branches keep the visit's reports from being booked: a start-up from another
        // computer takes over the game, or each usePoi report gets a 200 whose body is no answer
        // of the game server.
        if (isEndedByAnotherComputer)
            _rig.Line.Forward(new Line.Request(0, "/startup", [], "another computer"));
        else
            _rig.Line.Replace("/encounter/usePoi", _ => new HttpResponse(200, "A gateway's page", [1]), int.MaxValue);
        int items = ItemsInBackpack;

        _rig.Get<CheatService>().CollectItems();
        // An unrelated request gives the client an occasion to correct itself from an answer. The
        // items must still be there afterwards, and fall back only once FinishStage has run.
        _rig.Send(RequestMapping.featureFlagsList());
        _rig.Settle();
        Assert.NotEqual(items, ItemsInBackpack);
        _rig.Get<StageService>().FinishStage();

        _rig.Settle().TakeErrors();
        _rig.AssertAgreesWithServer();
    }

    /// <summary>Here nobody can ask the server: who starts anew is thrown out of the challenge and paid back.</summary>
    [Fact]
    public void NorDoesItUndoThatOfAChallenge()
    {
        // Read before the price is taken. The range at the end then shows that something was paid
        // and not given back, while leaving the price itself open.
        int coins = Coins;
        BuysWaterOnTheWalkTo(164, "CoopChallengeInfoPopup");
        Assert.InRange(Coins, 0, coins - 1);
    }

    [Theory]
    [InlineData(19, "StageInfoPopup", true)]
    [InlineData(19, "StageInfoPopup", false)]
    [InlineData(164, "CoopChallengeInfoPopup", true)]
    public void WhoQuitsBeforeAStageHasOpenedHasNotPaidForIt(int stageId, string popup, bool reachesServer)
    {
        var (water, coins) = (_rig.Models.Get<CharacterModel>().Water, Coins);
        // The client gets no response in either case. With reachesServer the server has already
        // handled the start, so the price must come back even though it was booked there.
        _rig.Line.Replace("/map/start", request =>
        {
            if (reachesServer)
                _rig.Line.Forward(request);
            return null;
        }, times: int.MaxValue);
        _rig.Player.PicksStage(stageId);
        _rig.Taps(Element.Widget(popup, "button_start"));
        _rig.PlayUntil(() => _rig.Line.Paths.Contains("/map/start"));
        _rig.Step(5);
        // Shows that the client had taken the price before the game quits; without this the
        // equality after the restart would prove nothing.
        Assert.NotEqual((water, coins), (_rig.Models.Get<CharacterModel>().Water, Coins));

        _rig.Quit().Start();

        Assert.Equal((water, coins), (_rig.Models.Get<CharacterModel>().Water, Coins));
        _rig.AssertAgreesWithServer();
    }

    /// <summary>The next try used to cost its water again.</summary>
    [Fact]
    public void AStartWhoseAnswerAGatewayHasGivenUpIsPaidForOnce()
    {
        // Forwarding before answering 504 means that the server has booked a start which the
        // client believes has failed, so a repeat meets a start that is already paid for.
        _rig.Line.Replace("/map/start", request =>
        {
            _rig.Line.Forward(request);
            return new HttpResponse(504, "No answer", null);
        });

        _rig.KeepsThePeace().EntersStage(19);

        _rig.AssertAgreesWithServer();
    }

    [Fact]
    public void TheCheatsClearAStageAndLeaveByItsExit()
    {
        _rig.Line.Edit("/map/stage", answer => answer.message_stage!.hazards.Clear());
        // Recording has to begin before the tap on the new stage, so that shown[0] is the model
        // which that tap brings up.
        var shown = _rig.Record<StageModel>();
        _rig.Taps(OnTheMap.NewStage);
        _rig.Sees(OnTheMap.StartStage);

        // The enemies get no figures, so that none can start a battle.
        var enemies = shown[0].EnemyGroups;
        shown[0].EnemyGroups = [];
        _rig.Taps(OnTheMap.StartStage);
        var cheats = _rig.WaitsForStage().Get<CheatService>();
        // The groups return once the stage is open, so that KillEnemies has enemies to report
        // although none has a figure.
        shown[0].EnemyGroups = enemies;
        _rig.Get<GameObjectLookupService>().SetPlayer(GameObject.FindWithTag("Player"));

        cheats.KillEnemies();
        cheats.AddCheatModuleToCharacter()!.TryToUseAllPoisAndKnowledge();
        // Lets the reports of pois and knowledge go out before the stage is completed.
        _rig.Settle();
        cheats.AddCheatModuleToCharacter()!.CompleteTheStageInstant();
        _rig.PlayUntil(() => _rig.Line.Paths.Contains("/map/complete"));

        string[] reports = ["/encounter/killEnemy", "/encounter/usePoi", "/encounter/discoverKnowledge"];
        // Except leaves the reports that were not sent. An empty rest means each path was used at
        // least once, in whatever order.
        Assert.Empty(reports.Except(_rig.Line.Paths));
        _rig.AssertAgreesWithServer();
    }

    /// <summary>
    /// Buys water after the start was tapped and before the server hears of it. The assertion on
    /// "/map/start" holds that order: had the request already gone, the purchase would follow the
    /// payment and the callers would test nothing.
    /// </summary>
    private void BuysWaterOnTheWalkTo(int stageId, string popup)
    {
        _rig.KeepsThePeace().Player.PicksStage(stageId);
        _rig.Taps(Element.Widget(popup, "button_start"));
        _rig.Step(5);
        _rig.Send(RequestMapping.characterBuyRefillWater());
        Assert.DoesNotContain("/map/start", _rig.Line.Paths);
        _rig.WaitsForStage();
    }
}
