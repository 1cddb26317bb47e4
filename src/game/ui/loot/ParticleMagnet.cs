namespace ORV.Views;

/// <summary>After a short wait, pulls the particles of an effect into a point, where they end.</summary>
public sealed class ParticleMagnet : Component
{
    public ParticleEffect? ParticleSource;

    /// <summary>How fast a particle turns towards the goal, per second.</summary>
    public float AttractionStrength = 10;

    public float ParticleTopSpeed = 10;

    /// <summary>The distance at which a particle has arrived.</summary>
    public float TargetReached = 10;

    public int TimeUntilPull = 1;

    private Vector3 _magnetCenter;
    private float _pullsFrom = float.PositiveInfinity;

    /// <param name="goal">A point of the world.</param>
    public void Init(ParticleEffect source, Vector3 goal)
    {
        ParticleSource = source;
        _magnetCenter = goal;
        _pullsFrom = World.Clock.Time + TimeUntilPull;
    }

    protected override void Update()
    {
        if (World.Clock.Time < _pullsFrom || !ParticleSource.Exists())
            return;

        var center = ParticleSource.SimulatesInWorld
            ? _magnetCenter
            : ParticleSource.Transform.InverseTransformPoint(_magnetCenter);
        float turn = AttractionStrength * World.Clock.DeltaTime;
        foreach (ref var particle in ParticleSource.Particles)
        {
            var way = center - particle.Position;
            particle.Velocity = Maths.Lerp(particle.Velocity, way.Normalized * ParticleTopSpeed, turn);
            if (way.Length() < TargetReached)
                particle.RemainingLifetime = 0;
        }
    }
}
