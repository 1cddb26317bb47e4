using System.Text.Json;
using System.Text.RegularExpressions;
using System.Xml;

namespace SceneEngine;

/// <summary>One shipped file, as an importer gets it.</summary>
public sealed partial class AssetFile
{
    private string[]? _paths;

    internal AssetFile(Resources resources, string root, string fullPath)
    {
        Resources = resources;
        FullPath = fullPath;
        Extension = System.IO.Path.GetExtension(fullPath);
        Path = System.IO.Path.GetRelativePath(root, fullPath).Replace('\\', '/')[..^Extension.Length];
    }

    /// <summary>Where an importer finds the other assets that this one needs.</summary>
    public Resources Resources { get; }

    /// <summary>What the game asks for: below the asset folder, with slashes, without the extension.</summary>
    public string Path { get; }

    /// <summary>With its dot.</summary>
    public string Extension { get; }

    public string FullPath { get; }

    public string Name => Path[(Path.LastIndexOf('/') + 1)..];

    /// <summary>The path up to and with the last slash.</summary>
    public string Folder => Path[..^Name.Length];

    /// <summary>What is being read from it and has no fields yet; files that refer to each other get this.</summary>
    internal EngineObject? Unfinished { get; set; }

    /// <summary>Those in the folders that add to the shipped ones are this world's alone.</summary>
    private bool IsShipped => FullPath.StartsWith(Resources.Root!, StringComparison.Ordinal);

    /// <summary>Reading it has failed, and that has been reported.</summary>
    internal bool IsBroken { get; private set; }

    public SourceLocation At(int line = 0) => new(Path + Extension, line);

    /// <summary>What the file says, which nobody may change: other worlds may have it, too.</summary>
    /// <param name="parse">A static function of the full path.</param>
    public T Parse<T>(Func<string, T> parse) where T : class =>
        Resources.ParsedFiles is { } known && IsShipped ? known.Read(FullPath, parse) : parse(FullPath);

    /// <summary>Says what is wrong with it. Reading goes on.</summary>
    public void Report(string message, int line = 0) => Resources.Report(new AssetProblem(At(line), message));

    /// <summary>Runs a reader; whatever a broken file makes it throw becomes a reported problem and "none".</summary>
    internal T? Import<T>(Func<AssetFile, T?> read) where T : class
    {
        try
        {
            return read(this);
        }
        catch (Exception exception)
        {
            IsBroken = true;
            Report(exception.GetBaseException().Message, LineOf(exception));
            return null;
        }
        finally
        {
            Unfinished = null;
        }
    }

    /// <summary>What looks like the path of an asset in an XML file, without reading it as one.</summary>
    internal string[] FindPaths() => _paths ??= Extension == ".xml" && File.Exists(FullPath)
        ? [.. AssetPath().Matches(File.ReadAllText(FullPath)).Select(match => match.Value).Distinct()]
        : [];

    [GeneratedRegex(@"\b\w+/[\w/.]+")]
    private static partial Regex AssetPath();

    private static int LineOf(Exception exception) => exception switch
    {
        XmlException xml => xml.LineNumber,
        JsonException { LineNumber: { } fromZero } => (int)fromZero + 1,
        _ => 0,
    };
}
