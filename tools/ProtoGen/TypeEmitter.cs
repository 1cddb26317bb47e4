namespace ProtoGen;

/// <summary>Writes the plain classes and enums that the game works with.</summary>
internal sealed class TypeEmitter(SourceFile file)
{
    public void Emit(Declaration type)
    {
        file.Summary(type.Comment);
        switch (type)
        {
            case MessageType message:
                file.Block($"public class {message.Name} : Extensible", () => EmitMembers(message));
                break;
            case EnumType enumeration:
                file.Block($"public enum {enumeration.ShortName}", () => EmitConstants(enumeration));
                break;
        }
    }

    private void EmitMembers(MessageType message)
    {
        foreach (var field in message.Fields)
        {
            file.Gap();
            file.Summary(field.Comment);
            file.Line(Property(field));
        }
        foreach (var nested in message.Enums)
        {
            file.Gap();
            Emit(nested);
        }
    }

    private void EmitConstants(EnumType type)
    {
        foreach (var constant in type.Constants)
        {
            file.Summary(constant.Comment);
            file.Line($"{constant.Name} = {constant.Number},");
        }
    }

    private static string Property(Field field) => field switch
    {
        { Label: Label.Repeated } => $"public List<{field.ValueType}> {field.Name} {{ get; }} = [];",
        { Kind: FieldKind.String, Label: Label.Optional } => $"public string {field.Name} {{ get; set; }} = \"\";",
        { Kind: FieldKind.String or FieldKind.Message } => $"public {field.ValueType}? {field.Name} {{ get; set; }}",
        { Default: not null } => $"public {field.ValueType} {field.Name} {{ get; set; }} = {field.Default};",
        _ => $"public {field.ValueType} {field.Name} {{ get; set; }}",
    };
}
