/*
 * Turns a height map and its paint into flat lists for storage and back again. Without a usable
 * outline whole grids are copied; with one, only the points inside it are listed, without their
 * positions. Writing and reading both get those positions from PointsInside, so the same outline,
 * spacing and resolutions must yield the same points in the same order. The reader checks the
 * lengths of the lists before it fills the grids, but it cannot notice a different outline that
 * happens to hold equally many points.
 */
using ORV.StageGenerator.Modules.Splatmap;
using static ORV.StageGenerator.ArrayMaskTool;

namespace ORV.StageGenerator.Modules.HeightMap;

/// <summary>A rectangle of grid points, both ends included; Y is the grid's z.</summary>
public readonly record struct Bounds2D(int MinX, int MinY, int MaxX, int MaxY);

public sealed partial class HeightMap
{
    /// <summary>
    /// A height map with its paint as flat lists, row by row from the south: all of it, or what lies inside an outline.
    /// </summary>
    public sealed class SerializableHeightMapData
    {
        public int _heightMapResolution;
        public int _splatMapResolution;
        public float _scaleXz;
        public float _scaleY;
        public HeightMapPatch.TriangulationStrategy _triangulation;
        public float _waterPlaneHeight;
        public float _heightChange;
        /// <summary>
        /// In the cut form the n-th height belongs to the n-th point that PointsInside returns.
        /// </summary>
        public float[] _heights = [];
        /// <summary>
        /// The layers of one texel lie side by side, so texel n begins at n times the number of
        /// layers.
        /// </summary>
        public float[] _splattingWeights = [];

        /// <summary>0 in the whole form.</summary>
        public int _splattingLayers;

        /// <summary>None in the cut form.</summary>
        public Color[]? _vertexColors;

        /// <summary>With an outline of at least three points only its inside is kept, and no tints.</summary>
        public static SerializableHeightMapData CreateFromHeightMap(HeightMap heightMap, IReadOnlyList<Vector3>? stageBounds)
        {
            var splat = heightMap.GetSplatmapData() ?? throw new ArgumentException("The height map has no paint.");
            // Fewer than three points enclose nothing, so they choose the whole form, and
            // CreateFromData makes the same choice by the same test.
            var outline = stageBounds is { Count: > 2 } ? ConvertStageBounds(stageBounds) : null;
            return new SerializableHeightMapData
            {
                _heightMapResolution = heightMap.heightMapResolution,
                _splatMapResolution = heightMap.splatMapResolution,
                _scaleXz = heightMap.scaleXZ,
                _scaleY = heightMap.scaleY,
                _triangulation = heightMap.triangulation,
                _waterPlaneHeight = heightMap.waterPlaneHeight,
                _heightChange = heightMap.heightChange,
                _heights = outline is null
                    ? ConvertToOneDimensionalArray(heightMap.Heights)
                    : GetHeightsInStageBounds(heightMap, outline),
                _splattingWeights = outline is null
                    ? ConvertToOneDimensionalArray(splat.GetSplattingWeights())
                    : GetSplattingInStageBounds(heightMap, outline),
                _splattingLayers = outline is null ? 0 : splat.GetSplattingWeights().GetLength(2),
                _vertexColors = outline is null ? ConvertToOneDimensionalArray(splat.GetVertexColors()) : null,
            };
        }

        /// <summary>Takes the outline with which the record was written.</summary>
        /// <exception cref="InvalidDataException">The lists do not fill the grids.</exception>
        public static HeightMap CreateFromData(
            SerializableHeightMapData data, IReadOnlyList<Vector3>? stageBounds, TerrainTextureAtlas atlas)
        {
            var outline = stageBounds is { Count: > 2 } ? ConvertStageBounds(stageBounds) : null;
            return new HeightMap
            {
                heightMapResolution = data._heightMapResolution,
                splatMapResolution = data._splatMapResolution,
                scaleXZ = data._scaleXz,
                scaleY = data._scaleY,
                triangulation = data._triangulation,
                waterPlaneHeight = data._waterPlaneHeight,
                heightChange = data._heightChange,
                _heights = outline is null ? data.WholeHeights() : GetHeightsInStageBounds(data, outline),
                _splatmapData = outline is null ? data.WholePaint(atlas) : GetSplattingInStageBounds(data, outline, atlas),
            };
        }

        /// <summary>
        /// Drops the height of each point; what was the world's z becomes Y from here on.
        /// </summary>
        public static Vector2[] ConvertStageBounds(IReadOnlyList<Vector3> stageBounds) =>
            [.. stageBounds.Select(point => point.XZ)];

        /// <summary>
        /// The outline is in metres, and 1 / scaleXZ turns it into vertices.
        /// </summary>
        public static float[] GetHeightsInStageBounds(HeightMap heightMap, Vector2[] polygon) =>
        [
            .. PointsInside(polygon, 1 / heightMap.scaleXZ, heightMap.heightMapResolution)
                .Select(point => heightMap.GetHeight(point.X, point.Y)),
        ];

        /// <summary>
        /// The height map must have paint; CreateFromHeightMap has made sure of that before it
        /// calls this.
        /// </summary>
        public static float[] GetSplattingInStageBounds(HeightMap heightMap, Vector2[] polygon)
        {
            float[,,] weights = heightMap.GetSplatmapData()!.GetSplattingWeights();
            float scale = SplatScale(heightMap.scaleXZ, heightMap.splatMapResolution, heightMap.heightMapResolution);
            return
            [
                .. from point in PointsInside(polygon, scale, weights.GetLength(0))
                   from layer in Enumerable.Range(0, weights.GetLength(2))
                   select weights[point.X, point.Y, layer],
            ];
        }

        /// <summary>Outside lie holes. None for less than a triangle.</summary>
        public static float[,]? GetHeightsInStageBounds(SerializableHeightMapData data, Vector2[] polygon)
        {
            if (polygon.Length < 3)
                return null;
            var points = PointsInside(polygon, 1 / data._scaleXz, data._heightMapResolution);
            // The count must match exactly, since a missing or surplus height would mean that the
            // points are not those that were written.
            Require(data._heights.Length == points.Count, "heights");
            // Filled with holes first, because the loop below touches only the points inside.
            float[,] heights = CreateMask(data._heightMapResolution, data._heightMapResolution, EngineHeightMapPatch.Hole);
            foreach (var (next, (x, z)) in points.Index())
                heights[x, z] = data._heights[next];
            return heights;
        }

        /// <summary>Outside lies no paint. None for less than a triangle.</summary>
        public static SplatmapData? GetSplattingInStageBounds(
            SerializableHeightMapData data, Vector2[] polygon, TerrainTextureAtlas atlas)
        {
            if (polygon.Length < 3)
                return null;
            var (side, layers) = (data._splatMapResolution, data._splattingLayers);
            var points = PointsInside(polygon, SplatScale(data._scaleXz, side, data._heightMapResolution), side);
            // Surplus weights are let through and ignored; only too few are refused, which would
            // otherwise break the slicing below.
            Require(data._splattingWeights.Length >= points.Count * layers, "weights");
            float[,,] weights = new float[side, side, layers];
            // Texel (2, 3) of a grid with side 512 and 4 layers starts at (2 * 512 + 3) * 4 =
            // 4108.
            foreach (var (next, (x, z)) in points.Index())
                data._splattingWeights.AsSpan(next * layers, layers).CopyTo(weights.Cells()[((x * side + z) * layers)..]);
            return new SplatmapData(weights, atlas, null);
        }

        /// <summary>
        /// The casts cut off the fraction, so 3.7 to 8.9 becomes 3 to 8: the grid points 4 to 8 are
        /// all covered, and the spare one at 3 is sorted out by the polygon test. The polygon must
        /// have at least one point, or Aggregate throws.
        /// </summary>
        public static Bounds2D ScaleBounds(Vector2[] polygon, float scale)
        {
            var (min, max) = (polygon.Aggregate(Vector2.Min) * scale, polygon.Aggregate(Vector2.Max) * scale);
            return new Bounds2D((int)min.X, (int)min.Y, (int)max.X, (int)max.Y);
        }

        /// <summary>
        /// Moves the outline along with its bounds, so that positions counted from 0 can be tested
        /// against it directly.
        /// </summary>
        public static Vector2[] ScalePolygon(Vector2[] polygon, float scale, Bounds2D bounds) =>
            Array.ConvertAll(polygon, point => point * scale - new Vector2(bounds.MinX, bounds.MinY));

        /// <summary>A point on a western edge is inside, on an eastern one outside.</summary>
        public static bool IsPointInPolygon(float x, float y, Vector2[] polygon)
        {
            // Counts the edges to the east of the point; an odd number means inside. In a square
            // from 0 to 4, the point (0, 2) has only the edge at 4 to its east and is inside,
            // while (4, 2) has none and is outside.
            bool isInside = false;
            // Starting j at the last point closes the outline, so the first point need not be
            // repeated at the end.
            for (int i = 0, j = polygon.Length - 1; i < polygon.Length; j = i++)
            {
                var (from, to) = (polygon[j], polygon[i]);
                // An edge counts only if its ends lie on different sides of y. Level edges
                // therefore drop out before the division, which would be by zero for them, and a
                // corner shared by two edges is not counted twice on the way up.
                isInside ^= y < from.Y != y < to.Y && x < to.X + (y - to.Y) * (from.X - to.X) / (from.Y - to.Y);
            }
            return isInside;
        }

        /// <summary>
        /// Texels per metre: with vertices 1 m apart, 512 texels over 256 vertices give 2. The
        /// parameters are floats so that the ratio is not cut to a whole number.
        /// </summary>
        private static float SplatScale(float spacing, float texels, float vertices) => 1 / spacing * (texels / vertices);

        /// <summary>In the order in which they are stored.</summary>
        private static List<(int X, int Y)> PointsInside(Vector2[] polygon, float scale, int resolution)
        {
            // The outline may reach beyond the grid. The last filter drops such points, and its
            // cast to uint turns negative positions into huge ones, so that one comparison checks
            // both ends.
            var bounds = ScaleBounds(polygon, scale);
            var scaled = ScalePolygon(polygon, scale, bounds);
            return
            [
                .. Positions(bounds.MaxX - bounds.MinX + 1, bounds.MaxY - bounds.MinY + 1)
                    .Where(point => IsPointInPolygon(point.X, point.Y, scaled))
                    .Select(point => (X: bounds.MinX + point.X, Y: bounds.MinY + point.Y))
                    .Where(point => (uint)point.X < resolution && (uint)point.Y < resolution),
            ];
        }

        private static void Require(bool fits, string list)
        {
            if (!fits)
                throw new InvalidDataException($"The stored terrain's {list} do not fit its size.");
        }

        private float[,] WholeHeights()
        {
            Require(_heights.Length == _heightMapResolution * _heightMapResolution, "heights");
            return ConvertToTwoDimensionalArray(_heights, _heightMapResolution);
        }

        /// <summary>The tints have a side of their own: the generator makes one more than there are vertices.</summary>
        private SplatmapData WholePaint(TerrainTextureAtlas atlas)
        {
            // The test for texels above 0 must come first, as the remainder would otherwise divide
            // by zero.
            int texels = _splatMapResolution * _splatMapResolution;
            // The side is not stored and has to come from the count: 66049 tints give 257.
            // Squaring it again in the check below exposes a count that is no square.
            int side = (int)Math.Sqrt(_vertexColors?.Length ?? 0);
            Require(texels > 0 && _splattingWeights.Length % texels == 0, "weights");
            Require(_vertexColors is null || side >= _heightMapResolution && side * side == _vertexColors.Length, "tints");
            return new SplatmapData(
                ConvertToThreeDimensionalArray(_splattingWeights, _splatMapResolution, _splatMapResolution),
                atlas,
                ConvertToTwoDimensionalArray(_vertexColors, side));
        }
    }
}
