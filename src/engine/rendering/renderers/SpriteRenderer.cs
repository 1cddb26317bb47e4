namespace SceneEngine;

/// <summary>Shows a sprite in the world, in its object's x and y, with the sprite's pivot on the object.</summary>
public sealed class SpriteRenderer : Renderer
{
    public Sprite? Sprite { get; set; }

    public Color Color { get; set; } = Color.White;

    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    public override Bounds Bounds =>
        (Sprite.Exists() ? World.Rendering.GetSpriteMesh(Sprite).Bounds : default).Transformed(ToWorld);

    private Matrix4x4 ToWorld => Matrix4x4.CreateScale(FlipX ? -1 : 1, FlipY ? -1 : 1, 1) * Transform.LocalToWorld;

    internal static Mesh CreateMesh(Sprite sprite)
    {
        var area = sprite.Rect;
        var mesh = Primitives.Grid(1, 1, corner => new Vector3((corner - sprite.Pivot) * sprite.Size / sprite.PixelsPerUnit, 0));
        mesh.Uvs = Array.ConvertAll(mesh.Uvs, uv => new Vector3((area.Min + uv.XY * area.Size) / sprite.Texture.Size, 1));
        return mesh;
    }

    internal override void Draw(RenderList list)
    {
        if (!Sprite.Exists())
            return;

        var mesh = World.Rendering.GetSpriteMesh(Sprite);
        list.Add(new Surface(mesh, 0, GetMaterial(0), Sprite.Texture), new Instance(ToWorld, Color));
    }
}
