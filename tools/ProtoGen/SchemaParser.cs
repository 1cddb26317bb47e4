using System.Text.RegularExpressions;

namespace ProtoGen;

/// <summary>Reads the part of proto2 that the protocol uses, one statement a line, and refuses the rest.</summary>
internal sealed partial class SchemaParser
{
    private readonly List<Declaration> types = [];
    private readonly Stack<Declaration> open = [];
    private string package = "";
    private string section = "";
    private string comment = "";
    private int line;

    public static Schema Parse(string text)
    {
        var parser = new SchemaParser();
        foreach (string statement in text.Split('\n', StringSplitOptions.TrimEntries))
            parser.ReadLine(statement);
        return parser.Finish();
    }

    private void ReadLine(string text)
    {
        line++;
        if (SectionLine().Match(text) is { Success: true } heading)
        {
            section = heading.Groups["name"].Value;
        }
        else if (text.StartsWith("//"))
        {
            comment = $"{comment} {text[2..].Trim()}".Trim();
        }
        else
        {
            ReadStatement(text);
            comment = "";
        }
    }

    private void ReadStatement(string text)
    {
        if (text is "" or "syntax = \"proto2\";")
            return;

        open.TryPeek(out var outer);
        switch (outer)
        {
            case null when PackageLine().Match(text) is { Success: true } match:
                package = match.Groups["name"].Value;
                break;
            case null when MessageLine().Match(text) is { Success: true } match:
                Open(new MessageType(match.Groups["name"].Value, section, comment));
                break;
            case null or MessageType when EnumLine().Match(text) is { Success: true } match:
                OpenEnum(outer as MessageType, match.Groups["name"].Value);
                break;
            case MessageType message when FieldLine().Match(text) is { Success: true } match:
                AddField(message, match.Groups);
                break;
            case EnumType type when ConstantLine().Match(text) is { Success: true } match:
                type.Constants.Add(new Constant(match.Groups["name"].Value, int.Parse(match.Groups["number"].Value), comment));
                break;
            case not null when text == "}":
                open.Pop();
                break;
            default:
                throw new SchemaException(line, $"'{text}' is not understood here.");
        }
    }

    private void OpenEnum(MessageType? outer, string name)
    {
        var type = new EnumType(outer is null ? name : $"{outer.Name}.{name}", section, comment);
        outer?.Enums.Add(type);
        Open(type);
    }

    private void Open(Declaration type)
    {
        if (Find(type.Name) is not null)
            throw new SchemaException(line, $"{type.Name} is declared twice.");
        types.Add(type);
        open.Push(type);
    }

    private void AddField(MessageType message, GroupCollection parts)
    {
        var field = new Field(
            Enum.Parse<Label>(parts["label"].Value, ignoreCase: true),
            parts["type"].Value,
            parts["name"].Value,
            int.Parse(parts["number"].Value),
            parts["default"].Success ? parts["default"].Value : null,
            comment,
            line);
        if (message.Fields.Find(other => other.Number == field.Number || other.Name == field.Name) is { } taken)
            throw new SchemaException(line, $"{field.Name} = {field.Number} collides with {taken.Name} = {taken.Number}.");
        message.Fields.Add(field);
    }

    private Schema Finish()
    {
        if (open.TryPeek(out var unclosed))
            throw new SchemaException(line, $"{unclosed.Name} is never closed.");

        foreach (var message in types.OfType<MessageType>())
        {
            for (int i = 0; i < message.Fields.Count; i++)
            {
                message.Fields[i] = Resolve(message.Fields[i], message);
                CheckSupported(message.Fields[i]);
            }
        }
        return new Schema(package, types);
    }

    private Field Resolve(Field field, MessageType owner) => field.TypeName switch
    {
        "int32" or "int64" or "bool" or "float" or "string" =>
            field with { Kind = Enum.Parse<FieldKind>(field.TypeName, ignoreCase: true) },
        _ when (Find($"{owner.Name}.{field.TypeName}") ?? Find(field.TypeName)) is { } type =>
            field with { Kind = type is EnumType ? FieldKind.Enum : FieldKind.Message, TypeName = type.Name },
        _ => throw new SchemaException(field.Line, $"There is no type {field.TypeName}."),
    };

    private static void CheckSupported(Field field)
    {
        if (field is { Label: Label.Repeated, Kind: FieldKind.Int64 or FieldKind.Bool or FieldKind.Enum })
            throw new SchemaException(field.Line, $"Lists of {field.TypeName} are not supported.");
        if (field.Default is not null && field is not { Label: Label.Optional, Kind: FieldKind.Int32 or FieldKind.Bool })
            throw new SchemaException(field.Line, "Only an optional int32 or bool can have a default.");
    }

    private Declaration? Find(string name) => types.Find(type => type.Name == name);

    [GeneratedRegex(@"^// -+ section: (?<name>[a-z]+(/[a-z]+)*) -+$")]
    private static partial Regex SectionLine();

    [GeneratedRegex(@"^package (?<name>[\w.]+);$")]
    private static partial Regex PackageLine();

    [GeneratedRegex(@"^message (?<name>\w+) \{$")]
    private static partial Regex MessageLine();

    [GeneratedRegex(@"^enum (?<name>\w+) \{$")]
    private static partial Regex EnumLine();

    [GeneratedRegex(@"^(?<name>\w+) = (?<number>\d{1,9});$")]
    private static partial Regex ConstantLine();

    [GeneratedRegex(@"^(?<label>required|optional|repeated) (?<type>[\w.]+) (?<name>\w+) = (?<number>[1-9]\d{0,7})"
        + @"( \[default = (?<default>-?\d+|true|false)\])?;$")]
    private static partial Regex FieldLine();
}
