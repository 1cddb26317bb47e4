namespace ORV.Views;

/// <summary>A cheat that the server offers.</summary>
public sealed record Cheat(string Name, string Description, IReadOnlyList<string> Alias, IReadOnlyList<CheatParam> Params)
{
    public Cheat(Proto.Cheat wire)
        : this(wire.type ?? "", wire.description, wire.alias, wire.parameters.ConvertAll(parameter => new CheatParam(parameter)))
    {
    }

    /// <summary>How the list shows it.</summary>
    public string NameText => Alias.Count == 0 ? Name : $"{Name} ({string.Join(", ", Alias)})";

    /// <summary>The values go to the parameters in their order; those that are left over are dropped.</summary>
    public Proto.Cheat CreateRequest(IEnumerable<string> values)
    {
        var request = new Proto.Cheat { type = Name };
        request.parameters.AddRange(Params.Zip(values,
            (known, value) => new Proto.CheatParam { key = known.Name, value = value }));
        return request;
    }
}

/// <summary>A parameter of a cheat and the value that the server suggests.</summary>
public sealed record CheatParam(string Name, string Value)
{
    public CheatParam(Proto.CheatParam wire)
        : this(wire.key ?? "", wire.value ?? "")
    {
    }
}
