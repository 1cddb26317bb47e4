using Gltf = SharpGLTF.Schema2;

namespace SceneEngine;

/// <summary>
/// What the lit shader does with a face beyond its texture; the number goes into the third texture coordinate.
/// </summary>
internal enum Finish
{
    Plain = 1,
    FirstColor = 2,
    SecondColor = 3,
    Glow = 4,
}

/// <summary>
/// Folds a file's materials into as few of ours as can be: eyes, skin, hair and glow become finishes of the palette.
/// </summary>
internal sealed class GltfMaterials(Shader? lit)
{
    private readonly List<(Gltf.Image? Image, Color Color)> _keys = [];

    public List<Material> All { get; } = [];

    /// <summary>Gives the part of the mesh that faces of this material belong to.</summary>
    public (int Part, Finish Finish) Place(Gltf.Material? source)
    {
        var finish = source?.Name switch
        {
            "eye" => Finish.FirstColor,
            "skin" or "hair" => Finish.SecondColor,
            "glow" => Finish.Glow,
            _ => Finish.Plain,
        };
        var channel = source?.FindChannel("BaseColor");
        var color = ToDisplay(channel?.Color ?? Vector4.One);
        bool isChosen = finish is Finish.FirstColor or Finish.SecondColor;

        int part = FindOrAdd(channel?.Texture, isChosen ? Color.White : color);
        if (isChosen)
            All[part].SetColor(finish == Finish.FirstColor ? "_Color1" : "_Color2", color);
        return (part, finish);
    }

    private int FindOrAdd(Gltf.Texture? texture, Color color)
    {
        if (_keys.IndexOf((texture?.PrimaryImage, color)) is >= 0 and var known)
            return known;

        _keys.Add((texture?.PrimaryImage, color));
        All.Add(new Material { Shader = lit, Color = color, MainTexture = texture is null ? null : Decode(texture) });
        return All.Count - 1;
    }

    private static Texture Decode(Gltf.Texture source)
    {
        var texture = Texture.Decode(source.PrimaryImage.Content.Content.ToArray());
        bool isPalette = source.Sampler?.MagFilter == Gltf.TextureInterpolationFilter.NEAREST;
        texture.Filter = isPalette ? TextureFilter.Nearest : TextureFilter.Bilinear;
        texture.Wrap = isPalette ? TextureWrap.Clamp : TextureWrap.Repeat;
        texture.HasMipmaps = !isPalette;
        return texture;
    }

    private static Color ToDisplay(Vector4 linear) =>
        new(ToDisplay(linear.X), ToDisplay(linear.Y), ToDisplay(linear.Z), linear.W);

    private static float ToDisplay(float linear) => MathF.Pow(linear, 1 / 2.2f);
}
