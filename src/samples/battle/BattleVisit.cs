using ORV.Combat;
using ORV.Infrastructure.State;
using ORV.SceneStates;

namespace ORV.Samples;

/// <summary>
/// A stage's battle to look at, in its arena, light and weather, named like "battle:21" or "battle:21:enemy_wolf,enemy_boar".
/// </summary>
/// <param name="SubStage">"battle:20.1" is fought in the second scene of stage 20.</param>
/// <param name="Enemies">Without any it is the first group that waits there.</param>
public sealed record BattleVisit(int StageId, int SubStage, IReadOnlyList<string> Enemies)
{
    private const string Prefix = "battle:";

    public static BattleVisit? Find(string name)
    {
        if (!name.StartsWith(Prefix, StringComparison.Ordinal))
            return null;

        string[] parts = name[Prefix.Length..].Split(':');
        string[] numbers = parts[0].Split('.');
        return int.TryParse(numbers[0], out int stage) && int.TryParse(numbers.ElementAtOrDefault(1) ?? "0", out int subStage)
            ? new BattleVisit(stage, subStage, parts.ElementAtOrDefault(1)?.Split(',') ?? [])
            : null;
    }

    /// <summary>In a game that has logged in. Ends when all have run in, and holds the battle there.</summary>
    public IEnumerator<Wait> Open(Container container)
    {
        yield return Wait.For(new StageVisit(StageId).Open(container));
        var lookup = container.Resolve<GameObjectLookupService>();
        if (SubStage > 0)
            lookup.GetPlayer()!.Transform.SetParent(container.Resolve<LevelState>().ActivateSubStage(SubStage)!.Transform);

        var models = container.Resolve<ModelCache>();
        var waiting = models.Get<IslandModel>().GetStageModel(StageId)!.EnemyGroups.FirstOrDefault()?.Enemies ?? [];
        var enemies = Enemies.Count > 0 ? Enemies : [.. waiting.Select(enemy => enemy.Definition.Type)];
        if (enemies.Count == 0)
            throw new ArgumentException($"Nobody fights in stage {StageId}: name the enemies.");

        var ui = container.Resolve<UiService>();
        Ambush.Spring(container, [.. enemies]);
        yield return Wait.Until(() => ui.IsVisible(ScreenType.BattleStart));
        ui.Hide(ScreenType.BattleStart);

        // A script, if only an empty one, keeps the lesson about partners away.
        container.Resolve<CombatService>().NextCombatFlow = new GameObject("NoScript");
        container.Resolve<StateMachine>().LoadState(container.Resolve<CombatGameState>(), currentStateToStackAndPauseIt: true);
        yield return Wait.Until(() => models.Get<CombatModel>() is { InProgress: true, ParticipantsEntering: 0 });
        lookup.GetCombatManager()!.RequireComponent<CombatManager>().IsPaused = true;
        yield return Wait.Seconds(2);
    }
}
