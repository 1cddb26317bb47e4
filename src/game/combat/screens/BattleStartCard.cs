using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>One fighter on the battle's start screen: alive in a picture, with its name and its actions.</summary>
public sealed class BattleStartCard : Component
{
    public LivePortrait Portrait = null!;
    public Text NameText = null!;
    public CombatActionComponent Actions = null!;

    /// <summary>A person takes up the combat stance and cheers.</summary>
    public List<CombatActionComponentSlot> Show(
        string name, GameObject? figure, List<CombatActionDefinition> actions, string actorType)
    {
        NameText.Value = name;
        Portrait.Show(figure, playVictoryAnimation: true);
        return Actions.DisplayCombatActions(actions, actorType);
    }

    public void Clear()
    {
        Portrait.Clear();
        Actions.DisplayCombatActions([]);
    }
}
