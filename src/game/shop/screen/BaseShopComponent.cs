namespace ORV.Views;

/// <summary>A card in the shop: a cover, chosen by what it sells, and a button.</summary>
public abstract class BaseShopComponent : Listener
{
    public List<string> DefinitionIds = [];
    public List<Sprite> DefinitionSprites = [];
    public Image CoverImage = null!;
    public Button PurchaseButton = null!;

    [Inject] protected LocalizationService LocalizationService { get; private set; } = null!;

    [Inject] protected IPaymentWrapper PaymentWrapper { get; private set; } = null!;

    [Inject] protected PaymentOfferService PaymentOfferService { get; private set; } = null!;

    [Inject] protected UiService UiService { get; private set; } = null!;

    /// <summary>The first sprite serves for an id that has none.</summary>
    public Sprite? GetSpriteForDefinition(string definitionId) =>
        DefinitionSprites.ElementAtOrDefault(DefinitionIds.IndexOf(definitionId)) ?? DefinitionSprites.FirstOrDefault();

    protected void Sell(string definitionId, Action purchase)
    {
        GameObject.Name = definitionId;
        CoverImage.Sprite = GetSpriteForDefinition(definitionId);
        PurchaseButton.OnClick.SetListener(purchase);
    }
}
