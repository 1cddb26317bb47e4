namespace ORV.Views;

/// <summary>Darkens the screen around what a tutorial points at, and can keep the player from tapping anything else.</summary>
[Order(AfterTheButtons)]
public sealed class TutorialScreenMaskView : TutorialPointerView
{
    /// <summary>Between a widget and the ring around it, in canvas units, so that it cuts through no word.</summary>
    private const float RingMargin = 28;

    /// <summary>How many times as large the ring is for a moment after a press that landed elsewhere.</summary>
    private const float Leap = 2;

    private const float SecondsToLand = 0.4f;

    /// <summary>In canvas units. A whole window says more than what the lesson is about.</summary>
    private const float WidestLitPopup = 1500;

    public CutoutScreenMaskView MaskView = null!;
    public GameObject RingClickHint = null!;
    public MaskedGraphicRaycaster MaskedGraphicRaycaster = null!;

    public void EnableScreenRestriction(Transform target)
    {
        if (WithItsThing(target) is RectTransform area)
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
            EnableScreenRestriction(Data.FollowTarget);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        RingClickHint.SetActive(ShowsRing);
        LeapAtStrayPress();
        var widget = VisibleWidget;
        if (widget.Exists())
            ((RectTransform)RingClickHint.Transform).Size = new Vector2(FindRingSize(widget));
        if (!widget.Exists() || Data.HideScreenMask)
            MaskView.Hide();
        else if (!MaskView.GameObject.ActiveSelf)
            MaskView.ShowCutoutAnimation(FindLitArea(widget));

        if (!Data.IsRestrictingInteraction || Data.PositionInWorld)
            return;

        // While the target is gone, the player must be able to do whatever brings it back.
        if (widget.Exists())
            EnableScreenRestriction(widget);
        else
            ClearScreenRestriction();
    }

    /// <summary>Whoever presses what a lesson holds back looks for a fault there, and not for the ring.</summary>
    private void LeapAtStrayPress()
    {
        bool isStray = World.Input is { TouchCount: > 0 } input
            && input.GetTouch(0) is { Phase: TouchPhase.Began } touch
            && !MaskedGraphicRaycaster.IsClickable(touch.Position);
        float scale = isStray
            ? Leap
            : Maths.MoveTowards(ArrowTransform.LocalScale.X, 1, (Leap - 1) * World.Clock.RealDeltaTime / SecondsToLand);
        ArrowTransform.LocalScale = new Vector3(scale);
    }

    /// <summary>
    /// An action of a battle bears its price and its name at the edge, so there the ring only takes in the icon.
    /// </summary>
    private static float FindRingSize(RectTransform widget) => widget.GetComponent<CombatActionSlot>() is { } action
        ? action.ActiveImage.RectTransform.Width
        : MathF.Max(widget.Width, widget.Height) + 2 * RingMargin;

    /// <summary>A place in the world is part of its button's face.</summary>
    private static Transform WithItsThing(Transform widget) => widget.GetComponent<UiSubviewActionbutton>()?.Scene ?? widget;

    /// <summary>What explains a choice is lit with it: the popup around a button, say.</summary>
    private RectTransform FindLitArea(RectTransform widget)
    {
        var popup = widget.Parent?.GetComponentInParent<OpenMotion>()?.RectTransform;
        return popup.Exists() && popup.Width < WidestLitPopup
            ? popup
            : (RectTransform)WithItsThing(widget);
    }

    /// <summary>Areas that a script has added itself stay, unless this showing restricts too.</summary>
    private void Clear()
    {
        if (Data.IsRestrictingInteraction)
            ClearScreenRestriction();
        MaskView.Hide();
    }
}
