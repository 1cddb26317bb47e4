namespace ORV.Client;

/// <summary>One scene as its file describes it, without the game around it.</summary>
internal sealed class LoneScene(World world, string name) : ISubject
{
    private Operation<Scene>? _load;

    public bool IsReady => _load is { IsDone: true };

    public void Open()
    {
        _load = world.Scenes.Load(name);
        _load.WhenDone(() => Backdrop.SetUp(world));
    }
}
