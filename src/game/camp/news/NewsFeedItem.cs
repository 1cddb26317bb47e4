/*
 * Turns one news entry into the icon, title and description of a card, with a marker for its kind.
 * Init sets the button and markers, then picks a Describe method by the kind of news, and the
 * resulting Card record is copied to the texts and the icon. The entry carries only a type string,
 * which names a building, recipe, job or pet depending on the kind, so the kind decides where it
 * is looked up. The caller supplies the action for a click.
 */
using static ORV.Models.BalancingModel;
using static ORV.Models.NewsFeedUpdateModel;

namespace ORV.Views;

/// <summary>One piece of news as a card.</summary>
public sealed class NewsFeedItem : Component
{
    /// <summary>
    /// May be missing; Init then leaves the picture out and fills in the texts all the same.
    /// </summary>
    public Image? Icon;
    public Text TitleText = null!;
    public Text DescriptionText = null!;
    public Text NewBadgeText = null!;
    public GameObject UpgradeMarker = null!;
    public GameObject UnlockMarker = null!;
    public GameObject CompleteMarker = null!;
    public Button Button = null!;
    public GameObject VisitSign = null!;

    [Inject] private readonly LocalizationService _texts = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly CampService _campService = null!;
    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly PaymentOfferService _offers = null!;

    /// <param name="visit">Leads to what the card is about. Without it the card is no button.</param>
    public void Init(NewsFeedUpdateModel entry, Action? visit)
    {
        // NewsFeedPopup shows these cards through a pool, so Init sets button, sign and markers
        // both ways instead of counting on a fresh card.
        Button.OnClick.SetListener(visit);
        Button.IsEnabled = visit is not null;
        VisitSign.SetActive(visit is not null);

        string type = entry.DefinitionType;
        var kind = entry.UpdateType;
        // At most one of the three markers shows for a kind. A pet that can rank up gets the
        // complete marker, not the upgrade marker, which is for buildings only.
        UnlockMarker.SetActive(kind is NewsFeedUpdateType.BuildingUnlocked or NewsFeedUpdateType.RecipeUnlocked);
        UpgradeMarker.SetActive(kind is NewsFeedUpdateType.BuildingUpgradeAvailable);
        CompleteMarker.SetActive(
            kind is NewsFeedUpdateType.JobComplete or NewsFeedUpdateType.PetUnlockable or NewsFeedUpdateType.PetUpgradable);
        NewBadgeText.Value = _texts.GetTranslation("NewsFeedPopup.New");

        // A new kind of news needs a case here as well as a marker above. Kinds without a case,
        // such as SkillUnlocked, leave icon, title and description untouched; the popup asks for
        // CampNews, which excludes that one.
        var card = kind switch
        {
            NewsFeedUpdateType.BuildingUnlocked => DescribeUnlocked(_balancingService.GetBuildingDefinition(type)),
            NewsFeedUpdateType.BuildingUpgradeAvailable => DescribeAffordable(_balancingService.GetBuildingDefinition(type)),
            NewsFeedUpdateType.RecipeUnlocked => DescribeUnlocked(_balancingService.GetRecipeDefinition(type)),
            NewsFeedUpdateType.JobComplete => new Card(
                _links.Get<JobResourceLink>(type)?.JobIcon,
                _texts.GetFormattedString("NewsFeedPopup.JobComplete", _texts.GetTranslation($"Jobs.{type}_name")),
                _texts.GetTranslation("NewsFeedPopup.CollectHarvest")),
            NewsFeedUpdateType.PetUnlockable => DescribePet(type, 0, "NewsFeedPopup.PetUnlockable", "NewsFeedPopup.UnlockPet"),
            NewsFeedUpdateType.PetUpgradable =>
                DescribePet(type, _petService.GetPet(type)?.Rank ?? 0, "NewsFeedPopup.PetUpgradable", "NewsFeedPopup.UpgradePet"),
            _ => null,
        };
        if (card is null)
            return;

        Icon?.Sprite = card.Icon;
        TitleText.Value = card.Title;
        DescriptionText.Value = card.Description;
    }

    private Card DescribeUnlocked(BuildingDefinition building) => new(
        _campService.GetSpriteForCurrentBuildingLevel(building),
        _texts.GetFormattedString("NewsFeedPopup.Unlocked", NameOf(building)),
        _texts.GetTranslation($"Buildings.Description_{building.Type}"));

    /// <summary>
    /// Level 0 means not built yet, so the text speaks of building; otherwise it names the level to
    /// come. At level 2 with 40 gems required, the name is first wrapped in the ForGems text with
    /// 40, and the upgrade text then takes that name and level 3. At 0 gems the plain name is used.
    /// </summary>
    private Card DescribeAffordable(BuildingDefinition building)
    {
        var icon = _campService.GetSpriteForCurrentBuildingLevel(building);
        int level = _campService.GetBuildingLevel(building);
        int gems = _campService.GetRequiredPremium(building, _offers.GetActiveBuildingOffer(building));
        string name = gems == 0 ? NameOf(building) : _texts.GetFormattedString("NewsFeedPopup.ForGems", NameOf(building), gems);
        return level == 0
            ? new Card(
                icon,
                _texts.GetTranslation("NewsFeedPopup.ResourcesAvailableToBuild"),
                _texts.GetFormattedString("NewsFeedPopup.BuildYourBuilding", name))
            : new Card(
                icon,
                _texts.GetTranslation("NewsFeedPopup.ResourcesAvailableToUpgrade"),
                _texts.GetFormattedString("NewsFeedPopup.UpgradeYourBuilding", name, level + 1));
    }

    private Card DescribeUnlocked(RecipeDefinition recipe)
    {
        // The title names the recipe, but icon and description come from the first item it yields,
        // so a recipe must have at least one result.
        string item = recipe.Result[0].ItemDefinition.Type;
        return new Card(
            _links.Get<ItemIconsResourceLink>(item)?.GetIcon(),
            _texts.GetFormattedString("NewsFeedPopup.Unlocked", _texts.GetTranslation($"Recipes.Type_{recipe.Type}")),
            _texts.GetTranslation($"Items.Description_{item}"));
    }

    /// <summary>
    /// The rank picks the icon: Init passes 0 for a pet still to be unlocked, and the present rank,
    /// or 0 if the pet is not found, for one that can rank up.
    /// </summary>
    private Card DescribePet(string type, int rank, string titleKey, string descriptionKey) => new(
        _links.Get<PetResourceLink>(type)?.GetPetIcon(rank),
        _texts.GetFormattedString(titleKey, _texts.GetTranslation($"Pets.Name_{type}")),
        _texts.GetTranslation(descriptionKey));

    private string NameOf(BuildingDefinition building) => _texts.GetTranslation($"Buildings.Type_{building.Type}");

    /// <summary>
    /// The icon is null when no resource link is found for the type; the texts are still shown.
    /// </summary>
    private sealed record Card(Sprite? Icon, string Title, string Description);
}
