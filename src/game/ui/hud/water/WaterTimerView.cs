/*
 * Keeps a localized countdown to the next water up to date between ShowView and HideView.
 * Character changes decide whether the object is active at all, while the tick of each second and
 * a change of locale only rewrite the text. ShowView also sets the state once itself, without
 * waiting for an event.
 */
using ORV.Extensions;

namespace ORV.Views;

/// <summary>The countdown to the next unit of water under the HUD's counter; it is gone while the water is full.</summary>
public sealed class WaterTimerView : Listener
{
    public Text WaterTimerTime = null!;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    public void ShowView()
    {
        Listen<CharacterModel>(SetTimerState);
        Listen<LocalizationService.LocaleChangedEvent>(OnLocaleChanged);
        Listen(TriggerType.OncePerSecondRealTime, UpdateTimer);
        SetTimerState(_modelCache.Get<CharacterModel>());
    }

    public void HideView() => StopListening();

    private void SetTimerState(CharacterModel character)
    {
        // Must precede UpdateTimer, which returns early on an inactive object and would leave an
        // old time on a reappearing label.
        GameObject.SetActive(character.Water < _currencyService.GetWaterLimit());
        UpdateTimer(0);
    }

    private void OnLocaleChanged(LocalizationService.LocaleChangedEvent change) => UpdateTimer(0);

    private void UpdateTimer(float elapsed)
    {
        if (!GameObject.ActiveSelf)
            return;

        var left = TimeSpan.FromSeconds(Math.Max(0, _currencyService.GetRemainingWaterRefillTime()));
        WaterTimerTime.Value = _localizationService.GetFormattedString("WaterTimer.Next", left.ToShortestFormattedTimeString());
    }
}
