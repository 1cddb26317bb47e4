namespace ProtoGen;

/// <summary>All that a .proto file declares, nested enums included, in the order of the file.</summary>
internal sealed record Schema(string Package, IReadOnlyList<Declaration> Types);

/// <summary>A message or an enum; the name of a nested one is Outer.Inner.</summary>
internal abstract record Declaration(string Name, string Section, string Comment)
{
    public bool IsNested => Name.Contains('.');

    public string ShortName => Name[(Name.LastIndexOf('.') + 1)..];
}

/// <summary>A message with its fields in the order of their declaration.</summary>
internal sealed record MessageType(string Name, string Section, string Comment) : Declaration(Name, Section, Comment)
{
    public List<Field> Fields { get; } = [];

    public List<EnumType> Enums { get; } = [];

    public IEnumerable<Field> FieldsByNumber => Fields.OrderBy(member => member.Number);
}

/// <summary>An enum with its constants in the order of their declaration.</summary>
internal sealed record EnumType(string Name, string Section, string Comment) : Declaration(Name, Section, Comment)
{
    public List<Constant> Constants { get; } = [];
}

/// <summary>One named number of an enum.</summary>
internal sealed record Constant(string Name, int Number, string Comment);
