namespace SceneEngine;

/// <summary>Where particles are born and which way they leave.</summary>
public enum EmitterShape
{
    /// <summary>Inside a ball, outwards.</summary>
    Sphere,

    /// <summary>On a disc, upwards within the spread.</summary>
    Cone,

    /// <summary>Inside a box, upwards within the spread.</summary>
    Box,
}

/// <summary>
/// Emits, moves and shows small pictures or meshes, in engine time. Pairs of numbers are the least and the most.
/// </summary>
public sealed class ParticleEffect : Renderer
{
    private static int _lastSeed;

    /// <summary>Not the shared stream: how many sparks fly must not change what the game draws from that.</summary>
    private readonly Random _random = new(Interlocked.Increment(ref _lastSeed));
    private Particle[] _particles = [];
    private float _time;
    private float _owed;

    /// <summary>With the rotation of the camera that draws it.</summary>
    public event Action<Quaternion>? AboutToBeDrawn;

    public bool PlaysWhenEnabled { get; set; } = true;

    public bool Loops { get; set; } = true;

    /// <summary>Seconds of one round of emitting.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>Particles a second.</summary>
    public float Rate { get; set; } = 10;

    /// <summary>Particles at the start of each round.</summary>
    public int Burst { get; set; }

    public int MaxParticles { get; set; } = 200;

    public EmitterShape Shape { get; set; } = EmitterShape.Cone;

    /// <summary>Width, height and depth of the shape.</summary>
    public Vector3 ShapeSize { get; set; }

    /// <summary>Particles are born on the edges of this mesh as it is posed, not in the shape.</summary>
    public SkinnedRenderer? EdgesOf { get; set; }

    /// <summary>Degrees by which a particle may leave off the upward axis.</summary>
    public float Spread { get; set; } = 20;

    public Vector2 Lifetime { get; set; } = Vector2.One;

    public Vector2 Speed { get; set; } = Vector2.One;

    public Vector2 Size { get; set; } = new(0.2f);

    /// <summary>Degrees at birth.</summary>
    public Vector2 Angle { get; set; }

    /// <summary>Degrees a second.</summary>
    public Vector2 Spin { get; set; }

    public Color StartColor { get; set; } = Color.White;

    public Gradient? ColorOverLife { get; set; }

    public Curve? SizeOverLife { get; set; }

    public Vector3 Acceleration { get; set; }

    /// <summary>How quickly particles lose their speed, per second.</summary>
    public float Drag { get; set; }

    /// <summary>Particles stay behind when the object moves; otherwise they move with it.</summary>
    public bool SimulatesInWorld { get; set; }

    /// <summary>Stands in for the material's main texture. With neither, particles are round spots.</summary>
    public Texture? Picture { get; set; }

    /// <summary>Shown for each particle; without one, a square that faces the camera.</summary>
    public Mesh? Mesh { get; set; }

    /// <summary>The squares lie in the object's x and z instead.</summary>
    public bool IsFlat { get; set; }

    public bool IsEmitting { get; private set; }

    public bool IsPlaying => IsEmitting || Count > 0;

    public int Count { get; private set; }

    /// <summary>The living particles, to read and to change. One whose lifetime is set to 0 goes in the next frame.</summary>
    public Span<Particle> Particles => _particles.AsSpan(0, Count);

    public override Bounds Bounds
    {
        get
        {
            var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
            foreach (ref readonly var particle in Particles)
            {
                var reach = new Vector3(SizeOf(particle));
                min = Vector3.Min(min, particle.Position - reach);
                max = Vector3.Max(max, particle.Position + reach);
            }
            return Count == 0 ? new Bounds(Transform.Position, Vector3.Zero) : Bounds.FromMinMax(min, max).Transformed(ToWorld);
        }
    }

    private Matrix4x4 ToWorld => SimulatesInWorld ? Matrix4x4.Identity : Transform.LocalToWorld;

    public void Play()
    {
        IsEmitting = true;
        _time = 0;
        Emit(Burst);
    }

    /// <summary>Ends the emitting; living particles go on.</summary>
    public void Stop() => IsEmitting = false;

    public void Clear() => Count = 0;

    public void Emit(int count)
    {
        if (_particles.Length < MaxParticles)
            Array.Resize(ref _particles, MaxParticles);
        for (int i = 0; i < count && Count < MaxParticles; i++)
            _particles[Count++] = CreateParticle();
    }

    public float SizeOf(in Particle particle) => particle.Size * (SizeOverLife?.Evaluate(particle.Age) ?? 1);

    public Color ColorOf(in Particle particle) => particle.Color * (ColorOverLife?.Evaluate(particle.Age) ?? Color.White);

    internal override void Draw(RenderList list)
    {
        AboutToBeDrawn?.Invoke(list.Facing);
        var space = SimulatesInWorld ? Quaternion.Identity : Transform.Rotation;
        var surface = new Surface(Mesh ?? World.Rendering.GetPrimitive(Primitive.Quad), 0, GetMaterial(0), Picture);
        var toWorld = ToWorld;
        float scale = toWorld.X.Length();
        foreach (ref readonly var particle in Particles)
        {
            var rotation = Mesh.Exists() ? space * Quaternion.Euler(particle.Rotation)
                : IsFlat ? space * Quaternion.Euler(90, 0, particle.Rotation.Z)
                : list.Facing * Quaternion.Euler(0, 0, particle.Rotation.Z);
            var matrix = Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateScale(SizeOf(particle) * scale);
            matrix.Translation = Vector3.Transform(particle.Position, toWorld);
            list.Add(surface, new Instance(matrix, ColorOf(particle), particle.Custom));
        }
    }

    protected override void Enabled()
    {
        // On a widget it is not the cameras' to show, but a particle image's.
        if (Transform is not RectTransform)
            base.Enabled();
        if (PlaysWhenEnabled)
            Play();
    }

    protected override void Update()
    {
        float delta = World.Clock.DeltaTime;
        Move(delta);
        if (IsEmitting)
            EmitFor(delta);
    }

    protected override void Disabled()
    {
        base.Disabled();
        Stop();
        Clear();
    }

    private protected override Material GetUsualMaterial(int index) =>
        World.Rendering.GetPlainMaterial(Picture.Exists() || Mesh.Exists() ? Shader.SpritePath : Shader.DotPath);

    private void Move(float delta)
    {
        float kept = MathF.Exp(-Drag * delta);
        for (int i = Count - 1; i >= 0; i--)
        {
            ref var particle = ref _particles[i];
            particle.RemainingLifetime -= delta;
            particle.Velocity = particle.Velocity * kept + Acceleration * delta;
            particle.Position += particle.Velocity * delta;
            particle.Rotation.Z += particle.Spin * delta;
            if (particle.RemainingLifetime <= 0)
                particle = _particles[--Count];
        }
    }

    private void EmitFor(float delta)
    {
        _owed += Rate * delta;
        Emit((int)_owed);
        _owed %= 1;
        _time += delta;
        if (_time < Duration)
            return;

        if (Loops)
            Play();
        else
            Stop();
    }

    private Particle CreateParticle()
    {
        var direction = RandomDirection(Shape == EmitterShape.Sphere ? 180 : Spread);
        var position = RandomOnEdge() ?? ShapeSize / 2 * Shape switch
        {
            EmitterShape.Sphere => direction * MathF.Cbrt(_random.NextSingle()),
            EmitterShape.Cone => RandomAround() * MathF.Sqrt(_random.NextSingle()),
            _ => new Vector3(_random.NextSingle(), _random.NextSingle(), _random.NextSingle()) * 2 - Vector3.One,
        };
        var toSpace = SimulatesInWorld ? Transform.LocalToWorld : Matrix4x4.Identity;
        float lifetime = MathF.Max(Pick(Lifetime), 0.001f);
        return new Particle
        {
            Position = Vector3.Transform(position, toSpace),
            Velocity = Vector3.TransformNormal(direction * Pick(Speed), toSpace),
            Rotation = new Vector3(0, 0, Pick(Angle)),
            Spin = Pick(Spin),
            Size = Pick(Size),
            Color = StartColor,
            StartLifetime = lifetime,
            RemainingLifetime = lifetime,
        };
    }

    private Vector3? RandomOnEdge()
    {
        if (!EdgesOf.Exists() || EdgesOf.ShownMesh is not { PartCount: > 0 } mesh
            || mesh.GetTriangles(_random.Next(mesh.PartCount)) is not { Length: > 0 } corners)
        {
            return null;
        }

        int from = _random.Next(corners.Length);
        int to = from % 3 == 2 ? from - 2 : from + 1;
        return Transform.InverseTransformPoint(
            Vector3.Lerp(EdgesOf.GetPosedVertex(corners[from]), EdgesOf.GetPosedVertex(corners[to]), _random.NextSingle()));
    }

    private Vector3 RandomDirection(float spread)
    {
        float up = Pick(new Vector2(MathF.Cos(float.DegreesToRadians(spread)), 1));
        return RandomAround() * MathF.Sqrt(MathF.Max(1 - up * up, 0)) + Vector3.UnitY * up;
    }

    private Vector3 RandomAround()
    {
        var (sin, cos) = MathF.SinCos(_random.NextSingle() * MathF.Tau);
        return new Vector3(cos, 0, sin);
    }

    private float Pick(Vector2 range) => float.Lerp(range.X, range.Y, _random.NextSingle());
}
