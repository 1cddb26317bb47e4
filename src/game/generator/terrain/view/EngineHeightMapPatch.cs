/*
 * Turns a grid of heights into a mesh for display and for rays. SetPatch stores the heights and
 * scales, the caller sets borders, colours and Lod, and UpdateMesh has Triangulate number the
 * vertices, place them and cut the cells into triangles. The index map this leaves behind lets two
 * neighbours find their common rim and average its normals. Seams must therefore be joined after
 * both meshes are built and before either index map is cleared.
 */
using ORV.StageGenerator.Modules.HeightMap;
using static ORV.StageGenerator.Modules.HeightMap.HeightMapPatch;

namespace ORV.StageGenerator;

/// <summary>Turns one patch of heights into the mesh that its object shows and that rays hit.</summary>
public class EngineHeightMapPatch : Component
{
    /// <summary>No ground is built where the heights are this or lower.</summary>
    public const float Hole = -1;

    public int Width = 1;
    public int Length = 1;
    public float ScaleXz = 1;
    public float ScaleY = 1;

    /// <summary>Only for <see cref="UpdateFromInspector"/>.</summary>
    public Texture? HeightMapImage;

    public TriangulationStrategy Triangulation;
    public int SplatMapResolutionWidth;
    public int SplatMapResolutionHeight;
    public int SplatBorderSouth;
    public int SplatBorderWest;
    public int SplatBorderNorth;
    public int SplatBorderEast;

    /// <summary>One in this many heights becomes a vertex.</summary>
    public int Lod = 1;

    private float[,] _heights = new float[2, 2];
    private Color[]? _vertexColors;
    private int[,]? _vertexIndices;

    [Transient]
    public Mesh? Mesh { get; private set; }

    public static float[,] ReadImageHeights(Texture image)
    {
        float[,] heights = new float[image.Width, image.Height];
        foreach (var (x, y) in heights.Positions())
            heights[x, y] = image.GetPixel(x, y).Grayscale;
        return heights;
    }

    /// <summary>
    /// The eastern column of the left patch meets the western column of the right one.
    /// </summary>
    public static void FixVerticalBorderNormals(EngineHeightMapPatch left, EngineHeightMapPatch right) =>
        ShareNormals(left, right, (along, last) => ((last, along), (0, along)));

    /// <summary>
    /// The top patch is the northern one: its row 0 meets the last row of the bottom patch.
    /// </summary>
    public static void FixHorizontalBorderNormals(EngineHeightMapPatch top, EngineHeightMapPatch bottom) =>
        ShareNormals(top, bottom, (along, last) => ((along, 0), (along, last)));

    public void SetPatch(HeightMapPatch patch)
    {
        (_heights, ScaleXz, ScaleY, Triangulation, SplatMapResolutionWidth, SplatMapResolutionHeight) = patch;
        (Width, Length) = (patch.Width, patch.Length);
    }

    /// <summary>One for each height, row by row from the south.</summary>
    public void SetVertexColors(Color[]? colors) => _vertexColors = colors;

    public void UpdateMesh() =>
        RequireComponent<MeshCollider>().Mesh = RequireComponent<MeshRenderer>().Mesh = Mesh = Triangulate(Lod);

    /// <summary>Builds a patch alone, from its picture or flat.</summary>
    public void UpdateFromInspector()
    {
        // A picture of 33 by 33 pixels gives 32 by 32 quads, and SetPatch then overwrites Width
        // and Length to match.
        float[,] heights = HeightMapImage.Exists() ? ReadImageHeights(HeightMapImage) : new float[Width + 1, Length + 1];
        SetPatch(new HeightMapPatch(heights, ScaleXz, ScaleY, Triangulation, SplatMapResolutionWidth, SplatMapResolutionHeight));
        UpdateMesh();
    }

    /// <summary>For each point of the mesh's grid, the number of its vertex plus one; 0 where it has none.</summary>
    public int[,]? GetVertexIndexMap() => _vertexIndices;

    public void ClearVertexIndexMap() => _vertexIndices = null;

    /// <summary>
    /// The division must divide Width and Length, or the last heights are dropped and the rows of
    /// colours no longer match. The call replaces the index map but not Mesh, so joining normals
    /// afterwards needs a Mesh of the same division.
    /// </summary>
    public Mesh Triangulate(int division)
    {
        var cells = (X: Width / division, Z: Length / division);
        _vertexIndices = new int[cells.X + 1, cells.Z + 1];
        var points = NumberVertices(_vertexIndices, division);
        var border = new Vector2(SplatBorderWest, SplatBorderSouth);
        var texels = new Vector2(SplatMapResolutionWidth, SplatMapResolutionHeight);
        // With 32 texels and one border texel on either side, the size is 34 and the grid runs
        // from 1/34 to 33/34. The lower bound of 1 prevents a division by zero without a splat
        // map.
        var textureSize = Vector2.Max(border + texels + new Vector2(SplatBorderEast, SplatBorderNorth), Vector2.One);

        // Colours are stored for all heights, not just the vertices: with 32 quads and a division
        // of 2, point (3, 2) takes colour 4 * 33 + 6 = 138.
        var mesh = new Mesh
        {
            Name = $"GeneratedMesh_lod{division}",
            Vertices = [.. points.Select(p => PlaceOf(p.X * division, p.Z * division))],
            Uvs = [.. points.Select(p => new Vector3(
                (border + new Vector2(p.X, p.Z) * texels / new Vector2(cells.X, cells.Z)) / textureSize, 1))],
            Colors = _vertexColors is { Length: > 0 } colors
                ? [.. points.Select(p => colors[p.Z * division * (cells.X * division + 1) + p.X * division])]
                : [],
            Triangles = CutCells(_vertexIndices, division),
        };
        mesh.RecalculateNormals();
        return mesh;
    }

    private Vector3 PlaceOf(int x, int z) => new(x * ScaleXz, _heights[x, z] * ScaleY, z * ScaleXz);

    /// <summary>
    /// Returns the points in the order of their numbers: the point at index k has k + 1 in the map,
    /// which leaves 0 to mean none.
    /// </summary>
    private List<(int X, int Z)> NumberVertices(int[,] numbers, int division)
    {
        List<(int X, int Z)> points = new(numbers.Length);
        foreach (var (i, j) in ArrayMaskTool.Positions(numbers.GetLength(0) - 1, numbers.GetLength(1) - 1))
        {
            // One corner of ground is enough to keep a cell; its other corners then become
            // vertices at their stored height, even one that marks a hole.
            if (!(IsGround(i, j) || IsGround(i, j + 1) || IsGround(i + 1, j + 1) || IsGround(i + 1, j)))
                continue;
            Number(i, j);
            Number(i, j + 1);
            Number(i + 1, j + 1);
            Number(i + 1, j);
        }
        return points;

        bool IsGround(int x, int z) => _heights[x * division, z * division] > Hole;

        void Number(int x, int z)
        {
            if (numbers[x, z] > 0)
                return;
            points.Add((x, z));
            numbers[x, z] = points.Count;
        }
    }

    private int[] CutCells(int[,] numbers, int division)
    {
        List<int> triangles = new(numbers.Length * 6);
        foreach (var (i, j) in ArrayMaskTool.Positions(numbers.GetLength(0) - 1, numbers.GetLength(1) - 1))
        {
            var (a, b, c, d) = (numbers[i, j] - 1, numbers[i, j + 1] - 1, numbers[i + 1, j + 1] - 1, numbers[i + 1, j] - 1);
            if (a < 0 || b < 0 || c < 0 || d < 0)
                continue;
            // An unlisted strategy gives null, and the cell gets no triangles.
            bool? isFlipped = Triangulation switch
            {
                TriangulationStrategy.Default => false,
                TriangulationStrategy.Optimized => ShouldOptimize(i * division, j * division),
                TriangulationStrategy.Wow => (i + j) % 2 == 1,
                _ => null,
            };
            if (isFlipped is not { } flipped)
                continue;
            // From a in the south-west the corners run b north-west, c north-east, d south-east.
            // Either cut, along a-c or b-d, keeps the same winding, so that the triangles face the
            // same side.
            ReadOnlySpan<int> quad = flipped ? [a, b, d, d, b, c] : [a, b, c, a, c, d];
            triangles.AddRange(quad);
        }
        return [.. triangles];
    }

    /// <summary>
    /// Flips when heights differ more along a-c than along b-d, so that the cut follows the flatter
    /// diagonal. With a = 0, b = d = 1 and c = 3, 3 &gt; 0 flips; a tie does not.
    /// </summary>
    private bool ShouldOptimize(int x, int z) =>
        MathF.Abs(_heights[x, z] - _heights[x + 1, z + 1]) > MathF.Abs(_heights[x, z + 1] - _heights[x + 1, z]);

    private static void ShareNormals(
        EngineHeightMapPatch first, EngineHeightMapPatch second, Func<int, int, ((int X, int Z), (int X, int Z))> pairAt)
    {
        var (ours, theirs) = (first.Mesh!.Normals, second.Mesh!.Normals);
        // Taken from the first patch's x side but used for both patches and both directions, so
        // they must be square and of equal grid size.
        int last = first._vertexIndices!.GetLength(0) - 1;
        for (int along = 0; along <= last; along++)
        {
            var (here, there) = pairAt(along, last);
            var (our, their) = (first._vertexIndices[here.X, here.Z] - 1, second._vertexIndices![there.X, there.Z] - 1);
            // A rim point without a vertex in either patch is skipped; otherwise both sides get
            // the same mean, which hides the seam in the light.
            if (our >= 0 && their >= 0)
                ours[our] = theirs[their] = (ours[our] + theirs[their]) / 2;
        }
        (first.Mesh.Normals, second.Mesh.Normals) = (ours, theirs);
    }
}
