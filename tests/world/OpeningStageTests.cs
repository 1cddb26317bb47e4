using ORV.Server;

namespace ORV.Tests.Map;

/// <summary>
/// A new player is sent into the opening stage, and is not left on the start screen if the server will not have it.
/// </summary>
public sealed class OpeningStageTests
{
    [Theory]
    [InlineData("/map/stage")]
    [InlineData("/map/start")]
    public void ANewPlayerWhoIsKeptOutOfTheOpeningStageReachesTheMap(string refused)
    {
        using var game = new Rig(new RigSettings { Account = SampleAccount.Fresh });
        game.Line.Refuse(refused, "island/stage/not_existing");

        game.Start();

        Assert.True(game.Shows(ScreenType.IslandMapHud));
        Assert.Equal(refused == "/map/start", game.Line.Paths.Contains("/map/start"));
        Assert.NotEmpty(game.TakeErrors());
        Assert.Empty(game.World.Scenes.FindComponents<StartScreenView>());
    }
}
