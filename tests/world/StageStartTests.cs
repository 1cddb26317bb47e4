using ORV.Models;
using ORV.Services;
using ORV.Tests.Network;
using ORV.Tests.Screens;
using ORV.Ui;
using ORV.Views;

namespace ORV.Tests.Map;

/// <summary>From the tap on a marker through the popup to a start that does not come about.</summary>
public sealed class StageStartTests(LocalServer server) : IClassFixture<LocalServer>, IDisposable
{
    private const int NewStage = 19;
    private const int Price = 5;

    private readonly MapGame _map = new MapGame(server).Enter();

    private TestGame Game => _map.Game;

    public void Dispose() => _map.Dispose();

    [Fact]
    public void ThePopupTellsWhatTheServerHasPutIntoTheStage()
    {
        var popup = _map.OpenPopup(NewStage);

        var stage = Game.Models.Get<IslandModel>().GetStageModel(NewStage)!;
        Assert.Equal(("Old Highlands 4", "5"), (popup.StageNameText.Value, popup.WaterCostsText.Value));
        Assert.Equal(
            stage.Objectives.Select(objective => "- " + Game.Get<ObjectiveService>().GetObjectiveTitle(objective)),
            popup.ObjectivesContainer.GetComponentsInChildren<Text>().Select(line => line.Value));
        Assert.Equal(
            stage.EnemyGroups.SelectMany(group => group.Enemies).Select(enemy => enemy.Definition.Type).Distinct(),
            popup.EnemiesContainer.GetComponentsInChildren<StageInfoIcon>().Select(icon => icon.GameObject.Name));

        var best = stage.Definition.PossibleLoot.Select(Game.Get<BalancingService>().GetItemDefinition)
            .MaxBy(item => item.Rarity)!;
        Game.Click(popup.LootContainer.GetComponentInChildren<StageInfoIcon>()!);
        Assert.True(_map.Shows($"Items.Type_{best.Type}"));
    }

    [Fact]
    public void AStageIsFetchedOnceAndItsPopupGivesWayToAFingerOnTheMap()
    {
        Game.Click(_map.OpenPopup(NewStage).CloseButton);
        Assert.False(_map.Ui.IsAnyScreenOrPopupOpen());

        _map.OpenPopup(NewStage);
        Assert.Equal(["/map/stage"], _map.Relay.Paths);

        var story = _map.OpenPopup(7);
        Assert.True(story.BossStageContainer.ActiveSelf && story.ExploreObjectivesText.GameObject.ActiveSelf);
        Assert.False(story.ObjectivesContainer.ActiveSelf || story.AutofarmButton.GameObject.ActiveSelf);

        _map.Input.Tap(new Vector2(700, 20));
        Game.Step(2);
        Assert.False(_map.Ui.IsAnyScreenOrPopupOpen());
    }

    [Theory]
    [InlineData(6, "threat_hard")]
    [InlineData(7, "threat_normal")]
    [InlineData(11, "threat_normal")]
    [InlineData(12, "threat_easy")]
    public void TheThreatIsThatOfTheStrongestGroup(int playerLevel, string threat)
    {
        var stage = _map.FetchStage(NewStage);
        stage.EnemyGroups = [new EnemyGroupModel { Level = 4 }, new EnemyGroupModel { Level = 9 }];
        _map.Character.Level = playerLevel;

        var popup = _map.OpenPopup(NewStage);

        GameObject[] signs = [popup.ThreatEasy, popup.ThreatNormal, popup.ThreatHard];
        Assert.Equal(threat, signs.Single(sign => sign.ActiveSelf).Name);
    }

    [Fact]
    public void FarmingTakesThreeStarsAndSaysSo()
    {
        Assert.True(_map.OpenPopup(16).AutofarmButton.Interactable);

        Game.Click(_map.OpenPopup(10).AutofarmButton);

        Assert.True(_map.Shows("StageInfoPopup.NotAutoFarmable"));
    }

    [Fact]
    public void TooLittleWaterLeadsToTheWaterPopup()
    {
        var popup = _map.OpenPopup(NewStage);
        _map.Character.Water = Price - 1;

        Game.Click(popup.StartButton);
        _map.Settle();

        Assert.Equal((ScreenType.WaterPopup, Price - 1), (_map.Ui.GetActivePopupType(), _map.Character.Water));
        Assert.False(_map.View.CinematicMode);
    }

    [Theory]
    [InlineData("closed", "IslandMap.StartClosedMessage")]
    [InlineData("lost, then closed", "IslandMap.StartClosedMessage")]
    [InlineData("refused", "IslandMap.StartFailedMessage")]
    [InlineData("garbled", "IslandMap.StartFailedMessage")]
    [InlineData("crashed", "IslandMap.StartFailedMessage")]
    public void AStartThatFailsLeavesTheMapAsItWas(string fate, string message)
    {
        if (Answer(fate) is { } answer)
            _map.Relay.Replace("/map/start", answer);
        var (water, zoom) = (_map.Character.Water, _map.Dragger.CurrentZoom);
        var home = Figure().LocalPosition;

        Game.Click(_map.OpenPopup(NewStage).StartButton);
        Game.Step(20);
        _map.View.ClickedOnStage(_map.Stage(18));
        Assert.Equal(water - Price, _map.Character.Water);
        Assert.NotEqual(home, Figure().LocalPosition);

        Game.WaitFor(() => !_map.View.CinematicMode);
        Assert.Equal(water, _map.Character.Water);
        _map.Settle();
        Assert.Contains(true, CloseAllMessages(message));
        Assert.Equal((water, zoom, home), (_map.Character.Water, _map.Dragger.CurrentZoom, Figure().LocalPosition));
        Assert.Equal(2, _map.Relay.Paths.Count(path => path == "/map/stage"));
        Assert.Equal("Old Highlands 3", _map.OpenPopup(18).StageNameText.Value);
        Assert.Equal(message.Contains("Failed"), Game.TakeErrors().Count > 0);
    }

    [Fact]
    public void AServerThatFallsSilentIsReportedInPlainSightUntilItIsBack()
    {
        var answer = _map.Relay.Answer;
        var popup = _map.OpenPopup(NewStage);
        _map.Relay.Answer = _ => [];

        Game.Click(popup.StartButton);
        Game.WaitFor(() => _map.Ui.IsVisible(ScreenType.Connect));
        Game.Step(40);

        var cover = _map.Find<LoadingTransitionView>().FullScreenOverlay;
        Assert.Equal((0, false), (cover.Alpha, cover.TakesRays));
        _map.Relay.Answer = answer;
        Game.WaitFor(() => !_map.View.CinematicMode);
    }

    [Fact]
    public void TheCampStartsWithoutAPopupAndARefusalDoesNotStartItAgain()
    {
        _map.Tap(_map.View.GetStageMarker(IslandMapService.CampStageId)!);
        Game.WaitFor(() => !_map.View.CinematicMode);
        _map.Settle();
        Assert.Equal([true], CloseAllMessages("IslandMap.StartClosedMessage"));

        Game.Step(300);
        Assert.Single(_map.Relay.Paths, "/map/start");
    }

    private static byte[]? Answer(string fate) => fate switch
    {
        "lost, then closed" => [],
        "refused" => Relay.Envelope(new Proto.GodMessage { error = "tavrin/drink/not_enough_water" }),
        "garbled" => Relay.Response(200, [0xFF, 0xFF, 0xFF]),
        "crashed" => Relay.Response(500),
        _ => null,
    };

    private static Transform Figure() => GameObject.Find("PlayerMarker(Clone)")!.Transform;

    /// <summary>For each popup that was open, whether it showed the text.</summary>
    private List<bool> CloseAllMessages(string textKey)
    {
        List<bool> shown = [];
        while (_map.Ui.IsAnyScreenOrPopupOpen())
        {
            shown.Add(_map.Shows(textKey));
            _map.Ui.Hide(_map.Ui.GetActivePopupType());
        }

        Game.Step(40);
        return shown;
    }
}
