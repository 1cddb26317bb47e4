using static ORV.Models.BalancingModel;

namespace ORV.Views.ItemSearch;

/// <summary>Sells one point of the sought knowledge for gems, after a question.</summary>
public sealed class SearchItemEntryBuyKnowledge : BaseSearchItemEntry
{
    public Image KnowledgeTypeImage = null!;
    public Text CostAmount = null!;

    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly KnowledgepointService _knowledgepointService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;

    public override void Init(ItemSearchSourceDefinition source, ItemSearchItemData itemData)
    {
        var type = Enum.Parse<Proto.KnowledgeType>(itemData.ItemSearchDefinition);
        KnowledgeTypeImage.Sprite = _links.Get<KnowledgeResourceLink>(type.ToString())?.IconBig;
        CostAmount.Value = $"{_balancingService.GetPremiumKnowledgePrice()}";
        LeadTo(() => AskToBuy(type));
    }

    private void AskToBuy(Proto.KnowledgeType type)
    {
        int price = _balancingService.GetPremiumKnowledgePrice();
        if (!_currencyService.HasEnoughPremium(price))
            return;

        var question = UiDataPopupConfirmation.GeneralPurchaseConfirmation(
            _localizationService, () => _knowledgepointService.PurchaseKnowledge(type, 1), cancelAction: null);
        question.PremiumCost = price;
        UiService.Show(ScreenType.Confirmation, question);
    }
}
