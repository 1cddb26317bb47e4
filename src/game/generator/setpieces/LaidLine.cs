namespace ORV.StageGenerator.Modules.SetPieces;

/// <summary>What somebody has laid along a path, so that the eye finds the way on: rails, a cable, a row of torches.</summary>
/// <remarks>All its pieces are equally long, and lie along their x.</remarks>
public sealed class LaidLine : Component
{
    public GameObject Piece = null!;

    /// <summary>Metres.</summary>
    public float PieceLength = 2;

    /// <summary>The outermost pieces, whose x points away from the line. Without them it just ends.</summary>
    public GameObject? Beginning;
    public GameObject? End;

    /// <summary>One of these, in turn, takes the place of each so many-th piece where there is room to walk around it.</summary>
    public List<GameObject> Halts = [];
    public int HaltSpacing = 8;

    /// <summary>Metres from the middle of the path to its own, where there is room.</summary>
    public float Aside = 2.2f;

    /// <summary>Metres of ground that it takes.</summary>
    public float Width = 1.4f;

    /// <summary>Whether its pieces lie flat on the ground. Others stand upright.</summary>
    public bool FollowsSlope;

    /// <summary>Whether the ground is levelled under its pieces, so that whoever walks there seems to stand on them.</summary>
    public bool LevelsGround;

    /// <summary>So many pieces lie there, and then so many are missing.</summary>
    public int Laid = 10;
    public int Missing = 1;

    /// <summary>If one has to walk around its pieces: what lies in the gaps, and wherever they would close a way.</summary>
    public GameObject? Fallen;
}
