/*
 * Turns each change of the player's position in the stage model into a distance from this object,
 * which subclasses answer in OnPlayerMoved with ShowEffect or RemoveEffect.
 */
namespace ORV.Views;

/// <summary>Shows an effect at its object, depending on how near the player has walked.</summary>
public abstract class ProximityMarker : Component
{
    public GameObject? EffectTemplate;

    [Inject] private readonly InstantiationService _instantiationService = null!;

    private Vector3 _playerPosition;
    private GameObject? _effect;

    [Inject]
    public void BaseAfterInject(ORVMessageBroker messageBroker, ModelCache modelCache)
    {
        _playerPosition = modelCache.Get<ActiveStageModel>().CharacterPosition;
        messageBroker.Sub<ActiveStageModel>(OnActiveStageChanged);
    }

    protected abstract void OnPlayerMoved(float distance);

    protected void ShowEffect()
    {
        // POIDetection calls this on every move within range, so an effect that still exists is
        // kept, not doubled.
        if (_effect.Exists() || !EffectTemplate.Exists())
            return;

        _effect = _instantiationService.InstantiatePrefab(EffectTemplate, Transform.Position);
        _effect.Transform.SetParent(Transform);
    }

    protected void RemoveEffect()
    {
        _effect.OrNull()?.Destroy();
        _effect = null;
    }

    private void OnActiveStageChanged(ActiveStageModel stage)
    {
        // The position is first read at injection, so a player who already stands near sets off
        // nothing until the first move.
        if (stage.CharacterPosition == _playerPosition)
            return;

        _playerPosition = stage.CharacterPosition;
        OnPlayerMoved(Vector3.Distance(Transform.Position, _playerPosition));
    }
}
