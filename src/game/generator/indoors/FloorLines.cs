using ORV.Game.Pathfinding;
using ORV.StageGenerator.Modules.CollisionTiles;

namespace ORV.StageGenerator;

/// <summary>
/// Painted lines on an indoor floor, one beside the other. Whoever follows a colour comes to what it stands for.
/// </summary>
/// <remarks>They run along the walls' directions and turn as seldom as they can. They draw nothing at random.</remarks>
internal sealed class FloorLines(IndoorMap map)
{
    private const float Width = 0.16f;
    private const float Pitch = 0.32f;

    /// <summary>Metres above the plates, which lie a little above the ground.</summary>
    private const float Height = 0.085f;

    /// <summary>Pixels before its goal at which a line ends.</summary>
    private const int Gap = 1;

    /// <summary>What a turn, a pixel close to a wall and one under a thing cost, in pixels.</summary>
    private const int CostOfTurn = 9;
    private const int CostOfCloseness = 4;
    private const int CostOfThing = 30;
    private const float Shyness = 2;

    private static readonly (int X, int Y)[] Headings = [(1, 0), (0, 1), (-1, 0), (0, -1)];

    private readonly bool[,] _blocked = CollisionTileMapTools.GenerateCollisionMask(map.CollisionTileMap!);

    /// <summary>What stands there is walked around, as far as there is room.</summary>
    private readonly HashSet<(int X, int Y)> _taken =
        [.. map.Transform.Parent!.GetComponentsInChildren<PathfindingCollider>().SelectMany(map.PixelsUnder)];

    private int _count;

    private float[,] Room => field ??= ArrayMaskTool.MeasureDistances(_blocked, to: true);

    public void Paint(Vector3 from, Vector3 to, Color color)
    {
        var way = FindWay(PixelOf(from), PixelOf(to));
        float shift = (_count++ - 1) * Pitch;
        for (int start = 0, end; start < way.Count - 1 - Gap; start = end)
        {
            end = start + 1;
            while (end < way.Count - 1 - Gap && IsStraight(way[start], way[end + 1]))
                end++;
            PaintLeg(PlaceOf(way[start], shift), PlaceOf(way[end], shift), color);
        }
    }

    private static bool IsStraight((int X, int Y) from, (int X, int Y) to) => from.X == to.X || from.Y == to.Y;

    private void PaintLeg(Vector3 from, Vector3 to, Color color)
    {
        var leg = new GameObject("FloorLine").AddComponent(
            new MeshRenderer { Shape = Primitive.Plane, Tint = color, CastsShadows = false }).Transform;
        leg.SetParent(map.Transform);
        leg.Position = (from + to) / 2;
        leg.LocalScale = new Vector3(MathF.Abs(to.X - from.X) + Width, 1, MathF.Abs(to.Z - from.Z) + Width);
    }

    private (int X, int Y) PixelOf(Vector3 place) => ((int)(place.X / map.ScaleXz), (int)(place.Z / map.ScaleXz));

    private Vector3 PlaceOf((int X, int Y) pixel, float shift) => new(
        (pixel.X + 0.5f) * map.ScaleXz + shift, Height + 0.002f * _count, (pixel.Y + 0.5f) * map.ScaleXz + shift);

    private int CostOf((int X, int Y) pixel) =>
        1 + (Room[pixel.X, pixel.Y] < Shyness ? CostOfCloseness : 0) + (_taken.Contains(pixel) ? CostOfThing : 0);

    /// <summary>Each pixel has a node for each heading in which one can come to it.</summary>
    private List<(int X, int Y)> FindWay((int X, int Y) from, (int X, int Y) to)
    {
        int length = _blocked.GetLength(1);
        int[] costs = new int[_blocked.Length * Headings.Length];
        int[] cameFrom = new int[costs.Length];
        Array.Fill(costs, int.MaxValue);
        var open = new PriorityQueue<int, (int Cost, int Order)>();
        for (int heading = 0; heading < Headings.Length; heading++)
            Reach(NodeOf(from, heading), cost: 0, before: -1);

        while (open.TryDequeue(out int node, out var priority))
        {
            var pixel = PixelAt(node);
            if (pixel == to)
                return WayTo(node);
            if (priority.Cost > costs[node])
                continue;
            for (int heading = 0; heading < Headings.Length; heading++)
            {
                var next = (X: pixel.X + Headings[heading].X, Y: pixel.Y + Headings[heading].Y);
                if (!_blocked.Contains(next.X, next.Y) || _blocked[next.X, next.Y])
                    continue;
                int turn = heading == node % Headings.Length ? 0 : CostOfTurn;
                Reach(NodeOf(next, heading), priority.Cost + CostOf(next) + turn, node);
            }
        }
        return [];

        int NodeOf((int X, int Y) pixel, int heading) => (pixel.X * length + pixel.Y) * Headings.Length + heading;

        (int X, int Y) PixelAt(int node) => Math.DivRem(node / Headings.Length, length);

        void Reach(int node, int cost, int before)
        {
            if (cost >= costs[node])
                return;
            (costs[node], cameFrom[node]) = (cost, before);
            open.Enqueue(node, (cost, node));
        }

        List<(int X, int Y)> WayTo(int node)
        {
            List<(int X, int Y)> way = [];
            for (; node >= 0; node = cameFrom[node])
                way.Add(PixelAt(node));
            way.Reverse();
            return way;
        }
    }
}
