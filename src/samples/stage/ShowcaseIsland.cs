/*
 * Builds a shore of 48 by 48 metres out of a few formulas. Inland, OffPath and OnGrass measure
 * distances to the waterline, the path and the grass, and HeightAt turns them into a height. Land,
 * sea, ground colours, plants and the map from Survey all sample these same functions, which is
 * why they fit together; a change to one formula moves them all. Created runs the build once for a
 * component, while Survey is static and needs neither an instance nor a window.
 */
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.HeightMap;

namespace ORV.Samples;

/// <summary>
/// A made-up shore for looking at the renderer and timing it: sea, beach, a path, grass ledges, and plants on them.
/// Its children are set down on the ground: their height counts from there.
/// </summary>
public sealed class ShowcaseIsland : Component
{
    /// <summary>
    /// Survey casts this to int for its grid of one-metre cells, so keep it a whole number.
    /// </summary>
    private const float Side = 48;
    private const int PatchesPerSide = 6;
    /// <summary>
    /// Six patches of 32 cells make 192 cells a side, each 0.25 metres wide.
    /// </summary>
    private const int CellsPerPatch = 32;
    private const int SplatSize = 768;
    private const float BeachHeight = 0.3f;
    private const float LedgeHeight = 0.3f;

    public Material? Ground { get; set; }

    public Material? Water { get; set; }

    /// <summary>Picked from evenly; name one twice to see more of it.</summary>
    public List<Model> Plants { get; set; } = [];

    public int PlantCount { get; set; } = 2000;

    /// <summary>No plants are scattered this near to the middle, which the scene furnishes by hand.</summary>
    public float Clearing { get; set; } = 5;

    /// <summary>For its map: one walks on the sand.</summary>
    public static SceneSurvey Survey()
    {
        // Cells are judged at their centre, hence the 0.5 below. Heights belong to the corners, so
        // there are 49 a side for 48 cells.
        bool[,] blocked = new bool[(int)Side, (int)Side];
        var ground = new HeightMap { heightMapResolution = (int)Side + 1, waterPlaneHeight = 1 };
        foreach (var (x, z) in blocked.Positions())
            blocked[x, z] = OnGrass(FromMap(new Vector2(x + 0.5f, z + 0.5f) / Side)) > 0;
        float[,] heights = new float[ground.heightMapResolution, ground.heightMapResolution];
        foreach (var (x, z) in heights.Positions())
            heights[x, z] = ground.waterPlaneHeight + HeightAt(FromMap(new Vector2(x, z) / Side));
        ground.SetHeights(0, 0, heights);
        return new SceneSurvey(new Vector2(Side), blocked, Vector2.Zero, 1, ground);
    }

    protected override void Created()
    {
        // Building it takes a while, and without a window nobody sees it.
        if (!World.Rendering.HasWindow)
            return;

        // Must come before the patches and plants are added: they become children too, and already
        // carry their full height.
        foreach (var thing in Transform.Children)
            thing.LocalPosition += new Vector3(0, HeightAt(thing.LocalPosition.XZ), 0);

        // The copy takes the splat map, so the material that was passed in stays unchanged. All
        // patches share this one copy.
        var ground = Ground!.Copy();
        ground.SetTexture("_SplatMap", Paint(SplatSize, at => SplatAt(FromMap(at))));
        for (int patch = 0; patch < PatchesPerSide * PatchesPerSide; patch++)
            AddPatch(new Vector2(patch % PatchesPerSide, patch / PatchesPerSide), ground);
        ScatterPlants();
    }

    /// <summary>Metres from the waterline; below 0 in the sea.</summary>
    private static float Inland(Vector2 at) => Vector2.Dot(at, new Vector2(0.62f, 0.78f)) + 3.3f + Wobble(at, 0.3f) * 1.2f;

    /// <summary>
    /// Measured along X only, from a centre line that winds around X = 1.8. At Y = 0 the point X =
    /// 3 is 1.2 off the path. Below Y = -3 the line runs straight.
    /// </summary>
    private static float OffPath(Vector2 at) => MathF.Abs(at.X - 1.8f - 1.4f * MathF.Sin(Maths.Clamp(at.Y, -3, 40) * 0.3f));

    /// <summary>Metres from the edge of the grass; below 0 on sand.</summary>
    private static float OnGrass(Vector2 at)
    {
        // Grass starts 3.9 metres inland, but only 2.1 from X = 2 on, and 1.35 from the middle of
        // the path.
        var (fromBeach, fromPath) = (Inland(at) - 3.9f + Maths.Clamp01(at.X / 2) * 1.8f, OffPath(at) - 1.35f);
        // Rounds the corner where both edges are about equally near. If both are 1 metre away,
        // 0.64 / 3 is taken off, leaving 0.79 before the wobble; from a difference of 0.8 on,
        // nothing is.
        float rounding = MathF.Max(0.8f - MathF.Abs(fromBeach - fromPath), 0);
        return MathF.Min(fromBeach, fromPath) - rounding * rounding / 3 + Wobble(at, 0.7f) * 0.4f;
    }

    /// <summary>
    /// The beach climbs 1 in 4 and levels out at 0.3, reached 1.2 metres inland; the sea floor
    /// stops at -1, 4 metres out. The ledge then adds 0.3 over the first 0.45 metres of grass.
    /// </summary>
    private static float HeightAt(Vector2 at) =>
        Maths.Clamp(Inland(at) * 0.25f, -1, BeachHeight) + Maths.SmoothStep(0, LedgeHeight, OnGrass(at) / 0.45f);

    private static Color SplatAt(Vector2 at)
    {
        // Makes a sharp edge: 0.5 on the line, and fully 0 or 1 about 6 centimetres to either
        // side. Grass blends over a wider strip, a third of a metre each way.
        static float Beyond(float metres) => Maths.Clamp01(metres * 9 + 0.5f);

        float grass = Maths.Clamp01(OnGrass(at) * 1.5f + 0.5f);
        float wet = Beyond(0.4f - Inland(at));
        float path = Beyond(0.8f - OffPath(at) + Wobble(at, 0.6f) * 0.5f) * Beyond(Inland(at) - 1);
        return new Color(path, wet, 0, grass);
    }

    private static float Wobble(Vector2 at, float frequency) =>
        Noise.Perlin(at.X * frequency + 40.3f, at.Y * frequency + 17.7f) - 0.5f;

    /// <summary>
    /// Asks for the colour at the centre of each pixel, as a share of the map from 0 to 1.
    /// </summary>
    private static Texture Paint(int size, Func<Vector2, Color> colorAt)
    {
        var texture = new Texture(size, size);
        for (int i = 0; i < size * size; i++)
            texture.Pixels[i] = colorAt(new Vector2(i % size + 0.5f, i / size + 0.5f) / size);
        return texture;
    }

    private void AddPatch(Vector2 patch, Material ground)
    {
        // Vertices are placed in the island's own space, so the patch object stays at the origin.
        // The middle of patch (2, 0) lands at X = -4, Z = -20.
        var land = Primitives.Grid(CellsPerPatch, CellsPerPatch, uv => OnLand(FromMap((patch + uv) / PatchesPerSide)));
        land.Uvs = Array.ConvertAll(land.Uvs, uv => new Vector3((patch + uv.XY) / PatchesPerSide, 1));
        // Taken from the height formula and not from the triangles, so neighbouring patches agree
        // along their border and no seam shows.
        land.Normals = Array.ConvertAll(land.Vertices, NormalAt);
        Add("Land", new MeshRenderer { Mesh = land, Material = ground }).GameObject.Layer = Layers.IndexOf("Terrain");
        if (land.Bounds.Min.Y > 0)
            return;

        // One corner under water is enough to keep a triangle, so the sea reaches past the
        // waterline into the beach.
        var wet = land.Triangles.Chunk(3).Where(corners => corners.Any(i => land.Vertices[i].Y < 0));
        // All the land's vertices are kept, so the triangle indices still fit. Alpha falls from 1
        // at the waterline to 0 at 2.5 metres out, and below 0 beyond.
        var sea = new Mesh
        {
            Vertices = Array.ConvertAll(land.Vertices, vertex => vertex with { Y = 0 }),
            Colors = Array.ConvertAll(land.Vertices, vertex => Color.White with { A = 1 + Inland(vertex.XZ) / 2.5f }),
            Uvs = Array.ConvertAll(land.Vertices, vertex => Vector3.UnitZ * MathF.Max(Inland(vertex.XZ) / 2.5f, 0)),
            Triangles = [.. wet.SelectMany(corners => corners)],
        };
        Add("Sea", new MeshRenderer { Mesh = sea, Material = Water }).GameObject.Layer = Layers.IndexOf("Water");
    }

    private static Vector2 FromMap(Vector2 share) => (share - new Vector2(0.5f)) * Side;

    private static Vector3 NormalAt(Vector3 point)
    {
        Vector3 Across(Vector2 half) => OnLand(point.XZ + half) - OnLand(point.XZ - half);

        // The order matters: Z crossed with X points up, while the reverse would turn the normals
        // into the ground.
        return Vector3.Cross(Across(new Vector2(0, 0.2f)), Across(new Vector2(0.2f, 0))).Normalized;
    }

    private static Vector3 OnLand(Vector2 at) => new(at.X, HeightAt(at), at.Y);

    private void ScatterPlants()
    {
        // The fixed seed puts the plants in the same places on each run.
        var random = new Random(1);
        // Only a plant that is set down counts, so rejected spots are tried again. There must be
        // grass outside the clearing, and Plants must not be empty.
        for (int placed = 0; placed < PlantCount;)
        {
            var at = FromMap(new Vector2(random.NextSingle(), random.NextSingle()));
            // At 0.6 metres the ledge, which rises over 0.45, is already level.
            if (OnGrass(at) < 0.6f || at.Length() < Clearing)
                continue;

            var plant = Add("Plant", new ModelRenderer { Model = Plants[placed++ % Plants.Count] });
            plant.LocalPosition = OnLand(at);
            plant.LocalEulerAngles = new Vector3(0, random.Next(360), 0);
            plant.LocalScale = new Vector3(0.7f + random.NextSingle() * 0.4f);
        }
    }

    private Transform Add(string name, Renderer renderer)
    {
        var child = new GameObject(name);
        child.Transform.SetParent(Transform, keepWorldPlacement: false);
        return child.AddComponent(renderer).Transform;
    }
}
