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

    /// <summary>The line that the driver's complaint names; 0 if that lies in an included file.</summary>
    public static int FindLine(string complaint) =>
        int.TryParse(OwnLine().Match(complaint).Groups["line"].Value, out int line) ? line : 0;

    /// <summary>Lines keep their numbers: those of the file itself count as source 0, included ones as 1 and up.</summary>
    private static string Expand(AssetFile file, int depth)
    {
        string text = File.ReadAllText(file.FullPath);
        return IncludeLine().Replace(text, include =>
        {
            string name = include.Groups["name"].Value;
            var included = file.Resources.FindFile(IncludeFolder + name)
                ?? throw new InvalidDataException($"There is no '{IncludeFolder}{name}' to include.");
            if (depth == DeepestNesting)
                throw new InvalidDataException($"'{name}' includes itself.");

            int next = text.AsSpan(..include.Index).Count('\n') + 2;
            return $"#line 1 {depth + 1}\n{Expand(included, depth + 1)}\n#line {next} {depth}";
        });
    }

    [GeneratedRegex("^#include \"(?<name>[^\"]+)\"", RegexOptions.Multiline)]
    private static partial Regex IncludeLine();

    [GeneratedRegex(@"\b0[:(](?<line>\d+)")]
    private static partial Regex OwnLine();
}
