namespace ORV.Views;

/// <summary>The parts of a present in a letter, for templates; the inbox does not drive it.</summary>
public sealed class InboxReward : Component
{
    public Image? RewardIcon;
    public ItemRewardSlot? ItemRewardSlot;
}
