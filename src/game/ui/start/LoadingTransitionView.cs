using ORV.Combat;

namespace ORV.Views;

/// <summary>The fade between two game states. Shown without data it covers the screen at once; with data it fades in.</summary>
public sealed class LoadingTransitionView : BaseDataView<LoadingTransitionView.ScreenData>
{
    private const string FadeInTrigger = "FadeIn";
    private const string FadeOutTrigger = "FadeOut";

    [Animates(FadeInTrigger, FadeOutTrigger)]
    public Animator Animator = null!;
    public AnimationClipCallbackHelper CallbackHelper = null!;
    public CanvasGroup FullScreenOverlay = null!;
    public Image Cover = null!;

    private Color _ownColor;

    /// <summary>Called at the end of each fade, until another takes its place.</summary>
    public Action? TransitionDoneCallback { get; set; }

    /// <summary>From the moment in which the screen can be clicked through it.</summary>
    public bool IsLifting => !FullScreenOverlay.TakesRays;

    public override void OnScreenPrepare()
    {
        _ownColor = Cover.Color;
        CallbackHelper.AnimationStateEndedCallback = _ => TransitionDoneCallback?.Invoke();
    }

    public override void OnScreenActive()
    {
        if (ViewData is not null)
            FadeIn();
    }

    public void FadeIn()
    {
        FullScreenOverlay.TakesRays = true;
        Animator.SetTrigger(FadeInTrigger);
    }

    public void FadeOut(Action? callback)
    {
        FullScreenOverlay.TakesRays = false;
        TransitionDoneCallback = callback;
        Animator.SetTrigger(FadeOutTrigger);
    }

    protected override void OnScreenShow(ScreenData? viewData)
    {
        FullScreenOverlay.Alpha = viewData is null ? 1 : 0;
        Cover.Color = UiService.Curtain ?? _ownColor;
        if (viewData is not null)
            TransitionDoneCallback = viewData.FadeInCallback;
    }

    /// <summary>What happens once the screen is covered.</summary>
    public sealed record ScreenData(Action? FadeInCallback);
}
