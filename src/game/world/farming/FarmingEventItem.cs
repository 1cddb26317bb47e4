/*
 * Turns one farming event into a card with headline, pictures, value, sound and tooltip, nearly
 * all of it chosen by the event's trigger. Init is the entry point: it stores the model that the
 * private methods read, draws the card, then lets Book apply the event to the run's health or pet
 * level. The order matters, because ShowValue needs the figures from before the booking and the
 * battle tooltip those from after it. A chest event also starts a short routine that swaps its
 * picture.
 */
using static ORV.Helpers.SfxConstants;
using static ORV.Models.FarmingEventModel;
using static ORV.Models.FarmingEventModel.FarmingTrigger;

namespace ORV.Views;

/// <summary>The card of one thing that happened on a farming run. Showing it also books it on the playback's bars.</summary>
public sealed class FarmingEventItem : Component
{
    private const string Sparkle = "Sparkle";
    private const float SecondsUntilChestOpens = 0.5f;

    public Text Headline = null!;
    public Button TooltipButton = null!;
    public InventoryItemSlot ItemSlot = null!;
    public List<Image> Icons = [];
    public GameObject BadgeGO = null!;
    public Text BadgeValue = null!;
    public GameObject SuccessBackground = null!;
    public GameObject FailBackground = null!;
    public IconWithNumber ValuePositive = null!;
    public IconWithNumber ValueNeutral = null!;
    public IconWithNumber ValueNegative = null!;
    public Sprite SuccessArrow = null!;
    public Sprite Heart = null!;
    public Sprite ChestClosed = null!;
    public Sprite ChestOpen = null!;
    public Sprite Died = null!;
    public Sprite Starved = null!;
    public Sprite LevelUp = null!;
    public Sprite InventoryOverload = null!;
    [Animates(Sparkle)] public Animator Animator = null!;

    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly FarmingService _farmingService = null!;
    [Inject] private readonly FarmingTooltips _tooltips = null!;

    /// <summary>
    /// Set by Init; the private methods rely on it and cannot run earlier.
    /// </summary>
    private FarmingEventModel _model = null!;

    private FarmingTrigger Trigger => _model.Trigger;

    private FarmingModel Farming => _modelCache.Get<FarmingModel>();

    /// <summary>
    /// Call it once for each event. A second call with the same model would book the damage or the
    /// pet's level again.
    /// </summary>
    public void Init(FarmingEventModel model)
    {
        _model = model;
        Animator.SetTrigger(Sparkle);
        Headline.Value = Translate($"Farming.{Trigger}_Headline");
        SuccessBackground.SetActive(Trigger == Success);
        FailBackground.SetActive(Trigger is SkillMissing or DiedPet || model.IsKillingTrigger());
        // The pattern's "or" binds tighter than &&, so a positive badge is needed for all five
        // triggers. A badge of 3 shows on ItemCollected and stays hidden on ToolUsed.
        BadgeGO.SetActive(model.Badge > 0 && Trigger is ItemCollected or ItemLooted or ItemBroken or EnemyGroup or EnemyGroupPet);
        BadgeValue.Value = $"{model.Badge}";
        ShowPictures();
        ShowValue();
        // After ShowValue, which prints the pet's level before this event, and before the tooltip
        // is made below, which fixes the health after this battle.
        Book();
        _audioService.PlaySfxFromUiResourceLink(GetSound());

        var openTooltip = _tooltips.For(model);
        // The position is read at the click, so the tooltip opens where the card is by then.
        TooltipButton.OnClick.SetListener(() => openTooltip(Icons[0].ScreenCenter));
        // On an inactive card the routine is not started and the chest picture stays closed.
        if (Trigger == MiniGame && IsActiveAndEnabled)
            StartRoutine(OpenChest());
    }

    private void ShowPictures()
    {
        // The item check applies to all three triggers, so the slot stays hidden when the event
        // carries no item. An active slot thus guarantees the item that is used without a null
        // check below.
        ItemSlot.GameObject.SetActive(Trigger is EquipmentDamaged or ItemLooted or ItemBroken && _model.Item is not null);
        if (ItemSlot.GameObject.ActiveSelf)
            ItemSlot.Init(_model.Item!, new() { ClickBehavior = InventoryItemSlot.ClickBehavior.OpenTooltip });

        // A battle gives one picture for each enemy, other events a list of one. For the triggers
        // that use the item slot GetIcon yields null, so no icon competes with the slot.
        var pictures = Trigger is EnemyGroup or EnemyGroupPet
            ? _model.EnemyDefinitions.ConvertAll(enemy => _links.Get<ParticipantResourceLink>(enemy.Type)?.GetIcon())
            : [GetIcon()];
        // Goes over the icons rather than the pictures, so leftovers are switched off. With three
        // icons, two enemies hide the third; five enemies show the first three.
        foreach (var (index, icon) in Icons.Index())
        {
            icon.Sprite = pictures.ElementAtOrDefault(index);
            icon.GameObject.SetActive(icon.Sprite.Exists());
        }
    }

    /// <summary>
    /// Each arm relies on the trigger bringing its own definition. A missing resource link, or a
    /// pet event without an equipped pet, gives null, and the icon is hidden. Died, Starved and
    /// InventoryOverload need the enum's name in front because sprites of the same name exist here.
    /// </summary>
    private Sprite? GetIcon() => Trigger switch
    {
        ItemCollected or ToolUsed or ToolMissing => _links.Get<ItemIconsResourceLink>(_model.ItemDefinition!.Type)?.GetIcon(),
        SkillMissing => _links.Get<SkillResourceLink>(_model.SkillDefinition!.Type)?.Background,
        FoodBuff or Injury => _links.Get<BuffResourceLink>(_model.BuffDefinition!.Type)?.Icon,
        HazardDamage or HazardResisted => _links.Get<HazardResourceLink>(_model.HazardDefinition!.Type)?.Icon,
        KnowledgeCollected => _links.Get<KnowledgeResourceLink>($"{_model.KnowledgeType}")?.Icon,
        Perk => _links.Get<PerkResourceLink>($"{_model.PerkType}")?.PerkIcon,
        DiedPet or LevelUpPet when _modelCache.Get<CharacterModel>().EquippedPet is { } pet =>
            _links.Get<PetResourceLink>(pet.Type)?.GetPetIcon(pet.Rank),
        FarmingTrigger.Died => Died,
        FarmingTrigger.Starved => Starved,
        FarmingTrigger.InventoryOverload => InventoryOverload,
        MiniGame => ChestClosed,
        Success => SuccessArrow,
        _ => null,
    };

    /// <summary>
    /// Picks at most one of the three value groups along with its text and icon. The arm for a
    /// negative Injury must stand before the general one: -5 is shown as a number in the positive
    /// group, while 5 gets the translated line in the negative group.
    /// </summary>
    private void ShowValue()
    {
        int value = _model.Value;
        (IconWithNumber? Group, string Text, Sprite? Icon) line = Trigger switch
        {
            ItemCollected or ItemLooted or KnowledgeCollected => (ValuePositive, $"{value}", null),
            EquipmentDamaged or ToolUsed or FoodBuff => (ValueNegative, $"{value}", null),
            Injury when value < 0 => (ValuePositive, $"{value}", null),
            Injury or ToolMissing or ItemBroken => (ValueNegative, Translate($"Farming.{Trigger}_Bottom"), null),
            HazardResisted => (ValueNeutral, Translate($"Farming.{Trigger}_Bottom"), null),
            EnemyGroup or EnemyGroupPet or HazardDamage => (ValueNegative, $"{value} {Translate("Farming.HP")}", Heart),
            Success => (ValuePositive, $"{value} {Translate("Farming.XP")}", null),
            LevelUpPet => (ValuePositive, $"{Farming.PetLevelAtStart} {Translate("Farming.LevelUp")}", LevelUp),
            Perk => (ValuePositive, Translate($"Perks.Type_{_model.PerkType}"), null),
            _ => (null, "", null),
        };
        // Visits all three groups so that one left on by an earlier event is switched off.
        // Triggers without a value, such as DiedPet or MiniGame, have no group and hide all three.
        foreach (var group in (IconWithNumber[])[ValuePositive, ValueNeutral, ValueNegative])
        {
            group.GameObject.SetActive(ReferenceEquals(group, line.Group));
            group.Initialize(line.Icon, line.Text);
            group.Icon.GameObject.SetActive(line.Icon.Exists());
        }
    }

    /// <summary>
    /// Values are added as they come, so damage has to be negative. Raising PetLevelAtStart makes a
    /// second level-up count on: from level 4, the first card shows 4 and the next one 5.
    /// </summary>
    private void Book()
    {
        if (Trigger is EnemyGroup or HazardDamage)
            _farmingService.UpdateFarmingHealth(_model.Value);
        else if (Trigger == EnemyGroupPet)
            _farmingService.UpdateFarmingPetHealth(_model.Value);
        else if (Trigger == LevelUpPet)
            Farming.PetLevelAtStart++;
    }

    /// <summary>
    /// Whatever is not listed gets the positive sound, and that includes EnemyGroup, ToolUsed and
    /// InventoryOverload. A new trigger that means harm has to be added to the list.
    /// </summary>
    private SfxResource GetSound() => Trigger switch
    {
        Success => SfxResource.UI029_autofarm_success,
        FarmingTrigger.Died or FarmingTrigger.Starved => SfxResource.UI030_autofarm_failure,
        EquipmentDamaged or ToolMissing or SkillMissing or Injury or HazardDamage or ItemBroken or DiedPet =>
            SfxResource.UI028_autofarm_minievent_negativ,
        _ => SfxResource.UI027_autofarm_minievent_positiv,
    };

    /// <summary>
    /// Relies on ShowPictures having put the closed chest into the first icon, which is the only
    /// one in use for MiniGame.
    /// </summary>
    private IEnumerator<Wait> OpenChest()
    {
        yield return Wait.Seconds(SecondsUntilChestOpens);
        Icons[0].Sprite = ChestOpen;
    }

    private string Translate(string key) => _localizationService.GetTranslation(key);
}
