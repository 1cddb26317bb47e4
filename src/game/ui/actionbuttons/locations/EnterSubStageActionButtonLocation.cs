/*
 * Moves the player, and their pet if they have one, into another sub-stage when the door's button
 * is pressed. Trigger fetches the location and calls Enter, which activates the sub-stage, puts
 * the player at the spawn position and lets MoveInto hang each figure under the new scene.
 */
using ORV.Controller;
using ORV.Game.Pathfinding;
using ORV.SceneStates;

namespace ORV.ActionButton.Implementation;

/// <summary>A door that takes the player and their pet into another scene of the stage.</summary>
public sealed class EnterSubStageActionButtonLocation
    : ActionButtonLocation<EnterSubStageActionButtonLocation.EnterSubStageActionButtonBehaviour>
{
    public int SubStageIndex;

    /// <summary>In the world.</summary>
    public Vector3 SubStageSpawnPosition;

    [Inject] private readonly LevelState _levelState = null!;
    [Inject] private readonly GameObjectLookupService _lookupService = null!;

    /// <summary>
    /// A figure without a PathfindingAgent is only reparented and activated.
    /// </summary>
    private static void MoveInto(GameObject subStage, GameObject figure)
    {
        figure.Transform.SetParent(subStage.Transform);
        figure.SetActive(true);
        figure.GetComponent<PathfindingAgent>()?.StopMovement();
    }

    private void Enter()
    {
        // Both checks come before the first move, so if either throws, the player still stands
        // where they were.
        var player = _lookupService.GetPlayer() ?? throw new InvalidOperationException($"There is no player to enter {this}.");
        var subStage = _levelState.ActivateSubStage(SubStageIndex)
            ?? throw new InvalidOperationException($"{this} leads to sub-stage {SubStageIndex}, which is not loaded.");

        player.Transform.Position = SubStageSpawnPosition;
        MoveInto(subStage, player);
        // The pet must come after the player, because it is teleported to wherever the player
        // stands by then.
        if (player.GetComponent<CharacterCustomizationController>()?.GetPet().OrNull() is { } pet)
        {
            MoveInto(subStage, pet.GameObject);
            pet.TeleportToPlayer(tryAlternative: true);
        }
    }

    public sealed class EnterSubStageActionButtonBehaviour : ActionButtonBehaviour
    {
        public override void Trigger() => GetLocation<EnterSubStageActionButtonLocation>().Enter();
    }
}
