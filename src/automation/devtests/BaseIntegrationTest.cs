using Com.Quillmoor.Core.StateMachine;
using ORV.Game.Installers;

namespace ORVTest;

/// <summary>A developer test that gets the services of the running game when it starts.</summary>
public abstract class BaseIntegrationTest : Component
{
    protected override void Started() => StartRoutine(InjectWhenTheGameRests());

    private IEnumerator<Wait> InjectWhenTheGameRests()
    {
        if (World.Scenes.FindComponents<BasicInstaller>().FirstOrDefault()?.GetDiContainer() is not { } container)
            yield break;

        yield return Wait.Until(() => !container.Resolve<StateMachine>().IsInTransition && World.IsAtRest);
        container.InjectHierarchy(GameObject);
    }
}
