namespace SceneEngine;

/// <summary>Shaders and values that models get by their path, for what a model file cannot say.</summary>
public sealed class ModelLooks : Asset
{
    public const string Path = "materials/model_looks";

    /// <summary>All that fit a model are applied, in this order.</summary>
    public List<ModelLook> Looks { get; set; } = [];

    internal void Apply(string modelPath, IEnumerable<Material> materials)
    {
        foreach (var look in Looks.Where(
            look => look.Paths.Exists(start => modelPath.StartsWith(start, StringComparison.Ordinal))))
        {
            foreach (var material in materials)
            {
                material.Shader = look.Shader ?? material.Shader;
                material.RenderQueue = Math.Max(material.RenderQueue, look.RenderQueue);
                material.Values = look.Values.ConvertAll(value => value.Copy());
            }
        }
    }
}

/// <summary>What the models get whose path starts with one of these.</summary>
[Inline]
public sealed class ModelLook
{
    public List<string> Paths { get; set; } = [];

    public Shader? Shader { get; set; }

    /// <summary>−1 means the shader's own.</summary>
    public int RenderQueue { get; set; } = -1;

    public List<ShaderValue> Values { get; set; } = [];
}
