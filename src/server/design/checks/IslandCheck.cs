/*
 * Reports stages that lie off the land, overlap, have the wrong kind or cost, or stay out of
 * reach, and paths that cross or run one way. FindProblems turns the stages' connections into
 * trails and keeps one for each pair of stages for the crossing test. Straddles and GetSide answer
 * that test with the signs of cross products. FindUnreachable instead plays the map from the camp
 * on, earning stars stage by stage, and returns what is left over.
 */
using System.Numerics;

namespace ORV.Server;

/// <summary>The map can be drawn, and a player can earn the way to every stage on it.</summary>
internal sealed class IslandCheck : IDesignCheck
{
    private const int LandStart = 200;
    private const int LandEnd = 1850;
    private const int MarkerDistance = 110;

    private sealed record Trail(StageDefinition From, StageDefinition To);

    public IEnumerable<string> FindProblems(DesignFiles files)
    {
        var stages = files.Stages;
        var trails = stages.SelectMany(
            from => stages.Where(to => from.connections.Contains(to.id)), (from, to) => new Trail(from, to));
        // A path listed at both ends makes two trails; keeping the one from the lower id counts it
        // once, so 3-4 stays and 4-3 goes.
        var drawn = trails.Where(trail => trail.From.id < trail.To.id).ToList();
        return
        [
            .. from stage in stages
               where stage.id == GameDesign.CampStageId && stage.type != StageDefinition.Type.CAMP
               select $"Stage {stage.id} is the player's home, and must be a camp.",
            .. from stage in stages
               join region in files.Profile.regions on stage.region equals region.type
               where (stage.type == StageDefinition.Type.CAMP || stage.id == GameDesign.OpeningStageId) && region.water_cost != 0
               select $"Stage {stage.id} must cost no water.",
            .. from stage in stages
               where stage.x is < LandStart or > LandEnd || stage.y is < LandStart or > LandEnd
               select $"Stage {stage.id} lies in the sea.",
            .. from stage in stages
               where stage.biome is not (Biome.BEACH or Biome.JUNGLE)
               select $"Stage {stage.id}: the generator has settings for BEACH and JUNGLE only.",
            .. from one in stages
               from other in stages
               where one.id < other.id && Vector2.Distance(GetPoint(one), GetPoint(other)) < MarkerDistance
               select $"The markers of stages {one.id} and {other.id} overlap.",
            .. from trail in trails
               where !trail.To.connections.Contains(trail.From.id)
               select $"The path from {trail.From.id} to {trail.To.id} does not lead back.",
            .. from one in drawn
               from other in drawn
               where one.From.id < other.From.id && Straddles(one, other) && Straddles(other, one)
               select $"The paths {one.From.id}-{one.To.id} and {other.From.id}-{other.To.id} cross.",
            .. FindUnreachable(files).Select(stage => $"Stage {stage.id} cannot be reached with the stars before it."),
        ];
    }

    /// <summary>Stages behind a feature flag may be switched off, so they lead nowhere and their stars do not count.</summary>
    private static List<StageDefinition> FindUnreachable(DesignFiles files)
    {
        HashSet<int> passed = [GameDesign.CampStageId];
        var ahead = files.Stages.FindAll(stage => stage.id != GameDesign.CampStageId);
        int stars = 0;
        // The order of visits does not matter, since stars and passed stages only grow: a stage
        // too dear now is tried again after each gain. Each round takes one stage out of the list,
        // so the loop ends.
        while (ahead.Find(stage => stage.stars_required <= stars && passed.Overlaps(stage.connections)) is { } next)
        {
            ahead.Remove(next);
            // By now the stage has left the list, so it counts as reached itself.
            if (next.feature_flag.Length > 0)
                continue;

            passed.Add(next.id);
            stars += files.StageContents.Find(content => content.Id == next.id)?.MostStars ?? 0;
        }

        return ahead;
    }

    /// <summary>Whether the ends of the other trail lie on different sides of this one's line.</summary>
    private static bool Straddles(Trail line, Trail other) => GetSide(line, other.From) * GetSide(line, other.To) < 0;

    /// <summary>
    /// Gives 1 or -1 for the two sides and 0 on the line, so trails that share a stage do not
    /// cross. For a line from (200, 200) to (400, 200), the point (300, 300) gives 200 * 100, thus
    /// 1, and (300, 100) gives -1; the product is negative.
    /// </summary>
    private static int GetSide(Trail line, StageDefinition stage) =>
        Math.Sign(Vector2.Cross(GetPoint(line.To) - GetPoint(line.From), GetPoint(stage) - GetPoint(line.From)));

    private static Vector2 GetPoint(StageDefinition stage) => new(stage.x, stage.y);
}
