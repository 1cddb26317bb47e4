/*
 * Fills the part of a player's card that derived classes share. ShowPerson is the way in: it
 * writes the name and level, has FriendListService put a face in the avatar, and leaves the combat
 * action and last login to the two private methods. Optional parts are switched on or off at each
 * call, so a card can be filled again for another friend.
 */
using ORV.Helpers;
using ORV.Tools;
using static ORV.Models.FriendListModel;

namespace ORV.Views;

/// <summary>Another player at a glance: face, name, level, when they were last about, and the blow that they bring.</summary>
public abstract class FriendCard : Component
{
    private const string SocialNameFormat = " ({0})";

    public Image Avatar = null!;
    public Text NameText = null!;
    public Text LevelText = null!;
    public Text LastLoginText = null!;
    public GameObject CombatActionBox = null!;
    public Image CombatActionIcon = null!;
    public Button CombatActionButton = null!;
    public GameObject Highlight = null!;
    public Button ConfirmButton = null!;
    public Text ConfirmButtonText = null!;

    [Inject] protected readonly FriendListService FriendListService = null!;
    [Inject] protected readonly LocalizationService LocalizationService = null!;
    [Inject] protected readonly TooltipHelper TooltipHelper = null!;

    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;

    protected void ShowPerson(Friend friend)
    {
        var social = friend.SocialInfo;
        // The social name is added only where it differs: "Ann" connected as "Bob" reads "Ann
        // (Bob)", while "Ann" connected as "Ann" stays "Ann".
        bool hasOtherName = social.IsConnected() && social.SocialName != friend.TavrinName;
        NameText.Value = friend.TavrinName + (hasOtherName ? string.Format(SocialNameFormat, social.SocialName) : "");
        LevelText.Value = friend.Level > 0 ? $"{friend.Level}" : "";
        LevelText.Transform.Parent!.GameObject.SetActive(friend.Level > 0);
        FriendListService.ShowFace(Avatar, friend);
        ShowCombatAction(friend.CombatAction);
        ShowLastLogin(friend.LastLogin);
    }

    private void ShowCombatAction(BalancingModel.CombatActionDefinition? action)
    {
        CombatActionBox.SetActive(action is not null);
        if (action is null)
            return;

        CombatActionIcon.Sprite = _resourceLinkingService.Get<CombatActionResourceLink>(action.Type)?.ActiveIcon;
        // Set, not added, so that a card filled for a second friend does not keep the first one's
        // tooltip.
        CombatActionButton.OnClick.SetListener(() =>
            TooltipHelper.ShowCombatActionTooltip(CombatActionIcon.ScreenCenter, action));
    }

    /// <summary>Nothing is said of those whose last visit is not known.</summary>
    private void ShowLastLogin(DateTime lastLogin)
    {
        // The cast drops the fraction: 59 minutes give 0 and read as recent, 90 minutes give 1. A
        // login later than the current time also reads as recent.
        int hours = (int)(TimeUtils.GetDateTimeNow() - lastLogin).TotalHours;
        LastLoginText.GameObject.SetActive(lastLogin > DateTime.UnixEpoch);
        LastLoginText.Value = hours < 1
            ? LocalizationService.GetTranslation("Friends.LastLogin_Recently")
            : LocalizationService.GetCountedStringFormatted("Friends.LastLogin_HoursAgo", hours);
    }
}
