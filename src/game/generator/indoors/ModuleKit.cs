using ORV.Game.Pathfinding;

namespace ORV.StageGenerator;

/// <summary>Floors, walls and furniture that fit a grid of two metres, and the way to lay them on a plan.</summary>
public sealed class ModuleKit : Asset
{
    private const float ModuleSize = 2;

    /// <summary>Metres of wall that a piece of furniture needs behind it.</summary>
    private const float RoomForFurniture = 4;

    private const int RareFloorEvery = 11;

    /// <summary>Ground at height 0 or below counts as water, in which nothing is placed.</summary>
    private const float FloorHeight = 0.05f;

    /// <summary>Metres of ground around a plan.</summary>
    private const float Surroundings = 20;

    public GameObject Floor = null!;

    /// <summary>Lies here and there in place of the other.</summary>
    public GameObject? RareFloor;

    /// <summary>Each stands along x behind its origin, and faces +z. Name one twice to see more of it.</summary>
    public List<GameObject> Walls = [];

    /// <summary>
    /// Stands before a long wall, with its back to the origin. It may have a <see cref="PathfindingCollider"/>.
    /// </summary>
    public List<GameObject> Furniture = [];

    /// <summary>
    /// Takes its place along the south and west of a room, between the camera and whoever walks there.
    /// </summary>
    public List<GameObject> LowFurniture = [];

    /// <summary>Metres of a long wall for each piece.</summary>
    public float FurnitureSpacing = 7;

    /// <summary>The height of the walls on those sides, as a share of the others'.</summary>
    public float NearWallHeight = 1;

    /// <summary>Lays no wall where an open cell meets the plan's edge: that is a doorway.</summary>
    /// <param name="cellSize">One or two metres.</param>
    /// <param name="corner">Of the first cell, in the parent's x and z.</param>
    public void Lay(Transform parent, bool[,] open, float cellSize, Vector2 corner)
    {
        var root = new GameObject("Modules").Transform;
        root.SetParent(parent, keepWorldPlacement: false);
        root.LocalPosition = new Vector3(corner.X, FloorHeight, corner.Y);
        LayFloor(root, open, cellSize);

        // The same plan always gets the same pieces, and the shared generator is left alone.
        var dice = new RandomStream(open.Cells().Count(true));
        var (width, length) = (open.GetLength(0), open.GetLength(1));
        foreach (int side in (int[])[-1, 1])
        {
            for (int z = 0; z < length; z++)
            {
                foreach (var (x, cells) in Runs.Of(width, x => open[x, z] && IsClosed(x, z + side)))
                    Wall(x + cells / 2f, z + 0.5f + side / 2f, yaw: 90 + 90 * side, cells);
            }
            for (int x = 0; x < width; x++)
            {
                foreach (var (z, cells) in Runs.Of(length, z => open[x, z] && IsClosed(x + side, z)))
                    Wall(x + 0.5f + side / 2f, z + cells / 2f, yaw: -90 * side, cells);
            }
        }
        root.GameObject.SetLayerRecursively(parent.GameObject.Layer);

        void Wall(float x, float z, float yaw, int cells) =>
            LayWall(root, new Vector3(x, 0, z) * cellSize, yaw, cells * cellSize, dice);

        bool IsClosed(int x, int z) => open.Contains(x, z) && !open[x, z];
    }

    private static Transform Put(GameObject template, Transform root, Vector3 place, float yaw, Vector3 scale)
    {
        var piece = template.Instantiate(root).Transform;
        piece.LocalPosition = place;
        piece.LocalEulerAngles = new Vector3(0, yaw, 0);
        piece.LocalScale *= scale;
        return piece;
    }

    /// <summary>Where a module's square is only partly open, each open cell gets a small one.</summary>
    private void LayFloor(Transform root, bool[,] open, float cellSize)
    {
        int span = (int)(ModuleSize / cellSize);
        List<Vector3> corners = [];
        foreach (var (x, z) in open.Positions().Where(cell => open[cell.X, cell.Y]))
        {
            var (left, bottom) = (x - x % span, z - z % span);
            bool isWhole = ArrayMaskTool.Positions(span, span).All(step => open[left + step.X, bottom + step.Y]);
            if (isWhole && (x, z) != (left, bottom))
                continue;

            float side = isWhole ? ModuleSize : cellSize;
            var (start, east, north) = (new Vector3(x, 0, z) * cellSize, Vector3.UnitX * side, Vector3.UnitZ * side);
            float yaw = TurnAt(left / span, bottom / span);
            bool isRare = (left / span * 5 + bottom / span * 3) % RareFloorEvery == 0;
            var plate = isRare ? RareFloor.OrNull() ?? Floor : Floor;
            Put(plate, root, start + (east + north) / 2, yaw, new Vector3(side / ModuleSize) with { Y = 1 });
            AddGround(start, east, north);
        }

        // Nobody can walk behind the walls, but a click there leads to the floor before them.
        AddGround(
            new Vector3(-Surroundings, -FloorHeight, -Surroundings),
            Vector3.UnitX * (open.GetLength(0) * cellSize + 2 * Surroundings),
            Vector3.UnitZ * (open.GetLength(1) * cellSize + 2 * Surroundings));
        var ground = new Mesh { Vertices = [.. corners], Triangles = [.. Enumerable.Range(0, corners.Count)] };
        root.GameObject.AddComponent(new MeshCollider { Mesh = ground });

        void AddGround(Vector3 start, Vector3 east, Vector3 north) =>
            corners.AddRange([start, start + north, start + north + east, start, start + north + east, start + east]);
    }

    /// <summary>Turns plates at random, but always alike in one place, so that they form no chequerboard.</summary>
    private static float TurnAt(int x, int z) => 90 * ((x * 7 + z * 3 + x * z * 5 + x / 2) % 4);

    private void LayWall(Transform root, Vector3 middle, float yaw, float metres, RandomStream dice)
    {
        var facing = Vector3.TransformNormal(Quaternion.Euler(0, yaw, 0).Rotate(Vector3.UnitZ), root.LocalToWorld);
        bool isNearCamera = facing.X + facing.Z > 0;
        int count = Maths.CeilToInt(metres / ModuleSize);
        var scale = new Vector3(metres / count / ModuleSize, isNearCamera ? NearWallHeight : 1, 1);
        var step = Quaternion.Euler(0, yaw, 0).Rotate(Vector3.UnitX) * metres / count;
        for (int i = 0; i < count; i++)
        {
            var wall = Walls[metres < ModuleSize ? 0 : dice.Range(0, Walls.Count)];
            Put(wall, root, middle + step * (i + 0.5f - count / 2f), yaw, scale);
        }

        var furniture = isNearCamera ? LowFurniture : Furniture;
        if (metres < RoomForFurniture || furniture.Count == 0)
            return;

        int pieces = Math.Max(1, (int)(metres / FurnitureSpacing));
        for (int i = 0; i < pieces; i++)
        {
            var place = middle + step * count * ((i + 0.5f) / pieces - 0.5f);
            Put(furniture[dice.Range(0, furniture.Count)], root, place, yaw, Vector3.One);
        }
    }
}
