using ORV.Common;
using ORV.Helpers;

namespace ORV.Combat;

/// <summary>The sounds and puffs of one fighter. Its effects come from pools and go back by being switched off.</summary>
internal sealed class FighterEffects(ParticipantBehaviour fighter)
{
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly PoolingService _poolingService = null!;

    private int _stepSource = AudioService.NoSource;

    public void PlaySfx(AudioClip[]? clips) => _audioService.PlayTakeOf(clips);

    public void PlaySfx(SfxConstants.SfxResource sound) => _audioService.PlaySfxFromUiResourceLink(sound);

    public void PlaySteps(AudioClip[]? clips) => _stepSource = _audioService.PlayTakeOf(clips);

    public void StopSteps()
    {
        _audioService.StopSfx(_stepSource);
        _stepSource = AudioService.NoSource;
    }

    public void Spawn(GameObject? effect) =>
        Place(effect, fighter.Transform.Position + Vector3.UnitY, fighter.Transform.Rotation);

    public void RaiseDust(GameObject? dust) => Place(dust, fighter.Holder.Position, dust.OrNull()?.Transform.Rotation ?? default);

    public void Release() => _poolingService.ReleasePools(fighter);

    private void Place(GameObject? template, Vector3 position, Quaternion rotation)
    {
        if (!template.Exists())
            return;

        // Placed before it is switched on, which is when its particles burst.
        var copy = _poolingService.GetOrCreate(template, position, rotation, fighter, activate: false);
        copy.GetComponent<DestroyAfterTime>()?.SetOverrideDestroyAction(() => copy.SetActive(false));
        copy.SetActive(true);
    }
}
