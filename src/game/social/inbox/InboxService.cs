/*
 * Works on the letters held in InboxModel and the unread count in IndicatorsModel. Changes are
 * made to these models at once and published for listeners, while a matching request goes out
 * through the same broker; no method waits for an answer. Pages are only requested here, not
 * received. The co-op methods stand apart: they touch no model and turn a letter's texts into
 * entries.
 */
using System.Globalization;
using static ORV.Models.InboxModel;
using static ORV.Services.InventoryService;

namespace ORV.Services;

/// <summary>Reads, claims and throws away the player's letters.</summary>
public class InboxService
{
    public const int MaxCoopCoinReward = CoopReward.MostCoins;
    public const string CoopRewardJobKeyword = CoopReward.Job;
    public const string CoopRewardChallengeKeyword = CoopReward.Challenge;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly InventoryService _inventoryService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly TimeManager _timeManager = null!;

    private InboxModel Inbox => _modelCache.Get<InboxModel>();

    private IndicatorsModel Indicators => _modelCache.Get<IndicatorsModel>();

    public List<InboxMessage> GetMessages() => Inbox.Messages;

    public List<InboxMessage> GetMessagesOfType(InboxMessage.MessageType type) =>
        Inbox.Messages.FindAll(message => message.Type == type);

    /// <summary>
    /// This is the count of unread letters kept in the indicators, not the length of the loaded
    /// list.
    /// </summary>
    public int GetAvailableMessageCount() => Indicators.NewMessageCount;

    public InboxMessage? GetMessageWithId(int id)
    {
        var message = Inbox.Messages.Find(message => message.Id == id);
        // A missing id is logged as an error, so this suits ids that are expected to exist.
        // Callers still have to handle null.
        if (message is null)
            LoggingService.LogError($"Message with id {id} not found");
        return message;
    }

    public InboxMessage? GetPreviousMessage(int id) => GetNeighbour(id, -1);

    public InboxMessage? GetNextMessage(int id) => GetNeighbour(id, 1);

    /// <summary>
    /// RequestPage does not move LastRequestedPage itself, so until the model changes this gives
    /// the same page again.
    /// </summary>
    public int GetNextPageIndex() => Inbox.LastRequestedPage + 1;

    public int GetMaxCountMessagesPerPage() => Inbox.MaxMessagesPerPage;

    public void RequestPage(int page) => _messageBroker.Pub(RequestMapping.inboxList(new() { id = page }));

    /// <summary>Takes effect at once; a letter without items is only thrown away.</summary>
    public void ClaimAndDeleteMessage(int id)
    {
        // Also stops a repeated claim: the first call removes the letter, so a second finds
        // nothing and grants nothing.
        if (GetMessageWithId(id) is not { } message)
            return;

        if (message.Items.Count > 0)
            _inventoryService.GrantLoot(message.Items, _modelCache.Get<InventoryModel>(), LootFeedbackType.ShowLootFeedback);
        _messageBroker.Pub(RequestMapping.inboxClaimAndDelete(new() { id = id }));
        RemoveMessage(message);
        // Runs after GrantLoot, so that the items have been granted before one of them is put on.
        foreach (var item in message.Items)
            _characterService.AutoEquipItem(item);
    }

    public void RemoveMessage(InboxMessage message)
    {
        // The unread count is left alone, even if the letter had not been read.
        Inbox.Messages.Remove(message);
        _messageBroker.Pub(Inbox);
    }

    /// <summary>Only a letter that was unread lowers the count.</summary>
    public void MarkAsRead(List<int> ids)
    {
        if (ids.Count == 0)
            return;

        var request = new Proto.IdentifierList();
        // Every id is sent, including those of letters already read or not loaded; only the local
        // update below is selective.
        request.ids.AddRange(ids);
        _messageBroker.Pub(RequestMapping.inboxMarkAsRead(request));
        // The query is evaluated as the loop goes, so an id given twice counts once: by its second
        // turn the letter is already read. Ids without a letter are logged and skipped.
        foreach (var message in ids.Select(GetMessageWithId).OfType<InboxMessage>().Where(message => !message.IsRead))
        {
            message.IsRead = true;
            Indicators.NewMessageCount = Math.Max(0, Indicators.NewMessageCount - 1);
        }
        _messageBroker.Pub(Indicators);
    }

    public bool IsExpirationDateAvailable(InboxMessage message) => message.DateExpirationDate > DateTime.UnixEpoch;

    /// <summary>
    /// Negative once the date has passed. Zero also stands for a letter without a date, so check
    /// IsExpirationDateAvailable to tell the two apart.
    /// </summary>
    public TimeSpan GetExpirationTime(InboxMessage message) =>
        IsExpirationDateAvailable(message) ? message.DateExpirationDate - _timeManager.GetCurrentServerTime() : TimeSpan.Zero;

    public int GetMaxCoopCoinReward() => MaxCoopCoinReward;

    /// <summary>
    /// Reads who has borrowed the player's castaway, and for what, from texts like "12,Scout,JOB;15,Medic,COC".
    /// </summary>
    public List<CoopRewardEntry> GetCoopEntries(string[] content)
    {
        List<CoopRewardEntry> entries = [];
        foreach (string part in content.SelectMany(text => text.Split(';', StringSplitOptions.RemoveEmptyEntries)))
        {
            // Exactly three non-empty fields and a whole number are required. "12,Scout,JOB"
            // passes; "12,,JOB" shrinks to two fields and "x,Scout,JOB" has no number, so both are
            // dropped silently, without losing the other entries.
            if (part.Split(',', StringSplitOptions.RemoveEmptyEntries) is [var number, var name, var type]
                && int.TryParse(number, CultureInfo.InvariantCulture, out int id))
            {
                // An entry of unknown type is kept with a null type: GetCoopEntries(content)
                // returns it, but neither filtered list does.
                bool isKnown = type.Contains(CoopRewardJobKeyword) || type.Contains(CoopRewardChallengeKeyword);
                entries.Add(new CoopRewardEntry(id, name, isKnown ? type : null));
            }
        }
        return entries;
    }

    public List<CoopRewardEntry> GetCoopRewardJobEntries(string[] content) => GetCoopEntries(content, CoopRewardJobKeyword);

    public List<CoopRewardEntry> GetCoopRewardChallengeEntries(string[] content) =>
        GetCoopEntries(content, CoopRewardChallengeKeyword);

    /// <summary>
    /// A null type makes the comparison null, not true, so such entries fall out.
    /// </summary>
    private List<CoopRewardEntry> GetCoopEntries(string[] content, string keyword) =>
        GetCoopEntries(content).FindAll(entry => entry.Type?.Contains(keyword) is true);

    /// <summary>
    /// Null for an unknown id, without logging, and past either end: the first letter with step -1
    /// asks for index -1 and gets null.
    /// </summary>
    private InboxMessage? GetNeighbour(int id, int step) =>
        Inbox.Messages.FindIndex(message => message.Id == id) is >= 0 and int index
            ? Inbox.Messages.ElementAtOrDefault(index + step)
            : null;

    /// <summary>One time that a friend has had the player's help.</summary>
    public sealed record CoopRewardEntry(int Id, string Name, string? Type);
}
