namespace ORV.Views;

/// <summary>Another player in a row: name, level, and the blow that they bring. Rank and actions are not built yet.</summary>
public class FriendSubView : Component
{
    public Text NameText = null!;
    public Text LevelText = null!;
    public GameObject CombatActionBox = null!;
    public Image CombatActionIcon = null!;

    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;

    public void Init(FriendListModel.Friend friend, int rank, bool isPlayer)
    {
        NameText.Value = friend.TavrinName;
        LevelText.Value = friend.Level > 0 ? friend.Level.ToString() : "";
        CombatActionBox.SetActive(friend.CombatAction is not null);
        if (friend.CombatAction is { } action)
            CombatActionIcon.Sprite = _resourceLinkingService.Get<CombatActionResourceLink>(action.Type)?.ActiveIcon;
    }
}
