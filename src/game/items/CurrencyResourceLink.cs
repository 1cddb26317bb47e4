namespace ORV.ResourceLinking;

/// <summary>How a currency looks, and as which kind of loot it flies.</summary>
public class CurrencyResourceLink : Asset
{
    public string Type = "";
    public string CurrencyId = "";
    public Sprite? CurrencyIcon;
    public CurrencyType Currency;
    public LootItem.LootTypeEnum AnimateLootType;

    /// <summary>The currencies that have a counter.</summary>
    public enum CurrencyType
    {
        Keys,
        Premium,
        Shells,
        PetShard,
        CoopCoins,
        Water,
    }
}
