namespace ORV.Game.NPC;

/// <summary>
/// Tells the player that this enemy has seen them: a sign pops up over it while it makes up its mind, and it calls.
/// </summary>
public sealed class AlertCue : Component
{
    public GameObject Sign = null!;
    public AudioClip? Call;

    [Inject] private readonly AudioService _audioService = null!;

    private EnemyNpcBehaviour _enemy = null!;

    protected override void Started() => _enemy = RequireComponent<EnemyNpcBehaviour>();

    protected override void LateUpdate()
    {
        bool isAlert = _enemy.IsEnabled && _enemy.State == EnemyNpcBehaviour.NpcBehaviourState.PlayerSpotted;
        if (isAlert && !Sign.ActiveSelf)
            _audioService.PlaySfx(Call);
        Sign.SetActive(isAlert);
        if (isAlert && World.Rendering.MainCamera is { } camera)
            Sign.Transform.Rotation = camera.Transform.Rotation;
    }
}
