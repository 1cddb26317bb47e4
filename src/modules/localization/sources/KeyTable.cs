namespace poSerializer;

/// <summary>A key of the binary key table.</summary>
public sealed record Key(string Id);

/// <summary>The texts of one key of the binary key table, one for each plural form.</summary>
public sealed class Localization(params string[] values)
{
    public string[] Values { get; set; } = values;

    public bool IsDevText { get; set; }
}

/// <summary>Compares the keys of the binary key table by their ids.</summary>
public sealed class EqualityComparer : IEqualityComparer<Key>
{
    public bool Equals(Key? x, Key? y) => x?.Id == y?.Id;

    public int GetHashCode(Key key) => key.Id.GetHashCode();
}
