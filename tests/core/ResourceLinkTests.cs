/*
 * Checks how resource links are found by key and what takes their place when a key or a value is
 * missing. The game gets a handful of small link files as extra assets, among them one with a bad
 * name. The constructor takes the error which that file causes, so the error counts in the tests
 * start from zero.
 */
namespace ORV.Tests.Core;

public sealed class ResourceLinkTests : IDisposable
{
    private readonly TestGame _game = new(assets: new()
    {
        ["ResourceLinks/BuffResourceLink/test.buff.xml"] = """<BuffResourceLink Type="own" />""",
        ["ResourceLinks/CombatActionResourceLink/test_swing.xml"] = """<CombatActionResourceLink CombatMissClips="" />""",
        ["ResourceLinks/StageResourceLink/Stage1 copy.xml"] = "<StageResourceLink />",
        ["ResourceLinks/StageResourceLink/Stage907.xml"] = """<StageResourceLink CampTier="3" />""",
    });

    // The badly named stage link is reported, and must not keep the ones after it from loading.
    public ResourceLinkTests() => Assert.Contains("Stage1 copy", Assert.Single(_game.TakeErrors()));

    private ResourceLinkingService Links => _game.Get<ResourceLinkingService>();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("test.buff", true, "test.buff", 0)]
    [InlineData("unknown", true, "Default", 2)]
    [InlineData("../Configuration", false, "Default", 0)]
    public void AKeyFindsItsLinkOrTheDefaultAtOnceAndInARoutine(string key, bool warn, string expected, int errors)
    {
        List<BuffResourceLink?> delivered = [];

        _game.Run(Links.GetAsync<BuffResourceLink>(key, delivered.Add, warn));

        Assert.Equal(expected, Assert.Single(delivered)?.Name);
        Assert.Same(delivered[0], Links.Get<BuffResourceLink>(key, warn));
        Assert.Equal(errors, _game.TakeErrors().Count);
    }

    [Fact]
    public void AClassWithoutADefaultDeliversNothing()
    {
        List<LocalizationResourceLink?> delivered = [];

        _game.Run(Links.GetAsync<LocalizationResourceLink>("unknown", delivered.Add, showWarningOnFallback: false));

        // The callback still runs once, with null, so a caller that waits for it is not left
        // hanging.
        Assert.Null(Assert.Single(delivered));
    }

    [Theory]
    [InlineData(null, 0, 1)]
    [InlineData(ResourceLinkingService.PlayerCharacterKey, 2, 0)]
    public void EmptySoundListsComeFromTheDefaultAndOmittedOnesFromTheFighter(string? fighter, int attacks, int misses)
    {
        var defaults = Links.GetDefaultResourceLink<CombatActionResourceLink>()!;
        var player = Links.GetCharacterResourceLink()!;
        // The lengths 1 and 2 tell the two sources apart in the result.
        defaults.CombatAttackClips = defaults.CombatMissClips = new AudioClip[1];
        player.CombatAttackClips = player.CombatMissClips = new AudioClip[2];

        var link = Links.Get<CombatActionResourceLink>("test_swing", fallback: fighter)!;

        Assert.Equal((attacks, misses), (link.CombatAttackClips?.Length ?? 0, link.CombatMissClips!.Length));
    }

    [Fact]
    public void StageLinksOutliveAClear()
    {
        _game.Run(Links.Clear());

        // ExitStage is not in the file and reads as -1.
        Assert.Equal((3, -1), (Links.GetStageResourceLink(907)!.CampTier, Links.GetStageResourceLink(907)!.ExitStage));
        Assert.Equal("Default", Links.GetStageResourceLink(999)?.Name);
    }

    [Fact]
    public void APetRankWithoutALookOfItsOwnKeepsTheOneBelow()
    {
        GameObject first = new(), second = new();
        var pet = new PetResourceLink { PetPrefabs = [first, second, null] };

        // Rank 2 has an empty entry and rank 5 lies beyond the list; both fall back to the last
        // look below them.
        Assert.Equal([first, second, second], ((int[])[0, 2, 5]).Select(pet.GetPetPrefab));
    }
}
