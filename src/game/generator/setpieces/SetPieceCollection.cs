namespace ORV.StageGenerator.Modules.SetPieces;

/// <summary>The set pieces of a landscape, and how far apart something to look at may be.</summary>
public sealed class SetPieceCollection : Asset, ICheckedSetting
{
    /// <summary>Metres that one may have to walk to the next thing to look at.</summary>
    public float Spacing = 15;

    public List<SetPiece> Pieces = [];

    public void Check(SettingCheck check)
    {
        check.Positive(Spacing);
        check.AtLeast(Pieces.Count, 1, nameof(Pieces));
    }
}
