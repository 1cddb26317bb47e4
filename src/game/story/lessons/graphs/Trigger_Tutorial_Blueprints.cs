namespace ORV.Flow;

/// <summary>The lesson on blueprints under a second name, by which nothing in the game starts it.</summary>
public sealed class Trigger_Tutorial_Blueprints : Trigger_Tutorial_FindBlueprints;

/// <summary>Carries <see cref="Trigger_Tutorial_Blueprints"/>.</summary>
public sealed class Trigger_Tutorial_Blueprints_Component : FlowHost<Trigger_Tutorial_Blueprints>;
