using ORV.Helpers;

namespace ORV.Views;

/// <summary>Counts what takes no room in the backpack. A currency stays away until the player has some.</summary>
public sealed class Purse : Listener
{
    public List<CurrencyHudView> Counters = [];

    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    public void ShowView()
    {
        foreach (var counter in Counters)
        {
            counter.ShowView();
            counter.Button.OnClick.SetListener(() => Explain(counter));
        }

        Listen<CharacterModel>(_ => ShowOwned());
        ShowOwned();
    }

    public void HideView()
    {
        StopListening();
        Counters.ForEach(counter => counter.HideView());
    }

    /// <summary>Again with every change: a sale may bring the first shells.</summary>
    private void ShowOwned()
    {
        foreach (var counter in Counters)
            counter.GameObject.SetActive(!counter.IsEmpty);
        GameObject.SetActive(Counters.Exists(counter => !counter.IsEmpty));
    }

    private void Explain(CurrencyHudView counter) => _tooltipHelper.ShowSimpleTextTooltip(
        counter.ResourceIcon.ScreenCenter, "",
        _localizationService.GetTranslation($"LootNote.{counter.CurrencyResourceLink.AnimateLootType}"));
}
