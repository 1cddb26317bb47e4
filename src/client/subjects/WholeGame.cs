using Com.Quillmoor.Core.StateMachine;
using ORV.Game.Installers;
using ORV.Workshop;

namespace ORV.Client;

/// <summary>The game as a player gets it, from the logo on.</summary>
internal sealed class WholeGame(World world) : ISubject
{
    public bool IsReady => world.Scenes.FindComponents<BasicInstaller>() is [var installer]
        && installer.GetDiContainer().Resolve<StateMachine>() is { CurrentState: not null, IsInTransition: false };

    /// <summary>Needs no window: the first scene is there, and its services are made, when this returns.</summary>
    public void Open()
    {
        world.Scenes.Load(BasicInstaller.SceneName);
        world.Step(0);
    }
}
