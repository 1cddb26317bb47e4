using ORV.Common;

namespace ORV.Particles;

/// <summary>Draws the particles of its effect to a target, and may let more of them rise from a figure's outline.</summary>
public sealed class ParticleAttractor : Component
{
    private const float ArrivalDistance = 0.1f;

    public float Attraction = 2;
    public float ParticleTopSpeed = 5;
    public bool WorldSpaceParticles;

    /// <summary>In seconds; 0 leaves the effect's life as it is.</summary>
    public int DestroyTime;

    /// <summary>Particles are moved straight to the target, not steered.</summary>
    public bool UseAlternateCalculation;

    /// <summary>
    /// Hands <see cref="DestroyTime"/> to the effect's <see cref="DestroyAfterTime"/> and to those of the edges.
    /// </summary>
    public bool PropagateLifetime;
    public bool SelfSkinnedMeshEmission;
    public bool TargetSkinnedMeshEmission;
    public GameObject? SkinnedMeshEdgePrefab;

    [Inject] private readonly InstantiationService _instantiationService = null!;

    private Transform? _target;
    private ParticleEffect? _particleSystem;
    private bool _follow;

    /// <summary>With <paramref name="follow"/> the emitter stays at its parent's origin.</summary>
    public void Init(GameObject target, bool follow)
    {
        (_target, _follow, _particleSystem) = (target.Transform, follow, GetComponent<ParticleEffect>());
        HandOnLifetime(GameObject);
        if (SelfSkinnedMeshEmission)
            AddEdgeEmitters(Transform.Parent);
        if (TargetSkinnedMeshEmission)
            AddEdgeEmitters(_target.Parent);
    }

    protected override void LateUpdate()
    {
        if (!_particleSystem.Exists() || !_target.Exists())
            return;

        if (_follow)
            Transform.LocalPosition = Vector3.Zero;
        var goal = WorldSpaceParticles ? _target.Position : _target.Position - Transform.Position;
        float pull = Attraction * World.Clock.DeltaTime;
        foreach (ref var particle in _particleSystem.Particles)
        {
            if (UseAlternateCalculation)
            {
                particle.Position = Maths.MoveTowards(particle.Position, goal, pull);
                continue;
            }

            var way = goal - particle.Position;
            particle.Velocity = Maths.Lerp(particle.Velocity, way.Normalized * ParticleTopSpeed, pull);
            if (way.Length() < ArrivalDistance)
                particle.RemainingLifetime = 0;
        }
    }

    private void AddEdgeEmitters(Transform? figure)
    {
        foreach (var mesh in figure?.GetComponentsInChildren<SkinnedRenderer>() ?? [])
        {
            if (_instantiationService.InstantiatePrefabAsChild(SkinnedMeshEdgePrefab, GameObject) is not { } emitter)
                return;
            emitter.RequireComponent<ParticleEffect>().EdgesOf = mesh;
            HandOnLifetime(emitter);
        }
    }

    /// <summary>The countdown has begun with the old time already, so it is started again.</summary>
    private void HandOnLifetime(GameObject effect)
    {
        if (!PropagateLifetime || DestroyTime == 0 || effect.GetComponent<DestroyAfterTime>() is not { } timer)
            return;

        timer.DestroyTime = DestroyTime;
        timer.Restart();
    }
}
