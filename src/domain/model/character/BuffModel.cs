namespace ORV.Models;

/// <summary>A buff that is running on someone.</summary>
public abstract class BuffModel : IModel
{
    public const int HotTriggerCooldownSeconds = 1;

    public required BalancingModel.BuffDefinition BuffDef { get; set; }

    /// <summary>When it last changed its carrier's health.</summary>
    public DateTime LastHotTrigger { get; set; }
}

/// <summary>A buff that runs out with time.</summary>
public sealed class CombatBuffModel : BuffModel
{
    public double RemainingMiliseconds { get; set; }
}

/// <summary>A buff that lasts a number of stages and is kept by the server.</summary>
public sealed class StageBuffModel : BuffModel
{
    public int RemainingStages { get; set; }
}
