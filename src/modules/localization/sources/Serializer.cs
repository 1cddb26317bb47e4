/*
 * Keeps one translators' source file in memory as a JSON tree and edits it in place. Loading swaps
 * the tree, the methods that add, rename or delete change it, and nothing reaches the disk until
 * the tree is saved. A key holds either a plain string or an array whose first two entries are the
 * singular and the plural. Lookups come in two kinds: the Find helpers yield null for a missing
 * level, while Section, Value and Member throw. Key paths such as "Menu.File.Open" are split at
 * the dots into package, section and key.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace CoreModules.LocaJsonSerializer;

/// <summary>Edits a translators' source file: JSON with packages, in them sections, in them keys with their texts.</summary>
public sealed class Serializer
{
    /// <summary>
    /// Shared by the package list and by saving, so both show the same order; it is linguistic,
    /// which puts "apple" before "Banana" where an ordinal order would not.
    /// </summary>
    private static readonly StringComparer NameOrder = StringComparer.InvariantCulture;

    // Translators read these files, and no browser does: letters outside ASCII stay legible.
    private static readonly JsonSerializerOptions Layout = new()
    {
        WriteIndented = true,
        NewLine = "\n",
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    /// <summary>
    /// Null means that no file is loaded, and Root then throws.
    /// </summary>
    private JsonObject? _root;

    /// <summary>Where a search found a key.</summary>
    public sealed record LocaKey(string Package, string Section, string Key);

    private JsonObject Root => _root ?? throw new InvalidOperationException("No source file is loaded.");

    /// <summary>
    /// The file is read before the tree is touched, so a missing file throws and leaves the earlier
    /// tree loaded.
    /// </summary>
    public void LoadFromFile(string fileName) => LoadFromText(File.ReadAllText(fileName));

    /// <summary>A text that is no JSON object throws and leaves the loaded file; an empty one unloads it.</summary>
    public void LoadFromText(string json) =>
        _root = string.IsNullOrWhiteSpace(json) ? null : JsonSerializer.Deserialize<JsonObject>(json);

    public bool GetIsLoaded() => _root is not null;

    /// <summary>Sorts every level by name and replaces the file.</summary>
    public void Save(string fileName)
    {
        // Sorting works on the loaded tree itself, so sections and keys are listed in the sorted
        // order afterwards.
        Sort(Root);
        File.WriteAllText(fileName, Root.ToJsonString(Layout));
    }

    public List<string> GetPackages() => [.. Names(Root).Order(NameOrder)];

    /// <summary>
    /// A name that is taken throws, because Add does not overwrite.
    /// </summary>
    public void AddPackage(string package) => Root.Add(package, new JsonObject());

    public void DeletePackage(string package) => Root.Remove(package);

    /// <summary>Replaces a package that has the new name already.</summary>
    public void RenamePackage(string oldName, string newName)
    {
        // Looked up first, so that an unknown name throws before anything is removed.
        var content = Member(Root, oldName);
        // A JSON node can have only one parent, so it must be detached here before it can be
        // assigned under the new name.
        Root.Remove(oldName);
        Root[newName] = content;
    }

    /// <summary>
    /// Members that are no JSON objects are left out, and an unknown package gives an empty list.
    /// </summary>
    public List<string> GetSections(string package) =>
        [.. Names(FindPackage(package)).Where(section => FindSection(package, section) is not null)];

    public void AddSection(string package, string section) => FindPackage(package)?.Add(section, new JsonObject());

    public void DeleteSection(string package, string section) => FindPackage(package)?.Remove(section);

    public void RenameSection(string package, string oldName, string newName)
    {
        // An unknown package is ignored, but an unknown section in a known package throws.
        if (FindPackage(package) is { } sections)
            Rename(sections, oldName, newName);
    }

    public List<string> GetKeys(string package, string section) => [.. Names(FindSection(package, section))];

    public void AddKey(string package, string section, string key, string keyValueSingular, string? keyValuePlural)
    {
        // "Open" with a null or empty plural is stored as "Open"; "%d file" with "%d files"
        // becomes ["%d file", "%d files"].
        JsonNode value = string.IsNullOrEmpty(keyValuePlural)
            ? JsonValue.Create(keyValueSingular)
            : new JsonArray(keyValueSingular, keyValuePlural);
        Section(package, section).Add(key, value);
    }

    public void DeleteKey(string package, string section, string key) => Section(package, section).Remove(key);

    public void RenameKey(string package, string section, string oldName, string newName) =>
        Rename(Section(package, section), oldName, newName);

    public void UpdateKeyValue(string package, string section, string key, string keyValueSingular, string? keyValuePlural)
    {
        // The old value has to go first, since AddKey throws on an existing key. The key moves to
        // the end of its section, and a key that was missing is simply added.
        DeleteKey(package, section, key);
        AddKey(package, section, key, keyValueSingular, keyValuePlural);
    }

    public string GetKeyValue(string package, string section, string key)
    {
        var value = Value(package, section, key);
        return value is JsonArray forms ? Form(forms, 0) ?? "" : value.ToString();
    }

    /// <summary>
    /// Works on keys with an array and an index inside it; a plain string has no elements and
    /// throws. A JSON null in the array gives "".
    /// </summary>
    public string GetKeyValue(string package, string section, string key, int index) =>
        Value(package, section, key)[index]?.ToString() ?? "";

    public string GetKeyValuePlural(string package, string section, string key) =>
        Value(package, section, key) is JsonArray forms ? Form(forms, 1) ?? "" : "";

    public bool GetIsPlualKey(string package, string section, string key) => FindSection(package, section)?[key] is JsonArray;

    /// <summary>
    /// GetPath gives "$.Menu.File.Open" for plain names, and the trimming leaves "Menu.File.Open",
    /// the form that the key path methods split.
    /// </summary>
    public string GetKeyPath(string package, string section, string key) =>
        Value(package, section, key).GetPath().TrimStart('$').TrimStart('.');

    public bool GetKeyExists(string keyPath) => FindValue(keyPath) is not null;

    /// <summary>A form that the key does not have comes back as the key path.</summary>
    public bool TryGetDevText(string keyPath, out string singular, out string plural)
    {
        // Set up front, so a key with a plain string still returns the path as its plural.
        singular = plural = keyPath;
        switch (FindValue(keyPath))
        {
            case JsonArray forms:
                singular = Form(forms, 0) ?? keyPath;
                plural = Form(forms, 1) ?? keyPath;
                return true;
            // A number or boolean does not convert to a string here and counts as not found.
            case JsonValue value when value.TryGetValue(out string? text):
                singular = text;
                return true;
            default:
                return false;
        }
    }

    /// <summary>The keys that have the filter, in any letter case, in one of their names or texts.</summary>
    public List<LocaKey> FindKeys(string filter) =>
    [
        .. from package in Names(Root)
           from section in GetSections(package)
           from key in GetKeys(package, section)
           let singular = GetKeyValue(package, section, key)
           let words = new[] { package, section, key, singular, GetKeyValuePlural(package, section, key) }
           where words.Any(word => word.Contains(filter, StringComparison.OrdinalIgnoreCase))
           select new LocaKey(package, section, key),
    ];

    public static string GetPackage(string keyPath) => GetKeyPathElement(keyPath, 0);

    public static string GetSection(string keyPath) => GetKeyPathElement(keyPath, 1);

    public static string GetKey(string keyPath) => GetKeyPathElement(keyPath, 2);

    /// <summary>
    /// For "Menu.File" index 1 gives "File" and index 2 gives ""; parts after the third are ignored
    /// by the callers here.
    /// </summary>
    public static string GetKeyPathElement(string keyPath, int index) => keyPath.Split('.').ElementAtOrDefault(index) ?? "";

    private JsonObject? FindPackage(string package) => Root[package] as JsonObject;

    private JsonObject? FindSection(string package, string section) => FindPackage(package)?[section] as JsonObject;

    private JsonNode? FindValue(string keyPath) => FindSection(GetPackage(keyPath), GetSection(keyPath))?[GetKey(keyPath)];

    private JsonObject Section(string package, string section) => Member(Member(Root, package), section).AsObject();

    private JsonNode Value(string package, string section, string key) => Member(Section(package, section), key);

    /// <summary>
    /// A member whose value is JSON null counts as missing too.
    /// </summary>
    private static JsonNode Member(JsonNode parent, string name) =>
        parent[name] ?? throw new KeyNotFoundException($"There is no \"{name}\" in {parent.GetPath()}.");

    private static string? Form(JsonArray forms, int index) => forms.ElementAtOrDefault(index)?.ToString();

    private static IEnumerable<string> Names(JsonObject? parent) => parent?.Select(member => member.Key) ?? [];

    private static void Rename(JsonObject parent, string oldName, string newName)
    {
        // Adding comes before removing, so a name that is taken throws while the old member is
        // still there. The clone is needed because the original still belongs to the parent.
        parent.Add(newName, Member(parent, oldName).DeepClone());
        parent.Remove(oldName);
    }

    private static void Sort(JsonObject parent)
    {
        // The list must be complete before Clear, which empties the source of the lazy ordering
        // and detaches the values so that they can be added again.
        var members = parent.OrderBy(member => member.Key, NameOrder).ToList();
        parent.Clear();
        foreach (var member in members)
        {
            // Arrays are not entered, because the position of a text in them tells singular from
            // plural.
            if (member.Value is JsonObject inner)
                Sort(inner);
            parent.Add(member);
        }
    }
}
