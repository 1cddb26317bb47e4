/*
 * Shows one player in the friend list and offers the actions that suit the tab. Init must run
 * first: it wipes what the row's last use left behind and shows the person. One of the As methods
 * may then offer buttons, and the owner sets its callbacks last. A press reports the start, locks
 * both buttons, triggers the leaving animation and runs the action; when that animation's state
 * ends, the owner is told that the row can go.
 */
using ORV.Combat;
using static ORV.Models.FriendListModel;

namespace ORV.Views;

/// <summary>A row of the friend list: a player, their rank, and what can be done about them.</summary>
public sealed class FriendSubView : FriendCard
{
    public const int NoRank = -1;

    /// <summary>In the colour of its outline: a white dash in one looked like an empty box.</summary>
    private const string NoRankText = "<color=#12323D>-</color>";

    private const string DeleteTrigger = "delete";
    private const string AcceptTrigger = "accept";
    private const string RestingState = "Resting";

    /// <summary>
    /// The ends of other states, such as resting, must not be reported, or the owner would release
    /// a row that is staying.
    /// </summary>
    private static readonly int[] LeavingStates = [Animator.IdOf("DeleteFriend"), Animator.IdOf("AcceptFriend")];

    /// <summary>The player looks here as everywhere else.</summary>
    public GameObject OwnFace = null!;
    public Image RankBox = null!;
    public Text RankText = null!;
    public GameObject PointsBox = null!;
    public Text PointsText = null!;
    public Button PointsButton = null!;

    /// <summary>From the first place down.</summary>
    public List<Sprite> PlacementDecoration = [];
    public Button AbortButton = null!;
    [Animates(DeleteTrigger, AcceptTrigger)] public Animator Animator = null!;
    public AnimationClipCallbackHelper AnimationClipCallbackHelper = null!;

    private Action<FriendSubView>? _started;
    private Action<FriendSubView>? _ended;
    private bool _isPlayer;

    public FriendSubView Init(Friend friend, int rank, bool yourself)
    {
        SetAnimationCallbacks(null, null);
        // A reused row may have stopped midway through leaving, so it is put back to its resting
        // state.
        if (Animator.IsInitialised)
            Animator.Play(RestingState);
        foreach (var button in (Button[])[ConfirmButton, AbortButton])
        {
            // Offer adds listeners without removing any, so a leftover one would act on the friend
            // shown before.
            button.OnClick.SetListener(null);
            button.Interactable = true;
            button.GameObject.SetActive(false);
        }

        ShowRank(rank, friend.RankingPoints);
        ShowPerson(friend);
        // Stored before any As method runs, because Offer reads it to keep the player's own
        // buttons hidden.
        Highlight.SetActive(_isPlayer = yourself);
        OwnFace.SetActive(yourself);
        Avatar.IsEnabled = !yourself;
        AnimationClipCallbackHelper.AnimationStateEndedCallback = OnAnimationStateEnded;
        return this;
    }

    public void AsNormalFriend(Friend friend) => Offer(AbortButton, DeleteTrigger, () => FriendListService.Remove(friend));

    public void AsReceivedRequest(FriendRequest request, bool interactable)
    {
        OfferToConfirm("Friends.Accept", interactable, () => FriendListService.AcceptRequest(request));
        Offer(AbortButton, DeleteTrigger, () => FriendListService.DeclineRequest(request));
    }

    public void AsSentRequest(FriendRequest request) =>
        Offer(AbortButton, DeleteTrigger, () => FriendListService.RevokeRequest(request));

    public void AsFacebookFriendRequest(Friend friend, bool interactable)
    {
        // Init has already shown the friend's points; a negative value hides their box again.
        ShowRank(NoRank, points: -1);
        OfferToConfirm("Friends.Invite", interactable, () =>
            FriendListService.SendRequest(friend.FacebookId!, friend.TavrinName));
    }

    /// <summary>One runs when an action of the row starts, the other when the row has left.</summary>
    public void SetAnimationCallbacks(Action<FriendSubView>? started, Action<FriendSubView>? ended) =>
        (_started, _ended) = (started, ended);

    private void ShowRank(int rank, int points)
    {
        RankText.Value = rank == NoRank ? NoRankText : $"{rank}";
        // Rank 1 takes the first sprite. NoRank asks for index -2, and a rank beyond the list also
        // finds nothing; both give null, which switches the box off on the next line.
        RankBox.Sprite = PlacementDecoration.ElementAtOrDefault(rank - 1);
        RankBox.IsEnabled = RankBox.Sprite.Exists();
        PointsText.Value = $"{points}";
        PointsBox.SetActive(points >= 0);
        TooltipHelper.SetTooltip(PointsButton, "Friends.RankingTooltip");
    }

    private void OfferToConfirm(string textKey, bool interactable, Action action)
    {
        ConfirmButtonText.Value = LocalizationService.GetTranslation(textKey);
        // When false, the button is still shown but cannot be pressed.
        ConfirmButton.Interactable = interactable;
        Offer(ConfirmButton, AcceptTrigger, action);
    }

    private void Offer(Button button, string trigger, Action action)
    {
        button.GameObject.SetActive(!_isPlayer);
        button.OnClick.AddListener(() =>
        {
            // Comes before the action, which may itself publish a changed friend list, as Remove
            // does. The owner must have counted this row by then, or it could reload in the middle
            // of the animation.
            _started?.Invoke(this);
            // Both are locked, so that a row on its way out cannot send a second or contradictory
            // answer.
            ConfirmButton.Interactable = AbortButton.Interactable = false;
            Animator.SetTrigger(trigger);
            action();
        });
    }

    private void OnAnimationStateEnded(int state)
    {
        if (LeavingStates.Contains(state))
            _ended?.Invoke(this);
    }
}
