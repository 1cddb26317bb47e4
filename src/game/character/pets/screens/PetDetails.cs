/*
 * Fills the detail panel for one kind of pet on each call of Show, whether the pet is alive, dead,
 * not summoned or still unknown. A pet that is not owned is treated as level 0 and rank 0, so the
 * same path serves both. The portrait's template is remembered between calls, which lets a
 * repeated Show keep the copy that is already there. Clear forgets it, empties the portrait and
 * stops the revive timer, so the next Show builds the portrait anew.
 */
using ORV.Helpers;
using ORV.Models.Embedded;

namespace ORV.Views;

/// <summary>All that the overview tells of the selected pet: its picture, name, health, ranks and attributes.</summary>
public sealed class PetDetails : Component
{
    public LivePortrait PetImage = null!;
    public Text PetName = null!;
    public Text PetDescription = null!;
    public Text PetLevel = null!;
    public Slider HealthSlider = null!;
    public Text HealthText = null!;
    public PetExpBar PetExpBar = null!;
    public PetProgressSlider ProgressSlider = null!;
    public Image ShardIcon = null!;
    public ModifierComponent ModifierComponent = null!;
    public GameObject CombatActionSlotTemplate = null!;
    public PetRankTab PetRankTab = null!;
    public Text RarityText = null!;
    public ItemRarityColorsResourceLink ItemRarityColors = null!;
    public GameObject DeadRedBackground = null!;
    public PetReviveTimer PetReviveTimer = null!;

    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;
    [Inject] private readonly ItemHelper _itemHelper = null!;
    [Inject] private readonly ItemSearchStageProvider _stageProvider = null!;

    /// <summary>
    /// The template whose copy stands in the portrait, or null after Clear.
    /// </summary>
    private GameObject? _shownTemplate;

    public void Show(PetDefinitionModel definition)
    {
        var pet = _petService.GetPet(definition.Type);
        var (level, rank) = (pet?.Level ?? 0, pet?.Rank ?? 0);
        // A single shard is enough to reveal the name and the description.
        bool isUnknown = pet is null && _petService.GetAmountOfPetShards(definition) == 0;
        PetLevel.Value = $"{level}";
        ProgressSlider.Init(definition);
        ShardIcon.Sprite = _resourceLinkingService.Get<CurrencyResourceLink>(definition.ShardCurrency)?.CurrencyIcon;
        // Hidden for a dead pet as well as a missing one, though the bar gets its figures in
        // either case.
        PetExpBar.GameObject.SetActive(pet is { Alive: true });
        PetExpBar.UpdateWithPetModel(pet);
        InitPetCamera(definition, pet, isUnknown);
        InitReviveTimer(pet);
        RarityText.Color = ItemRarityColors.GetColor(definition.Rarity);
        RarityText.Value = _itemHelper.GetRarityTranslation(definition.Rarity);
        PetName.Value = Translate(isUnknown ? "Pets.Name_Unknown" : $"Pets.Name_{definition.Type}");
        // For a pet that is not owned, the stage provider's text comes first; when it gives null,
        // or the pet is owned, the translated description is used.
        PetDescription.Value = (pet is null ? _stageProvider.TellOfPen(definition.ShardCurrency) : null)
            ?? Translate(isUnknown ? "Pets.Description_Unknown" : $"Pets.Description_{definition.Type}");

        // No food or bandage helps, and whoever worries about a pet looks for some.
        if (pet is { Alive: true } && pet.Health < pet.AttributeCurrent.MaxHitpoints)
            PetDescription.Value += "\n" + Translate("Pets.HealsAfterStage");
        PetRankTab.SetRankEntries(definition, level);
        // Computed from the level and rank above, so a pet that is not owned shows its attributes
        // at 0 and 0.
        ShowStats(_petService.GetPetAttributes(definition, level, rank), pet);
    }

    /// <summary>
    /// Resetting the remembered template matters: without it, the next Show of the same pet would
    /// find it unchanged and leave the portrait empty.
    /// </summary>
    public void Clear()
    {
        PetReviveTimer.StopTimer();
        PetImage.Clear();
        _shownTemplate = null;
    }

    /// <summary>A pet that is not summoned is grey, and a black shape while none of its shards has been found.</summary>
    private void InitPetCamera(PetDefinitionModel definition, PetModel? pet, bool isUnknown)
    {
        var template = _resourceLinkingService.Get<PetResourceLink>(definition.Type)?.GetPetPrefab(pet?.Rank ?? 0);
        // Compared by reference, so refreshing the same pet at the same rank does not replace the
        // copy or start its victory animation over.
        if (!ReferenceEquals(template, _shownTemplate))
            PetImage.ShowCopyOf(_shownTemplate = template, playVictoryAnimation: pet is { Alive: true });
        // Greyscale and colour are set on each call, since they can change while the template
        // stays: the first shard turns the black shape into a grey picture.
        PetImage.Greyscale = pet is null ? 1 : 0;
        PetImage.Color = isUnknown ? Color.Black : Color.White;
    }

    private void InitReviveTimer(PetModel? pet)
    {
        DeadRedBackground.SetActive(pet is { Alive: false });
        PetReviveTimer.GameObject.SetActive(pet is { Alive: false });
        // Stopped for a living or missing pet too, otherwise the countdown of the dead pet shown
        // before would go on.
        PetReviveTimer.StopTimer();
        if (pet is { Alive: false })
            PetReviveTimer.StartTimer(pet);
    }

    private void ShowStats(Modifier attributes, PetModel? pet)
    {
        ModifierComponent.DisplayPetAttributes(attributes);
        // Actions are listed for an owned pet alone; without one, the loop runs over an empty
        // list.
        foreach (var action in pet?.Definition.GetCombatActions(pet.Rank) ?? [])
            AddCombatAction(action.Type);

        // With 80 hitpoints at most, a dead pet shows 0/80, a living one with 50 left shows 50/80
        // and a slider of 0.625, and one that is not owned shows 80/80.
        int health = pet is { Alive: false } ? 0 : pet?.Health ?? attributes.MaxHitpoints;
        HealthText.Value = $"{health}/{attributes.MaxHitpoints}";
        HealthSlider.Value = Maths.InverseLerp(0, attributes.MaxHitpoints, health);
    }

    private void AddCombatAction(string type)
    {
        var slot = _instantiationService.InstantiatePrefabAsChild(CombatActionSlotTemplate, ModifierComponent.ModifierContainer)
            .RequireComponent<ModifierCombatActionSlot>();
        // The position is read at the click, not now, so the tooltip follows a slot that the
        // layout has moved since.
        slot.Button.OnClick.AddListener(() => _tooltipHelper.ShowSimpleTextTooltip(
            slot.Transform.Position, Translate($"CombatAction.{type}"), Translate($"CombatAction.Description{type}")));
        slot.Initialize(_resourceLinkingService.Get<CombatActionResourceLink>(type)?.ActiveIcon, "Combat.Action");
        ModifierComponent.AddSlot(slot);
    }

    private string Translate(string key) => _localizationService.GetTranslation(key);
}
