/*
 * Builds the headline, body and date of a letter from translations. The keys contain the letter's
 * type, so a type needs its own "Inbox.…Headline" and "Inbox.…Text" entries. Requests from a
 * social network use keys with "Social" before the type and name the network, and co-op rewards
 * have a body put together from paragraphs.
 */
using System.Globalization;
using static ORV.Models.InboxModel;

namespace ORV.Views;

/// <summary>Puts a letter into the player's language. What it gives holds words of other players, so it is shown plain.</summary>
public sealed class LetterTexts(LocalizationService texts, InboxService inbox, TimeManager clock)
{
    /// <summary>
    /// This many blanks follow the letter's own words: two words make six arguments, and none still
    /// make four.
    /// </summary>
    private const int MostArguments = 4;

    public string GetHeadline(InboxMessage letter) => letter.IsSocialFriendRequest()
        ? texts.GetFormattedString($"Inbox.Social{letter.Type}Headline", GetNetwork(letter))
        : texts.GetTranslation($"Inbox.{letter.Type}Headline");

    public string GetText(InboxMessage letter)
    {
        if (letter.Type == InboxMessage.MessageType.CoopReward)
            return GetCoopRewardText(letter);
        if (letter.IsSocialFriendRequest())
            return texts.GetFormattedString($"Inbox.Social{letter.Type}Text", GetNetwork(letter), letter.GetSocialName());

        // A letter that brings fewer words than its text has gaps must still open.
        return texts.GetFormattedString($"Inbox.{letter.Type}Text", [.. letter.Content, .. Enumerable.Repeat("", MostArguments)]);
    }

    /// <summary>The day on the player's calendar, or how long the letter lasts.</summary>
    public string GetDate(InboxMessage letter) => inbox.GetExpirationTime(letter) is { Ticks: > 0 } left
        ? texts.GetFormattedString("FreeDailyWater.expires_in", texts.GetShortestPossibleTimeString(left))
        : letter.DateCreated.AddHours(clock.GetTimezone())
            .ToString(texts.GetTranslation("TimeFormat.date_format"), CultureInfo.InvariantCulture);

    private string GetNetwork(InboxMessage letter) => texts.GetTranslation($"Social.{letter.GetSocialType()}");

    private string GetCoopRewardText(InboxMessage letter)
    {
        // Takes the coins from the first item and ignores the others. No items, or a negative
        // count, gives an empty text.
        if (letter.Items is not [{ Count: >= 0 and var coins }, ..])
            return "";

        // With the highest reward, two challenge entries and no job entries, this gives two filled
        // paragraphs, the first with the extra sentence, and an empty one.
        string[] paragraphs =
        [
            texts.GetFormattedString("Inbox.CoopRewardText", coins)
                + (coins == inbox.GetMaxCoopCoinReward() ? " " + texts.GetTranslation("Inbox.CoopRewardTextMax") : ""),
            CountOrNothing("Inbox.CoopRewardTextChallengeGeneric", inbox.GetCoopRewardChallengeEntries(letter.Content).Count),
            CountOrNothing("Inbox.CoopRewardTextJobGeneric", inbox.GetCoopRewardJobEntries(letter.Content).Count),
        ];
        // Empty paragraphs are dropped before joining, so they leave no double gap.
        return string.Join("\n\n", paragraphs.Where(paragraph => paragraph.Length > 0)) + "\n";
    }

    private string CountOrNothing(string key, int count) => count == 0 ? "" : texts.GetFormattedString(key, count);
}
