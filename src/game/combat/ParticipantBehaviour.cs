namespace ORV.Combat;

/// <summary>A fighter's figure in the arena. Battles are not built yet.</summary>
public class ParticipantBehaviour : Component;
