using ORV.StageGenerator.Modules.HeightMap;
using static ORV.StageGenerator.Modules.Vegetation.VegetationGenerator;

namespace ORV.StageGenerator.Modules.Vegetation;

/// <summary>Fills the cells of one stage with copies of templates, and sets their parts on the ground.</summary>
/// <remarks>
/// Each attempt draws the template and its turn, an area's first one its order, and a square copy each part's yaw.
/// </remarks>
internal sealed class Planting(
    InstantiationService instantiation,
    VegetationGrid grid,
    ICustomTerrain terrain,
    Transform root,
    VegetationModuleConfiguration configuration)
{
    private const float DrowningHeight = -0.1f;

    /// <summary>Metres by which a part may stand lower than its template grows: it is shifted, and shores are steep.</summary>
    private const float Slack = 0.1f;

    private readonly int _layer = Layers.IndexOf(configuration.VegetationLayerName);

    public IEnumerator<Wait> GenerateVegetation()
    {
        FillLine(grid.FindAreas(grid.IsWall), configuration.WallPrefabs, configuration.WallChance);
        FillLine(grid.FindAreas(grid.IsIsle), configuration.AccentPrefabs, configuration.AccentChance);
        yield return Wait.Breath;

        // In this order each cell ends up knowing its area among all, so that the second pass counts what the first planted.
        var rims = grid.FindAreas(cell => cell.Blocking);
        var all = grid.FindAreas(_ => true);

        var blocking = CleanUpAndPreparePrefabs(configuration.BlockingPrefabs);
        foreach (var rim in rims)
        {
            Fill(rim, blocking, Maths.FloorToInt(rim.Cells.Count * configuration.BlockableVegetationChance));
            yield return Wait.Breath;
        }

        var ordinary = CleanUpAndPreparePrefabs(configuration.Prefabs);
        foreach (var area in all)
        {
            float share = area.TerrainType.HasAllFlags(TerrainType.Collision)
                ? configuration.CollisionVegetationChance
                : configuration.WalkableVegetationChance;
            if (area.TerrainType.HasAllFlags(TerrainType.Water))
                share = configuration.WaterVegetationChance ?? share;
            else if (area.TerrainType == TerrainType.Material1)
                share = configuration.PatchVegetationChance ?? share;
            Fill(area, ordinary, Maths.CeilToInt(area.Cells.Count * share));
            yield return Wait.Breath;
        }

        FillLine(grid.FindAreas(grid.IsSeam), configuration.SeamPrefabs, configuration.SeamChance);
        yield return Wait.Breath;
        FillLine(grid.FindAreas(grid.IsLining), configuration.LiningPrefabs, configuration.LiningChance);
        yield return Wait.Breath;
        FillLine(grid.FindAreas(grid.IsTideline), configuration.TidelinePrefabs, configuration.TidelineChance);
        yield return Wait.Breath;
    }

    private void FillLine(List<VegetationArea> line, List<GeneratorPrefab> prefabs, float chance)
    {
        // These cells know only this area, which so counts each thing once for itself and once for its cell.
        var prepared = CleanUpAndPreparePrefabs(prefabs);
        line.ForEach(area => Fill(area, prepared, Maths.FloorToInt(2 * area.Cells.Count * chance)));
    }

    /// <summary>In reverse order. Each template's box gets its corner at the origin.</summary>
    private List<GeneratorPrefab> CleanUpAndPreparePrefabs(List<GeneratorPrefab> prefabs)
    {
        List<GeneratorPrefab> prepared = [];
        foreach (var prefab in Enumerable.Reverse(prefabs))
        {
            if (prefab.GameObject?.GetComponent<VegetationBounds>() is not { size: var size } box)
            {
                LoggingService.LogError($"Invalid prefab has no box collider! {prefab.GameObject?.Name}");
                continue;
            }
            box.center = (size / 2) with { Y = box.center.Y };
            prefab.SquaredWorldSize = size.X * size.Z;
            prefab.CellWidth = Math.Max(1, Maths.CeilToInt(size.X / grid.CellToWorld));
            prefab.CellHeight = Math.Max(1, Maths.CeilToInt(size.Z / grid.CellToWorld));
            prefab.Number = prepared.Count;
            prepared.Add(prefab);
        }
        return prepared;
    }

    private void Fill(VegetationArea area, List<GeneratorPrefab> prefabs, int target)
    {
        var candidates = prefabs.FindAll(prefab => prefab.TerrainTypes.Matches(area.TerrainType));
        if (candidates.Count == 0)
            return;
        do
        {
            int drawn = RandomStream.Shared.Range(0, candidates.Count);
            if (!TryPlacingPrefabInArea(area, candidates[drawn]))
                candidates.RemoveAt(drawn);
        }
        while (candidates.Count > 0 && area.OccupiedCellAmount < target);
    }

    private bool TryPlacingPrefabInArea(VegetationArea area, GeneratorPrefab prefab)
    {
        bool isTurned = RandomStream.Shared.NextValue() > 0.5f;
        var cells = grid.SearchConnectedCells(prefab, isTurned, area);
        if (cells is null && prefab.CellWidth != prefab.CellHeight)
            cells = grid.SearchConnectedCells(prefab, isTurned = !isTurned, area);
        if (cells is not [var corner, ..])
            return false;

        area.OccupiedCellAmount++;
        foreach (var cell in cells)
        {
            cell.Area!.OccupiedCellAmount++;
            cell.Occupied = true;
        }
        SpawnPrefabAtPosition(
            prefab, new Vector3(corner.X * grid.CellToWorld, corner.Height, corner.Y * grid.CellToWorld), isTurned);
        return true;
    }

    private void SpawnPrefabAtPosition(GeneratorPrefab prefab, Vector3 position, bool isTurned)
    {
        var cluster = instantiation.InstantiatePrefab(prefab.GameObject!, position).Transform;
        cluster.GameObject.SetLayerRecursively(_layer);
        if (isTurned)
        {
            cluster.Rotation = Quaternion.Euler(0, 90, 0);
            cluster.Position += Vector3.UnitZ * prefab.CellWidth * grid.CellToWorld;
        }

        foreach (var part in cluster.Children.ToArray())
        {
            if (prefab.CellWidth == prefab.CellHeight)
                part.Rotation = Quaternion.Euler(0, RandomStream.Shared.Range(0f, 360f), 0);
            string? failure = PlaceObjectCornersToGround(part);
            if (failure is not null)
                Log.Warning($"Error during placing vegetation corners on ground:{cluster.Name} {failure}");

            // A cell is dry by its middle; on a steep shore its edge may lie well under water.
            bool drowns = !prefab.TerrainTypes.HasAllFlags(TerrainType.Water)
                && HeightAt(part.Position) < Math.Max(DrowningHeight, prefab.MinHeight - Slack);
            if (failure is not null || drowns)
                instantiation.DestroyInstance(part.GameObject);
        }
        cluster.SetParent(root);
    }

    /// <summary>
    /// Sinks a part to the lowest of its corners and its middle, so that it floats nowhere; what follows the slope lies on it.
    /// Tells why, if it cannot.
    /// </summary>
    private string? PlaceObjectCornersToGround(Transform part)
    {
        if (!part.GetComponent<Renderer>().Exists())
        {
            if (IsBeyondTerrain(part.Position))
                return "Object is outside of bounds of terrain";
            part.Position = part.Position with { Y = HeightAt(part.Position) };
            return null;
        }

        if (part.GetComponent<VegetationBounds>() is not { } room || IsBeyondTerrain(room.bounds.Max))
            return "One or more object corners out of bounds of terrain";
        configuration.Variation.Apply(part);
        var (min, max) = (room.bounds.Min, room.bounds.Max);
        Vector3[] feet = [min, max, min with { X = max.X }, max with { X = min.X }, room.bounds.Center];
        part.Position = part.Position with { Y = room.FollowsSlope ? HeightAt(part.Position) : feet.Min(HeightAt) };
        if (room.FollowsSlope)
            part.Rotation = Slopes.FindLie(part, HeightAt);
        return null;
    }

    private bool IsBeyondTerrain(Vector3 point) => point.X > terrain.Size.X || point.Z > terrain.Size.Z;

    private float HeightAt(Vector3 point) => terrain.GetWorldYForWorldCoordinates(point.X, point.Z);
}
