using static ORV.Tests.Element;

namespace ORV.Tests;

/// <summary>A new player's first two stages, by clicks, on the rig and in a window.</summary>
public static class OpeningVerbs
{
    public const string LoreStone = "Knowledgepoint ANIMAL";

    private static readonly Element Dialog = Widget("CharacterDialog");
    private static readonly Element Pointer = Widget("TutorialClickHint");
    private static readonly Element Backpack = Widget("Inventory");
    private static readonly Element ReadyAction = Widget("BattleHud", "active_image");

    private static readonly Element[] PlainAnswers =
    [
        InAStage.NewLevel, Widget("RewardChest", "take_and_equip_btn"), Widget("RewardChest", "closed_chest"),
        Widget("RewardChest", "take_btn"), Widget("SkillUnlock", "confirm_btn"), InABattle.Start,
        InABattle.BackToStage, InAStage.Revive, ReadyAction,
    ];

    /// <summary>From the logo through the Wreck, until the camp begins to load. The account must be fresh.</summary>
    public static Rig PlaysOpening(this Rig rig)
    {
        rig.Start().Player.PlaysTheWreck();
        return rig;
    }

    /// <summary>From the Lookout's start through its result, after which the map shows the teaser.</summary>
    public static Rig PlaysLookout(this Rig rig)
    {
        var player = rig.WaitsForStage().Player;
        foreach (string place in (string[])["poi_branch", "ExamineContainerTrigger", "poi_flotsam", "poi_branch"])
            player.Uses(place, whenHeldUp: player.Manages);
        player.LeavesByExit(player.Manages);
        rig.Taps(InAStage.BackToMap);
        return rig;
    }

    /// <summary>From waking up until the exit has been taken. See <see cref="Player.Obeys"/>.</summary>
    public static void PlaysTheWreck(this Player player, Action<string>? watch = null)
    {
        ObeyUntil(() => Shows(Backpack));
        ObeyUntil(() => !Shows(Backpack) && Shows(Dialog));
        ObeyUntil(() => !Shows(Pointer));

        // Here the parrot only says to follow the path.
        player.Obeys(until: () => Shows(Pointer), watch: watch, whenLeftAlone: () =>
        {
            player.Manages();
            player.WalksTo(LoreStone);
        });
        ObeyUntil(() => Shows(Widget("Loading")) || Shows(Widget("LoadingTransition")));

        void ObeyUntil(Func<bool> until) => player.Obeys(until, player.Manages, watch);
        bool Shows(Element element) => player.Look(element) is not null;
    }

    /// <summary>One click on what needs no pointer: a find, a battle, a new level or skill.</summary>
    public static void Manages(this Player player)
    {
        if (player.LookFor(PlainAnswers).FirstOrDefault(sight => sight.IsEnabled) is { } answer)
            player.TapsAtOnce(answer.Centre);
    }
}
