using ORV.Combat;
using ORV.Extensions;
using static ORV.Models.BalancingModel;

namespace ORV.Controller;

/// <summary>
/// What a person holds: the weapon, at rest or drawn and with the shine of its rarity, and a thing in the left hand.
/// </summary>
internal sealed class CarriedEquipment(CharacterCustomizationController character)
{
    private const string RightHandBone = "FloatingBone_1_RHand";

    /// <summary>It also holds what is carried on the back.</summary>
    private const string LeftHandBone = "FloatingBone_2_LHand";

    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly FeatureFlagService _featureFlagService = null!;

    private GameObject? _rightHandEquip;
    private GameObject? _leftHandEquip;
    private GameObject? _tool;
    private ItemResourceLink? _weaponLink;
    private Routine? _shine;
    private bool _isWeaponAway;

    private bool IsInCombat => character.BodyPartAnimators is [var master, ..] && master.Exists()
        && MathF.Abs(master.GetFloat(CharacterAnimationStates.CombatMode) - 1) < 0.01f;

    public IEnumerator<Wait> Arm(string? weaponType)
    {
        ItemResourceLink? link = null;
        if (weaponType is not null)
            yield return Wait.For(_resourceLinkingService.GetAsync<ItemResourceLink>(weaponType, found => link = found));

        if (link.Exists())
            ShowWeapon(link);
        else
            DestroyWeapon();
    }

    public void ShowWeapon(ItemResourceLink link)
    {
        DestroyWeapon();
        _weaponLink = link;
        _rightHandEquip = EquipHand(character.Model.IsFemale ? link.FemaleModel : link.MaleModel, RightHandBone);
        PutWeaponAway(_isWeaponAway);
        PlaceWeapon(IsInCombat);
        if (_rightHandEquip.Exists() && _featureFlagService.IsEnabled(FeatureFlagService.FeatureFlagId.shiny_weapon))
            SetupRarityShine(_rightHandEquip);
    }

    public void DestroyWeapon()
    {
        _shine?.Stop();
        _instantiationService.DestroyInstance(_rightHandEquip);
        (_shine, _rightHandEquip) = (null, null);
    }

    public void TakeTool(GameObject? template)
    {
        _instantiationService.DestroyInstance(_tool);
        _tool = EquipHand(template, RightHandBone);
        _tool?.SetLayerRecursively(character.GameObject.Layer);
        PutWeaponAway(true);
    }

    public void PutToolAway()
    {
        _instantiationService.DestroyInstance(_tool);
        _tool = null;
        PutWeaponAway(false);
    }

    public void EquipLeftHand(GameObject? template)
    {
        _instantiationService.DestroyInstance(_leftHandEquip);
        _leftHandEquip = EquipHand(template, LeftHandBone);
    }

    public void PlaceWeapon(bool inCombat)
    {
        if (!_rightHandEquip.Exists() || !_weaponLink.Exists())
            return;

        var weapon = _rightHandEquip.Transform;
        var bone = FindBone(!inCombat && _weaponLink.CarriedOnBack ? LeftHandBone : RightHandBone);
        weapon.SetParent(bone, keepWorldPlacement: false);
        weapon.LocalEulerAngles = inCombat ? Vector3.Zero : _weaponLink.RotationOffset;
        weapon.LocalPosition = inCombat ? Vector3.Zero : _weaponLink.TranslationOffset;
    }

    private void PutWeaponAway(bool isAway)
    {
        _isWeaponAway = isAway;
        _rightHandEquip.OrNull()?.SetActive(!isAway);
    }

    private GameObject? EquipHand(GameObject? template, string bone) =>
        template.Exists() ? _instantiationService.InstantiatePrefabAsChild(template, FindBone(bone).GameObject) : null;

    private Transform FindBone(string name) =>
        character.Transform.FindDeepChild(name) ?? throw new InvalidOperationException($"{character} has no bone '{name}'.");

    private void SetupRarityShine(GameObject weapon)
    {
        var item = character.Equipment.Find(worn => worn.ItemDefinition.Category == ItemDefinition.ItemCategory.Hands);
        if (item?.GetRarity() is not ({ } rarity and not ItemRarity.Common)
            || _resourceLinkingService.Get<ItemRarityResourceLink>(rarity.ToString()) is not { } look
            || weapon.GetComponentInChildren<MeshRenderer>(includeInactive: true) is not { } renderer)
        {
            return;
        }

        _shine = character.Run(new RarityShine(renderer, look).ShinyWpn());
    }
}
