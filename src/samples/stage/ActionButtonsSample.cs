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
        stage.CharacterPosition = Player.Position;
        Broker.Pub(stage);
        yield return Wait.Seconds(0.5f);
    }

    public IEnumerator<Wait> ToolMissing()
    {
        yield return Wait.For(EnterWithButtons());
        var place = new BalancingModel.PoiDefinition { RequiredItems = ["item_MATERIAL_Pickaxe"] };
        Broker.Pub(new PoiEventNotUsable(PoiUnusableReason.NeedToCraftOrRepair, place));
    }
}
