using ORV.Models.Embedded;

namespace ORV.Msgs.Ui;

/// <summary>A modifier has been put on the player.</summary>
public sealed record CharacterModifierAddedEvent(Modifier Modifier);

/// <summary>A modifier has been taken off the player.</summary>
public sealed record CharacterModifierRemovedEvent(Modifier Modifier);

/// <summary>The player has gained experience; level-ups are applied already.</summary>
public sealed record ExpGainedMessage(int Exp);

/// <summary>The player has gained ranking points, perks included.</summary>
public sealed record RankingPointsGainedMessage(int RankingPoints);
