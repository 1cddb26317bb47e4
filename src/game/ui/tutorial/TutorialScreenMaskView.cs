namespace ORV.Views;

/// <summary>Darkens the screen around what a tutorial points at, and can keep the player from tapping anything else.</summary>
[Order(AfterTheButtons)]
public sealed class TutorialScreenMaskView : TutorialPointerView
{
    public CutoutScreenMaskView MaskView = null!;
    public GameObject RingClickHint = null!;
    public MaskedGraphicRaycaster MaskedGraphicRaycaster = null!;

    public void EnableScreenRestriction(Transform target)
    {
        if (target is RectTransform area)
        {
            MaskedGraphicRaycaster.AddClickableScreenArea(area);
            return;
        }

        LoggingService.LogError(
            $"Cannot restrict screen, ScreenRestrictionInteraction target {target.Name} is missing a rect transform!");
    }

    public void ClearScreenRestriction() => MaskedGraphicRaycaster.ClearClickRestrictions();

    public override void OnScreenHide() => Clear();

    protected override void OnScreenShow(TutorialClickHintView.ScreenData? viewData)
    {
        base.OnScreenShow(viewData);
        Clear();
        RingClickHint.SetActive(ShowsRing);
        if (!Data.IsRestrictingInteraction)
            return;

        if (Data.PositionInWorld || !Data.FollowTarget.Exists())
            LoggingService.LogError("Cannot restrict screen, followTarget needs to be UIElement!");
        else
            EnableScreenRestriction(Data.FollowTarget.GetComponent<UiSubviewActionbutton>()?.Scene ?? Data.FollowTarget);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        RingClickHint.SetActive(ShowsRing);
        var widget = VisibleWidget?.GetComponent<UiSubviewActionbutton>()?.Scene ?? VisibleWidget;
        if (!widget.Exists() || Data.HideScreenMask)
            MaskView.Hide();
        else if (!MaskView.GameObject.ActiveSelf)
            MaskView.ShowCutoutAnimation(widget);

        if (!Data.IsRestrictingInteraction || Data.PositionInWorld)
            return;

        // While the target is gone, the player must be able to do whatever brings it back.
        if (widget.Exists())
            EnableScreenRestriction(widget);
        else
            ClearScreenRestriction();
    }

    /// <summary>Areas that a script has added itself stay, unless this showing restricts too.</summary>
    private void Clear()
    {
        if (Data.IsRestrictingInteraction)
            ClearScreenRestriction();
        MaskView.Hide();
    }
}
