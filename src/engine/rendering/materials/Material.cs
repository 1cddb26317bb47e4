namespace SceneEngine;

/// <summary>How a surface looks: a shader and the values it reads.</summary>
/// <remarks>What a material does not set comes from the world's global values, else from the shader's own text.</remarks>
public sealed class Material : ShaderValues
{
    public const string MainTextureName = "_MainTex";
    public const string ColorName = "_Color";

    /// <summary>None stands for the lit shader.</summary>
    public Shader? Shader { get; set; }

    /// <summary>Lower queues are drawn first; below 0 the shader's own holds.</summary>
    public int RenderQueue { get; set; } = -1;

    [Designer]
    public Texture? MainTexture
    {
        get => GetTexture(MainTextureName);
        set => SetTexture(MainTextureName, value);
    }

    [Designer]
    public Color Color
    {
        get => Find(ColorName)?.Color ?? Color.White;
        set => SetColor(ColorName, value);
    }

    public bool HasProperty(string name) => FindOrDefault(name) is not null;

    public Material Copy() => new()
    {
        Name = Name,
        Shader = Shader,
        RenderQueue = RenderQueue,
        Values = Values.ConvertAll(value => value.Copy()),
    };

    private protected override ShaderValue? FindOrDefault(string name) => Find(name) ?? Shader?.FindInput(name)?.Default;
}
