namespace ORV.Common;

/// <summary>Tells code of everything that enters or leaves its trigger.</summary>
public sealed class ColliderEnterExitObserver : Component
{
    public Action<GameObject>? TriggerEnter { get; set; }

    public Action<GameObject>? TriggerExit { get; set; }

    protected override void TriggerEntered(Collider other) => TriggerEnter?.Invoke(other.GameObject);

    protected override void TriggerExited(Collider other) => TriggerExit?.Invoke(other.GameObject);
}
