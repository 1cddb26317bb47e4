using System.Runtime.CompilerServices;

namespace SceneEngine;

/// <summary>Everything in a world that can be seen or sees, and the light and air that all of it shares.</summary>
public sealed class Rendering
{
    private const float UsualShadowDistance = 45;

    private readonly Dictionary<Primitive, Mesh> _primitives = [];
    private readonly Dictionary<string, Material> _plainMaterials = [];
    private readonly ConditionalWeakTable<Sprite, Mesh> _spriteMeshes = [];
    private readonly List<Camera> _cameras = [];
    private readonly World _world;

    internal Rendering(World world) => _world = world;

    public AmbientLight Ambient { get; set; } = new();

    public Fog Fog { get; set; } = new();

    /// <summary>What cameras that clear to the sky show behind everything; without one they show their colour.</summary>
    public Material? Sky { get; set; }

    /// <summary>How far from a camera shadows are drawn, in metres.</summary>
    public float ShadowDistance { get; set; } = UsualShadowDistance;

    /// <summary>
    /// Tells how low the ground lies within a rectangle of x and z. Shadows that end there before they come into the picture are
    /// then left out, which are many where hills are overgrown.
    /// </summary>
    public Func<Rect, float>? FindLowestGround { get; set; }

    /// <summary>Values for every shader whose material does not set them.</summary>
    public ShaderValues Globals { get; } = new();

    /// <summary>The cameras that are switched on, in the order in which they were.</summary>
    public IReadOnlyList<Camera> Cameras => _cameras;

    /// <summary>Of the cameras that are on and tagged as main, the one that was switched on last.</summary>
    public Camera? MainCamera => _cameras.FindLast(static camera => camera.GameObject.Tag == Camera.MainTag);

    /// <summary>
    /// Set while a loading screen hides all that the cameras would draw into the window: they rest, and frames follow each
    /// other faster than pictures.
    /// </summary>
    public bool IsCovered { get; set; }

    /// <summary>Set while something is built anew: the window keeps its last picture, and time flies.</summary>
    public bool HoldsPicture { get; set; }

    /// <summary>False while the world runs headless, where nothing is drawn.</summary>
    public bool HasWindow => Photographer is not null;

    /// <summary>Of the graphics card, in mebibytes; -1 where there is none or its driver does not tell.</summary>
    public int GraphicsMemory { get; internal set; } = -1;

    internal FrameMeter? Meter => _world.Meter;

    internal DrawingMoments Moments { get; } = new();

    internal List<Light> Lights { get; } = [];

    internal RendererList Renderers { get; } = new();

    /// <summary>Set by the window, while there is one.</summary>
    internal IPhotographer? Photographer { get; set; }

    /// <summary>A picture of all that the window shows, widgets included. Without a window it is white.</summary>
    public Texture CaptureScreen()
    {
        if (Photographer is not null)
            return Photographer.CaptureScreen();

        var picture = new Texture((int)_world.ScreenSize.X, (int)_world.ScreenSize.Y);
        picture.Pixels.Fill(Color.White);
        return picture;
    }

    /// <summary>Reads a picture that will soon be drawn in the background, so that its first frame need not.</summary>
    public void Prepare(Texture texture)
    {
        if (Photographer is not null)
            texture.DecodeAhead();
    }

    /// <summary>The same for all pictures of a shader's layers, in their order; a layer without one is white.</summary>
    public void PrepareLayers(Texture?[] pictures) =>
        Photographer?.PrepareLayers(Array.ConvertAll(pictures, static picture => picture.OrNull() ?? Texture.White));

    /// <summary>The one shared mesh of a plain shape.</summary>
    public Mesh GetPrimitive(Primitive shape)
    {
        if (!_primitives.TryGetValue(shape, out var mesh))
            _primitives[shape] = mesh = Primitives.Create(shape);
        return mesh;
    }

    /// <summary>The shared material that sets nothing but a shader: what renderers without a material are drawn with.</summary>
    internal Material GetPlainMaterial(string shaderPath)
    {
        if (!_plainMaterials.TryGetValue(shaderPath, out var material))
        {
            material = new Material { Name = shaderPath, Shader = _world.Resources.Load<Shader>(shaderPath) };
            _plainMaterials[shaderPath] = material;
        }
        return material;
    }

    internal Mesh GetSpriteMesh(Sprite sprite) => _spriteMeshes.GetValue(sprite, SpriteRenderer.CreateMesh);

    /// <summary>Light, air and all that is shared are as in a new world.</summary>
    internal void Clear()
    {
        (Ambient, Fog, Sky, ShadowDistance, IsCovered) = (new AmbientLight(), new Fog(), null, UsualShadowDistance, false);
        Globals.Values.Clear();
        _plainMaterials.Clear();
    }

    internal void Add(Camera camera) => _cameras.Add(camera);

    internal void Remove(Camera camera) => _cameras.Remove(camera);
}

/// <summary>The light that comes from all around: from above, from the sides and from below.</summary>
[Inline]
public sealed record AmbientLight
{
    public Color Sky { get; set; } = new(0.58f, 0.61f, 0.68f);

    /// <summary>Warm and bright, as if sunlit sand threw it back: it keeps faces and fronts from going grey.</summary>
    public Color Equator { get; set; } = new(0.78f, 0.72f, 0.7f);

    public Color Ground { get; set; } = new(0.74f, 0.63f, 0.54f);

    public float Intensity { get; set; } = 1;

    public static AmbientLight Flat(Color color) => new() { Sky = color, Equator = color, Ground = color };
}

/// <summary>How fog thickens with distance.</summary>
public enum FogMode
{
    Linear = 1,
    Exponential = 2,
    ExponentialSquared = 3,
}

/// <summary>The haze that far things fade into.</summary>
[Inline]
public sealed record Fog
{
    public bool IsEnabled { get; set; }

    public FogMode Mode { get; set; } = FogMode.Linear;

    /// <summary>Its alpha is the most that the fog ever hides.</summary>
    public Color Color { get; set; } = new(0.91f, 0.96f, 0.96f, 0.22f);

    public float Start { get; set; } = 21;

    public float End { get; set; } = 37;

    /// <summary>Used by the exponential modes in place of start and end.</summary>
    public float Density { get; set; } = 0.01f;
}
