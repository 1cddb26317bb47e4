using static ORV.Models.BalancingModel;

namespace ORV.Samples;

/// <summary>The sample of a screen about mystery chests.</summary>
public abstract class MysteryChestSample(ScreenType screen) : ScreenSample(screen)
{
    protected MysteryChestDefinition Chest(string family) =>
        Get<MysteryChestService>().GetActiveMysteryChests().First(chest => chest.Family == family);
}

/// <summary>The chests of a player who can afford two of the three.</summary>
public sealed class MysteryChestShopSample() : MysteryChestSample(ScreenType.MysteryChestShop)
{
    public void Stocked() => Show();
}

/// <summary>A chest for keys, with and without them, and the largest one.</summary>
public sealed class MysteryChestDetailSample() : MysteryChestSample(ScreenType.MysteryChestDetail)
{
    public void Keys() => Show(Chest("keys"));

    public void NoKeys()
    {
        Models.Get<CharacterModel>().MysteryKeys = 0;
        Keys();
    }

    public void Hoard() => Show(Chest("hoard"));

    /// <summary>The shop's title stays in sight behind it.</summary>
    public IEnumerator<Wait> OverTheShop()
    {
        Ui.Show(ScreenType.MysteryChestShop);
        yield return Wait.Until(() => Ui.IsVisible(ScreenType.MysteryChestShop));
        Keys();
    }
}

/// <summary>Stills of an opening, which together make its film strip, and its end.</summary>
public sealed class MysteryChestOpenSample() : MysteryChestSample(ScreenType.MysteryChestOpen)
{
    public IEnumerator<Wait> Rattling() => FreezeAt(0.6f);

    public IEnumerator<Wait> Bursting() => FreezeAt(0.95f);

    public IEnumerator<Wait> Rising() => FreezeAt(1.4f);

    public IEnumerator<Wait> Revealed() => FreezeAt(3);

    public IEnumerator<Wait> Emptied()
    {
        yield return Wait.For(Open());
        yield return Wait.Until(() => View<MysteryChestOpenView>().CloseButton.GameObject.ActiveInHierarchy);
    }

    private IEnumerator<Wait> Open()
    {
        Get<CurrencyService>().PayWithPremium(Chest("gems").RequiredPremium);
        yield return Shown(Chest("gems"));
    }

    private IEnumerator<Wait> FreezeAt(float seconds)
    {
        yield return Wait.For(Open());
        yield return Wait.Until(() => View<MysteryChestOpenView>().ChestAnimator.GetCurrentState()?.Name == "MysteryOpen");
        yield return Wait.Seconds(seconds);
        View<MysteryChestOpenView>().ChestAnimator.IsEnabled = false;
    }
}
