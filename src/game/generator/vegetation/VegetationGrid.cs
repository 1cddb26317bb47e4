using ORV.StageGenerator.Modules.TerrainMaterial;
using static ORV.StageGenerator.Modules.Vegetation.VegetationGenerator;

namespace ORV.StageGenerator.Modules.Vegetation;

/// <summary>The terrain as square cells, each with its kind of ground; finds room in them for a footprint.</summary>
internal sealed class VegetationGrid
{
    private const int RimSpread = 2;

    /// <summary>Cells from one stand of a gregarious kind to the next, and the noise above which it grows.</summary>
    private const float StandPitch = 7;
    private const float StandLevel = 0.53f;

    /// <summary>Cells from one grove to the next, and the noise above which it grows.</summary>
    private const float GrovePitch = 11;
    private const float GroveLevel = 0.46f;

    /// <summary>
    /// Cells towards the camera, which looks north-east, over which a tree would hide who walks behind it, and the metres by
    /// which plants may be taller with each. A third of what their ground rises above the way counts as theirs.
    /// </summary>
    private const int Shade = 3;
    private const float HeadroomPerCell = 0.5f;

    /// <summary>Cells within which an isle has a way on every side.</summary>
    private const int IsleReach = 5;

    /// <summary>Metres by which the ground rises across a cell that is part of a wall.</summary>
    private const float WallHeight = 0.9f;

    /// <summary>Cells only ever fill up, so a search need not try again the places that the same search has passed.</summary>
    private readonly Dictionary<(VegetationArea, GeneratorPrefab, bool IsTurned), int> _passed = [];

    /// <param name="isBlocked">Asked for the middle of each cell, in metres.</param>
    public VegetationGrid(ICustomTerrain terrain, TerrainMaterialData material, int divisor, Func<Vector2, bool> isBlocked)
    {
        float[,,] weights = material.GetMaterialWeights();
        Cells = new VegetationCell[weights.GetLength(0) / divisor, weights.GetLength(1) / divisor];
        CellToWorld = terrain.Size.X / Cells.GetLength(0);
        foreach (var (x, y) in Cells.Positions())
        {
            var middle = new Vector2(x + 0.5f, y + 0.5f) * CellToWorld;
            float height = terrain.GetWorldYForWorldCoordinates(middle.X, middle.Y);
            var type = GetStrongestTerrainType(weights, x * divisor, y * divisor, divisor)
                | (isBlocked(middle) ? TerrainType.Collision : 0) | (height <= 0 ? TerrainType.Water : 0);
            Cells[x, y] = new VegetationCell(x, y, type, height);
        }
        ApplyBlockingLayer();
    }

    public VegetationCell[,] Cells { get; }

    /// <summary>Metres along a cell.</summary>
    public float CellToWorld { get; }

    /// <summary>Takes the cells that are asked for, and those out of reach of all ways, away from all areas.</summary>
    /// <param name="reachToCamera">To the south and the west, if that is another; else 0.</param>
    public void LeaveOut(Func<Vector2, bool> isKeptClear, int reach, int reachToCamera)
    {
        bool[,] isInReach = FindReach(reach, reachToCamera);
        bool[,] isPath = new bool[Cells.GetLength(0), Cells.GetLength(1)];
        bool[,] isShown = new bool[Cells.GetLength(0), Cells.GetLength(1)];
        Parallel.For(0, Cells.GetLength(0), x =>
        {
            for (int y = 0; y < Cells.GetLength(1); y++)
            {
                bool isClear = isKeptClear(new Vector2(x + 0.5f, y + 0.5f) * CellToWorld);
                Cells[x, y].Occupied = reach > 0 && !isInReach[x, y] || isClear;
                isPath[x, y] = isClear;
                isShown[x, y] = isClear || IsFree(x, y);
            }
        });
        foreach (var cell in Cells)
        {
            cell.Headroom = MeasureHeadroom(isShown, cell);
            cell.HidesPath = MeasureHeadroom(isPath, cell) < float.MaxValue;
        }
    }

    /// <summary>One area for each kind of ground, in the order in which they are met from the west.</summary>
    public List<VegetationArea> FindAreas(Func<VegetationCell, bool> belongs)
    {
        OrderedDictionary<TerrainType, VegetationArea> areas = [];
        foreach (var cell in Cells)
        {
            if (cell.Occupied || !belongs(cell))
                continue;
            if (!areas.TryGetValue(cell.TerrainType, out var area))
                areas[cell.TerrainType] = area = new VegetationArea(cell.TerrainType);
            area.AddCell(cell);
        }
        return [.. areas.Values];
    }

    /// <summary>Whether it is a walkable cell beside a blocked one.</summary>
    public bool IsLining(VegetationCell cell) => IsFree(cell.X, cell.Y)
        && !(IsFree(cell.X - 1, cell.Y) && IsFree(cell.X + 1, cell.Y) && IsFree(cell.X, cell.Y - 1)
            && IsFree(cell.X, cell.Y + 1));

    /// <summary>Whether it is a walkable cell beside one with another ground.</summary>
    public bool IsSeam(VegetationCell cell) => IsFree(cell.X, cell.Y) && !cell.InWater
        && (IsOther(cell, 1, 0) || IsOther(cell, -1, 0) || IsOther(cell, 0, 1) || IsOther(cell, 0, -1));

    /// <summary>
    /// Whether it is blocked ground with a way on every side, where even a tall plant hides neither the path nor a set piece.
    /// </summary>
    public bool IsIsle(VegetationCell cell) => !IsFree(cell.X, cell.Y) && !cell.InWater && !cell.HidesPath
        && HasWay(cell, 1, 0) && HasWay(cell, -1, 0) && HasWay(cell, 0, 1) && HasWay(cell, 0, -1);

    /// <summary>Whether it is a walkable cell up to which the last tide came: the second one from the water.</summary>
    public bool IsTideline(VegetationCell cell) =>
        IsFree(cell.X, cell.Y) && !cell.InWater && !IsNearWater(cell, 1) && IsNearWater(cell, 2);

    /// <summary>Whether it is blocked ground that rises so steeply away from the camera that its face is seen.</summary>
    public bool IsWall(VegetationCell cell) => !IsFree(cell.X, cell.Y) && !cell.InWater
        && Cells.Contains(cell.X - 1, cell.Y - 1) && Cells.Contains(cell.X + 1, cell.Y + 1)
        && Cells[cell.X + 1, cell.Y + 1].Height - Cells[cell.X - 1, cell.Y - 1].Height > WallHeight;

    /// <summary>The first room for a template, its south-western cell first. Only that cell must lie in the area.</summary>
    public List<VegetationCell>? SearchConnectedCells(GeneratorPrefab prefab, bool isTurned, VegetationArea area)
    {
        var (width, length) = isTurned ? (prefab.CellHeight, prefab.CellWidth) : (prefab.CellWidth, prefab.CellHeight);
        var starts = area.RandomOrderCells;
        int next = _passed.GetValueOrDefault((area, prefab, isTurned));
        while (next < starts.Count && !Fits(prefab, starts[next], width, length))
            next++;
        _passed[(area, prefab, isTurned)] = next;
        return next < starts.Count
            ? [.. ArrayMaskTool.Positions(width, length).Select(step => Cells[starts[next].X + step.X, starts[next].Y + step.Y])]
            : null;
    }

    /// <summary>The lowest of equal layers wins.</summary>
    private static TerrainType GetStrongestTerrainType(float[,,] weights, int left, int bottom, int side)
    {
        var (strongest, best) = (0, 0f);
        for (int layer = 0; layer < weights.GetLength(2); layer++)
        {
            float sum = 0;
            for (int i = 0; i < side * side; i++)
                sum += weights[left + i / side, bottom + i % side, layer];
            if (sum > best)
                (strongest, best) = (layer, sum);
        }
        return (TerrainType)((int)TerrainType.Material0 << strongest);
    }

    private bool Fits(GeneratorPrefab prefab, VegetationCell start, int width, int length)
    {
        if (!Cells.Contains(start.X + width - 1, start.Y + length - 1) || start.Occupied || !IsInStand(prefab, start)
            || !IsInHabitat(prefab.Habitat, start) || prefab.Height > Cells[start.X + width / 2, start.Y + length / 2].Headroom)
        {
            return false;
        }
        for (int i = 0; i < width * length; i++)
        {
            var cell = Cells[start.X + i / length, start.Y + i % length];
            if (cell.Occupied || cell.Height < prefab.MinHeight || cell.Height > prefab.MaxHeight
                || !prefab.TerrainTypes.Matches(cell.TerrainType))
            {
                return false;
            }
        }
        return true;
    }

    private static bool IsInStand(GeneratorPrefab prefab, VegetationCell cell) => !prefab.IsGregarious
        || Noise.Perlin(cell.X / StandPitch + 17.3f * prefab.Number, cell.Y / StandPitch) > StandLevel;

    private static bool IsInHabitat(Habitat habitat, VegetationCell cell) => habitat == Habitat.Anywhere
        || habitat == Habitat.Groves == Noise.Perlin(cell.X / GrovePitch + 5.3f, cell.Y / GrovePitch) > GroveLevel;

    private bool IsOther(VegetationCell cell, int east, int north) => IsFree(cell.X + east, cell.Y + north)
        && Cells[cell.X + east, cell.Y + north].TerrainType != cell.TerrainType;

    private bool HasWay(VegetationCell cell, int east, int north) =>
        Enumerable.Range(1, IsleReach).Any(away => IsFree(cell.X + away * east, cell.Y + away * north));

    /// <summary>The cells so close to a way that whoever walks there sees them.</summary>
    private bool[,] FindReach(int reach, int reachToCamera)
    {
        int before = reachToCamera > 0 ? reachToCamera : reach;
        bool[,] isInReach = new bool[Cells.GetLength(0), Cells.GetLength(1)];
        foreach (var cell in Cells)
        {
            if (cell.MatchTerrainType(TerrainType.Collision))
                continue;
            int south = Math.Max(cell.Y - before, 0);
            int length = Math.Min(cell.Y + reach + 1, isInReach.GetLength(1)) - south;
            for (int x = Math.Max(cell.X - before, 0); x <= cell.X + reach && x < isInReach.GetLength(0); x++)
                isInReach.Cells().Slice(x * isInReach.GetLength(1) + south, length).Fill(true);
        }
        return isInReach;
    }

    private void ApplyBlockingLayer()
    {
        foreach (var cell in Cells)
        {
            var (x, y) = (cell.X, cell.Y);
            if (IsFree(x, y) || !(IsFree(x - 1, y) || IsFree(x + 1, y) || IsFree(x, y - 1) || IsFree(x, y + 1)))
                continue;
            foreach (var near in ArrayMaskTool.Around((x, y), RimSpread))
            {
                if (Cells.Contains(near.X, near.Y) && !IsFree(near.X, near.Y))
                    Cells[near.X, near.Y].Blocking = true;
            }
        }
    }

    private float MeasureHeadroom(bool[,] isShown, VegetationCell cell)
    {
        for (int away = 1; away <= Shade; away++)
        {
            if ((FindShown(away, away) ?? FindShown(away, away - 1) ?? FindShown(away - 1, away)) is { } shown)
                return away * HeadroomPerCell - MathF.Max(0, cell.Height - shown.Height) / 3;
        }
        return float.MaxValue;

        VegetationCell? FindShown(int east, int north) =>
            isShown.Contains(cell.X + east, cell.Y + north) && isShown[cell.X + east, cell.Y + north]
                ? Cells[cell.X + east, cell.Y + north] : null;
    }

    private bool IsNearWater(VegetationCell cell, int reach) =>
        IsWater(cell.X - reach, cell.Y) || IsWater(cell.X + reach, cell.Y) || IsWater(cell.X, cell.Y - reach)
        || IsWater(cell.X, cell.Y + reach);

    private bool IsWater(int x, int y) => Cells.Contains(x, y) && Cells[x, y].InWater;

    private bool IsFree(int x, int y) => Cells.Contains(x, y) && !Cells[x, y].MatchTerrainType(TerrainType.Collision);
}
