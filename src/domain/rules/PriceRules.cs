using ORV.Tools;
using static ORV.Models.BalancingModel;

namespace ORV.Rules;

/// <summary>
/// What items are worth, and what services cost: in premium currency unless the name or a comment says otherwise.
/// </summary>
public static class PriceRules
{
    public const int MinimumItemSellValue = 1;

    private const int JobSecondsPerPremium = 600;
    private const int JobFinishCostPerWorker = 20;
    private const int PetReviveBaseCost = 5;
    private const int PetReviveMinutesPerPremium = 10;

    /// <summary>
    /// The shells for what is left of the stack: less when it is worn, more for rare equipment and premium items.
    /// </summary>
    public static int GetSellValue(BalancingModel balancing, InventoryItemModel item)
    {
        double value = item.ItemDefinition.BaseSellValue;
        if (item.GetMaxDurability() is >= 1 and var maxDurability)
            value = value * item.Durability / maxDurability;
        if (item.ItemDefinition.IsEquippable || item.ItemDefinition.IsPremium)
            value *= balancing.SellRarityOffset + ((int)item.GetRarity() + 1) * balancing.SellRarityMultiplier;

        double total = Math.Round(value, MidpointRounding.AwayFromZero) * (item.Count - item.AutoConsumedCount);
        return Math.Max(MinimumItemSellValue, (int)total);
    }

    /// <summary>Before the discount, in premium or in the trader's currency, as the offer says.</summary>
    public static int GetRegularPrice(BalancingModel balancing, TraderDefinition trader, TraderOffer offer) =>
        GetSellValue(balancing, offer.Item) * (offer.IsPremiumOffer ? trader.BuyPremiumMultiplier : trader.BuyCurrencyMultiplier);

    /// <summary>After the discount.</summary>
    public static int GetPrice(BalancingModel balancing, TraderDefinition trader, TraderOffer offer) =>
        ApplyDiscount(GetRegularPrice(balancing, trader, offer), offer);

    public static int ApplyDiscount(int price, TraderOffer offer) =>
        MathUtils.RoundToIntLikeJava(price * GetDiscountMultiplier(offer));

    public static float GetDiscountMultiplier(TraderOffer offer) => 1 - offer.DiscountPercentage / 100f;

    /// <summary>
    /// The costs count from the end of their list, so that the last slot costs the same however many start open.
    /// </summary>
    public static int GetTraderSlotCost(TraderDefinition trader, int lockedSlots) =>
        lockedSlots == 0 ? 0 : trader.SlotCosts[Math.Max(0, trader.SlotCosts.Count - lockedSlots)];

    public static int GetWaterRefillCost(BalancingModel balancing, int refillsBought) =>
        balancing.CostWater[Math.Min(refillsBought, balancing.CostWater.Count - 1)];

    public static int GetInventorySlotCost(BalancingModel balancing, int slotsBought) =>
        balancing.CostInventorySlotBase * (slotsBought + 1);

    public static int GetRepairCost(BalancingModel balancing, InventoryItemModel item) =>
        balancing.CostRepairBase * (item.GetMaxDurability() - item.Durability);

    public static int GetPetReviveCost(TimeSpan timeLeft) =>
        timeLeft <= TimeSpan.Zero ? 0 : (int)timeLeft.TotalMinutes / PetReviveMinutesPerPremium + PetReviveBaseCost;

    public static int GetJobFinishCost(JobDefinitionModel job, long secondsElapsed, int workers) =>
        (job.Duration - (int)Math.Clamp(secondsElapsed, 0, job.Duration)) / JobSecondsPerPremium
        + JobFinishCostPerWorker * workers;
}
