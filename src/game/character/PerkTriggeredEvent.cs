namespace ORV.Services;

/// <summary>A perk of the player has just fired.</summary>
public sealed record PerkTriggeredEvent(BalancingModel.PerkType PerkType);
