using static ORV.Models.CharacterModel.Freemium;

namespace ORV.Server;

/// <summary>All that a player pays with; a payment that the player cannot make refuses the request.</summary>
internal sealed class Purse(Player player)
{
    public int WaterLimit =>
        WaterRules.GetLimit(player.Balancing, player.Camp.GetCapacity(BalancingModel.BuildingDefinition.BuildingCategory.Water));

    private PlayerState State => player.State;

    public void RefillWater() => (State.Water, State.WaterCountedUntil) = WaterRules.Refill(
        new WaterState(State.Water, State.WaterCountedUntil), player.Now, player.Balancing.WaterRechargeInterval, WaterLimit);

    public void PayWater(int amount)
    {
        Refusal.Unless(State.Water >= amount, ErrorCodes.NotEnoughWater);
        State.Water -= amount;
        player.Quests.Count(QuestType.DAILY_DRINK, amount);
    }

    public void PayPremium(long amount)
    {
        Refusal.Unless(State.Premium >= amount, ErrorCodes.CannotAfford);
        State.Premium -= (int)amount;
        player.Quests.Count(QuestType.HIDDEN_SPEND_PREMIUM, (int)amount);
    }

    public void PayKeys(int amount)
    {
        Refusal.Unless(State.MysteryKeys >= amount, ErrorCodes.CannotAfford);
        State.MysteryKeys -= amount;
    }

    public void Pay(string currency, int amount)
    {
        var held = GetHolding(currency);
        Refusal.Unless(held.amount >= amount, ErrorCodes.CannotAfford);
        held.amount -= amount;
    }

    /// <summary>It has been collected once already, so it does not count towards the currency's limit again.</summary>
    public void PayBack(Currency price) => GetHolding(price.type!).amount += price.amount;

    /// <summary>Spends one of today's free uses.</summary>
    public BalancingModel.FreemiumDefinition PayFreeUse(FreemiumType kind)
    {
        var allowance = player.Balancing.Freemiums[kind.ToString()];
        int used = State.Today.FreeUses.GetValueOrDefault(allowance.Type);
        Refusal.Unless(used < allowance.MaxUsages, ErrorCodes.NoFreeUseLeft);
        State.Today.FreeUses[allowance.Type] = used + 1;
        return allowance;
    }

    /// <returns>False when the currency's limit was reached.</returns>
    public bool Add(string currency, int amount)
    {
        var held = GetHolding(currency);
        var model = player.Models.CreateCurrency(held);
        bool added = CurrencyRules.Add(model, amount);
        (held.amount, held.collected) = (model.Amount, model.Collected);
        return added;
    }

    /// <summary>The player has collected all that there will ever be.</summary>
    public bool IsComplete(string currency) =>
        State.Currencies.Find(held => held.type == currency) is { } held
        && CurrencyRules.IsLimitReached(player.Models.CreateCurrency(held));

    /// <returns>Whether any of them was added.</returns>
    public bool AddAll(IEnumerable<Currency> amounts) => amounts.Count(currency => Add(currency.type!, currency.amount)) > 0;

    private Currency GetHolding(string currency) =>
        State.Currencies.FindOrAdd(held => held.type == currency, () => new Currency { type = currency });
}
