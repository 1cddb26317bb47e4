namespace ORV.Flow;

/// <summary>Tells graphs who enters the trigger of its object. They add it themselves.</summary>
public sealed class FlowTriggerVolume : Component
{
    private (GameObject? Visitor, int Frame) _last;

    public event Action<GameObject>? OnEnterTrigger;

    /// <summary>An object with two colliders enters once.</summary>
    protected override void TriggerEntered(Collider other)
    {
        var entry = (other.GameObject, World.Clock.Frame);
        if (_last == entry)
            return;

        _last = entry;
        OnEnterTrigger?.Invoke(other.GameObject);
    }
}
