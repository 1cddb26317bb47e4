using ORV.Combat;
using ORV.Infrastructure.State;
using ORV.Samples;
using static ORV.Tests.Element;

namespace ORV.Tests;

/// <summary>What there is to see in a battle.</summary>
public static class InABattle
{
    public static readonly Element Start = Widget("BattleStart", "start_btn");
    public static readonly Element Pause = Widget("BattleHud", "btn_pause");
    public static readonly Element Speed = Widget("BattleHud", "btn_speed");
    public static readonly Element Quit = Widget("Pause", "quit_btn");
    public static readonly Element BackToStage = Widget("BattleEnd", "back_btn");
}

/// <summary>Fighting by clicks. A battle never stands still, so these tap at once where a player would wait for calm.</summary>
public static class BattleVerbs
{
    private const int LongestBattleInFrames = 60 * 60 * 10;

    /// <summary>Enemies of these types, unknown to the server, attack the player where she stands.</summary>
    public static Rig IsAmbushedBy(this Rig rig, params string[] enemyTypes)
    {
        Ambush.Spring(rig.Container, enemyTypes);
        return rig.Settle();
    }

    /// <summary>From the start screen until all stand in their places.</summary>
    public static Rig EntersBattle(this Rig rig)
    {
        rig.Taps(InABattle.Start);
        rig.PlayUntil(() => rig.Get<StateMachine>() is { CurrentState: CombatGameState, IsInTransition: false }
            && rig.Combat().ParticipantsEntering == 0);
        return rig;
    }

    /// <summary>Answers each quick-time event and uses the cheapest attack, until a screen ends the battle.</summary>
    /// <returns>Whether it is the screen of a victory.</returns>
    public static bool Fights(this Rig rig)
    {
        if (rig.Get<UiService>().IsVisible(ScreenType.BattleStart))
            rig.EntersBattle();

        rig.PlayWhile(
            () =>
            {
                if (rig.Get<UiService>().IsAnyScreenOrPopupOpen() || rig.Get<StateMachine>().IsInTransition)
                    return null;

                rig.Strikes();
                return "The battle goes on.";
            },
            LongestBattleInFrames);
        return rig.Combat().Victory;
    }

    /// <summary>Answers a quick-time event or uses the cheapest attack, if either is to be had right now.</summary>
    public static void Strikes(this Rig rig)
    {
        if ((rig.QuicktimeButton() ?? (Component?)rig.ActionSlots().Find(slot => IsReadyAttack(rig, slot))) is { } button)
            rig.Clicks(button);
    }

    /// <summary>From the start screen back into the stage. As <c>whenHeldUp</c> of a walk, it fights its way through.</summary>
    public static Rig WinsBattle(this Rig rig)
    {
        Assert.True(rig.Fights(), "The battle was lost.");
        return rig.LeavesVictory();
    }

    /// <summary>Waits for the experience to be counted, and nods at a new level.</summary>
    public static Rig LeavesVictory(this Rig rig)
    {
        rig.PlayUntil(() => rig.Models.Get<LevelUpModel>().CurrentLevelShown >= rig.Models.Get<CharacterModel>().Level);
        if (rig.Settle().Get<UiService>().IsVisible(ScreenType.LevelUp))
            rig.Taps(InAStage.NewLevel);

        rig.Taps(InABattle.BackToStage);
        return rig.WaitsForStage();
    }

    public static CombatModel Combat(this Rig rig) => rig.Models.Get<CombatModel>();

    /// <summary>Whoever it is makes that move at once, whether they know it or not.</summary>
    public static void HasAct(this Rig rig, CombatParticipant actor, string move, CombatParticipant target)
    {
        actor.Initiative = 100;
        rig.Get<CombatService>().QueueCombatAction(
            actor,
            target,
            rig.Get<BalancingService>().GetCombatActionDefinition(move),
            rig.Get<ResourceLinkingService>().Get<CombatActionResourceLink>(move),
            BalancingModel.CombatStateActionType.Queued);
    }

    /// <summary>From left to right, without those whose fighter has fallen.</summary>
    public static List<CombatActionSlot> ActionSlots(this Rig rig) =>
        rig.InHud<CombatActionSlot>().FindAll(slot => slot.Button.Interactable);

    public static QuicktimeButton? QuicktimeButton(this Rig rig) => rig.InHud<QuicktimeButton>().FirstOrDefault();

    /// <summary>The point of the screen at which a fighter's body is.</summary>
    public static Vector2 PlaceOf(this Rig rig, CombatParticipant fighter) => rig.World.Rendering.MainCamera!
        .WorldToScreenPoint(fighter.ParticipantBehaviour.Transform.Position + Vector3.UnitY / 2).XY;

    public static void Clicks(this Rig rig, Component widget) => rig.Clicks(((RectTransform)widget.Transform).ScreenRect.Center);

    public static void Clicks(this Rig rig, Vector2 point)
    {
        rig.World.Input.Hover(point);
        rig.World.Input.Tap(point);
        rig.Step(2);
    }

    private static bool IsReadyAttack(Rig rig, CombatActionSlot slot) =>
        slot.ViewModel is { IsActive: true, Definition.CombatActionTarget: BalancingModel.CombatTarget.Enemy }
        && rig.Combat().Pending.Count < 2;

    private static List<T> InHud<T>(this Rig rig)
        where T : Component => rig.Get<UiService>().IsVisible(ScreenType.BattleHud)
        ? rig.Get<UiService>().GetLoadedUiLayout(ScreenType.BattleHud)!.GetComponentsInChildren<T>()
        : [];
}
