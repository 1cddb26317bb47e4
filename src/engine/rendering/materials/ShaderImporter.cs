using System.Text.RegularExpressions;

namespace SceneEngine;

/// <summary>Reads a shader and puts in the files that it includes from "shaders/common".</summary>
internal sealed partial class ShaderImporter : IAssetImporter
{
    private const string IncludeFolder = "shaders/common/";
    private const int DeepestNesting = 8;

    public IReadOnlyList<string> Extensions => [".glsl"];

    public Type Makes => typeof(Shader);

    public EngineObject Import(AssetFile file) => new Shader(Expand(file, depth: 0));

    private static string Expand(AssetFile file, int depth) => IncludeLine().Replace(File.ReadAllText(file.FullPath), line =>
    {
        string name = line.Groups["name"].Value;
        var included = file.Resources.FindFile(IncludeFolder + name)
            ?? throw new InvalidDataException($"There is no '{IncludeFolder}{name}' to include.");
        return depth < DeepestNesting
            ? Expand(included, depth + 1)
            : throw new InvalidDataException($"'{name}' includes itself.");
    });

    [GeneratedRegex("^#include \"(?<name>[^\"]+)\"", RegexOptions.Multiline)]
    private static partial Regex IncludeLine();
}
