/*
 * Draws one errand and passes a tap on its button to the model's action. UpdateView can be called
 * again with another errand, so it sets each overlay, text and list anew and keeps the model for
 * the next tap. The state alone decides what is visible and whether the button reacts.
 */
namespace ORV.Views;

/// <summary>One errand: who asks, for what, and what they pay.</summary>
public sealed class FriendErrandEntry : Component
{
    public GameObject CompletedOverlay = null!;
    public GameObject LockedOverlay = null!;
    public Text UnlockConditionText = null!;
    public GameObject SpecialOverlay = null!;
    public GameObject SpecialBadge = null!;

    /// <summary>All that a locked errand keeps to itself.</summary>
    public GameObject Details = null!;
    public Image ProfileImage = null!;
    public Text ProfileText = null!;
    public ObjectPool DemandContainer = null!;
    public ObjectPool RewardContainer = null!;
    public Button ActionButton = null!;

    [Inject] private readonly LocalizationService _localizationService = null!;

    private FriendErrandEntryModel? _model;

    public void UpdateView(FriendErrandEntryModel model)
    {
        _model = model;
        bool isLocked = model.State == FriendErrandEntryState.Locked;
        LockedOverlay.SetActive(isLocked);
        Details.SetActive(!isLocked);
        UnlockConditionText.Value =
            _localizationService.GetFormattedString("FriendErrands.FriendsRequired", model.RequiredFriendsForUnlock);
        CompletedOverlay.SetActive(model.State == FriendErrandEntryState.Completed);
        SpecialOverlay.SetActive(model.IsSpecialErrand);
        SpecialBadge.SetActive(model.IsSpecialErrand);
        ProfileImage.Sprite = model.ProfileSprite;
        ProfileText.Value = model.ProfileName;
        // Both lists go through the same Fill, since both kinds of row implement
        // IFriendErrandEntryComponent.
        DemandContainer.Show<FriendErrandEntryDemand, IFriendErrandViewModel>(model.DemandList, Fill);
        RewardContainer.Show<FriendErrandEntryReward, IFriendErrandViewModel>(model.RewardList, Fill);
        // An active errand shows its button greyed out, a finishable one lets it be pressed, and
        // locked or completed ones hide it.
        ActionButton.GameObject.SetActive(model.State is FriendErrandEntryState.Active or FriendErrandEntryState.Finishable);
        ActionButton.Interactable = model.State == FriendErrandEntryState.Finishable;
    }

    /// <summary>
    /// Does nothing before the first UpdateView or when the model has no action.
    /// </summary>
    public void OnActionButtonClicked() => _model?.ButtonAction?.Invoke(_model.SlotId);

    /// <summary>
    /// Registered here and not in UpdateView, where each refill of the row would add another
    /// listener and one tap would deliver several times.
    /// </summary>
    protected override void Created() => ActionButton.OnClick.AddListener(OnActionButtonClicked);

    private static void Fill(IFriendErrandEntryComponent row, IFriendErrandViewModel model) => row.UpdateView(model);
}
