/*
 * Starts a server and a client world in a fresh temporary folder, steps the client until its state
 * machine has come to rest, and then lends world and container to the caller's measurement.
 * Measure owns all of it and returns the callback's verdict. Everything is taken down when the
 * callback returns or throws, so it must not keep what it was lent.
 */
using System.Diagnostics;
using Com.Quillmoor.Core.StateMachine;
using ORV.Client;
using ORV.Game.Installers;
using ORV.Networking;
using ORV.Server;

namespace Bench;

/// <summary>Brings the real game, with a server of its own, as far as the island map.</summary>
internal static class OnTheIslandMap
{
    private const float FrameSeconds = 1 / 60f;

    public static bool Measure(Func<World, Container, bool> measure)
    {
        var folder = Directory.CreateTempSubdirectory("map-bench-");
        var server = GameServer.StartAsync(new ServerSettings { DataFolder = Path.Combine(folder.FullName, "server") }).Result;
        try
        {
            // The client gets a folder apart from the server's, and its MasterServer is replaced
            // by one with the address of the server just started.
            using var world = new World(GameWorld.Settings with
            {
                DataDirectory = Path.Combine(folder.FullName, "client"),
                SetupContainer = container => container.Replace(new MasterServer(server.Url)),
            });
            return measure(world, EnterMap(world));
        }
        finally
        {
            // The world is already disposed here, as its using ends with the try block. The server
            // stops next, and only then does the folder with its data go.
            server.DisposeAsync().AsTask().Wait();
            folder.Delete(recursive: true);
        }
    }

    private static Container EnterMap(World world)
    {
        world.Scenes.Load(BasicInstaller.SceneName);
        // The minute is real time, while each turn advances the game by a sixtieth of a second and
        // sleeps for about a millisecond.
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalMinutes < 1; Thread.Sleep(1))
        {
            world.Step(FrameSeconds);
            // Ready means exactly one installer in the scenes and a state that is set and not
            // being left or entered; until then the loop goes on.
            if (world.Scenes.FindComponents<BasicInstaller>() is [var installer]
                && installer.GetDiContainer().Resolve<StateMachine>() is { CurrentState: not null, IsInTransition: false })
            {
                return installer.GetDiContainer();
            }
        }

        throw new TimeoutException("The game does not reach the island map.");
    }
}
