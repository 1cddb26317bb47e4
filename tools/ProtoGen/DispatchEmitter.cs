/*
 * Writes the part of ProtoSerializer that finds a type's code at run time. GetKeyImpl maps a Type
 * to its number, and Serialize and Deserialize switch on that number to reach the Write and Read
 * overloads that CodecEmitter generates. The table and both switches are written from the one list
 * of keys, which is what keeps their numbers in step.
 */
namespace ProtoGen;

/// <summary>Writes the table of type keys, and the switches that lead from a key to its Write and Read.</summary>
internal sealed class DispatchEmitter(SourceFile file, Schema schema)
{
    // A type's key is its place in the alphabet. Keys never travel, so a new type may shift them.
    private readonly List<(int Key, Declaration Type)> keys =
        [.. schema.Types.OrderBy(type => type.Name, StringComparer.OrdinalIgnoreCase).Index()];

    public void Emit()
    {
        file.Summary("Encodes and decodes every message and enum of the protocol.");
        file.Block("public sealed partial class ProtoSerializer : TypeModel", () =>
        {
            EmitKeyTable();
            EmitSerialize();
            EmitDeserialize();
            EmitEnumDecoders();
        });
    }

    private void EmitKeyTable()
    {
        file.Block(
            $"private static readonly Dictionary<Type, int> knownTypes = new({keys.Count})",
            () => keys.ForEach(entry => file.Line($"[typeof({entry.Type.Name})] = {entry.Key},")),
            end: "};");
        file.Gap();
        file.Line("public override int GetKeyImpl(Type type) => knownTypes.GetValueOrDefault(type, NoKey);");
    }

    private void EmitSerialize()
    {
        file.Gap();
        // The cast in each case selects the overload at compile time. A key without a case writes
        // nothing.
        file.Block("public override void Serialize(int key, object value, ProtoWriter writer)", () => file.Block(
            "switch (key)",
            () => keys.ForEach(entry => file.Line($"case {entry.Key}: Write(({entry.Type.Name})value, writer); break;"))));
    }

    private void EmitDeserialize()
    {
        file.Gap();
        file.Block("public override object? Deserialize(int key, object? value, ProtoReader reader) => key switch", () =>
        {
            foreach (var (key, type) in keys)
            {
                // Read of a message accepts null, but Read of an enum takes a plain value, so
                // enums go through a helper named after their key, such as _7.
                string call = type is EnumType ? $"_{key}(value, reader)" : $"Read(({type.Name}?)value, reader)";
                file.Line($"{key} => {call},");
            }
            file.Line("_ => null,");
        }, end: "};");
    }

    private void EmitEnumDecoders()
    {
        foreach (var (key, type) in keys.Where(entry => entry.Type is EnumType))
        {
            file.Gap();
            file.Line($"private static object _{key}(object? value, ProtoReader reader) =>");
            // Casting to the nullable enum lets a null value through, and default then takes its
            // place; a direct unboxing would throw.
            file.Indented(() => file.Line($"Read(({type.Name}?)value ?? default, reader);"));
        }
    }
}
