using Vertex = (int X, int Z);

namespace ORV.StageGenerator.Modules.TerrainMaterial;

/// <summary>
/// Carries the ground of the banks down their faces into the water, and down to the foot of a wall: that of the ways would look
/// there like a way along the shore, or up the wall.
/// </summary>
internal static class BankFaces
{
    /// <summary>Vertices from a bank to where its face, as it is drawn, meets the bottom.</summary>
    private const int Reach = 3;

    /// <summary>Metres from a way up to the next vertex. Half of such a face would be drawn as the way's ground.</summary>
    private const float Wall = 0.9f;

    /// <summary>A copy, since plants are still looking for their ground.</summary>
    /// <param name="blocked">One for each vertex.</param>
    public static TerrainMaterialData Cover(TerrainMaterialData material, bool[,] blocked, HeightMap.HeightMap ground)
    {
        float[,,] weights = (float[,,])material.GetMaterialWeights().Clone();
        bool[,] isBank = new bool[weights.GetLength(0), weights.GetLength(1)];
        List<Vertex> edge = [];
        foreach (var (x, z) in isBank.Positions())
        {
            isBank[x, z] = blocked[x, z] && weights[x, z, 0] + weights[x, z, WayPatches.Layer] < 0.5f;
            if (isBank[x, z])
                edge.Add((x, z));
        }

        foreach (var bank in edge)
            CoverFootOfWall(bank, weights, isBank, blocked, ground);
        for (int step = 0; step < Reach; step++)
            edge = Spread(edge, weights, isBank, blocked);
        return new TerrainMaterialData(weights);
    }

    private static void CoverFootOfWall(
        Vertex bank, float[,,] weights, bool[,] isBank, bool[,] blocked, HeightMap.HeightMap ground)
    {
        for (int x = bank.X - 1; x <= bank.X + 1; x++)
        {
            for (int z = bank.Z - 1; z <= bank.Z + 1; z++)
            {
                if (isBank.Contains(x, z) && !blocked[x, z]
                    && (ground.Heights[bank.X, bank.Z] - ground.Heights[x, z]) * ground.scaleY > Wall)
                {
                    Copy(weights, bank, (x, z));
                }
            }
        }
    }

    private static void Copy(float[,,] weights, Vertex from, Vertex to)
    {
        for (int layer = 0; layer < weights.GetLength(2); layer++)
            weights[to.X, to.Z, layer] = weights[from.X, from.Z, layer];
    }

    private static List<Vertex> Spread(List<Vertex> edge, float[,,] weights, bool[,] isBank, bool[,] blocked)
    {
        List<Vertex> reached = [];
        foreach (var from in edge)
        {
            for (int x = from.X - 1; x <= from.X + 1; x++)
            {
                for (int z = from.Z - 1; z <= from.Z + 1; z++)
                {
                    if (!isBank.Contains(x, z) || isBank[x, z] || !blocked[x, z])
                        continue;
                    isBank[x, z] = true;
                    reached.Add((x, z));
                    Copy(weights, from, (x, z));
                }
            }
        }
        return reached;
    }
}
