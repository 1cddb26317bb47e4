/*
 * Hands to Exhausts first what can be claimed, then the buttons that lead there. Collects always
 * sees to the diary, but to quests and gifts only once her story has reached
 * Route.ProgressForBusiness.
 */
using ORV.Models;
using ORV.Tests;

namespace Bench.Campaign;

/// <summary>Fetches on the map what she has earned: the diary's rewards, the day's gifts and quests, and the post.</summary>
internal sealed class Collector(Hands hands)
{
    private Rig Rig => hands.Rig;

    public void Collects()
    {
        hands.Exhausts(hands.At(InTheDiary.Claim), hands.At(InTheDiary.Opener), hands.At("Questlog", "diary_tab"));
        if (Rig.Models.Get<CharacterModel>().StoryProgress < Route.ProgressForBusiness)
            return;

        // Both tabs share one claim button, so each needs its own round.
        foreach (string tab in (string[])["daily_tab", "achievements_tab"])
            hands.Exhausts(hands.At("Questlog", "claim_btn"), hands.At(InTheDiary.Opener), hands.At(tab));
        hands.Exhausts(hands.At(InTheQuestLog.ClaimGift), hands.At(InTheDiary.Opener), hands.At(InTheQuestLog.CalendarTab));
    }

    public void ReadsPost()
    {
        hands.Exhausts(
            hands.At(AmongFriends.ClaimLetter), hands.At(AmongFriends.SocialBar), hands.At(AmongFriends.OpenInbox));
        // The inbox and the friends list open from the same bar, hence two rounds.
        hands.Exhausts(
            hands.At("Friendslist", "confirm_btn"),
            hands.At(AmongFriends.SocialBar), hands.At(AmongFriends.OpenList), hands.At("Friendslist", "tab_received"));
    }
}
