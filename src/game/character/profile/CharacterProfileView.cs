/*
 * Builds the profile screen from model subscriptions: a change of the character runs
 * UpdateCharacter, which redraws attributes, health and perks, and a change of the news feed sets
 * the skill badge. OnScreenShow also starts two portraits, the player through LivePortrait itself
 * and the pet through PetRenderTextureService, and OnScreenHide must release both. The name
 * switches between a label and an input field through SetEditing; a changed name goes to the
 * credentials service, while the label follows the model. Skills, buffs and settings replace this
 * screen rather than cover it.
 */
using ORV.Helpers;
using ORV.Models.Embedded;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>The player's character with its name, attributes and perks, and the way to skills, injuries and settings.</summary>
public sealed class CharacterProfileView : BaseView
{
    public const string Divider = " / ";
    public const string PerkTypeLocaPrefix = "Perks.Type_";
    public const string PerkDescLocaPrefix = "Perks.Desc_";

    public Button AttackSlot = null!;
    public Button AttackSpeedSlot = null!;
    public Button DefenseSlot = null!;
    public Button CritSlot = null!;
    public Button DodgeSlot = null!;
    public Button ToughnessSlot = null!;
    public Button PerceptionSlot = null!;
    public Button WalkingSpeedSlot = null!;
    public Text? RankingPoints;
    public ExpBar ExpBar = null!;
    public Text Health = null!;
    public Slider HealthBar = null!;
    public Button Skills = null!;
    public Button Buffs = null!;
    public Button Settings = null!;
    public Button Close = null!;
    public GameObject NewSkillBadge = null!;
    public Text CharacterName = null!;
    public Text Level = null!;
    public InputField CharacterNameInput = null!;
    public Button ChangeCharacterNameButton = null!;
    public GameObject PerksPanel = null!;
    public ObjectPool PerkContainer = null!;
    public Text PerkAmount = null!;
    public LivePortrait PlayerImage = null!;
    public LivePortrait PetImage = null!;
    public Button PlayerCamButton = null!;

    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly CredentialsService _credentialsService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly PetRenderTextureService _petRenderTextureService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;

    /// <summary>
    /// Pairs each stat with its button. Built on first use, because the buttons are still null
    /// while the view is being constructed.
    /// </summary>
    private (ModifierType Type, Button Button)[] StatSlots => field ??=
    [
        (ModifierType.Attack, AttackSlot), (ModifierType.AttackSpeed, AttackSpeedSlot),
        (ModifierType.Defense, DefenseSlot), (ModifierType.Crit, CritSlot),
        (ModifierType.Dodge, DodgeSlot), (ModifierType.Toughness, ToughnessSlot),
        (ModifierType.Perception, PerceptionSlot), (ModifierType.WalkingSpeed, WalkingSpeedSlot),
    ];

    public override void OnScreenShow()
    {
        // A screen left in the middle of an edit could otherwise come back with the input field
        // open.
        SetEditing(false);
        Subscribe<CharacterModel>().Bind(CharacterName).Bind(Level).BindModelChangeAction(UpdateCharacter).Finish();
        ExpBar.ShowView();
        var buttons = Subscribe<UiService>()
            .BindButton(Skills, () => HideAndShow(ScreenType.Skills))
            .BindButton(Buffs, () => HideAndShow(ScreenType.Buffs))
            .BindButton(Settings, () => HideAndShow(ScreenType.Settings))
            .BindButton(Close, ui => ui.Hide(ScreenType.Profile))
            .BindButton(ChangeCharacterNameButton, ActivateCharacterNameInput)
            .BindButton(PlayerCamButton, PlayRandomClickAnimation);
        foreach (var (type, button) in StatSlots)
            buttons.BindButton(button, () => ShowModifierTooltip(type, button));
        Subscribe<NewsFeedModel>().BindModelChangeAction(OnNewsFeedModelChanged).Finish();
        PlayerImage.ShowPlayer();
        // PetImage just supplies the texture here and gets no Proxy of its own; its parent is
        // hidden when there is no pet to show.
        _petRenderTextureService.RenderEquippedPetOnTexture(PetImage.Target, PetImage.Transform.Parent!.GameObject);
    }

    public override void OnScreenHide()
    {
        PlayerImage.Clear();
        // Switches the follower's camera off or destroys the copy before PetImage.Clear destroys
        // the texture that they draw into.
        _petRenderTextureService.CleanRenderTextureForEquippedPet();
        PetImage.Clear();
        ExpBar.HideView();
    }

    public void UpdateCharacter(CharacterModel character)
    {
        UpdateStats(character);
        UpdatePerks();
    }

    public void ActivateCharacterNameInput()
    {
        CharacterNameInput.Value = CharacterName.Value;
        SetEditing(true);
        CharacterNameInput.FocusAll();
    }

    public void OnChangeCharacterNameEditEnd(string name)
    {
        // Runs first, even for a name that is then dropped, so the label is back in any case.
        SetEditing(false);
        // Blanks at the ends do not count: a name of spaces becomes empty and is dropped, as is
        // one equal to the present name.
        name = name.Trim();
        if (name.Length > 0 && name != ModelCache.Get<CharacterModel>().CharacterName)
            _credentialsService.UpdateCharacterName(name);
    }

    private void SetEditing(bool isEditing)
    {
        // The listener goes before the field is hidden, so an end of editing raised by hiding it
        // cannot submit the name again.
        CharacterNameInput.OnEndEdit.SetListener(isEditing ? OnChangeCharacterNameEditEnd : null);
        CharacterNameInput.GameObject.SetActive(isEditing);
        CharacterName.GameObject.SetActive(!isEditing);
    }

    private void UpdateStats(CharacterModel character)
    {
        var icons = _resourceLinkingService.GetAttributeResourceLink();
        foreach (var (type, button) in StatSlots)
        {
            button.RequireComponent<StatSlot>().Initialize(
                icons?.GetIcon(type),
                Translate(type.GetModifierNameLoca()),
                type.IsAbsolutePercentage(),
                character.AttributeBase.Get(type),
                character.AttributeCurrent.Get(type));
        }

        int maxHealth = character.AttributeCurrent.MaxHitpoints;
        Health.Value = $"{character.Health}{Divider}{maxHealth}";
        // The share of the maximum: 30 of 120 health sets the bar to 0.25.
        HealthBar.Value = Maths.InverseLerp(0, maxHealth, character.Health);
        RankingPoints?.Value = $"{character.RankingPoints}";
    }

    private void UpdatePerks()
    {
        // Perks hang on the pet feature: until it is unlocked, the panel is hidden and its slots
        // are left unfilled.
        PerksPanel.SetActive(_petService.IsPetFeatureUnlocked());
        if (!PerksPanel.ActiveSelf)
            return;

        var perks = _balancingService.GetAllPerkDefinitions().ConvertAll(definition => definition.Perk);
        // False sorts before true, so active perks come first, and within both groups the enum's
        // own order holds.
        PerkContainer.Show<PerkSlot, PerkType>(perks.OrderBy(perk => (!_characterService.IsPerkActive(perk), perk)), ShowPerk);
        // Counts by GetPerk, not by IsPerkActive as the sorting does: 3 found among 8 reads 3 / 8.
        PerkAmount.Value = $"{perks.Count(perk => _characterService.GetPerk(perk) is not null)}{Divider}{perks.Count}";
    }

    /// <summary>
    /// A perk for which GetPerk finds nothing still gets a slot, with a percentage of 0.
    /// </summary>
    private void ShowPerk(PerkSlot slot, PerkType perk) => slot
        .SetIcon(_resourceLinkingService.Get<PerkResourceLink>(perk.ToString())?.PerkIcon)
        .SetHeadline(Translate(PerkTypeLocaPrefix + perk))
        .SetClickCallback(() => ShowTooltip(PerkTypeLocaPrefix + perk, PerkDescLocaPrefix + perk, slot.Icon))
        .SetPercentage(_characterService.GetPerk(perk)?.Chance ?? 0);

    private void ShowModifierTooltip(ModifierType type, Button button) =>
        ShowTooltip(type.GetModifierNameLoca(), type.GetModifierDescriptionLoca(), button);

    /// <summary>
    /// Reads the anchor's position and the texts at the moment of the click, not when the button is
    /// bound.
    /// </summary>
    private void ShowTooltip(string titleKey, string descriptionKey, Component anchor) =>
        _tooltipHelper.ShowSimpleTextTooltip(anchor.Transform.Position, Translate(titleKey), Translate(descriptionKey));

    private void OnNewsFeedModelChanged(NewsFeedModel news) => NewSkillBadge.SetActive(news.UnlockedSkills.Count > 0);

    private void PlayRandomClickAnimation() => PlayerImage.Proxy?.PlayBlockOrDodge();

    private void HideAndShow(ScreenType screen)
    {
        UiService.Hide(ScreenType.Profile);
        UiService.Show(screen);
    }
}
