/*
 * Triggers a floating text through the view and flying loot through a service, each only after the
 * wait for its screen or map has ended.
 */
namespace ORV.Samples;

/// <summary>The sheet of floating texts and flying loot.</summary>
public sealed class SpriteLayerSample() : ItemSample(ScreenType.SpriteLayer)
{
    public IEnumerator<Wait> Damage()
    {
        yield return Shown();
        var heart = World.Current.Resources.Load<Sprite>("pictures/icons/heart");
        View<SpriteLayerView>().DisplayText("-12", TextBlock.ColorType.Negative, heart);
    }

    public IEnumerator<Wait> Winnings()
    {
        yield return Wait.For(EnterMap());
        Get<LootFeedbackService>().SpawnLootFeedback([Stack("CONSUMABLE_Shells"), Stack("CONSUMABLE_ShardPiglet", 3)]);
        // Nothing signals the end of the spawn here, so the sample runs on for a fixed second.
        yield return Wait.RealSeconds(1);
    }
}
