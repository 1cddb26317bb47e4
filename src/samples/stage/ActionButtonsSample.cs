/*
 * Enters the stage with its action buttons up, then moves the player or reports a place that can't
 * be used. Both go through the broker, so the buttons must be visible first.
 */
using ORV.ActionButton;

namespace ORV.Samples;

/// <summary>The buttons over the places that the player can reach, and the effects on what is near.</summary>
public sealed class ActionButtonsSample() : StageSample(ScreenType.ActionButtons)
{
    public IEnumerator<Wait> Chest() => EnterWithButtons();

    public IEnumerator<Wait> BetweenTwoPlaces()
    {
        yield return Wait.For(EnterWithButtons());
        Player.LocalPosition = new Vector3(-0.7f, 0.3f, -0.5f);
        var stage = Models.Get<ActiveStageModel>();
        // The move above is relative to the player's parent, while the model takes the resulting
        // world position. Publishing the model announces the move.
        stage.CharacterPosition = Player.Position;
        Broker.Pub(stage);
        yield return Wait.Seconds(0.5f);
    }

    public IEnumerator<Wait> ToolMissing() => Lack("item_MATERIAL_Pickaxe", PoiUnusableReason.NeedToCraftOrRepair);

    public IEnumerator<Wait> KeyMissing() => Lack("item_MATERIAL_RustyKey", PoiUnusableReason.QuestItemMissing);

    private IEnumerator<Wait> Lack(string item, PoiUnusableReason reason)
    {
        yield return Wait.For(EnterWithButtons());
        Broker.Pub(new PoiEventNotUsable(reason, new() { RequiredItems = [item] }));
    }
}
