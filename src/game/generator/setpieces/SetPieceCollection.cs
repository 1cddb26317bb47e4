namespace ORV.StageGenerator.Modules.SetPieces;

/// <summary>The set pieces of a landscape, and how far apart something to look at may be.</summary>
public sealed class SetPieceCollection : Asset, ICheckedSetting
{
    /// <summary>Metres around any point of a way within which something stands.</summary>
    public float Spacing = 10;

    public List<SetPiece> Pieces = [];

    public void Check(SettingCheck check)
    {
        check.Positive(Spacing);
        check.AtLeast(Pieces.Count, 1, nameof(Pieces));
    }
}
