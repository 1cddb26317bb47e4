/*
 * Holds the text of every generated file in memory and brings the folder on disk into line with
 * it. The constructor parses the schema and runs the emitters, so an error there leaves the disk
 * untouched. FindStale compares the wanted files with the present ones, and Update writes or
 * deletes what differs.
 */
namespace ProtoGen;

/// <summary>The folder "generated" beside a schema: what it should hold, and where it falls short of that.</summary>
internal sealed class GeneratedFolder
{
    private readonly string root;
    private readonly Schema schema;
    private readonly Dictionary<string, string> wanted = [];

    public GeneratedFolder(string schemaPath)
    {
        // The ".." removes the schema's file name: a/orv.proto leads to a/generated.
        root = Path.GetFullPath(Path.Combine(schemaPath, "..", "generated"));
        schema = SchemaParser.Parse(File.ReadAllText(schemaPath));

        Add("", "ProtoSerializer", file => new DispatchEmitter(file, schema).Emit());
        foreach (var type in schema.Types.Where(type => !type.IsNested))
            Add(type.Section, type.Name, file => new TypeEmitter(file).Emit(type));
        // Every section has a codec file of the same name, kept apart by its folder. Add throws if
        // two files claim one path.
        foreach (var section in schema.Types.GroupBy(type => type.Section))
            Add(section.Key, "ProtoSerializer.Codec", file => new CodecEmitter(file).Emit(section));
    }

    /// <summary>The files that are missing, different or left over.</summary>
    public List<string> FindStale()
    {
        // Both sides are full paths under the same root, so Union can match them as strings.
        string[] present = Directory.Exists(root) ? Directory.GetFiles(root, "*.cs", SearchOption.AllDirectories) : [];
        return [.. wanted.Keys.Union(present).Where(path => !IsCurrent(path)).Order()];
    }

    /// <summary>Writes or deletes the stale files, and returns them.</summary>
    public List<string> Update()
    {
        var stale = FindStale();
        foreach (string path in stale)
        {
            if (wanted.TryGetValue(path, out string? text))
            {
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                File.WriteAllText(path, text);
            }
            else
            {
                File.Delete(path);
            }
        }
        return stale;
    }

    private void Add(string section, string name, Action<SourceFile> emit)
    {
        var file = new SourceFile(schema.Package);
        emit(file);
        wanted.Add(Path.GetFullPath(Path.Combine(root, section, $"{name}.cs")), file.ToString());
    }

    /// <summary>
    /// For a leftover file the wanted text is null, which equals no content, so it counts as stale.
    /// </summary>
    private bool IsCurrent(string path) => File.Exists(path) && File.ReadAllText(path) == wanted.GetValueOrDefault(path);
}
