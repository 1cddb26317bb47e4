/*
 * Runs the inbox screen. Showing it subscribes to the inbox model, empties the letters held so far
 * and asks for page 0; a model change then goes through Fill, which refreshes the list and opens
 * the first letter if none is open. Scroll events and a tick each second meet in OnScrolled, which
 * decides whether a further page is due. Opened letters are collected by id and reported as read
 * together when the screen hides. Claiming and deleting share one handler, which also notes that
 * the server's pages have shifted.
 */
using Com.Quillmoor.Core.PooledScrolling;
using static ORV.Models.InboxModel;

namespace ORV.Views;

/// <summary>The player's letters, fetched page by page as the list is scrolled, and beside them the one that is open.</summary>
public sealed class InboxView : BaseView
{
    private const float SecondsBetweenPages = 2;
    private const float NextPagePosition = 0.5f;

    private static readonly InventoryItemSlot.ScreenData RewardLook = new()
    {
        BackgroundType = InventoryItemSlot.ItemBackground.Circle,
        PlayAnimation = false,
        ClickBehavior = InventoryItemSlot.ClickBehavior.OpenTooltip,
    };

    public Text Headline = null!;
    public Button CloseButton = null!;
    public RecyclerScrollview MessageList = null!;
    public GameObject MessageTemplate = null!;
    public GameObject DetailsPage = null!;
    public Text DetailsHeadline = null!;
    public Text DetailsText = null!;
    public Text RewardsHeadline = null!;
    public GameObject RewardsBackground = null!;
    public ObjectPool RewardsContainer = null!;
    public Button DeleteButton = null!;
    public Button ClaimButton = null!;
    public GameObject NoMessages = null!;
    public GameObject Waiting = null!;

    [Inject] private readonly InboxService _inboxService = null!;
    [Inject] private readonly LetterTexts _texts = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;

    /// <summary>
    /// Ids of the letters opened while the screen is up, each once, since Select checks before
    /// adding. FillRow counts them as read before they have been reported.
    /// </summary>
    private readonly List<int> _toMarkAsRead = [];
    private Rows? _rows;
    private InboxMessage? _selected;
    private double _pageAskedAt;
    private bool _hasMorePages;
    /// <summary>
    /// Set by a removal and cleared by each page request. With pages of 20 and 40 letters loaded, a
    /// removal leaves 39, and 39 / 20 asks for page 1 again, where the letter that moved up now is.
    /// </summary>
    private bool _havePagesShifted;

    private ScrollArea Scroll => MessageList.scrollViewRect;

    public override void OnScreenShow()
    {
        var texts = I10n("InboxView");
        texts.Translate(Headline, "Headline");
        texts.Translate(RewardsHeadline, "Reward");
        texts.Translate(ClaimButton, "Claim");
        texts.Translate(DeleteButton, "Delete");
        Subscribe<InboxModel>()
            .BindButton(CloseButton, () => UiService.Hide(ScreenType.Inbox))
            .BindButton(DeleteButton, ClaimOrDelete)
            .BindButton(ClaimButton, ClaimOrDelete)
            .BindModelChangeAction(Fill);
        MessageList.SetAdapter(_rows = new Rows(this));
        // Starting with nothing selected makes Fill open the first letter that arrives.
        Select(null);
        NoMessages.SetActive(false);
        Waiting.SetActive(true);
        Scroll.OnValueChanged.AddListener(OnScrolled);
        Listen(TriggerType.OncePerSecondRealTime, OnSecond);

        // Pages only ever add, and the server's order is the one that counts: new letters first, expired ones gone.
        _inboxService.GetMessages().Clear();
        RequestPage(0);
    }

    public override void OnScreenHide()
    {
        Scroll.OnValueChanged.RemoveListener(OnScrolled);
        // With this down, OnScrolled asks for nothing, whoever still calls it.
        _hasMorePages = false;
        // The spread makes a copy, so the Clear that follows does not empty the list handed to the
        // service.
        _inboxService.MarkAsRead([.. _toMarkAsRead]);
        _toMarkAsRead.Clear();
    }

    private void Fill(InboxModel inbox)
    {
        Waiting.SetActive(false);
        NoMessages.SetActive(inbox.Messages.Count == 0);
        // A page without letters marks the end of the inbox; from then on scrolling asks for no
        // more.
        _hasMorePages = inbox.LastReceivedMessageCount > 0;

        // A page that arrives must not stop the list under the player's finger.
        var (offset, velocity) = (Scroll.Content!.Offset, Scroll.Velocity);
        _rows!.UpdateData([.. inbox.Messages]);
        // The new list may be shorter than the old offset allows. A content height of 900 in a
        // viewport of 600 permits offsets from 0 to 300; a list that fits the viewport permits
        // just 0.
        float longestWay = MathF.Max(0, Scroll.Content.Height - MessageList.viewPort.Height);
        (Scroll.Content.Offset, Scroll.Velocity) = (offset with { Y = Math.Clamp(offset.Y, 0, longestWay) }, velocity);
        // A letter that is open stays open when another page comes in.
        if (_selected is null)
            Select(inbox.Messages.FirstOrDefault());
    }

    private void Select(InboxMessage? message)
    {
        _selected = message;
        DetailsPage.SetActive(message is not null);
        if (message is null)
            return;

        if (!_toMarkAsRead.Contains(message.Id))
            _toMarkAsRead.Add(message.Id);
        // Has the rows filled again, so that FillRow moves the selection and the read mark to this
        // letter.
        MessageList.OnDataSetChanged();

        bool hasItems = message.Items.Count > 0;
        // A friend request gets neither button. Any other letter gets exactly one: claim if it
        // holds items, delete if it holds none.
        bool canBeRemoved = message.Type != InboxMessage.MessageType.FriendRequest;
        DetailsHeadline.Value = _texts.GetHeadline(message);
        DetailsText.Value = _texts.GetText(message);
        RewardsBackground.SetActive(hasItems);
        RewardsContainer.Show<InventoryItemSlot, InventoryItemModel>(message.Items, (slot, item) => slot.Init(item, RewardLook));
        ClaimButton.GameObject.SetActive(canBeRemoved && hasItems);
        DeleteButton.GameObject.SetActive(canBeRemoved && !hasItems);
    }

    private void FillRow(MessageBox row, InboxMessage message)
    {
        // Init must come first: it resets the selected and read looks from the letter alone, and
        // the next two calls put the inbox's own state over them.
        row.Init(message);
        row.SelectMessage(message == _selected);
        row.MarkAsRead(message.IsRead || _toMarkAsRead.Contains(message.Id));
        row.SetClickCallback(clicked => Select(_inboxService.GetMessageWithId(clicked.MessageId)));
    }

    private void ClaimOrDelete()
    {
        if (_selected is not { Id: var id })
            return;

        // The neighbour is looked up by this letter's id, so this comes before the removal. The
        // previous letter is preferred, then the next; with neither, Select gets null and hides
        // the details.
        Select(_inboxService.GetPreviousMessage(id) ?? _inboxService.GetNextMessage(id));
        // A letter that is being removed need not be reported as read on hiding.
        _toMarkAsRead.Remove(id);
        _havePagesShifted = true;
        _inboxService.ClaimAndDeleteMessage(id);
    }

    private void OnSecond(float elapsed)
    {
        foreach (var row in Scroll.Content!.Children)
            row.GetComponent<MessageBox>()?.UpdateDateTime(elapsed);

        // A list that has come to rest at its end sends no more scroll events.
        if (Scroll.Content.Height > MessageList.viewPort.Height)
            OnScrolled(Scroll.NormalizedPosition);
    }

    private void OnScrolled(Vector2 position)
    {
        // Asks once the position falls below 0.5, and at most every two seconds: a request at
        // 100.0 holds back the next until 102.0. The tick in OnSecond tries again after a refusal.
        if (_hasMorePages && position.Y < NextPagePosition && World.Clock.ExactRealTime >= _pageAskedAt + SecondsBetweenPages)
            RequestPage(GetNextPage());
    }

    /// <summary>For each letter that is taken out, the server moves one up into the pages that are here already.</summary>
    private int GetNextPage() => _havePagesShifted
        ? _inboxService.GetMessages().Count / _inboxService.GetMaxCountMessagesPerPage()
        : _inboxService.GetNextPageIndex();

    private void RequestPage(int page)
    {
        _pageAskedAt = World.Clock.ExactRealTime;
        _havePagesShifted = false;
        _inboxService.RequestPage(page);
    }

    private sealed class Rows(InboxView view) : AbstractPrefabBasedViewAdapter<InboxMessage, MessageBox>(
        view.MessageTemplate, null)
    {
        protected override void SetViewData(MessageBox row, InboxMessage message) => view.FillRow(row, message);

        protected override GameObject InstantiateObject(GameObject template, int viewType) =>
            view._instantiationService.InstantiatePrefab(template)!;
    }
}
