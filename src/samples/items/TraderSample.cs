/*
 * Fills the trader's table with five made-up offers once the view has stopped waiting, then
 * publishes the character and the traders. TooDear builds on Offers, while Waiting cuts off the
 * server before the view opens.
 */
namespace ORV.Samples;

/// <summary>The trader's table with every kind of card, and before the server has answered.</summary>
public sealed class TraderSample() : ItemSample(ScreenType.Trader)
{
    public IEnumerator<Wait> Offers()
    {
        yield return Wait.For(ShowOverMap(() => null));
        // Offers that are set any earlier could be replaced by the server's answer.
        yield return Wait.Until(() => !View<TraderView>().Waiting.ActiveSelf);
        TraderOffer[] offers =
        [
            new() { Item = Stack("MATERIAL_Rope", 5) },
            new() { Item = Stack("CONSUMABLE_BlueprintObsidianBlade"), DiscountPercentage = 25 },
            new() { Item = Stack("HANDS_ObsidianBlade", prefix: "masterful", suffix: "gale"), IsPremiumOffer = true },
            new() { Item = Stack("FOOD_Cake", 2), IsSoldOut = true },
            new() { Item = Stack("TORSO_EmberMail", prefix: "stout") },
        ];
        // Zip ends with the shorter list, so slots after the fifth keep their own state.
        foreach (var (slot, offer) in Get<TraderService>().GetTraderModel(TraderService.TraderTypeShells).TraderSlots.Zip(offers))
            (slot.HasBeenUnlocked, slot.Offer) = (true, offer);
        // Caps the amounts without raising any: 1000 becomes 400, and 250 stays.
        Character.Currencies.ForEach(currency => currency.Amount = Math.Min(currency.Amount, 400));
        Broker.Pub(Character);
        Broker.Pub(Models.Get<TradersModel>());
        yield return Wait.Seconds(1.2f);
    }

    public IEnumerator<Wait> TooDear()
    {
        yield return Wait.For(Offers());
        // Index 4 is the fifth slot, which holds the ember mail, the last of the offers.
        View<TraderView>().SlotsPool.GetComponentsInChildren<TraderSlotComponent>()[4].MainButton.OnClick.Invoke();
    }

    public IEnumerator<Wait> Waiting() => ShowOverMap(CutOffServer);
}
