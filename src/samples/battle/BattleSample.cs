using ORV.Combat;
using ORV.Infrastructure.State;

namespace ORV.Samples;

/// <summary>The sample of a battle's screen: the real battle, but without a stage around it.</summary>
public abstract class BattleSample(ScreenType screen) : ScreenSample(screen)
{
    private const int StageId = 19;

    [Inject] private readonly Container _container = null!;

    protected CombatModel Combat => Models.Get<CombatModel>();

    protected CombatManager Manager => Get<GameObjectLookupService>().GetCombatManager()!.RequireComponent<CombatManager>();

    /// <summary>Ends with the start screen open.</summary>
    protected IEnumerator<Wait> Meet(bool withPartner, params string[] enemies)
    {
        yield return Wait.For(ChooseStage(StageId));
        var template = World.Current.Resources.Load<GameObject>("templates/figures/player")!;
        Get<InstantiationService>().InstantiatePrefabAsChild(template, new GameObject("Stage"));
        Get<CombatPreparationService>().SetPlayerStageComponentsEnabled(false);
        if (withPartner)
            Ambush.BringPartner(_container, "Thrust", "FirstAid");

        // The figures dress over a few frames.
        for (int frame = 0; frame < 15; frame++)
            yield return Wait.NextFrame;

        Ambush.Spring(_container, enemies);
        yield return Wait.Until(() => Ui.IsVisible(ScreenType.BattleStart));
    }

    /// <summary>Ends when all have run in and the camera has come to rest.</summary>
    protected IEnumerator<Wait> Fight(string arena, bool withPartner, params string[] enemies)
    {
        yield return Wait.For(Meet(withPartner, enemies));
        Ui.Hide(ScreenType.BattleStart);

        // A script, if only an empty one, keeps the lesson about partners away.
        Get<CombatService>().NextCombatFlow = new GameObject("NoScript");
        Get<CombatGameState>().CombatScene = $"BattleArena{arena}";
        Get<StateMachine>().LoadState(Get<CombatGameState>());
        yield return Wait.Until(
            () => !Get<StateMachine>().IsInTransition && Combat is { InProgress: true, ParticipantsEntering: 0 });
        yield return Wait.Seconds(0.8f);
    }

    /// <summary>Keeps a passing state in view.</summary>
    protected static IEnumerator<Wait> HoldAfter(float seconds)
    {
        yield return Wait.Seconds(seconds);
        World.Current.Clock.SetFactor(nameof(BattleSample), 0);
    }

    /// <summary>What the first enemy's move does to the player, without the sight of it.</summary>
    protected void Suffer(string move, int damage)
    {
        var player = Combat.PlayerParticipant!;
        var definition = Get<BalancingService>().GetCombatActionDefinition(move)!;
        CombatActionResult blow = new(new CombatAction { Actor = Combat.AliveEnemies[0], Definition = definition });
        blow.Effects.Add(new CombatEffectDamage(player, damage, Crit: false, Block: false, Dodged: false));
        Combat.Log.Enqueue(blow);
        player.Health -= damage;
    }

    /// <summary>Queues an action, whatever the actor has and knows.</summary>
    protected void Order(CombatParticipant actor, string type, CombatParticipant? target = null)
    {
        actor.Initiative = actor.MaxInitiative;
        var action = Get<BalancingService>().GetCombatActionDefinition(type);
        Get<CombatService>().QueueCombatAction(actor, target ?? Combat.SelectedTarget, action, link: null, default);
    }
}
