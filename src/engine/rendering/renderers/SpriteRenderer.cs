namespace SceneEngine;

/// <summary>Shows a sprite in the world, in its object's x and y, with the sprite's pivot on the object.</summary>
public sealed class SpriteRenderer : Renderer
{
    private (Sprite? Sprite, Vector2 Size, Mesh? Mesh) _sliced;

    public Sprite? Sprite { get; set; }

    /// <summary>Stretches all but the sprite's rim to this size, in the sprite's units; zero leaves it as it is.</summary>
    public Vector2 Size { get; set; }

    public Color Color { get; set; } = Color.White;

    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    public override Bounds Bounds =>
        (Sprite.Exists() ? MeshOf(Sprite).Bounds : default).Transformed(ToWorld);

    private Matrix4x4 ToWorld => Matrix4x4.CreateScale(FlipX ? -1 : 1, FlipY ? -1 : 1, 1) * Transform.LocalToWorld;

    internal static Mesh CreateMesh(Sprite sprite)
    {
        var mesh = Primitives.Grid(1, 1, corner => new Vector3((corner - sprite.Pivot) * sprite.Size / sprite.PixelsPerUnit, 0));
        mesh.Uvs = Array.ConvertAll(mesh.Uvs, corner => UvOf(sprite, corner.XY));
        return mesh;
    }

    internal override void Draw(RenderList list)
    {
        if (Sprite.Exists())
            list.Add(new Surface(MeshOf(Sprite), 0, GetMaterial(0), Sprite.Texture), new Instance(ToWorld, Color));
    }

    protected override void Destroyed() => _sliced.Mesh?.Destroy();

    private static Vector3 UvOf(Sprite sprite, Vector2 share) =>
        new((sprite.Rect.Min + share * sprite.Rect.Size) / sprite.Texture.Size, 1);

    /// <summary>Where a corner of a grid of three by three lies, if the outer cells are the sprite's rim.</summary>
    private static Vector2 Cut(Vector2 corner, Edges rim, Vector2 size)
    {
        return new Vector2(Along(corner.X, rim.Left, rim.Right, size.X), Along(corner.Y, rim.Bottom, rim.Top, size.Y));

        static float Along(float share, float low, float high, float length) =>
            (int)MathF.Round(share * 3) switch { 0 => 0, 1 => low, 2 => length - high, _ => length };
    }

    private static Mesh CreateSlicedMesh(Sprite sprite, Vector2 size)
    {
        var mesh = Primitives.Grid(
            3, 3, corner => new Vector3((Cut(corner, sprite.Border, size) - sprite.Pivot * size) / sprite.PixelsPerUnit, 0));
        mesh.Uvs = Array.ConvertAll(mesh.Uvs, corner => UvOf(sprite, Cut(corner.XY, sprite.Border, sprite.Size) / sprite.Size));
        return mesh;
    }

    private Mesh MeshOf(Sprite sprite)
    {
        if (Size == Vector2.Zero)
            return World.Rendering.GetSpriteMesh(sprite);

        if (!_sliced.Mesh.Exists() || _sliced.Sprite != sprite || _sliced.Size != Size)
        {
            _sliced.Mesh?.Destroy();
            _sliced = (sprite, Size, CreateSlicedMesh(sprite, Size));
        }

        return _sliced.Mesh;
    }
}
