/*
 * Names the widgets of the inbox, the friends list and co-op challenges, and adds verbs that reach
 * such screens by taps from the island map. Each verb ends by settling the rig or waiting for the
 * stage, and returns the rig for chaining.
 */
using static ORV.Tests.Element;

namespace ORV.Tests;

/// <summary>The screens about other players.</summary>
public static class AmongFriends
{
    public static readonly Element SocialBar = Widget("IslandMapHud", "social_btn");
    public static readonly Element OpenList = Widget("IslandMapHud", "friends_btn");
    public static readonly Element OpenInbox = Widget("IslandMapHud", "inbox_btn");
    public static readonly Element CloseList = Widget("Friendslist", "close_btn");

    /// <summary>
    /// Unity adds "(Clone)" to the name of an object instantiated from a prefab, so this path
    /// matches letters made at run time.
    /// </summary>
    public static readonly Element Letter = Widget("Inbox", "letters", "letter(Clone)");
    public static readonly Element ClaimLetter = Widget("Inbox", "claim_btn");
    public static readonly Element CloseInbox = Widget("Inbox", "close_btn");

    public static readonly Element HelpUp = Widget("CoopPickUp", "pickup_btn");
    public static readonly Element Partner = Widget("CoopChallengeInfoPopup", "available", "name");
    public static readonly Element StartChallenge = Widget("CoopChallengeInfoPopup", "button_start");
    public static readonly Element LeaveChallenge = Widget("CoopStageResult", "back_to_map_btn");
}

/// <summary>The ways from the island map to the screens about other players.</summary>
public static class FriendVerbs
{
    public static Rig OpensFromSocialBar(this Rig rig, Element button)
    {
        var hud = rig.Get<UiService>().GetLoadedUiLayout(ScreenType.IslandMapHud)!.RequireComponent<IslandMapHudView>();
        // A bar that is already expanded gets no tap; a folded one is tapped before the button.
        if (!hud.SocialBar.IsExpanded)
            rig.Taps(AmongFriends.SocialBar);
        rig.Taps(button);
        return rig.Settle();
    }

    /// <summary>With the friend whom the popup offers first.</summary>
    public static Rig EntersChallenge(this Rig rig, int stageId)
    {
        rig.Player.PicksStage(stageId);
        // Tapped without a check, whereas EntersStage skips its start button if the stage's popup
        // is hidden.
        rig.Taps(AmongFriends.StartChallenge);
        return rig.WaitsForStage();
    }
}
