using System.Globalization;
using System.Text.RegularExpressions;

namespace SceneEngine;

/// <summary>How a shader's colour is mixed with what is there already.</summary>
public enum Blending
{
    Opaque,
    Alpha,
    Additive,
}

/// <summary>A value that a shader declares; <paramref name="Size"/> counts its numbers and is 0 for a texture.</summary>
public sealed record ShaderInput(int Size, ShaderValue Default)
{
    public string Name => Default.Name;
}

/// <summary>A GLSL program with the state it is drawn in; assets/shaders/README.md describes the text.</summary>
public sealed partial class Shader : Asset
{
    public const string LitPath = "shaders/lit";
    public const string SpritePath = "shaders/sprite";
    public const string DotPath = "shaders/dot";
    public const int OpaqueQueue = 2000;
    public const int TransparentQueue = 3000;

    private readonly ILookup<string, string> _pragmas;

    /// <param name="source">The whole text, its includes already put in.</param>
    public Shader(string source)
    {
        Text = source;
        Inputs = [.. UniformLine().Matches(source).Select(ReadInput)];
        _pragmas = PragmaLine().Matches(source).ToLookup(line => line.Groups["key"].Value, line => line.Groups["value"].Value);
        Blending = Enum.Parse<Blending>(Pragma("blend") ?? "opaque", ignoreCase: true);
        int usualQueue = Blending == Blending.Opaque ? OpaqueQueue : TransparentQueue;
        RenderQueue = Pragma("queue") is { } queue ? int.Parse(queue, CultureInfo.InvariantCulture) : usualQueue;
        IsTwoSided = Pragma("cull") == "off";
        TestsDepth = Pragma("depth") != "off";
        CastsShadows = Blending == Blending.Opaque && Pragma("shadows") != "off";
        Layers = [.. _pragmas["layer"]];
    }

    public string Text { get; }

    /// <summary>The uniforms that materials can set: those whose name begins with an underscore.</summary>
    public IReadOnlyList<ShaderInput> Inputs { get; }

    public Blending Blending { get; }

    public int RenderQueue { get; }

    public bool IsTwoSided { get; }

    public bool TestsDepth { get; }

    public bool CastsShadows { get; }

    /// <summary>The textures that reach it joined into one.</summary>
    public IReadOnlyList<string> Layers { get; }

    /// <summary>A camera's replacement shader can be limited to the shaders that carry a tag.</summary>
    public bool HasTag(string tag) => _pragmas["tag"].Contains(tag);

    /// <summary>Whether a texture that is not set reads as transparent in place of white.</summary>
    public bool ReadsClear(string texture) => _pragmas["clear"].Contains(texture);

    /// <summary>Whether a texture repeats beyond its edges, whatever its own setting.</summary>
    public bool Repeats(string texture) => _pragmas["repeat"].Contains(texture);

    public ShaderInput? FindInput(string name)
    {
        for (int i = 0; i < Inputs.Count; i++)
        {
            if (Inputs[i].Name == name)
                return Inputs[i];
        }
        return null;
    }

    private string? Pragma(string key) => _pragmas[key].LastOrDefault();

    private static ShaderInput ReadInput(Match line)
    {
        string type = line.Groups["type"].Value;
        int size = type switch { "sampler2D" => 0, "float" => 1, _ => type[^1] - '0' };
        string[] numbers = line.Groups["numbers"].Value.Split(',', StringSplitOptions.RemoveEmptyEntries);

        // As in GLSL, a single number stands for all components.
        var vector = Vector4.Zero;
        for (int i = 0; i < size && numbers.Length > 0; i++)
            vector[i] = float.Parse(numbers[Math.Min(i, numbers.Length - 1)], CultureInfo.InvariantCulture);
        return new ShaderInput(size, new ShaderValue { Name = string.Intern(line.Groups["name"].Value), Vector = vector });
    }

    [GeneratedRegex(@"^uniform (?<type>float|vec[234]|sampler2D) (?<name>_\w+)( = (vec\d\()?(?<numbers>[^);]+)\)?)?;",
        RegexOptions.Multiline)]
    private static partial Regex UniformLine();

    [GeneratedRegex(@"^#pragma (?<key>\w+) (?<value>\w+)", RegexOptions.Multiline)]
    private static partial Regex PragmaLine();
}
