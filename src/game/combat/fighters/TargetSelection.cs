namespace ORV.Combat;

/// <summary>Keeps the mark in the arena with the party's target.</summary>
internal static class TargetSelection
{
    public static void Select(this CombatModel model, CombatParticipant? target)
    {
        model.Participants.ForEach(static participant => participant.ParticipantBehaviour.MarkDeselected());
        target?.ParticipantBehaviour.MarkSelected();
        model.SelectedTarget = target;
    }
}
