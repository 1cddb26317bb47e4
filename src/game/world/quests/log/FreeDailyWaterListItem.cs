/*
 * Adds a clock to the common quest log row: once per second it asks FreeDailyWaterService for the
 * state and redraws button, bar and description. While the water can be claimed, the description
 * tells when it expires; otherwise the bar and its counter show the time left. The timer runs from
 * Initialize until the row is disabled.
 */
using ORV.Extensions;

namespace ORV.Views;

/// <summary>The first row of the daily quests: the free water, and how long it lasts or is still away.</summary>
public sealed class FreeDailyWaterListItem : ProgressListItem
{
    private const string FreeDailyWaterItemType = "item_CONSUMABLE_Water45";
    private const string HeadlineLocaKey = "FreeDailyWater.headline";
    private const string DescriptionLocaKey = "FreeDailyWater.description";
    private const string ExpiresInLocaKey = "FreeDailyWater.expires_in";
    private const int WaterPerLootItem = 5;

    [Inject] private readonly FreeDailyWaterService _freeDailyWaterService = null!;

    public override void Initialize()
    {
        // The list calls Initialize at every rebuild; without this, each call would add another
        // timer.
        StopListening();
        Listen(TriggerType.OncePerSecondRealTime, _ => UpdateProgress());
        base.Initialize();
    }

    protected override void Disabled() => StopListening();

    protected override ProgressListItemData GetData()
    {
        var water = BalancingService.GetItemDefinition(FreeDailyWaterItemType);
        // The count is the number of loot items, not of water: 45 water gives 9. Integer division
        // turns 3 into 0, which Math.Max raises to 1.
        return new ProgressListItemData(
            LocalizationService.GetTranslation(HeadlineLocaKey),
            LocalizationService.GetTranslation(DescriptionLocaKey),
            Links.Get<ItemIconsResourceLink>(FreeDailyWaterItemType)?.Icon,
            [new LootItemDefinition(water, Math.Max(1, water.Water / WaterPerLootItem))]);
    }

    protected override bool IsClaimable() => _freeDailyWaterService.IsFreeWaterClaimable();

    protected override void UpdateProgress()
    {
        base.UpdateProgress();
        // Falls back to the text in Data, so the expiry time vanishes once the water is claimed or
        // has run out.
        Description.Value = IsClaimable()
            ? LocalizationService.GetFormattedString(
                ExpiresInLocaKey, _freeDailyWaterService.GetExpirationTime().ToShortestFormattedTimeString())
            : Data.Description;
    }

    protected override void UpdateProgressSlider(Text counter, Slider slider)
    {
        _freeDailyWaterService.GetProgress(out float fraction, out var timeLeft);
        counter.Value = timeLeft.ToShortestFormattedTimeString();
        slider.Value = fraction;
    }

    protected override void Claim()
    {
        // If the service declines, the row stays as it is and no rewards fly.
        if (!_freeDailyWaterService.ClaimFreeWater())
            return;

        // Swaps the button for the bar at once instead of at the next tick.
        UpdateProgress();
        LetRewardsFly();
    }
}
