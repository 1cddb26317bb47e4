using ORV.Game.Installers;
using ORV.Networking;
using ORV.Server;
using ORV.Tests.Network;
using ORV.Tests.Screens;
using ORV.Views;

namespace ORV.Tests.Map;

/// <summary>
/// A new player is sent into the opening stage, and is not left on the start screen if the server will not have it.
/// </summary>
public sealed class OpeningStageTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ANewPlayerWhoIsKeptOutOfTheOpeningStageReachesTheMap(bool getsItsData)
    {
        using var server = LocalServer.For(SampleAccount.Fresh);
        using var relay = new Relay { ServerPort = new Uri(server.Url).Port };
        if (!getsItsData)
            relay.Replace("/map/stage", Relay.Envelope(new Proto.GodMessage { error = "island/stage/not_existing" }));
        using var game = new TestGame(Relay.At(relay.Url));

        game.World.Scenes.Unload(BasicInstaller.SceneName);
        game.World.Scenes.Load(BasicInstaller.SceneName);
        game.WaitFor(() => game.World.Scenes.FindComponents<IslandMapHudView>().Count > 0);

        Assert.Equal(getsItsData, relay.Paths.Contains("/map/start"));
        Assert.Equal(getsItsData, game.TakeErrors().Count == 0);
        Assert.Empty(game.World.Scenes.FindComponents<StartScreenView>());
    }
}
