namespace SceneEngine;

/// <summary>A place in an asset file; line 0 stands for the file as a whole.</summary>
public readonly record struct SourceLocation(string? File, int Line = 0)
{
    public override string ToString() => Line > 0 ? $"{File}:{Line}" : File ?? "(code)";
}

/// <summary>Something wrong in an asset, and where.</summary>
public readonly record struct AssetProblem(SourceLocation Where, string Message)
{
    public override string ToString() => $"{Where}: {Message}";
}
