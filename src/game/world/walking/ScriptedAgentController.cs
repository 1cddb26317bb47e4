/*
 * Orders to walk go straight to the pathfinding agent; turning runs every frame, while walking
 * speed and talking reach the animators only on a 200 ms game-time tick, so they can lag slightly.
 */
using ORV.Extensions;
using ORV.Game.NPC;
using ORV.Game.Pathfinding;

namespace ORV.Game.Characters;

/// <summary>A figure of the story, which scripts send about, turn and have talk.</summary>
public class ScriptedAgentController : Component
{
    /// <summary>What it turns to while it stands.</summary>
    public Transform? LookAt;
    public bool IsTalking;
    public float RotationSpeed = 4;

    private Animator? _animator;
    private INpcAnimator? _npcAnimator;
    private PathfindingAgent _pathfindingAgent = null!;
    private bool _isTalking;

    [Inject]
    public void AfterInject(UpdateManager updateManager)
    {
        _animator = GetComponent<Animator>();
        _npcAnimator = GetComponent<INpcAnimator>();
        _pathfindingAgent = RequireComponent<PathfindingAgent>();
        updateManager.Subscribe(UpdateAgent, TriggerType.OncePer200MsGameTime);
    }

    /// <summary>
    /// The height of the position is ignored. AfterInject must have run first, as it sets the
    /// agent.
    /// </summary>
    public void SetTargetPosition(Vector3 position) => _pathfindingAgent.GotoPosition(position.X, position.Z);

    protected override void Update()
    {
        // An agent with a target is left alone, so this turning does not compete with its walk.
        if (LookAt.Exists() && !_pathfindingAgent.HasTarget())
            Transform.TurnTowards(LookAt.Position, World.Clock.DeltaTime * RotationSpeed);
    }

    private void UpdateAgent(float seconds)
    {
        _npcAnimator?.PerformWalk(_pathfindingAgent.CurrentMovementSpeed);
        // Without an animator the argument is not evaluated, so _isTalking then keeps its old
        // value.
        if (IsTalking != _isTalking)
            _animator?.SetBool("IsTalking", _isTalking = IsTalking);
    }
}
