using ORV.Game.Installers;
using ORV.Samples;
using ORV.Views;

namespace ORV.Workshop;

/// <summary>One screen with its sample data, or one stage, in a game that has logged in and goes no further.</summary>
public sealed class LoneScreen(World world, Func<Container, IEnumerator<Wait>> open) : ISubject
{
    private static readonly Color Grass = Color.Parse("#6FB85A");

    private Routine? _opening;

    public bool IsReady => _opening is { IsDone: true };

    public void Open() => _opening = world.Routines.Start(LogInAndOpen());

    private IEnumerator<Wait> LogInAndOpen()
    {
        yield return Wait.For(world.Scenes.Load(BasicInstaller.SceneName));
        world.Scenes.FindComponents<QuillLogoAppStartView>().ForEach(logo => logo.GameObject.DestroyNow());
        world.Rendering.MainCamera?.BackgroundColor = Grass;

        var container = world.Scenes.FindComponents<BasicInstaller>()[0].GetDiContainer();
        yield return Wait.For(Sample.LogIn(container));
        yield return Wait.For(open(container));
    }
}
