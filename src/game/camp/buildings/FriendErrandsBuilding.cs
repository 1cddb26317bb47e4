/*
 * Offers the errands HUD through the inherited enter message only while errands are enabled and
 * unlocked; otherwise entering shows a tooltip at the friend's head, and the building may be
 * switched off altogether at injection.
 */
namespace ORV.CampBuildings;

/// <summary>The notice board with a friend beside it, who only says "later" until errands are unlocked.</summary>
public sealed class FriendErrandsBuilding : PopupCampBuilding
{
    /// <summary>Where the friend's words appear.</summary>
    public GameObject TempHead = null!;

    [Inject] private readonly FriendErrandsService _friendErrandsService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    protected override string HeadlineLocaKey => "FriendErrands.Headline";

    protected override ScreenType OpenScreenType => ScreenType.FriendErrands;

    [Inject]
    public void AfterInject()
    {
        if (!_friendErrandsService.ShouldShowBuilding())
            GameObject.SetActive(false);
    }

    protected override void OnPlayerEnterBuilding()
    {
        if (_friendErrandsService.IsEnabledAndUnlocked())
        {
            base.OnPlayerEnterBuilding();
            return;
        }

        // Publishes no enter message, so CampBuildingView stacks nothing. The inherited exit
        // message still goes out, finds no entry to remove and just refreshes or hides the HUD.
        _uiService.Show(ScreenType.Tooltip, new TooltipView.TooltipViewData
        {
            Description = _localizationService.GetTranslation("FriendErrands.CampTooltip"),
            Target = TempHead.Transform,
            FollowTargetHeightOffset = Vector3.Zero,
        });
    }
}
