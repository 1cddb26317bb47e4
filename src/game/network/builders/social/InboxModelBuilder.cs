/*
 * Compares the ids of a received page with those in the inbox, converts just the messages that are
 * new and appends them behind the held ones.
 */
using ORV.Tools;

namespace ORV.Builder;

/// <summary>Adds a page of messages to the inbox; a message that is already there is not refreshed.</summary>
public sealed class InboxModelBuilder : BaseModelBuilder<InboxModel>
{
    protected override void RegisterConverters() => RegisterConverter<Proto.Inbox>(CreateOrUpdateInbox);

    private InboxModel CreateOrUpdateInbox(Proto.Inbox wire)
    {
        var inbox = GetOrInit<InboxModel>();
        var held = inbox.Messages.Select(message => message.Id);
        // ExceptBy also removes repeated ids within the page: with 1 and 2 held, a page of 2, 3, 3
        // adds one message, yet LastReceivedMessageCount becomes 3. ToList runs the query while
        // Messages is still unchanged.
        var added = wire.messages.ExceptBy(held, message => message.id).Select(ConvertMessage).ToList();

        inbox.LastRequestedPage = wire.page;
        inbox.LastReceivedMessageCount = wire.messages.Count;
        inbox.Messages.AddRange(added);
        return inbox;
    }

    private InboxModel.InboxMessage ConvertMessage(Proto.Message wire) => new()
    {
        Id = wire.id,
        Type = wire.type.ToModel(),
        DateCreated = TimeUtils.FromUnixTimeOrDefault(wire.created),
        DateExpirationDate = TimeUtils.FromUnixTimeOrDefault(wire.expiration_date),
        Content = [.. wire.content],
        Items = Records.ConvertLootToInventoryItemList(wire.loot),
        TavrinId = wire.subject,
        IsRead = wire.is_read,
    };
}
