using ORV.Extensions;

namespace ORV.Views;

/// <summary>The countdown to the next unit of water under the HUD's counter; it is gone while the water is full.</summary>
public sealed class WaterTimerView : Listener
{
    public Text WaterTimerTime = null!;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly UpdateManager _updateManager = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    public void ShowView()
    {
        Listen<CharacterModel>(SetTimerState);
        Listen<LocalizationService.LocaleChangedEvent>(OnLocaleChanged);
        SetTimerState(_modelCache.Get<CharacterModel>());
    }

    public void HideView()
    {
        StopListening();
        StopTimer();
    }

    private void SetTimerState(CharacterModel character)
    {
        bool isRefilling = character.Water < _currencyService.GetWaterLimit();
        GameObject.SetActive(isRefilling);
        if (!isRefilling)
        {
            StopTimer();
            return;
        }

        _updateManager.Subscribe(UpdateTimer, TriggerType.OncePerSecondRealTime);
        UpdateTimer(0);
    }

    private void OnLocaleChanged(LocalizationService.LocaleChangedEvent change) => UpdateTimer(0);

    private void StopTimer() => _updateManager.Unsubscribe(UpdateTimer, TriggerType.OncePerSecondRealTime);

    private void UpdateTimer(float elapsed)
    {
        var left = TimeSpan.FromSeconds(Math.Max(0, _currencyService.GetRemainingWaterRefillTime()));
        WaterTimerTime.Value = _localizationService.GetFormattedString("WaterTimer.Next", left.ToShortestFormattedTimeString());
    }
}
