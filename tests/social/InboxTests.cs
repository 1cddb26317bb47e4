/*
 * Drives the inbox as a player would and checks letters, the unread count, claimed coins and
 * paging. Tests that need letters call ReceivePost first, then open the inbox from the social bar.
 * Results are read from the InboxService, from the shown InboxView and from the coin balance of
 * the base class. Two tests build long lists of their own, one by editing the server's answers and
 * one by changing the stored account.
 */
using System.Text.Json.Nodes;

namespace ORV.Tests;

public sealed class InboxTests : SocialTest
{
    private InboxService Inbox => Rig.Get<InboxService>();

    private InboxView View => Shown<InboxView>(ScreenType.Inbox)[0];

    /// <summary>
    /// Opening the inbox shows the friend request first, which has nothing to claim. Claiming
    /// deletes the reward letter, so the details fall back to the request, and by then both letters
    /// are read and the count has gone from 2 to 0.
    /// </summary>
    [Fact]
    public void TheCastawaysWriteAndTheirCoinsCanBeClaimedOnce()
    {
        ReceivePost();
        int coins = Coins;
        Assert.Equal(2, Inbox.GetAvailableMessageCount());
        Rig.OpensFromSocialBar(AmongFriends.OpenInbox);
        Rig.SeesNo(AmongFriends.ClaimLetter);
        Rig.Taps(AmongFriends.Letter.Saying("Thanks from friends"));
        Rig.Taps(AmongFriends.ClaimLetter);
        Assert.Equal((coins + 3, "A new friend?"), (Coins, View.DetailsHeadline.Value));

        Rig.Taps(AmongFriends.CloseInbox);
        Assert.Equal(0, Inbox.GetAvailableMessageCount());
        Rig.AssertAgreesWithServer();
    }

    [Fact]
    public void WhatTheServerDoesNotFindInALetterIsTakenBack()
    {
        ReceivePost();
        int coins = Coins;
        // The client adds the coins before the server answers, so a refused claim has to bring the
        // balance back to where it was.
        Rig.Line.Refuse("/inbox/claimAndDelete", "message/claim/already_claimed");
        Rig.OpensFromSocialBar(AmongFriends.OpenInbox);
        Rig.Taps(AmongFriends.Letter.Saying("Thanks from friends"));
        Rig.Taps(AmongFriends.ClaimLetter);
        Rig.Settle().TakeErrors();
        Assert.Equal(coins, Coins);
    }

    /// <summary>
    /// Both cases cross midnight: 13 March 02:00 at -6 hours is 12 March 20:00, and 11 March 16:00
    /// at +9 hours is 12 March 01:00.
    /// </summary>
    [Theory]
    [InlineData(13, 2, -6)]
    [InlineData(11, 16, 9)]
    public void ALetterBearsTheDateOfThePlayersCalendar(int day, int hour, int zone)
    {
        Rig.LogIn();
        Character.Timezone = zone;
        var letter = new InboxModel.InboxMessage { DateCreated = new(2030, 3, day, hour, 0, 0) };

        Assert.Equal("12 Mar 2030", Rig.Get<LetterTexts>().GetDate(letter));
    }

    [Fact]
    public void ALetterThatWasReadBeforeLowersNoCountAndAnAnsweredRequestTakesItsLetterAlong()
    {
        ReceivePost();
        // Both visits open on the same letter, so the second must not count it again: 2 falls to
        // 1, not to 0.
        for (int visit = 0; visit < 2; visit++)
            Rig.OpensFromSocialBar(AmongFriends.OpenInbox).Taps(AmongFriends.CloseInbox);
        Assert.Equal(1, Inbox.GetAvailableMessageCount());

        Friends.DeclineRequest(Friends.GetFriendRequestsFromOthers()[^1]);
        Rig.OpensFromSocialBar(AmongFriends.OpenInbox);
        Assert.Equal(InboxModel.InboxMessage.MessageType.CoopReward, Assert.Single(Inbox.GetMessages()).Type);
    }

    [Fact]
    public void FiveHundredLettersComePageByPageIntoAHandfulOfRows()
    {
        // Page 0 brings ids 1 to 50 and page 9 brings 451 to 500. Page 10 is empty, which tells
        // the client to stop.
        Rig.Start().Line.Edit("/inbox/list", answer => answer.message_inbox!.messages.AddRange(
            Enumerable.Range(answer.message_inbox.page * 50 + 1, 50).Where(id => id <= 500).Select(id => new Proto.Message
            {
                id = id,
                created = new() { timestamp = 1 },
                content = { $"<color=#FF0000>{id}" },
            })), times: int.MaxValue);
        Rig.OpensFromSocialBar(AmongFriends.OpenInbox);
        // The markup has to appear as plain characters, so a letter's content cannot style the
        // text.
        Assert.Equal(("<color=#FF0000>1", false), (View.DetailsText.Value, View.DetailsText.IsRich));

        var scroll = View.MessageList.scrollViewRect;
        for (int second = 0; second < 40; second++)
        {
            scroll.VerticalPosition = 0;
            // Position 0 is the end of the list and calls for the next page. The offset must stay
            // put while rows are added, or the list would jump under the reader.
            float place = scroll.Content!.Offset.Y;
            Rest(1);
            Assert.Equal(place, scroll.Content.Offset.Y, tolerance: 1);
            // Rows are reused: however many letters are loaded, 6 to 10 boxes exist.
            Assert.InRange(Shown<MessageBox>(ScreenType.Inbox).Count, 6, 10);
        }

        Assert.Equal(500, Shown<MessageBox>(ScreenType.Inbox)[^1].MessageId);
        // Ten full pages and the empty one that ends the list.
        Assert.Equal(11, Rig.Line.Paths.Count(path => path == "/inbox/list"));
    }

    [Fact]
    public void ALetterThatIsThrownAwayMakesThePagingSkipNoOther()
    {
        // Seventy letters need more than one page. With pages of 50, deleting letter 1000 moves
        // 1050 from the second page to the first, so asking for the second page by its old place
        // would miss it.
        Rig.ChangesAccount(state =>
            state["inbox"] = JsonNode.Parse($"[{string.Join(',', Enumerable.Range(1000, 70).Select(Letter))}]"));
        Rig.Start().OpensFromSocialBar(AmongFriends.OpenInbox).Taps(Element.Widget("Inbox", "delete_btn"));
        for (int second = 0; second < 8; second++)
        {
            View.MessageList.scrollViewRect.VerticalPosition = 0;
            Rest(1);
        }

        Assert.Equal(Enumerable.Range(1001, 69), Inbox.GetMessages().Select(letter => letter.Id));

        static string Letter(int id) => $$"""{ "id": {{id}}, "created": { "timestamp": 1 } }""";
    }

    /// <summary>
    /// Entries are split at semicolons. An empty entry, one with two fields and one whose id is no
    /// number are dropped, while an unknown kind such as OTHER counts in the total but in neither
    /// group.
    /// </summary>
    [Theory]
    [InlineData("12,Scout,JOB;15,Medic,COC", 2, 1, 1)]
    [InlineData("12,Scout,JOB;;7,Medic", 1, 1, 0)]
    [InlineData("x,Scout,JOB;3,Cook,OTHER", 1, 0, 0)]
    public void HelpIsCountedFromWhatCanBeRead(string content, int all, int jobs, int challenges)
    {
        Rig.LogIn();
        Assert.Equal((all, jobs, challenges), (Inbox.GetCoopEntries([content]).Count,
            Inbox.GetCoopRewardJobEntries([content]).Count, Inbox.GetCoopRewardChallengeEntries([content]).Count));
    }

    /// <summary>
    /// The letters are there once an hour has passed and the friend list has been asked for; Settle
    /// lets the answers arrive before a test reads counts or coins.
    /// </summary>
    private void ReceivePost()
    {
        Rig.Start().Jump(TimeSpan.FromHours(1));
        Friends.RequestFriendlist();
        Rig.Settle();
    }
}
