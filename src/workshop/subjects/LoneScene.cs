using ORVTest;

namespace ORV.Workshop;

/// <summary>One scene as its file describes it, without the game around it.</summary>
internal sealed class LoneScene(World world, string name) : ISubject
{
    private Operation<Scene>? _load;

    public bool IsReady => _load is { IsDone: true }
        && world.Scenes.FindComponents<IntegrationTestHost>().TrueForAll(host => host.IsDone);

    public void Open()
    {
        _load = world.Scenes.Load(name);
        _load.WhenDone(() =>
        {
            // Developer tests bring the whole game, with its own camera.
            if (world.Scenes.FindComponents<IntegrationTestHost>().Count == 0)
                Backdrop.SetUp(world);
        });
    }
}
