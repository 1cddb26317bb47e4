using ORV.Controller;
using ORV.Game.Pathfinding;
using static ORV.Flow.FlowHolds;

namespace ORV.Flow;

/// <summary>Switches hunger on or off and, unless the value is negative, sets how hungry the player is.</summary>
public static class Flow_SetHunger
{
    public static void In(bool enabled, float setHunger)
    {
        var buffs = FlowService.Get().BuffService;
        if (enabled)
            buffs.ActivateHunger(reset: false);
        else
            buffs.DeactivateHunger();
        if (setHunger >= 0)
            buffs.SetHunger(setHunger);
    }
}

/// <summary>Ends the player's walk where it is.</summary>
public static class Flow_StopPlayerMovement
{
    public static void In() => FlowService.Get().GameObjectLookupService.GetPlayer().Acting<PathfindingAgent>()?.StopMovement();
}

/// <summary>Switches the surface on which the player clicks to walk.</summary>
public static class Flow_EnableOrDisablePlayerMovement
{
    public static void Enable(FlowGraph graph)
    {
        graph.Game.GetReference(FlowService.ControlsKey)?.SetActive(true);
        graph.Holds.Forget(Hold.Controls);
    }

    public static void Disable(FlowGraph graph)
    {
        graph.Game.GetReference(FlowService.ControlsKey)?.SetActive(false);
        graph.Holds.Take(Hold.Controls, () => Enable(graph));
    }
}

/// <summary>Switches the first collider of each object, which itself stays on.</summary>
public static class Flow_EnableOrDisableTriggerCollider
{
    public static void Enable(FlowGraph graph, params IEnumerable<GameObject?> targets)
    {
        foreach (var collider in CollidersOf(targets))
        {
            collider.IsEnabled = true;
            graph.Holds.Forget(collider);
        }
    }

    public static void Disable(FlowGraph graph, params IEnumerable<GameObject?> targets)
    {
        foreach (var collider in CollidersOf(targets).Where(collider => collider.IsEnabled))
        {
            graph.Holds.Take(collider, () => collider.OrNull()?.IsEnabled = true);
            collider.IsEnabled = false;
        }
    }

    private static IEnumerable<Collider> CollidersOf(IEnumerable<GameObject?> targets) =>
        targets.Select(target => target.OrNull()?.GetComponent<Collider>()).OfType<Collider>();
}

/// <summary>Sets a bool of the castaway's animator, as soon as the figure is built.</summary>
public static class Flow_SetPlayerBoolAnimationState
{
    public static void In(GameObject? player, [Names(NameKind.Animation)] string animationState, bool value) =>
        player.Acting<CharacterCustomizationController>()?.SetBool(Animator.IdOf(animationState), value);
}

/// <summary>Sets a trigger of the castaway's animator, as soon as the figure is built.</summary>
public static class Flow_SetPlayerTriggerAnimationState
{
    public static void In(GameObject? player, [Names(NameKind.Animation)] string animationState) =>
        player.Acting<CharacterCustomizationController>()?.SetTrigger(Animator.IdOf(animationState));
}
