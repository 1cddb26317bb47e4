namespace ORV.StageGenerator.Modules.Maze;

/// <summary>One cell of a maze, with four sides that are open or closed.</summary>
public sealed class MazeTile
{
    public bool OpenNorth;
    public bool OpenEast;
    public bool OpenSouth;
    public bool OpenWest;

    /// <summary>The room of the tile collection whose south-west corner this is; -1 for any other tile.</summary>
    public int PatchIndex = -1;

    /// <summary>Later ways go around corridors and rooms.</summary>
    public bool IsCorridor;

    /// <inheritdoc cref="IsCorridor"/>
    public bool IsRoom;

    /// <summary>The best things of a stage are put on the tiles of the highest value.</summary>
    public float Value = 1;

    /// <summary>For the debug view.</summary>
    public Color Color = Color.White;

    public bool HasOpenSide => OpenNorth || OpenEast || OpenSouth || OpenWest;

    public bool HasClosedSide => !(OpenNorth && OpenEast && OpenSouth && OpenWest);

    public bool IsOpen(Side side) => Passage(side);

    public void Open(Side side) => Passage(side) = true;

    public MazeTile Copy() => (MazeTile)MemberwiseClone();

    private ref bool Passage(Side side) =>
        ref side == Side.North ? ref OpenNorth
        : ref side == Side.East ? ref OpenEast
        : ref side == Side.South ? ref OpenSouth
        : ref OpenWest;
}
