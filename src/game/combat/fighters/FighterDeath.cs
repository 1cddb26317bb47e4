using ORV.Helpers;

namespace ORV.Combat;

/// <summary>What the fall of a fighter means to others, and what becomes of the body.</summary>
internal sealed class FighterDeath(ParticipantBehaviour fighter)
{
    private const float DeadBodyDelay = 2;
    private const float SinkSpeed = 1.5f;
    private const float SinkFloor = -20;

    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly CoopPartnerService _coopPartnerService = null!;
    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;

    private GameObject? _pointOfInterest;
    private float _seconds;

    /// <summary>The body has lain long enough.</summary>
    public bool IsOver => _seconds >= DeadBodyDelay;

    /// <summary>Notes what stands for the fighter on the stage's minimap, before it leaves for the arena.</summary>
    public void NoteMarker() => _pointOfInterest = fighter.Transform.Parent?.GameObject;

    public void Report()
    {
        _seconds = 0;
        if (_pointOfInterest.Exists())
            _messageBroker.Pub(new MinimapService.RemoveMarkerEvent(_pointOfInterest));

        if (fighter.IsCoop)
            _coopPartnerService.CoopPartnerDied();
        else if (fighter.IsPet && _petService.GetEquippedPet() is { } pet)
            _petService.KillPet(pet);
        else if (!fighter.IsPlayerParty)
            fighter.GetComponents<Collider>().ForEach(collider => collider.IsEnabled = false);
    }

    /// <summary>The body sinks only after its widget has gone, so the player's never does.</summary>
    public void Step(bool hasWidget)
    {
        float seconds = fighter.World.Clock.DeltaTime;
        _seconds += seconds;
        if (IsOver && !hasWidget && fighter.Transform.LocalPosition.Y > SinkFloor)
            fighter.Transform.LocalPosition -= Vector3.UnitY * SinkSpeed * seconds;
    }

    /// <summary>A frame after the stage has taken the body back, when it lies where the fighter stood.</summary>
    public IEnumerator<Wait> Vanish()
    {
        yield return Wait.NextFrame;
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.EnemyKillExplosion);
        if (fighter.IsDeadParticle.Exists() && fighter.Transform.Parent is { } holder)
        {
            _instantiationService.InstantiatePrefabAsChild(fighter.IsDeadParticle, holder.GameObject).Transform.Position =
                fighter.Transform.Position;
        }

        _instantiationService.DestroyInstance(fighter.GameObject);
    }
}
