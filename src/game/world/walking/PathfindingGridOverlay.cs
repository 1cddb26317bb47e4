/*
 * Draws the walking grid as one flat mesh of coloured squares, floating above the terrain. The
 * setters only store the map, the heights and the placement; LateUpdate builds the mesh once a
 * render mode is chosen and a map is there. Heights and placement are read only during that build,
 * so they must be set before it. A new map destroys the old mesh, which makes the next LateUpdate
 * build another.
 */
using ORV.StageGenerator;
using static ORV.Game.Pathfinding.AStar;

namespace ORV.Game.Pathfinding;

/// <summary>Shows a developer the walking grid as it was when the stage was activated.</summary>
public sealed class PathfindingGridOverlay : Component
{
    public GridRenderMode RenderMode;
    public float OverlayHeight = 1;
    public Material? GridShaderMaterial;
    public Color NonCollisionColor = Color.White;
    public Color MovementCostsColor = new(1, 0.92f, 0.02f);
    public Color CollisionColor = Color.Black;

    private AStarNode[,]? _collisionMap;
    private ICustomTerrain? _heightMap;
    private Vector2 _offset;
    private float _cellToWorld = 1;
    private GameObject? _cells;

    public enum GridRenderMode { None, Collision }

    public void SetCollisionMap(AStarNode[,] collisionMap)
    {
        _collisionMap = collisionMap;
        _cells.OrNull()?.DestroyNow();
    }

    public void SetHeightMap(ICustomTerrain? heightMap) => _heightMap = heightMap;

    public void SetGridToWorld(Vector2 offset, float cellToWorld) => (_offset, _cellToWorld) = (offset, cellToWorld);

    public Material GetColoredMaterial(Color color)
    {
        // Each colour gets a material of its own, so tinting one leaves the others as they are.
        var material = GridShaderMaterial.OrNull()?.Copy() ?? new Material();
        material.Color = color;
        return material;
    }

    protected override void LateUpdate()
    {
        if (RenderMode != GridRenderMode.None && _collisionMap is not null && !_cells.Exists())
            _cells = RenderCells(_collisionMap);
        // Mode None only hides the cells, so switching back needs no new build.
        _cells.OrNull()?.SetActive(RenderMode != GridRenderMode.None);
    }

    private GameObject RenderCells(AStarNode[,] nodes)
    {
        List<Vector3> corners = [];
        List<int>[] triangles = [[], [], []];
        foreach (var (x, z) in nodes.Positions())
        {
            int first = corners.Count;
            // The index picks the submesh and must match the order of the colours in Materials
            // below. Blocked comes first, so a blocked cell that also has costs counts as blocked.
            // Both triangles wind the same way and so face the same side.
            triangles[nodes[x, z] switch { { Collision: true } => 2, { MovementCosts: > 0 } => 1, _ => 0 }]
                .AddRange(first, first + 2, first + 1, first, first + 3, first + 2);

            // The height is taken once, at the centre, which keeps each square level. With no
            // offset and cells of 2, cell (3, 1) has its centre at (7, 3) and spans x 6 to 8 and z
            // 2 to 4.
            var centre = _offset + new Vector2(x + 0.5f, z + 0.5f) * _cellToWorld;
            float height = OverlayHeight + (_heightMap?.GetWorldYForWorldCoordinates(centre.X, centre.Y) ?? 0);
            corners.AddRange(Corner(0, 0), Corner(1, 0), Corner(1, 1), Corner(0, 1));

            Vector3 Corner(int dx, int dz) =>
                new(_offset.X + (x + dx) * _cellToWorld, height, _offset.Y + (z + dz) * _cellToWorld);
        }

        var mesh = new Mesh { Vertices = [.. corners] };
        foreach (var (kind, indices) in triangles.Index())
            mesh.SetTriangles(kind, [.. indices]);

        var cells = new GameObject("Cells");
        cells.Transform.SetParent(Transform);
        cells.AddComponent(new MeshRenderer
        {
            Mesh = mesh,
            CastsShadows = false,
            Materials = [.. new[] { NonCollisionColor, MovementCostsColor, CollisionColor }.Select(GetColoredMaterial)],
        });
        return cells;
    }
}
