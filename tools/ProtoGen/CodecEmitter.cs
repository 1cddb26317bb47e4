/*
 * Turns declared types into C# text for the partial class ProtoSerializer. For a message,
 * EmitWrite and EmitRead go through the fields by number and leave the code for one value to
 * EmitWriteValue and ReadValue; for an enum, EmitEnum adds a Checked method that the message code
 * calls too. The generated methods are overloads told apart by their parameter types, so the code
 * of one type can call Write, Read or Checked of another by the same name, whichever file holds
 * it.
 */
namespace ProtoGen;

/// <summary>Writes the Write and Read pair of each type as straight-line code.</summary>
internal sealed class CodecEmitter(SourceFile file)
{
    public void Emit(IEnumerable<Declaration> types) => file.Block("partial class ProtoSerializer", () =>
    {
        foreach (var type in types)
        {
            switch (type)
            {
                case MessageType message:
                    EmitWrite(message);
                    EmitRead(message);
                    break;
                case EnumType enumeration:
                    EmitEnum(enumeration);
                    break;
            }
        }
    });

    private void EmitWrite(MessageType message)
    {
        file.Gap();
        file.Block($"public static void Write({message.Name} message, ProtoWriter writer)", () =>
        {
            file.Line("ExpectExactly(message);");
            // Fields go out in the order of their numbers, so moving a declaration within the
            // schema leaves the generated code unchanged.
            foreach (var field in message.FieldsByNumber)
                EmitWriteField(field);
            file.Line("writer.WriteUnknownFields(message);");
        });
    }

    /// <summary>
    /// Chooses between a loop, a condition and a plain write. An optional Int32 with default 5 gets
    /// "if (message.X != 5)", one without a default is compared with 0, and an optional bool with
    /// default true is sent only when false. The 0 suits enums too, since C# converts that literal
    /// to any enum type. A required number is written without a test, but a required string or
    /// message is still skipped when null.
    /// </summary>
    private void EmitWriteField(Field field)
    {
        string property = $"message.{field.Name}";
        if (field.Label == Label.Repeated)
        {
            file.Block($"foreach (var element in {property})", () => EmitWriteValue(field, "element"));
        }
        else if (WriteCondition(field, property) is { } condition)
        {
            file.Block($"if ({condition})", () => EmitWriteValue(field, property));
        }
        else
        {
            EmitWriteValue(field, property);
        }
    }

    /// <summary>There are no presence flags: a field's value alone decides whether it is sent. Null means always.</summary>
    private static string? WriteCondition(Field field, string property) => field switch
    {
        { Kind: FieldKind.String, Label: Label.Optional } => $"!string.IsNullOrEmpty({property})",
        { Kind: FieldKind.String or FieldKind.Message } => $"{property} is not null",
        { Label: Label.Required } => null,
        { Kind: FieldKind.Bool } => field.Default == "true" ? $"!{property}" : property,
        _ => $"{property} != {field.Default ?? "0"}",
    };

    private void EmitWriteValue(Field field, string value)
    {
        switch (field.Kind)
        {
            case FieldKind.Message:
                // The name start can recur within one Write method because a message field is
                // always wrapped in a foreach or an if, which gives each variable a scope of its
                // own.
                file.Line($"int start = writer.StartMessage({field.Number});");
                file.Line($"Write({value}, writer);");
                file.Line("writer.EndMessage(start);");
                break;
            case FieldKind.Enum:
                // Checked runs before the cast, so a number the enum does not declare throws
                // instead of being written.
                file.Line($"writer.WriteInt32({field.Number}, (int)Checked({value}));");
                break;
            default:
                file.Line($"writer.Write{field.Kind}({field.Number}, {value});");
                break;
        }
    }

    private void EmitRead(MessageType message)
    {
        file.Gap();
        file.Block($"public static {message.Name} Read({message.Name}? message, ProtoReader reader)", () =>
        {
            // A message passed in is filled further; null starts a new one.
            file.Line($"message ??= new {message.Name}();");
            file.Block("while (reader.NextField())", () => file.Block("switch (reader.FieldNumber)", () => EmitCases(message)));
            file.Line("return message;");
        });
    }

    private void EmitCases(MessageType message)
    {
        foreach (var field in message.FieldsByNumber)
            EmitCase($"case {field.Number}:", () => EmitReadField(field));
        // A field number the schema lacks goes to StoreUnknownField together with the message; the
        // WriteUnknownFields line in Write is the counterpart.
        EmitCase("default:", () => file.Line("reader.StoreUnknownField(message);"));
    }

    private void EmitCase(string label, Action body)
    {
        file.Line(label);
        file.Indented(() =>
        {
            body();
            file.Line("break;");
        });
    }

    private void EmitReadField(Field field)
    {
        string property = $"message.{field.Name}";
        if (field.Label == Label.Repeated)
        {
            // The case is entered with the first element already waiting, so the loop reads before
            // it asks for another.
            file.Block("do", () => file.Line(ReadElement(field, property)));
            file.Line("while (reader.NextElement());");
        }
        else
        {
            // The property itself is passed along, so a nested message that is already set is
            // merged into, not replaced.
            file.Line($"{property} = {ReadValue(field, property)};");
        }
    }

    /// <summary>
    /// For Int32 and Float the reader gets the list and fills it itself. Other kinds add one value
    /// at a time, and a message element starts from a new object so that it does not merge with the
    /// one before.
    /// </summary>
    private static string ReadElement(Field field, string list) => field.Kind switch
    {
        FieldKind.Int32 or FieldKind.Float => $"reader.Read{field.Kind}Into({list});",
        _ => $"{list}.Add({ReadValue(field, $"new {field.TypeName}()")});",
    };

    private static string ReadValue(Field field, string mergeInto) => field.Kind switch
    {
        FieldKind.Message => $"Read({mergeInto}, reader.ReadMessage())",
        FieldKind.Enum => $"Checked(({field.TypeName})reader.ReadInt32())",
        _ => $"reader.Read{field.Kind}()",
    };

    /// <summary>
    /// Write and Read serve an enum that is itself the root value, hence RootField. They have the
    /// shape of a message's pair, so the dispatch code can call both alike. An enum inside a
    /// message uses only Checked, with the field's own number.
    /// </summary>
    private void EmitEnum(EnumType type)
    {
        EmitExpression(
            $"public static void Write({type.Name} value, ProtoWriter writer)",
            "writer.WriteInt32(RootField, (int)Checked(value))");
        EmitExpression(
            $"public static {type.Name} Read({type.Name} value, ProtoReader reader)",
            $"Checked(({type.Name})reader.ReadInt32())");
        EmitExpression(
            $"private static {type.Name} Checked({type.Name} value)",
            $"(int)value is {AcceptedNumbers(type)} ? value : throw ProtoException.NoSuchConstant(value)");
    }

    private void EmitExpression(string head, string expression)
    {
        file.Gap();
        file.Line($"{head} =>");
        file.Indented(() => file.Line($"{expression};"));
    }

    /// <summary>A pattern with one range for each unbroken run of constants.</summary>
    private static string AcceptedNumbers(EnumType type)
    {
        // The numbers 5, 0, 1, 2 are sorted to 0, 1, 2, 5. Those without a predecessor are 0 and
        // 5, those without a successor 2 and 5, which pair up as "(>= 0 and <= 2) or (>= 5 and <=
        // 5)". The pairing relies on the numbers being sorted and distinct.
        var numbers = type.Constants.Select(constant => constant.Number).Order().ToList();
        var firsts = numbers.Where(number => !numbers.Contains(number - 1));
        var lasts = numbers.Where(number => !numbers.Contains(number + 1));
        return string.Join(" or ", firsts.Zip(lasts, (first, last) => $"(>= {first} and <= {last})"));
    }
}
