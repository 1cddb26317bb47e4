namespace ORV.Server;

/// <summary>Finds what would break the client or strand a player in the game-design data; it runs with the tests.</summary>
internal static class DesignChecker
{
    private static readonly IDesignCheck[] Checks =
    [
        new KeyCheck(), new ReferenceCheck(), new ClientNeedsCheck(), new RateCheck(), new CombatCheck(), new BlowCheck(),
        new EconomyCheck(), new SupplyCheck(), new IslandCheck(), new ObjectiveCheck(), new StoryCheck(), new TutorialCheck(),
        new ShopCheck(), new LevelCheck(), new EffortCheck(), new SearchCheck(),
    ];

    public static List<string> FindProblems(DesignFiles files) => [.. Checks.SelectMany(check => check.FindProblems(files))];
}
