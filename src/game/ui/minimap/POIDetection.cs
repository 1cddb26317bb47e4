namespace ORV.Views;

/// <summary>Lets a place sparkle while the player is near enough to notice it.</summary>
public sealed class POIDetection : ProximityMarker
{
    /// <summary>Metres on top of the perception that the player has on arrival.</summary>
    public float SpottingBonus;

    private float _activationDistance;

    [Inject]
    public void AfterInject(ModelCache modelCache) =>
        _activationDistance = modelCache.Get<CharacterModel>().AttributeCurrent.Perception + SpottingBonus;

    protected override void Disabled() => RemoveEffect();

    protected override void OnPlayerMoved(float distance)
    {
        if (IsEnabled && distance < _activationDistance)
            ShowEffect();
        else
            RemoveEffect();
    }
}
