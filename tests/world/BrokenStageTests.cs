/*
 * Gives a stage a scene that does not exist, starts it from its popup, and follows the failure
 * back to the map. Both sides are checked: the game's state and current stage, and the requests
 * recorded on the line to the server.
 */
using ORV.SceneStates;

namespace ORV.Tests.Map;

/// <summary>The server lets the player into a stage that the game then cannot load.</summary>
public sealed class BrokenStageTests
{
    private const int StageId = 19;

    [Fact]
    public void TheStageIsGivenUpOnBothSidesAndCanBeChosenAgain()
    {
        using var map = new MapGame().Enter();
        var game = map.Game;
        // The link is spoilt before the click, so the failure comes from loading and not from the
        // popup.
        game.Get<ResourceLinkingService>().GetStageResourceLink(StageId)!.Scenes = ["Nowhere"];

        game.Click(map.OpenPopup(StageId).StartButton);
        game.PlayUntil(() => game.Shows(ScreenType.Error));
        map.Settle();

        Assert.Contains(game.TakeErrors(), error => error.Contains("Nowhere"));
        Assert.IsType<IslandMapState>(game.Get<StateMachine>().CurrentState);
        Assert.True(map.Shows("GameState.load_failed_message"));
        Assert.Null(game.Get<StageService>().GetCurrentStage());
        // Exactly one cancel may be sent, whatever other paths were recorded beside it.
        Assert.Single(map.Line.Paths, "/map/cancel");

        map.Ui.Hide(ScreenType.Error);
        game.Step(40);
        // With the earlier requests forgotten, the comparison below sees just what the second
        // opening asks for.
        map.Line.Forget();
        map.OpenPopup(StageId);
        Assert.Equal(["/map/stage"], map.Line.Paths);
    }
}
