using Com.Quillmoor.Core.StateMachine;
using ORV.Game.Installers;
using ORV.Networking;

namespace ORV.Client;

/// <summary>The game as a player gets it, from the logo on.</summary>
internal sealed class WholeGame(World world, ServerChoice server) : ISubject
{
    public bool IsReady => world.Scenes.FindComponents<BasicInstaller>() is [var installer]
        && installer.GetDiContainer().Resolve<StateMachine>() is { CurrentState: not null, IsInTransition: false };

    public void Open()
    {
        MasterServer.Url = server.Url;
        world.Scenes.Load(BasicInstaller.SceneName);
    }
}
