using ORV.Helpers;

namespace ORV.Views;

/// <summary>Counts what takes no room in the backpack. A currency stays away until the player has some.</summary>
public sealed class Purse : Component
{
    public List<CurrencyHudView> Counters = [];

    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    public void ShowView()
    {
        foreach (var counter in Counters)
        {
            counter.ShowView();
            counter.GameObject.SetActive(counter.GetShownValue() > 0);
            counter.Button.OnClick.SetListener(() => Explain(counter));
        }

        GameObject.SetActive(Counters.Exists(counter => counter.GameObject.ActiveSelf));
    }

    public void HideView() => Counters.ForEach(counter => counter.HideView());

    private void Explain(CurrencyHudView counter) => _tooltipHelper.ShowSimpleTextTooltip(
        counter.ResourceIcon.ScreenCenter, "",
        _localizationService.GetTranslation($"LootNote.{counter.CurrencyResourceLink.AnimateLootType}"));
}
