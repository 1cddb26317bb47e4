using ORV.Game.NPC;

namespace ORV.StageGenerator.Modules.GameDesign;

/// <summary>
/// Has the enemies of each group come together: a group is one battle, and nobody should join it from out of sight. It draws
/// nothing.
/// </summary>
internal sealed class EnemyGathering(PlacementGrid grid, List<List<PointOfInterest>> groups)
{
    /// <summary>Metres between two of a group from which on one comes up to the others.</summary>
    private const float Farthest = 5;

    /// <summary>Metres that two enemies leave between them, whatever their groups.</summary>
    private const float Elbow = 2;

    /// <summary>Pixels around the first of a group in which there may be room for the others.</summary>
    private const int Neighbourhood = 12;

    public void Gather(PathfindingService ways) => groups.ForEach(group => Gather(group, ways));

    private void Gather(List<PointOfInterest> group, PathfindingService ways)
    {
        List<Vector3> places = [];
        foreach (var enemy in group)
        {
            if (places.Exists(other => Vector3.Distance(other, enemy.Transform.Position) > Farthest))
            {
                enemy.Transform.Position = FindRoom(enemy, places[0], ways).Append(enemy.Transform.Position)
                    .MinBy(spot => places.Max(other => Vector3.Distance(other, spot)));
                enemy.GetComponentInChildren<EnemyNpcBehaviour>()?.SettleHere();
            }

            // One walks on a mesh with a vertex each metre, which lies up to 30 cm off the heights that places are chosen by.
            var place = enemy.Transform.Position;
            places.Add(enemy.Transform.Position = place with { Y = ways.GetTerrainHeight(place.X, place.Z) });
        }
    }

    /// <summary>As close to things as markers lie: on a narrow way, more room is to be had only behind the next wall.</summary>
    private IEnumerable<Vector3> FindRoom(PointOfInterest enemy, Vector3 first, PathfindingService ways) =>
        ArrayMaskTool.Around(grid.WorldToCollisionPixel(first), Neighbourhood)
            .Where(pixel => grid.Suits(pixel, enemy.Positioning.WaterType)
                && !ArrayMaskTool.Around(pixel, 1).Any(near => ways.IsCollision(grid.CellOf(near).XZ)))
            .Select(grid.MiddleOf)
            .Where(spot => grid.FindLevelGround(spot) is not null
                && !groups.Exists(others => others.Exists(other => Vector3.Distance(other.Transform.Position, spot) < Elbow)));
}
