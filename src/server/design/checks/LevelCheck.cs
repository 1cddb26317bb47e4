namespace ORV.Server;

/// <summary>Whoever plays the campaign comes to each stage of the story at about the level for which it is made.</summary>
internal sealed class LevelCheck : IDesignCheck
{
    private const int Tolerance = 2;

    /// <summary>The way through the island, and the level at a first visit: for the story's stages that of its table.</summary>
    public static readonly (int Stage, int Level)[] Way =
    [
        (2, 1), (1, 1), (30, 2), (3, 2), (4, 3), (163, 3), (5, 4), (6, 4), (8, 5), (7, 5),
        (9, 6), (38, 6), (10, 7), (11, 8), (12, 8), (13, 9), (14, 10), (34, 11), (164, 11),
        (16, 11), (17, 12), (18, 12), (36, 13), (19, 14), (20, 15), (21, 16),
        (22, 16), (23, 17), (24, 19), (25, 20), (26, 21), (27, 23), (37, 22),
        (28, 23), (29, 25), (31, 26), (35, 27), (33, 28), (32, 30),
    ];

    public IEnumerable<string> FindProblems(DesignFiles files) =>
    [
        .. FindStrays(files, visits: 1),
        .. FindStrays(files, visits: 2),
        .. FindBullies(files),
    ];

    /// <summary>Whoever opens a stage by herself meets what she can beat; bosses are there to be feared.</summary>
    private static IEnumerable<string> FindBullies(DesignFiles files) =>
        from stop in Way
        join content in files.StageContents on stop.Stage equals content.Id
        from type in content.Enemies.Distinct()
        join enemy in files.Profile.enemies on type equals enemy.type
        where !enemy.elite && enemy.level > stop.Level + Tolerance
        select $"Stage {stop.Stage} is for level {stop.Level}, but {type} is of level {enemy.level}.";

    /// <param name="visits">How often the player plays each generated stage before going on.</param>
    private static IEnumerable<string> FindStrays(DesignFiles files, int visits)
    {
        int experience = 0;
        foreach (var (id, level) in Way)
        {
            int reached = files.Profile.levels.FindLast(step => step.required_exp <= experience)!.level;
            var stage = files.Stages.Find(stage => stage.id == id)!;
            if (stage.coop_only)
                continue;

            if (stage.type == StageDefinition.Type.STORY && Math.Abs(reached - level) > Tolerance)
                yield return $"Stage {id} is for level {level}, but {visits} visits to each one before it lead to {reached}.";
            experience += GetExperience(files, stage) * (stage.type == StageDefinition.Type.GENERATED ? visits : 1);
        }
    }

    /// <summary>What finishing a stage gives when all its places are used up and all its enemies have fallen.</summary>
    public static int GetExperience(DesignFiles files, StageDefinition stage)
    {
        var content = files.StageContents.Find(content => content.Id == stage.id)!;
        var region = files.Profile.regions.Find(region => region.type == stage.region)!;
        return (stage.type == StageDefinition.Type.CAMP ? 0 : region.exp)
            + content.Enemies.Sum(type => files.Profile.enemies.Find(enemy => enemy.type == type)!.exp)
            + files.Profile.pois.Sum(poi => content.Pois.GetValueOrDefault(poi.type!) * Math.Max(1, poi.load) * poi.exp);
    }
}
