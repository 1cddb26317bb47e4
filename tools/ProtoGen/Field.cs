namespace ProtoGen;

/// <summary>One field of a message; its type is a scalar's keyword or the name of a declaration.</summary>
internal sealed record Field(Label Label, string TypeName, string Name, int Number, string? Default, string Comment, int Line)
{
    /// <summary>Known only once the whole schema is read, since a type may be used above its declaration.</summary>
    public FieldKind Kind { get; init; }

    /// <summary>The C# type of one value.</summary>
    public string ValueType => Kind switch
    {
        FieldKind.Int32 => "int",
        FieldKind.Int64 => "long",
        _ => TypeName,
    };
}

/// <summary>How often a field occurs, which decides when it is written.</summary>
internal enum Label
{
    Required,
    Optional,
    Repeated,
}

/// <summary>What a field can hold; the scalars are named as in the reader's and the writer's methods.</summary>
internal enum FieldKind
{
    Int32,
    Int64,
    Bool,
    Float,
    String,
    Enum,
    Message,
}
