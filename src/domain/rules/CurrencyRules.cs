namespace ORV.Rules;

/// <summary>How much of a currency can be held and collected.</summary>
public static class CurrencyRules
{
    /// <summary>Whether all of a limited currency that there will ever be has been collected.</summary>
    public static bool IsLimitReached(CharacterModel.Currency currency) =>
        currency.Definition.HasStackLimit() && currency.Definition.Limited && currency.Collected >= currency.Definition.MaxStack;

    public static bool IsMaxStackReached(CharacterModel.Currency currency) =>
        currency.Definition.HasStackLimit() && currency.Amount >= currency.Definition.MaxStack;

    /// <summary>
    /// Adds what fits; false when a limit was reached, even just so. What is cut off still counts as collected.
    /// </summary>
    public static bool Add(CharacterModel.Currency currency, int amount)
    {
        if (IsLimitReached(currency))
            return false;

        currency.Amount += amount;
        currency.Collected += amount;
        if (!IsMaxStackReached(currency))
            return true;

        currency.Amount = currency.Definition.MaxStack;
        return false;
    }
}
