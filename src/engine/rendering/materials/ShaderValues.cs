namespace SceneEngine;

/// <summary>One named input of a shader: up to four numbers, or a texture with its tiling.</summary>
[Inline]
public sealed class ShaderValue
{
    public string Name { get; set; } = "";

    public Vector4 Vector { get; set; }

    [Designer]
    public float Number
    {
        get => Vector.X;
        set => Vector = Vector with { X = value };
    }

    [Designer]
    public Color Color
    {
        get => new(Vector.X, Vector.Y, Vector.Z, Vector.W);
        set => Vector = value.ToVector4();
    }

    public Texture? Texture { get; set; }

    public Vector2 Scale { get; set; } = Vector2.One;

    public Vector2 Offset { get; set; }

    internal ShaderValue Copy() => (ShaderValue)MemberwiseClone();
}

/// <summary>Named inputs for shaders: those of one material, or those that hold for the whole world.</summary>
public class ShaderValues : Asset
{
    /// <summary>
    /// A new list leaves the values that it does not name: a file sets some as attributes before it lists others.
    /// </summary>
    public List<ShaderValue> Values { get; set => field = [.. value.UnionBy(field, input => input.Name)]; } = [];

    public float GetFloat(string name) => GetVector(name).X;

    public Vector4 GetVector(string name) => FindOrDefault(name)?.Vector ?? Vector4.Zero;

    public Color GetColor(string name) => FindOrDefault(name)?.Color ?? default;

    public Texture? GetTexture(string name) => Find(name)?.Texture;

    public Vector2 GetTextureOffset(string name) => Find(name)?.Offset ?? Vector2.Zero;

    public void SetFloat(string name, float value) => FindOrAdd(name).Number = value;

    public void SetVector(string name, Vector4 value) => FindOrAdd(name).Vector = value;

    public void SetColor(string name, Color value) => FindOrAdd(name).Color = value;

    public void SetTexture(string name, Texture? value) => FindOrAdd(name).Texture = value;

    public void SetTextureScale(string name, Vector2 value) => FindOrAdd(name).Scale = value;

    public void SetTextureOffset(string name, Vector2 value) => FindOrAdd(name).Offset = value;

    internal ShaderValue? Find(string name)
    {
        foreach (var value in Values)
        {
            if (value.Name == name)
                return value;
        }
        return null;
    }

    private protected virtual ShaderValue? FindOrDefault(string name) => Find(name);

    private ShaderValue FindOrAdd(string name)
    {
        if (Find(name) is { } known)
            return known;

        var added = new ShaderValue { Name = name };
        Values.Add(added);
        return added;
    }
}
