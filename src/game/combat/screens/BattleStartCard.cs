using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>One fighter on the battle's start screen: alive in a picture, with its name and its actions.</summary>
public sealed class BattleStartCard : Component
{
    public LivePortrait Portrait = null!;
    public Text NameText = null!;
    public CombatActionComponent Actions = null!;

    [Inject] private readonly ResourceLinkingService _links = null!;

    /// <summary>A person takes up the combat stance and cheers.</summary>
    public List<CombatActionComponentSlot> Show(
        string name, GameObject? figure, List<CombatActionDefinition> actions, string actorType)
    {
        NameText.Value = name;
        Portrait.Show(figure, playVictoryAnimation: true);

        // The first to ask for an action's link lends it the sounds that it omits.
        actions.ForEach(action => _links.Get<CombatActionResourceLink>(action.Type, fallback: actorType));
        return Actions.DisplayCombatActions(actions);
    }

    public void Clear()
    {
        Portrait.Clear();
        Actions.DisplayCombatActions([]);
    }
}
