namespace ORV.Server;

/// <summary>What the castaways do of their own accord: answer requests, ask, and pay for the player's help.</summary>
internal sealed class Neighbours(Player player)
{
    private const string TraderFeature = "trader";
    private const string CoopCoinItem = "item_CONSUMABLE_CoopCoin";
    private const int MostOpenRequests = 2;
    private const long SecondsToFirstVisit = 30 * TimeSpan.SecondsPerMinute;
    private const long SecondsBetweenVisits = 20 * TimeSpan.SecondsPerHour;
    private const long SecondsThatRequestLettersLast = 3 * TimeSpan.SecondsPerDay;

    private PlayerState State => player.State;

    /// <summary>Only for requests whose answer brings the friend list.</summary>
    /// <returns>Whether anything has happened.</returns>
    public bool CatchUp()
    {
        var answered = State.SentRequests.FindAll(request => request.AnswerAt <= player.Now);
        foreach (var request in answered.TakeWhile(_ => player.Companions.HasRoom))
            player.Companions.Befriend(request.Castaway);

        // Before the trader is met, the only other person is the story's companion.
        if (State.NextVisitAt == 0 && State.Features.Contains(TraderFeature))
            State.NextVisitAt = player.Now + SecondsToFirstVisit;
        if (State.NextVisitAt == 0 || State.NextVisitAt > player.Now)
            return answered.Count > 0;

        State.NextVisitAt = player.Now + SecondsBetweenVisits;
        PayForHelp();
        if (State.FriendRequests.Count < MostOpenRequests && player.Companions.GetStrangers() is [var stranger, ..])
            AskToBeFriends(stranger);
        return true;
    }

    public void AskToBeFriends(int id)
    {
        var castaway = player.Companions.Get(id);
        string[] content = player.Account.SocialId is not null && castaway.social_info is { } social
            ? [castaway.name!, social.social_network, social.social_network_id, social.social_network_name]
            : [castaway.name!];
        State.FriendRequests[player.NewId()] = id;
        player.Post(new Message
        {
            type = Message.Type.FRIEND_REQUEST,
            subject = id,
            expiration_date = (player.Now + SecondsThatRequestLettersLast).ToTime(),
        }.With(letter => letter.content, content));
    }

    /// <summary>Friends borrow the player's castaway as the player borrows them, and leave a coin for each time.</summary>
    private void PayForHelp()
    {
        var uses = State.Friends.Keys.Take(Models.CoopReward.MostCoins).Select(id =>
            $"{id},{player.Companions.Get(id).name},"
            + player.Random.Pick([Models.CoopReward.Job, Models.CoopReward.Challenge]))
            .ToList();
        if (uses.Count == 0)
            return;

        player.Post(new Message
        {
            type = Message.Type.COOP_REWARD,
            loot = player.ItemMaker.Make(CoopCoinItem, uses.Count).ToLoot(),
        }.With(letter => letter.content, [string.Join(';', uses)]));
    }
}
