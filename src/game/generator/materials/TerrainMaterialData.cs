/*
 * Holds the terrain's layer weights and lets callers work on them whole or block by block. The
 * whole array goes in and out by reference, so writing to it changes the terrain itself. Blocks
 * are copies, and changes to one count only once it is written back.
 */
namespace ORV.StageGenerator.Modules.TerrainMaterial;

/// <summary>For each cell of the terrain, the share of each ground layer: [x, z, layer].</summary>
public sealed class TerrainMaterialData(float[,,] weights)
{
    private float[,,] _terrainMaterialData = weights;

    public TerrainMaterialData(int resolution, int layers) : this(new float[resolution, resolution, layers])
    {
    }

    public int GetResolution() => _terrainMaterialData.GetLength(0);

    public int GetLayers() => _terrainMaterialData.GetLength(2);

    public void Set(float[,,] array) => _terrainMaterialData = array;

    public float[,,] GetMaterialWeights() => _terrainMaterialData;

    public float[,,] GetMaterialWeights(int x, int y, int width, int height) =>
        GetMaterialWeights(x, y, width, height, new float[width, height, GetLayers()]);

    public float[,,] GetMaterialWeights(int x, int y, int width, int height, float[,,] result)
    {
        CopyBlock(_terrainMaterialData, (x, y), result, (0, 0), width, height);
        return result;
    }

    /// <summary>
    /// The block's own size sets how much is replaced: 2 by 2 cells at (3, 4) reach up to (4, 5).
    /// </summary>
    public void OverwriteMaterial(int x, int y, float[,,] block) =>
        CopyBlock(block, (0, 0), _terrainMaterialData, (x, y), block.GetLength(0), block.GetLength(1));

    /// <summary>
    /// The source sets the number of layers, so the target needs at least as many. Cells outside
    /// either array throw, after earlier ones have been copied.
    /// </summary>
    private static void CopyBlock(
        float[,,] source, (int X, int Y) from, float[,,] target, (int X, int Y) to, int width, int height)
    {
        for (int i = 0; i < width; i++)
        {
            for (int j = 0; j < height; j++)
            {
                for (int layer = 0; layer < source.GetLength(2); layer++)
                    target[to.X + i, to.Y + j, layer] = source[from.X + i, from.Y + j, layer];
            }
        }
    }
}
