/*
 * Draws the cell grid as one mesh of flat quads above the ground, to show where planting went.
 * SetVegetationGrid takes the cells and destroys the old mesh, and the next LateUpdate with
 * RenderMode on has BuildMesh make a new one. That mesh is a snapshot: a later change to cells,
 * colours, height or material shows only after another SetVegetationGrid, whereas RenderMode is
 * read in each LateUpdate.
 */
namespace ORV.StageGenerator.Modules.Vegetation;

/// <summary>For designers: shows above the stage each cell's kind of ground, and on two of its sides what became of it.</summary>
public class VegetationGridOverlay : Component
{
    private const float LineShare = 0.08f;

    public GridRenderMode RenderMode;
    public float OverlayHeight = 1;
    public Material? GridShaderMaterial;
    public Color GridColor = Color.Black;
    public Color OccupiedGridColor = Color.Red;
    public Color WaterGridColor = Color.Blue;
    public Color CollisionGridColor = Color.Red;
    public Color BlockingGridColor = Color.White;
    public Color Material0Color = new(1, 0.9f, 0.6f, 0.4f);
    public Color Material1Color = new(0.6f, 0.4f, 0.2f, 0.4f);
    public Color Material2Color = new(0.5f, 0.9f, 0.2f, 0.4f);
    public Color Material3Color = new(0, 0.5f, 0.3f, 0.4f);
    public Color Material4Color = new(0.5f, 0.5f, 0.6f, 0.4f);

    private VegetationCell[,]? _cells;
    private float _cellToWorld;
    private MeshRenderer? _view;

    public enum GridRenderMode
    {
        None,
        Vegetation,
    }

    public void SetVegetationGrid(VegetationCell[,] cells, ICustomTerrain terrain)
    {
        (_cells, _cellToWorld) = (cells, terrain.Size.X / cells.GetLength(0));
        // Destroyed at once, because LateUpdate builds a new mesh only if the view no longer
        // exists.
        _view?.GameObject.DestroyNow();
    }

    protected override void LateUpdate()
    {
        bool isShown = _cells is not null && RenderMode != GridRenderMode.None;
        if (isShown && !_view.Exists())
        {
            _view = new GameObject("VegetationGrid").AddComponent(
                new MeshRenderer { Mesh = BuildMesh(_cells!), Material = GridShaderMaterial, CastsShadows = false });
            _view.Transform.SetParent(Transform);
        }
        // Switching off only disables the renderer, so the mesh is kept for switching on again.
        _view.OrNull()?.IsEnabled = isShown;
    }

    private Mesh BuildMesh(VegetationCell[,] cells)
    {
        List<Vector3> vertices = [];
        List<Color> colors = [];
        Color[] layers = [Material0Color, Material1Color, Material2Color, Material3Color, Material4Color];
        var fill = GridColor;
        foreach (var cell in cells)
        {
            // Dividing by 4 brings Material0 down to bit 0: Material2 is 16, 16 / 4 = 4 has two
            // trailing zeros, and layers[2] is picked. Of several flags the lowest wins.
            if ((int)(cell.TerrainType & TerrainTypeExtension.MaterialFlags) / (int)TerrainType.Material0 is > 0 and var bits)
                fill = layers[BitOperations.TrailingZeroCount(bits)];
            var corner = new Vector3(cell.X * _cellToWorld, cell.Height + OverlayHeight, cell.Y * _cellToWorld);
            AddQuad(corner, 1, 1, fill);
            AddQuad(corner, 1, LineShare, LineColorOf(cell));
            AddQuad(corner, LineShare, 1, LineColorOf(cell));
        }
        return new Mesh { Vertices = [.. vertices], Colors = [.. colors], Triangles = [.. Enumerable.Range(0, vertices.Count)] };

        void AddQuad(Vector3 corner, float width, float length, Color color)
        {
            var (east, north) = (Vector3.UnitX * width * _cellToWorld, Vector3.UnitZ * length * _cellToWorld);
            // No quad shares a vertex with another, so the index list is a plain count and no
            // colour blends into the next quad.
            vertices.AddRange([corner, corner + north, corner + north + east, corner, corner + north + east, corner + east]);
            colors.AddRange(Enumerable.Repeat(color, 6));
        }
    }

    /// <summary>
    /// The first match wins: an occupied cell of the rim shows as occupied, and blocked ground
    /// under water as blocked.
    /// </summary>
    private Color LineColorOf(VegetationCell cell) =>
        cell.Occupied ? OccupiedGridColor
        : cell.Blocking ? BlockingGridColor
        : cell.MatchTerrainType(TerrainType.Collision) ? CollisionGridColor
        : cell.InWater ? WaterGridColor
        : GridColor;
}
