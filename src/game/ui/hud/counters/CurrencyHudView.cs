/*
 * Shows one currency and lets the number run to each new amount. ShowView needs
 * CurrencyResourceLink to be set; it fetches the limit, writes the amount at once and starts
 * listening. After that a changed character model leads through AnimateValue to the Count routine,
 * which moves _shownValue towards _goalValue. Flying loot holds that routine up until the first
 * item has ended its flight. HideView stops both the routine and the listening.
 */
using ORV.Msgs.Ui;
using CurrencyType = ORV.ResourceLinking.CurrencyResourceLink.CurrencyType;

namespace ORV.Views;

/// <summary>The counter of one currency: it counts to each new amount, but waits for loot that is flying to it.</summary>
public sealed class CurrencyHudView : Listener
{
    private const float SecondsBeforeCounting = 0.1f;
    private const int LargeChange = 50;
    private const float SmallChangeSeconds = 0.5f;
    private const float LargeChangeSeconds = 1f;

    public Image ResourceIcon = null!;
    public Text CurrencyValue = null!;
    public Button Button = null!;
    public CurrencyResourceLink CurrencyResourceLink = null!;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly ICoroutineProvider _coroutineProvider = null!;

    private Routine? _counting;
    private int _shownValue;
    private int _goalValue;
    private int _maxValue;
    private int _animatingLootItemCount;
    /// <summary>
    /// Holds the count up. It is set when a flight begins with no other in the air, and cleared by
    /// whichever flight ends next.
    /// </summary>
    private bool _isFirstLootItemAnimating;

    /// <summary>The player has none of the currency.</summary>
    public bool IsEmpty => GetCurrentValue(_modelCache.Get<CharacterModel>()) == 0;

    public void ShowView()
    {
        ResourceIcon.Sprite = CurrencyResourceLink.CurrencyIcon;
        Listen<CharacterModel>(OnCharacterModelChange);
        Listen<LootDroppedInScene>(OnLootDroppedIntoScene);
        Listen<CurrencyModel>(OnCurrencyModelUpdate);
        // The limit comes first because the text written next contains it.
        SetMaxValue();
        SetValueImmediately(GetCurrentValue(_modelCache.Get<CharacterModel>()));

        if (CurrencyResourceLink.Currency is CurrencyType.Water or CurrencyType.Premium)
            Button.OnClick.SetListener(CurrencyResourceLink.Currency == CurrencyType.Water ? ShowWaterPopup : ShowPaymentShop);
    }

    /// <summary>
    /// A count may stop halfway here; the next ShowView writes the true amount at once.
    /// </summary>
    public void HideView()
    {
        _counting?.Stop();
        StopListening();
    }

    public int GetShownValue() => _shownValue;

    public void SetValueImmediately(int value)
    {
        _counting?.Stop();
        // The goal moves along, or the next character change would see a difference and start a
        // count.
        _goalValue = value;
        UpdateCurrencyText(value);
    }

    public void AnimateValue(int value)
    {
        // Two routines must not write the same text. The new count goes on from the value the old
        // one had reached.
        _counting?.Stop();
        _goalValue = value;
        // From 100 to 149 the change is 49 and takes half a second; from 100 to 150 it takes a
        // whole one.
        float seconds = Math.Abs(_shownValue - value) < LargeChange ? SmallChangeSeconds : LargeChangeSeconds;
        _counting = _coroutineProvider.StartCoroutine(Count(seconds));
    }

    protected override void Destroyed() => _counting?.Stop();

    private int GetCurrentValue(CharacterModel character) => CurrencyResourceLink.Currency switch
    {
        CurrencyType.Keys => character.MysteryKeys,
        CurrencyType.Premium => character.Premium,
        CurrencyType.Shells or CurrencyType.CoopCoins => _currencyService.GetCurrencyValue(CurrencyResourceLink.CurrencyId),
        CurrencyType.Water => character.Water,
        _ => 0,
    };

    private void SetMaxValue() => _maxValue = CurrencyResourceLink.Currency == CurrencyType.Water
        ? _currencyService.GetWaterLimit()
        : _currencyService.GetStackLimit(CurrencyResourceLink.CurrencyId);

    private void UpdateCurrencyText(int value)
    {
        _shownValue = value;
        // A limit of 0 or less counts as none and leaves the bare number; otherwise it reads like
        // "40 / 60".
        CurrencyValue.Value = _maxValue > 0 ? $"{value} / {_maxValue}" : value.ToString();
    }

    private void OnCharacterModelChange(CharacterModel character)
    {
        int value = GetCurrentValue(character);
        // Compares with the goal, not the shown value, so that unrelated changes of the character
        // during a count don't restart it.
        if (value != _goalValue)
            AnimateValue(value);
    }

    private void OnCurrencyModelUpdate(CurrencyModel model)
    {
        SetMaxValue();
        // Only the limit is renewed here; the shown value stays, so a running count isn't
        // disturbed.
        UpdateCurrencyText(_shownValue);
    }

    private IEnumerator<Wait> Count(float seconds)
    {
        yield return Wait.RealSeconds(SecondsBeforeCounting);
        // Read after the delay, in which dropped loot can still set the flag that holds the count
        // up.
        int start = _shownValue;
        float time = 0;
        while (_shownValue != _goalValue)
        {
            if (!_isFirstLootItemAnimating)
            {
                // Time stands still while loot holds the count, so the number doesn't leap
                // afterwards. From 10 to 20, half the time shows 15; the clamp makes the end
                // exactly the goal, which ends the loop.
                time += World.Clock.DeltaTime;
                UpdateCurrencyText((int)double.Lerp(start, _goalValue, Maths.Clamp01(time / seconds)));
            }

            yield return Wait.NextFrame;
        }
    }

    private void OnLootDroppedIntoScene(LootDroppedInScene message)
    {
        if (message.Data.LootType == CurrencyResourceLink.AnimateLootType)
            AnimateLootToThis(message.Data);
    }

    private void AnimateLootToThis(LootItem loot)
    {
        if (!loot.AnimateToPosition(ResourceIcon.ScreenCenter, LootItem.GoalPriority.Normal, OnLootEnded, OnLootEnded))
            return;

        // Of three items dropped together the first sets the flag and the others raise the count
        // to 3. The first to end clears the flag, and the number runs while 2 still fly.
        _isFirstLootItemAnimating |= _animatingLootItemCount == 0;
        _animatingLootItemCount++;
    }

    private void OnLootEnded()
    {
        _animatingLootItemCount--;
        _isFirstLootItemAnimating = false;
    }

    private void ShowWaterPopup() => _uiService.Show(ScreenType.WaterPopup);

    /// <summary>
    /// An open shop is hidden first, then shown anew with the premium tab.
    /// </summary>
    private void ShowPaymentShop()
    {
        if (_uiService.IsVisible(ScreenType.PaymentShop))
            _uiService.Hide(ScreenType.PaymentShop);
        _uiService.Show(ScreenType.PaymentShop, PaymentShopView.ShopTab.Premium);
    }
}
