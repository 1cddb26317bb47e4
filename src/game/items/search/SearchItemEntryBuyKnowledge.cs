/*
 * Fills the card that sells knowledge: Init turns the search key into a knowledge type, shows that
 * type's icon with the premium price, and makes the card purchase a point when used.
 */
using static ORV.Models.BalancingModel;

namespace ORV.Views.ItemSearch;

/// <summary>Sells one point of the sought knowledge for gems.</summary>
public sealed class SearchItemEntryBuyKnowledge : BaseSearchItemEntry
{
    public Image KnowledgeTypeImage = null!;
    public Text CostAmount = null!;

    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly KnowledgepointService _knowledgepointService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;

    public override void Init(ItemSearchSourceDefinition source, ItemSearchItemData itemData)
    {
        // The key has to be one that parses as a Proto.KnowledgeType; otherwise Enum.Parse throws
        // before anything on the card is set.
        var type = Enum.Parse<Proto.KnowledgeType>(itemData.ItemSearchDefinition);
        KnowledgeTypeImage.Sprite = _links.Get<KnowledgeResourceLink>(type.ToString())?.IconBig;
        CostAmount.Value = $"{_balancingService.GetPremiumKnowledgePrice()}";
        LeadTo(() => _knowledgepointService.PurchaseKnowledge(type, 1));
    }
}
