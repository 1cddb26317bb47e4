namespace ORV.StageGenerator.Modules.SetPieces;

/// <summary>
/// The root of a place where somebody has been: set pieces that belong together, around whoever stands amid them. Each finds its
/// own footing.
/// </summary>
public sealed class Tableau : Component
{
    public IReadOnlyList<SetPiece> Pieces => GetComponentsInChildren<SetPiece>(includeInactive: true);
}
