using ORV.Models;
using ORV.Server;
using ORV.Services;
using ORV.Tests;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace Bench.Wild;

/// <summary>A point of the campaign at which a wild game begins.</summary>
/// <param name="Create">Makes the game for a seed and brings it there; the player starts it anew.</param>
/// <param name="Stages">Where the player goes more often than elsewhere.</param>
internal sealed record WildStart(string Name, Func<int, Rig> Create, params int[] Stages)
{
    private static readonly int[] Chapters = [7, 38, 14, 36, 20, 26, 37, 33];
    private static readonly int[] Gates = [164, 21, 27, 32];

    public static readonly IReadOnlyList<WildStart> All =
    [
        new("wreck", Newcomer, FirstHourVerbs.Wreck),
        new("camp", seed => Newcomer(seed).SkipsTo(FirstHourVerbs.Camp), FirstHourVerbs.Camp),
        new("lookout", seed => Newcomer(seed).SkipsTo(FirstHourVerbs.Lookout), FirstHourVerbs.Lookout),
        new("diary", seed => Newcomer(seed).SkipsTo(3), 3, FirstHourVerbs.Camp),
        new("stray", seed => Newcomer(seed).SkipsTo(FirstHourVerbs.Stray), FirstHourVerbs.Stray),
        new("piglet", WithCharms, FirstHourVerbs.Camp),
        new("veteran", Veteran, 1, 39, 17, 19),
        new("pupil", seed => Veteran(seed).ChangesAccount(state => state.Remove("done_tutorials")), 1, 12, 17, 19),
        new("rich", Rich, 1, 39, 19),
        .. Chapters.Select(stage => new WildStart($"stage {stage}", seed => Veteran(seed).StandsBefore(stage), stage)),
        .. Gates.Select(stage => new WildStart($"gate {stage}", seed => Veteran(seed).StandsBefore(stage), stage)),
    ];

    public static WildStart Of(int seed) => All[seed % All.Count];

    private static Rig Newcomer(int seed) => new(Settings(seed) with { Account = SampleAccount.Fresh });

    private static Rig Veteran(int seed) => new(Settings(seed));

    private static Rig WithCharms(int seed)
    {
        var rig = Newcomer(seed).SkipsTo(FirstHourVerbs.Stray).Start();
        rig.PlaysTowards(FirstHourVerbs.Stray, until: () => rig.HasFinished(FirstHourVerbs.Stray));
        return rig.Settle();
    }

    /// <summary>The veteran with all that it takes to craft, build, learn and train, and far too much to carry.</summary>
    private static Rig Rich(int seed)
    {
        var rig = Veteran(seed).LogIn();
        var balancing = rig.Models.Get<BalancingModel>();
        rig.Cheat("premium_add", ("amount", 5000));
        rig.Cheat("mysterykeys_add", ("amount", 50));
        foreach (string currency in balancing.Currencies.Keys)
            rig.Cheat("currency_add", ("type", currency), ("amount", 300));
        foreach (string knowledge in Enum.GetNames<ORV.Proto.KnowledgeType>())
            rig.Cheat("knowledge_add", ("type", knowledge), ("amount", 20));
        foreach (var item in balancing.Items.Values.Where(item => item.Category == ItemCategory.Material))
            rig.Cheat("item_add", ("itemDefinition", item.Type), ("amount", 20));
        return rig;
    }

    private static RigSettings Settings(int seed) => new()
    {
        Seed = seed,
        Lessons = true,
        Bind = container => container.Bind<ExternalLinks>().To<NoBrowser>(),
    };

    /// <summary>The settings have links to pages on the web.</summary>
    private sealed class NoBrowser : ExternalLinks
    {
        protected override bool OpenInBrowser(Uri page) => true;
    }
}
