using ORV.Combat;
using static ORV.Flow.FlowHolds;

namespace ORV.Flow;

/// <summary>Holds the running battle, or lets it go on. Without a battle the strand is at a dead end.</summary>
public static class Flow_PauseCombat
{
    public static void In(FlowGraph graph, bool setPaused)
    {
        var manager = FindBattle(graph);
        manager.IsPaused = setPaused;
        graph.Holds.Forget(Hold.Battle);
        if (setPaused)
            graph.Holds.Take(Hold.Battle, () => manager.IsPaused = false);
    }

    internal static CombatManager FindBattle(FlowGraph graph) =>
        graph.Game.GameObjectLookupService.GetCombatManager().OrNull()?.GetComponent<CombatManager>()
            ?? throw new DeadEndException("there is no battle.");
}

/// <summary>Keeps the enemies of the running battle from winding up for a blow, or lets them.</summary>
public static class Flow_HoldEnemies
{
    public static void In(FlowGraph graph, bool setHeld)
    {
        var manager = Flow_PauseCombat.FindBattle(graph);
        manager.DoEnemiesWait = setHeld;
        if (setHeld)
            graph.Holds.Take(manager, () => manager.DoEnemiesWait = false);
        else
            graph.Holds.Forget(manager);
    }
}

/// <summary>Names the template of the script that the next battle, and only that, starts with.</summary>
public static class Flow_SetNextCombatFlow
{
    public static void In(GameObject? template) => FlowService.Get().CombatService.NextCombatFlow = template;
}

/// <summary>Pings an enemy now, unless it has pinged already.</summary>
public static class Flow_ActivateRadarPing
{
    public static void In(GameObject? enemy) => enemy.Acting<RadarPing>()?.Activate();
}

/// <summary>Lets an enemy ping by itself, or keeps it from that.</summary>
public static class Flow_EnableRadarPing
{
    public static void In(GameObject? enemy, bool enable) => enemy.Acting<RadarPing>()?.IsEnabled = enable;
}
