/*
 * Claims achievements from the top of the quest log until none is left, checking the order after
 * each claim.
 */
namespace ORV.Tests.Quests;

public sealed class AchievementTests
{
    [Fact]
    public void WhatCanBeCollectedStandsAboveWhatCannotAndAgainAfterEachClaim()
    {
        using var rig = new Rig().Start();
        rig.OpensQuestLog(InTheQuestLog.AchievementsTab);
        int left = AssertInOrder();

        while (left > 0)
        {
            // The first row is claimable whenever left is above 0, because the order was just
            // checked.
            rig.Clicks(Rows()[0].ClaimButton);
            rig.Settle();
            left = AssertInOrder();
        }

        List<QuestListItem> Rows() =>
            [.. rig.World.Scenes.FindComponents<QuestListItem>().OrderBy(row => row.Transform.SiblingIndex)];

        int AssertInOrder()
        {
            var canBeCollected = Rows().ConvertAll(row => row.ClaimButton.GameObject.ActiveSelf);
            // True sorts above false, so descending order puts claimable rows first.
            Assert.Equal(canBeCollected.OrderDescending(), canBeCollected);
            return canBeCollected.Count(can => can);
        }
    }
}
