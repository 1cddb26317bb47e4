/*
 * Shows one letter as a row in the list. Init comes first whenever the row gets a letter, because
 * it resets the read and selected looks that the inbox then sets for itself. The button is hooked
 * up once, on creation, and looks up the callback at each click, so a row that is used again just
 * needs a new callback.
 */
namespace ORV.Views;

/// <summary>One letter in the inbox's list.</summary>
public sealed class MessageBox : Component
{
    private const int PreviewLength = 38;

    public Button Button = null!;
    public Image Avatar = null!;

    /// <summary>In the order of the kinds of letters.</summary>
    public List<Sprite> KindIcons = [];
    public GameObject NewIcon = null!;
    public GameObject ReadIcon = null!;
    public GameObject SelectedState = null!;
    public GameObject UnselectedState = null!;
    public Text DateText = null!;
    public Text HeadlineText = null!;
    public Text MessageText = null!;

    [Inject] private readonly LetterTexts _texts = null!;
    [Inject] private readonly FacebookService _facebookService = null!;

    private InboxModel.InboxMessage? _message;
    private Action<MessageBox>? _clicked;

    /// <summary>
    /// 0 until Init has given the row a letter.
    /// </summary>
    public int MessageId => _message?.Id ?? 0;

    public void Init(InboxModel.InboxMessage message)
    {
        _message = message;
        HeadlineText.Value = _texts.GetHeadline(message);
        string firstLine = _texts.GetText(message).Split('\n')[0];
        // A line of 38 characters is shown whole. One of 39 is cut to 38, loses spaces at the cut
        // and gets the ellipsis.
        MessageText.Value = firstLine.Length > PreviewLength ? firstLine[..PreviewLength].TrimEnd() + "…" : firstLine;
        // Without a saved picture the type's number picks the icon, so KindIcons needs an entry
        // for each type that can occur.
        if (!_facebookService.SetImage(Avatar, message.GetSocialId()))
            Avatar.Sprite = KindIcons[(int)message.Type];
        UpdateDateTime(0);
        MarkAsRead(message.IsRead);
        SelectMessage(false);
    }

    public void SelectMessage(bool isSelected)
    {
        SelectedState.SetActive(isSelected);
        UnselectedState.SetActive(!isSelected);
    }

    /// <summary>Only the look: the letter itself counts as read once the inbox has reported it.</summary>
    public void MarkAsRead(bool isRead)
    {
        NewIcon.SetActive(!isRead);
        ReadIcon.SetActive(isRead);
    }

    /// <summary>
    /// Works the text out anew from the letter, not from the seconds passed, which is why Init can
    /// pass 0.
    /// </summary>
    public void UpdateDateTime(float elapsedSeconds)
    {
        if (_message is not null)
            DateText.Value = _texts.GetDate(_message);
    }

    public void SetClickCallback(Action<MessageBox> callback) => _clicked = callback;

    protected override void Created() => Button.OnClick.AddListener(() => _clicked?.Invoke(this));
}
