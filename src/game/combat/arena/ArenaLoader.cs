using ORV.StageGenerator.Modules.Lighting;
using ORV.StoryStage;

namespace ORV.Combat;

/// <summary>Builds an arena: a level floor around the origin, the land behind it, and what grows there.</summary>
/// <remarks>
/// The battle camera looks along z. It draws no number from the game's generator: an arena always looks the same.
/// </remarks>
public sealed class ArenaLoader : AbstractStageLoader
{
    private const int SplatSize = 192;
    private const int TriesPerThing = 30;

    private static readonly Rect Land = new(-26, -12, 52, 36);

    /// <summary>Half the width and depth of the oval in which the fighters run.</summary>
    private static readonly Vector2 Floor = new(8.5f, 3.5f);

    /// <summary>Behind the fighters: a flake before the lens would be as large as a head.</summary>
    private static readonly Vector3 WeatherPlace = new(0, 0, 4);

    [ShaderInput] private const string SplatMapName = "_SplatMap";

    private static readonly string[] GroundNames = ["_GroundTexture", "_TextureA", "_TextureB", "_TextureC"];

    public Material Ground = null!;

    /// <summary>The pictures of the floor, of the land around it, of patches on that, and of a wet shore.</summary>
    public List<Texture> Grounds = [];

    /// <summary>With it, the land ends in a sea.</summary>
    public Material? Water;

    /// <summary>Metres behind the middle at which the sea, or the rise of the hills, begins.</summary>
    public float Edge = 7;
    public float HillHeight = 1.5f;

    /// <summary>Its children are set down on the ground: their height counts from there.</summary>
    public Transform Scenery = null!;
    public List<Scatter> Scatters = [];

    private readonly List<EngineObject> _made = [];

    public override IEnumerator<Wait> LoadMap()
    {
        foreach (var thing in Scenery.Children)
            thing.LocalPosition += Vector3.UnitY * HeightAt(thing.LocalPosition.XZ);

        var splat = new Texture(SplatSize, SplatSize);
        yield return Wait.ForCalculation(() => Paint(splat));
        BuildGround(splat);
        yield return Wait.Breath;
        var random = new Random(Scatters.Count);
        Scatters.ForEach(scatter => Plant(scatter, random));
        yield return Wait.Breath;
    }

    /// <summary>Nobody walks or reads a map here, and the stage's baked shadows belong to other ground.</summary>
    public override void Activate(bool applyCollision)
    {
        ApplyLighting();
        GetComponentInChildren<WeatherToCamera>()?.HangOver(Transform.TransformPoint(WeatherPlace));
        StageService.SetActiveStageBounds(GetStageBounds());
        GlobalShaderHelper.ResetAmbientLightTexture();
    }

    public override void Deactivate()
    {
    }

    public override Vector3 GetStageBounds() => new(Land.Width, HillHeight, Land.Height);

    public override void ApplyCollision()
    {
    }

    public override bool IsLoaded() => _made.Count > 0;

    public override void Unload()
    {
        _made.ForEach(InstantiationService.DestroyInstance);
        _made.Clear();
    }

    public override void SpawnCoopCharacter() => throw new InvalidOperationException("A partner joins in the stage.");

    private static float Wobble(Vector2 at, float frequency) =>
        Noise.Perlin(at.X * frequency + 40.3f, at.Y * frequency + 17.7f) - 0.5f;

    /// <summary>Roughly the metres from the floor's rim; below 0 on it.</summary>
    private static float OffFloor(Vector2 at) => ((at / Floor).Length() - 1) * Floor.Y + Wobble(at, 0.55f) * 1.1f;

    private static Vector2 OnLand(Vector2 share) => Land.Min + share * Land.Size;

    private float BeyondEdge(Vector2 at) =>
        at.Y - Edge + at.X * at.X * (Water.Exists() ? -0.012f : 0.02f) + Wobble(at, 0.25f) * 2;

    private float HeightAt(Vector2 at) => Water.Exists()
        ? -Maths.Clamp(BeyondEdge(at) * 0.2f + 0.2f, 0, 1.5f)
        : Maths.SmoothStep(0, HillHeight * (1 + 1.6f * Wobble(at, 0.17f)), BeyondEdge(at) / 7);

    private Color SplatAt(Vector2 at)
    {
        static float Past(float metres) => Maths.Clamp01(metres * 1.6f + 0.5f);

        float inland = Water.Exists() ? -BeyondEdge(at) - 3.2f : float.MaxValue;
        float around = Past(MathF.Min(OffFloor(at), inland));
        float patch = Past(MathF.Min(MathF.Min(OffFloor(at), inland) - 0.9f, Wobble(at, 0.33f) * 5 - 0.2f));
        float wet = Water.Exists() ? Past(BeyondEdge(at) + 0.9f) : 0;
        return new Color(patch, wet, 0, around - patch);
    }

    private void Paint(Texture splat)
    {
        for (int i = 0; i < splat.Pixels.Length; i++)
            splat.Pixels[i] = SplatAt(OnLand(new Vector2(i % SplatSize + 0.5f, i / SplatSize + 0.5f) / SplatSize));
    }

    private void BuildGround(Texture splat)
    {
        var ground = Ground.Copy();
        ground.SetTexture(SplatMapName, splat);
        foreach (var (name, picture) in GroundNames.Zip(Grounds))
            ground.SetTexture(name, picture);

        var land = Primitives.Grid((int)Land.Width, (int)Land.Height, share => Raise(OnLand(share)));
        land.Uvs = Array.ConvertAll(land.Uvs, uv => uv with { Z = 1 });
        land.Normals = Array.ConvertAll(land.Vertices, NormalAt);
        Add("Land", new MeshRenderer { Mesh = land, Material = ground });
        _made.AddRange(splat, ground, land);
        if (!Water.Exists())
            return;

        const float SeaLevel = -0.2f;
        var sea = new Mesh
        {
            Vertices = Array.ConvertAll(land.Vertices, vertex => vertex with { Y = SeaLevel }),
            Colors = Array.ConvertAll(land.Vertices, vertex => Color.White with { A = 1 - BeyondEdge(vertex.XZ) / 7 }),
            Uvs = new Vector3[land.Vertices.Length],
            Triangles =
                [.. land.Triangles.Chunk(3).Where(face => face.Any(i => land.Vertices[i].Y < SeaLevel)).SelectMany(face => face)],
        };
        Add("Sea", new MeshRenderer { Mesh = sea, Material = Water });
        _made.Add(sea);
    }

    private Vector3 Raise(Vector2 at) => new(at.X, HeightAt(at), at.Y);

    private Vector3 NormalAt(Vector3 point)
    {
        Vector3 Across(Vector2 half) => Raise(point.XZ + half) - Raise(point.XZ - half);
        return Vector3.Cross(Across(Vector2.UnitY / 2), Across(Vector2.UnitX / 2)).Normalized;
    }

    private void Plant(Scatter scatter, Random random)
    {
        for (int placed = 0, tries = scatter.Count * TriesPerThing; placed < scatter.Count && tries > 0; tries--)
        {
            var at = Vector2.Lerp(scatter.From, scatter.To, new Vector2(random.NextSingle(), random.NextSingle()));
            if (OffFloor(at) < scatter.OffFloor || (Water.Exists() && BeyondEdge(at) > -2))
                continue;

            var thing = Add("Scattered", new ModelRenderer { Model = scatter.Models[placed++ % scatter.Models.Count] });
            thing.LocalPosition = Raise(at);
            thing.LocalEulerAngles = new Vector3(0, random.Next(360), 0);
            thing.LocalScale = new Vector3(float.Lerp(scatter.Scale.X, scatter.Scale.Y, random.NextSingle()));
        }
    }

    private Transform Add(string name, Renderer renderer)
    {
        var child = new GameObject(name);
        child.Transform.SetParent(Scenery, keepWorldPlacement: false);
        return child.AddComponent(renderer).Transform;
    }

    /// <summary>Things strewn over a rectangle of the ground, given by two corners.</summary>
    [Inline]
    public sealed class Scatter
    {
        /// <summary>Taken in turn.</summary>
        public List<Model> Models = [];
        public int Count;
        public Vector2 From;
        public Vector2 To;

        /// <summary>The least and the most.</summary>
        public Vector2 Scale = new(0.8f, 1.2f);

        /// <summary>The metres that they keep from the floor; below 0 they may lie on it.</summary>
        public float OffFloor = 0.3f;
    }
}
