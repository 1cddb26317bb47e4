/*
 * Shows bought gems arriving without touching the balance itself. OnScreenShow writes the old
 * amount and the gain; an event of the animation then starts the routine that counts up, waits,
 * hides the popup and runs the callback.
 */
using ORV.Helpers;

namespace ORV.Views;

/// <summary>Lets bought gems fly to a counter, counts them in, and closes by itself.</summary>
public sealed class PremiumPurchaseComplete : BaseDataView<PremiumPurchaseComplete.PremiumPurchaseCompleteData>
{
    private const float CountSeconds = 0.5f;
    private const float HoldSeconds = 1.25f;

    public Text PremiumAmountText = null!;
    public Text GainText = null!;
    public Animator AnimController = null!;

    [Inject] private readonly AudioService _audioService = null!;

    public override void OnScreenActive()
    {
        AnimController.IsEnabled = true;
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.Premium_buy);
    }

    /// <summary>An event of the animation.</summary>
    public void OnFirstDiamondTouchedHud()
    {
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.Premium_receive);
        StartRoutine(AnimatePremiumMovingToHud(ViewData!));
    }

    protected override void OnScreenShow(PremiumPurchaseCompleteData? viewData)
    {
        PremiumAmountText.Value = $"{viewData!.PremiumBeforePurchase}";
        GainText.Value = $"+{viewData.PremiumAfterPurchase - viewData.PremiumBeforePurchase}";
    }

    private IEnumerator<Wait> AnimatePremiumMovingToHud(PremiumPurchaseCompleteData data)
    {
        var (before, after, finished) = data;
        // From 100 to 150 the counter reads 125 after 0.25 of the 0.5 seconds. Without a gain the
        // loop is skipped.
        for (float time = World.Clock.DeltaTime; time < CountSeconds && before < after; time += World.Clock.DeltaTime)
        {
            PremiumAmountText.Value = $"{(int)float.Lerp(before, after, time / CountSeconds)}";
            yield return Wait.NextFrame;
        }

        // The loop stops before the fraction reaches 1, so the exact end amount is written here.
        PremiumAmountText.Value = $"{after}";
        yield return Wait.Seconds(HoldSeconds);
        UiService.Hide(ScreenType.PremiumPurchaseComplete);
        // Follows Hide, so that whatever the callback opens does not meet this popup still on the
        // screen.
        finished?.Invoke();
    }

    /// <summary>The gems before and after, and what follows when the popup has closed.</summary>
    public sealed record PremiumPurchaseCompleteData(
        int PremiumBeforePurchase, int PremiumAfterPurchase, Action? AnimFinishedCallback);
}
