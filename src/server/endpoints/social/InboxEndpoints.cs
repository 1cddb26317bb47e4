/*
 * Lists the messages in State.Inbox page by page, marks them as read, and hands out their items.
 * Claiming a message also deletes it, so its items can be had only once.
 */
namespace ORV.Server;

/// <summary>The player's messages and the items that come with them.</summary>
internal static class InboxEndpoints
{
    private const int PageSize = 50;

    public static void Map(Routes routes)
    {
        routes.Serve<Identifier>("/inbox/list", List);
        routes.Book<IdentifierList>("/inbox/markAsRead", MarkAsRead);
        routes.Book<Identifier>("/inbox/claimAndDelete", Claim);
    }

    /// <summary>
    /// Pages count from 0: page 1 holds the 51st to the 100th message. A page past the end comes
    /// back empty instead of failing.
    /// </summary>
    private static GodMessage List(Player player, Identifier page) => new()
    {
        message_inbox = new Inbox { page = page.id }
            .With(inbox => inbox.messages, player.State.Inbox.Chunk(PageSize).ElementAtOrDefault(page.id) ?? []),
    };

    private static void MarkAsRead(Player player, IdentifierList read)
    {
        foreach (var message in player.State.Inbox.Where(message => read.ids.Contains(message.id)))
            message.is_read = true;
    }

    /// <summary>The client has taken the items out of its copy of the message already.</summary>
    private static void Claim(Player player, Identifier request)
    {
        var message = player.State.Inbox.Require(message => message.id == request.id, ErrorCodes.MessageGone);
        player.State.Inbox.Remove(message);
        // A message without items is simply deleted. The items are granted without counting as
        // collected.
        player.Belongings.Grant(message.loot?.items ?? [], countsAsCollected: false);
        // Announced after the removal, so that the indicators no longer reckon with this message.
        player.AnnounceIndicators();
    }
}
