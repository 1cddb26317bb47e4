namespace ORV.StageGenerator.Modules.Splatmap;

/// <summary>Marks the trodden middle of the ways in the alpha of the ground's tints: it falls to 0 away from all edges.</summary>
public static class Trail
{
    private const int Rounds = 6;

    /// <param name="blocked">One for each vertex.</param>
    public static void Tread(Color[,] tints, bool[,] blocked)
    {
        float[,] untrodden = new float[blocked.GetLength(0), blocked.GetLength(1)];
        for (int i = 0; i < untrodden.Length; i++)
            untrodden.Cells()[i] = blocked.Cells()[i] ? 1 : 0;
        Smoother.Smooth(untrodden, ArrayMaskTool.SMOOTH_MATRIX_5x5, Rounds, blocked, chosen: false, excludeOthers: false);

        for (int x = 0; x < blocked.GetLength(0); x++)
        {
            for (int z = 0; z < blocked.GetLength(1); z++)
                tints[x, z] = tints[x, z] with { A = untrodden[x, z] };
        }
    }
}
