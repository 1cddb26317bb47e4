using ORV.ActionButton.Implementation;

namespace ORV.Flow;

/// <summary>Takes a box's button away as soon as the box moves, for a niche that has room for one push only.</summary>
public sealed class OnePush : Component
{
    private Vector2 _home;

    protected override void Started() => _home = Transform.Position.XZ;

    protected override void Update()
    {
        if (Transform.Position.XZ == _home)
            return;

        RequireComponent<GenericActionButtonLocation>().Destroy();
        IsEnabled = false;
    }
}
