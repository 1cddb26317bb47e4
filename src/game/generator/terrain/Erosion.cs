namespace ORV.StageGenerator.Modules.HeightMap;

/// <summary>Rain that takes up a little ground everywhere, runs downhill and leaves it where it dries.</summary>
/// <remarks>
/// Water moves by one row at most, so a cycle need not finish the field before the next begins: all cycles travel north
/// together, two rows apart, and only the rows between the first and the last carry water.
/// </remarks>
internal sealed class Erosion(float[,] heights, int cycles, float rainAmount, float solubility, float evaporation)
{
    private const int Lag = 2;

    private readonly int _length = heights.GetLength(1);

    private readonly Cell[][] _rows =
        [.. Enumerable.Range(0, Math.Min(Lag * cycles + 1, heights.GetLength(1))).Select(_ => new Cell[heights.GetLength(0)])];

    public void Run()
    {
        for (int front = 0; front < _length + Lag * cycles; front++)
        {
            Load(front);
            for (int cycle = 0; cycle < cycles; cycle++)
            {
                int z = front - Lag * cycle;
                Rain(Row(z));
                Flow(Row(z - 2), Row(z - 1), Row(z));
                Dry(Row(z - 2));
            }
            Store(front - Lag * cycles);
        }
    }

    /// <summary>Empty outside the field.</summary>
    private Span<Cell> Row(int z) => (uint)z < _length ? _rows[z % _rows.Length] : [];

    private void Load(int z)
    {
        var row = Row(z);
        for (int x = 0; x < row.Length; x++)
            row[x] = new Cell { Height = heights[x, z] };
    }

    private void Store(int z)
    {
        var row = Row(z);
        for (int x = 0; x < row.Length; x++)
            heights[x, z] = row[x].Height;
    }

    private void Rain(Span<Cell> row)
    {
        foreach (ref var cell in row)
        {
            cell.Water += rainAmount;
            cell.Height -= solubility;
            cell.Sediment += solubility;
        }
    }

    private static void Flow(Span<Cell> south, Span<Cell> row, Span<Cell> north)
    {
        for (int x = 0; x < row.Length; x++)
        {
            ref var cell = ref row[x];
            ref var lowest = ref cell;
            if (x > 0 && row[x - 1].Height < lowest.Height)
                lowest = ref row[x - 1];
            if (x + 1 < row.Length && row[x + 1].Height < lowest.Height)
                lowest = ref row[x + 1];
            if (x < south.Length && south[x].Height < lowest.Height)
                lowest = ref south[x];
            if (x < north.Length && north[x].Height < lowest.Height)
                lowest = ref north[x];
            if (lowest.Height < cell.Height)
                Pour(ref cell, ref lowest);
        }
    }

    /// <summary>All of the water if the lower cell can take it, else as much as makes both level.</summary>
    private static void Pour(ref Cell from, ref Cell to)
    {
        var (water, sediment) = (from.Water, from.Sediment);
        if (from.Height < to.Height + to.Water + from.Water)
        {
            water = (from.Height + from.Water - (to.Height + to.Water)) / 2;
            sediment = from.Sediment * water / from.Water;
        }

        from.Water -= water;
        from.Sediment -= sediment;
        to.Water += water;
        to.Sediment += sediment;
    }

    private void Dry(Span<Cell> row)
    {
        foreach (ref var cell in row)
        {
            cell.Water -= cell.Water * evaporation;
            float excess = cell.Sediment - cell.Water;
            if (excess > 0)
            {
                cell.Sediment -= excess;
                cell.Height += excess;
            }
        }
    }

    private struct Cell
    {
        public float Height;
        public float Water;
        public float Sediment;
    }
}
