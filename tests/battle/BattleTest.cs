/*
 * Gives battle tests a game of their own and takes it from the start through a stage into an
 * ambush, by a chain of calls on the rig that runs in that order. Derived tests then act on the
 * character, the battle view or the rig.
 */
using ORV.Combat;

namespace ORV.Tests.Battle;

/// <summary>A new game each time, with the ways into a battle.</summary>
public abstract class BattleTest : IDisposable
{
    protected const int Stage = 19;

    protected Rig Rig { get; } = new();

    protected CharacterModel Character => Rig.Models.Get<CharacterModel>();

    protected BattleHudView Hud => Rig.Get<UiService>().GetLoadedBaseView<BattleHudView>(ScreenType.BattleHud)!;

    public void Dispose()
    {
        Rig.Dispose();
        GC.SuppressFinalize(this);
    }

    protected void EnterAmbush(params string[] enemies) =>
        Rig.KeepsThePeace().Start().EntersStage(Stage).IsAmbushedBy(enemies).EntersBattle();

    protected CombatActionSlot EnterAmbushWith(string action, params string[] enemies)
    {
        Rig.KeepsThePeace().Start().EntersStage(Stage);
        // The action has to be on the equipment before the ambush for a slot to offer it. Single
        // fails if no slot or more than one does.
        Character.Equipment[0].ItemDefinition.CombatActions.Add(Rig.Get<BalancingService>().GetCombatActionDefinition(action));
        return Rig.IsAmbushedBy(enemies).EntersBattle().ActionSlots().Single(slot => slot.ViewModel.Definition.Type == action);
    }

    protected void WaitsForDefeat() =>
        Rig.PlayUntil(() => Rig.Get<UiService>().IsVisible(ScreenType.GameOver), maxFrames: 60 * 240);

    protected void AssertAgreesOnBuffsToo()
    {
        string[] Lasting() =>
            [.. Character.StageBuffs.Where(buff => buff.Value.RemainingStages > 0).Select(buff => buff.Key).Order()];

        // Copied before the comparison with the server and read afresh after it, so a lasting buff
        // gained or lost in between shows up.
        string[] reported = Lasting();
        Rig.AssertAgreesWithServer();
        Assert.Equal(reported, Lasting());
    }
}
