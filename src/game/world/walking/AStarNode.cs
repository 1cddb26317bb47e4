namespace ORV.Game.Pathfinding;

public sealed partial class AStar
{
    /// <summary>One cell of the grid, with what the last search that came by has found out about it.</summary>
    public struct AStarNode : IEquatable<AStarNode>
    {
        public const float StraightCost = 1;
        public const float DiagonalCost = 1.4142135f;

        public int X;
        public int Y;
        public bool Collision;

        /// <summary>The number of the search that closed it last.</summary>
        public byte ClosedListFlag;

        /// <summary>The number of the search that opened it last.</summary>
        internal byte OpenListFlag;

        public float AirDistance;
        public float WalkDistance;

        /// <summary>Ranks the cell behind others while it is open; it is not summed along the way.</summary>
        public float MovementCosts;

        /// <summary>The cell before this one on the best known way from the start; -1 for none.</summary>
        public int NextX;

        /// <inheritdoc cref="NextX"/>
        public int NextY;

        /// <summary>How many cells the search had opened before this one.</summary>
        internal int Arrival;

        /// <summary>Smaller is better: the score in the upper half, and among equal scores whoever was opened first.</summary>
        internal readonly long Rank
        {
            get
            {
                float score = AirDistance + WalkDistance + MovementCosts;
                int bits = BitConverter.SingleToInt32Bits(score < float.MaxValue ? score : float.MaxValue);
                return (long)(bits < 0 ? int.MinValue - bits : bits) << 32 | (uint)Arrival;
            }
        }

        public void Initialize(int x, int y, bool collision, byte closedListFlag)
        {
            (X, Y, NextX, NextY, WalkDistance) = (x, y, -1, -1, float.MaxValue);
            SetCollision(collision, closedListFlag);
        }

        public void SetCollision(bool collision, byte closedListFlag)
        {
            (Collision, MovementCosts) = (collision, 0);
            ClosedListFlag = OpenListFlag = closedListFlag;
        }

        public void SetStartNode() => (NextX, NextY, WalkDistance) = (-1, -1, 0);

        public readonly bool Equals(AStarNode other) => X == other.X && Y == other.Y;

        public override readonly bool Equals(object? obj) => obj is AStarNode other && Equals(other);

        public override readonly int GetHashCode() => X ^ Y;
    }
}
