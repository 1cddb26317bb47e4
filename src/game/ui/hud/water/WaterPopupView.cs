/*
 * Sells water for premium currency and shows how long the next unit takes. Showing the screen
 * binds the buttons and subscribes SetTimerAndSlider to character changes, which sets label, price
 * and slider range and picks one of two groups: countdown or limit reached. Between those changes
 * Update refreshes only the countdown, and only while its group is active.
 */
using ORV.Extensions;

namespace ORV.Views;

/// <summary>Tells when the next water comes and sells a refill.</summary>
public sealed class WaterPopupView : BaseView
{
    public Button CloseButton = null!;
    public Button CancelButton = null!;
    public Button PremiumButton = null!;
    public Text RefillText = null!;
    public Text PremiumCostText = null!;
    public FractionLabel WaterLabel = null!;
    public Text TimerText = null!;
    public Slider WaterSlider = null!;
    public GameObject CountdownGroup = null!;
    public GameObject LimitReachedGroup = null!;

    /// <summary>Stands over the dim, so that the player sees whether the gems are enough.</summary>
    public CurrencyHudView GemCounter = null!;

    public Color UnaffordableColor = Color.Parse("#E0312B");

    [Inject] private readonly CurrencyService _currencyService = null!;

    private int? _remainingTime;

    public override void OnScreenShow()
    {
        Subscribe<UiService>()
            .BindButton(CloseButton, HidePopup)
            .BindButton(CancelButton, HidePopup)
            .BindButton(PremiumButton, OnPremiumButtonClicked)
            .Finish();
        Subscribe<CharacterModel>().BindModelChangeAction(SetTimerAndSlider).Finish();
        int refill = ModelCache.Get<BalancingModel>().PremiumWaterRefill;
        RefillText.Value = LocalizationService.GetFormattedString("WaterPopup.Refill", refill);
        GemCounter.ShowView();
    }

    public override void OnScreenHide() => GemCounter.HideView();

    protected override void Update()
    {
        if (CountdownGroup.ActiveSelf)
            UpdateCountdown();
    }

    private void SetTimerAndSlider(CharacterModel character)
    {
        int limit = _currencyService.GetWaterLimit();
        bool isRefilling = character.Water < limit;
        WaterLabel.Show(character.Water, limit);
        int price = _currencyService.GetNextWaterRefillCost();
        PremiumCostText.Value = $"{price}";
        // Having exactly the price is enough: 50 gems at a price of 50 stay white, 49 turn the
        // text to the warning colour.
        PremiumCostText.Color = character.Premium < price ? UnaffordableColor : Color.White;
        CountdownGroup.SetActive(isRefilling);
        LimitReachedGroup.SetActive(!isRefilling);
        WaterSlider.MaxValue = ModelCache.Get<BalancingModel>().WaterRechargeInterval;

        // Null equals no number, so the next UpdateCountdown writes text and slider even if the
        // second is unchanged; otherwise the slider could keep the full value set below.
        _remainingTime = null;
        if (isRefilling)
            UpdateCountdown();
        else
            WaterSlider.Value = WaterSlider.MaxValue;
    }

    private void UpdateCountdown()
    {
        int remaining = Math.Max(0, _currencyService.GetRemainingWaterRefillTime());
        // Update asks again and again, but text and slider are written only when the whole second
        // differs from the last one shown.
        if (remaining == _remainingTime)
            return;

        _remainingTime = remaining;
        TimerText.Value = TimeSpan.FromSeconds(remaining).ToShortestFormattedTimeString();
        WaterSlider.Value = remaining;
    }

    private void OnPremiumButtonClicked()
    {
        // The price is asked anew at the click. A refused payment grants nothing and leaves the
        // popup open.
        if (!_currencyService.PayWithPremium(_currencyService.GetNextWaterRefillCost()))
            return;

        _currencyService.BuyPremiumWater();
        HidePopup();
    }

    private void HidePopup() => UiService.Hide(ScreenType.WaterPopup);
}
