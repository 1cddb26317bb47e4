using ORV.Game.NPC;

namespace ORV.Common.Triggers;

/// <summary>Runs what a designer has wired to it when something with the right tag enters its trigger.</summary>
public sealed class EngineActionTrigger : Component
{
    /// <summary>Empty matches everything.</summary>
    public string TargetColliderTag = PlayerTag.Name;
    public Signal Actions = new();

    public bool IsColliderTagMatching(Collider collider) =>
        string.IsNullOrEmpty(TargetColliderTag) || collider.GameObject.Tag == TargetColliderTag;

    protected override void TriggerEntered(Collider other)
    {
        if (IsColliderTagMatching(other))
            Actions.Invoke();
    }
}
