using ORV.Game.Pathfinding;
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.HeightMap;

namespace ORV.StoryStage;

/// <summary>Where one can walk in a hand-made stage, from its object's origin on; all the rest gets colliders.</summary>
public class PlanGrid : Component
{
    public const char Open = '.';
    public const char Closed = '#';

    /// <summary>Colliders stay this far inside their cells, since one that touches a cell blocks it.</summary>
    private const float Inset = 0.1f;

    /// <summary>Metres along a cell.</summary>
    public float CellSize = 1;

    /// <summary>From north to south.</summary>
    public List<string> Rows = [];

    /// <summary>Lays floors and walls; none outdoors.</summary>
    public ModuleKit? Kit;

    public bool IsBlocked(Vector2 place)
    {
        var cell = (place - Transform.Position.XZ) / CellSize;
        return !IsOpen(Maths.FloorToInt(cell.X), Maths.FloorToInt(cell.Y));
    }

    public SceneSurvey Survey(Vector2 size, HeightMap? ground)
    {
        bool[,] blocked = OpenCells();
        foreach (ref bool cell in blocked.Cells())
            cell = !cell;
        return new SceneSurvey(size, blocked, Transform.Position.XZ, CellSize, ground);
    }

    protected override void Created()
    {
        bool[,] open = OpenCells();
        Kit.OrNull()?.Lay(Transform, open, CellSize, corner: Vector2.Zero);

        for (int z = 0; z < open.GetLength(1); z++)
        {
            foreach (var (start, length) in Runs.Of(open.GetLength(0), x => !open[x, z]))
            {
                GameObject.AddComponent(new PathfindingCollider
                {
                    Type = PathfindingCollider.CollisionType.Blocking,
                    Bounds = new Bounds(
                        new Vector3(start + length / 2f, 0, z + 0.5f) * CellSize,
                        new Vector3(length * CellSize - Inset, 1, CellSize - Inset)),
                });
            }
        }
    }

    private bool[,] OpenCells()
    {
        bool[,] open = new bool[Rows.Max(row => row.Length), Rows.Count];
        foreach (var (x, z) in open.Positions())
            open[x, z] = IsOpen(x, z);
        return open;
    }

    private bool IsOpen(int x, int z) => Rows.ElementAtOrDefault(Rows.Count - 1 - z)?.ElementAtOrDefault(x) == Open;
}
