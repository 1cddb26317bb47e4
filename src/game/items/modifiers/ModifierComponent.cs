/*
 * Builds the attribute rows for items, definitions, pets and plain modifiers. Each Display method
 * clears the container, works out a difference to compare against, and hands both modifiers to
 * CreateItemModifiers, which makes its rows through AddRow. A null difference means that no
 * comparison is shown. For items and definitions, the rows of a buff follow those of the item's
 * own modifier, compared with the active food buff instead of worn equipment.
 */
using ORV.Models.Embedded;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>Lists what something does to the attributes, a row for each, with arrows against what it would replace.</summary>
public sealed class ModifierComponent : Component
{
    private static readonly ModifierType[] PetModifierTypes =
        [ModifierType.Attack, ModifierType.Defense, ModifierType.Toughness, ModifierType.Crit, ModifierType.Dodge];

    public GameObject RowTemplate = null!;
    public GameObject ModifierContainer = null!;
    public ModifierComponentColorsResourceLink ColorScheme = null!;

    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly AttributeService _attributeService = null!;

    public bool IsEmpty => ModifierContainer.Transform.ChildCount == 0;

    public void Clear() => _instantiationService.DestroyAllChildren(ModifierContainer);

    /// <param name="filter">The types to show; none stands for all.</param>
    public void DisplayAttributes(InventoryItemModel item, params ModifierType[] filter)
    {
        Clear();
        var definition = item.ItemDefinition;
        var modifier = _attributeService.GetItemModifier(item);
        // A worn item would be compared with itself, so it gets no difference and its rows show no
        // arrows.
        bool isWorn = _modelCache.Get<CharacterModel>().Equipment.Exists(item.IsSameStack);
        foreach (var row in CreateItemModifiers(modifier, isWorn ? null : CompareWithWorn(modifier, definition), filter))
        {
            // Rows whose value departs from the definition's base modifier are highlighted. This
            // has to come after the rows are made, as their Initialize hides the highlight.
            if (modifier.IsDifferent(row.ModifierType, definition.Modifier))
                row.SetRarityHighlight(ColorScheme, item.GetRarity());
        }

        CreateBuffModifiers(definition);
    }

    public void DisplayAttributes(ItemDefinition definition)
    {
        Clear();
        CreateItemModifiers(definition.Modifier, CompareWithWorn(definition.Modifier, definition));
        CreateBuffModifiers(definition);
    }

    /// <summary>Shows the modifier as a change.</summary>
    public List<ModifierAttributeSlot> DisplayModifier(Modifier modifier)
    {
        Clear();
        // The modifier serves as its own difference, so each arrow reflects the value itself.
        return CreateItemModifiers(modifier, modifier);
    }

    public void DisplayPetAttributes(Modifier modifier)
    {
        Clear();
        CreateItemModifiers(modifier, difference: null, PetModifierTypes);
    }

    public void DisplayPetPlayerAttributeBonuses(Modifier modifier)
    {
        Clear();
        CreateItemModifiers(modifier, difference: null);
    }

    /// <summary>
    /// Slots share the container with the attribute rows, so add them after a Display call, which
    /// would otherwise clear them away.
    /// </summary>
    public void AddSlot(ModifierCombatActionSlot slot) =>
        slot.Transform.SetParent(ModifierContainer.Transform, keepWorldPlacement: false);

    /// <summary>
    /// With nothing worn in the category, the whole modifier counts as the gain.
    /// </summary>
    private Modifier CompareWithWorn(Modifier modifier, ItemDefinition definition) =>
        _characterService.GetEquippedItemOfCategory(definition.Category) is { } worn
            ? modifier.Diff(_attributeService.GetItemModifier(worn))
            : modifier;

    private List<ModifierAttributeSlot> CreateItemModifiers(Modifier modifier, Modifier? difference, params ModifierType[] filter)
    {
        // Types used by the difference are included too, so an attribute that only the worn item
        // has can still appear as a loss. Without a difference the modifier stands in for it and
        // adds no types.
        var types = Modifier.GetCombinedUsedModifierTypes(modifier, difference ?? modifier);
        return types.FindAll(type => filter.Length == 0 || filter.Contains(type))
            .ConvertAll(type => AddRow(type, modifier, difference));
    }

    /// <summary>A meal is held against the one that the character has eaten.</summary>
    private void CreateBuffModifiers(ItemDefinition definition)
    {
        if (_balancingService.GetBuffDefinition(definition.Buff) is not { } buff)
            return;

        // Takes the last food buff among the active ones; if there is none, the meal is compared
        // with an empty modifier.
        var eaten = _modelCache.Get<CharacterModel>().StageBuffs.Values.LastOrDefault(active => active.BuffDef.IsFoodBuff);
        var difference = buff.Modifier.Diff(eaten?.BuffDef.Modifier ?? new Modifier());
        // Rows follow the new buff's types, so an attribute that only the eaten meal affects gets
        // no row.
        foreach (var type in buff.Modifier.GetUsedModifierTypes())
            AddRow(type, buff.Modifier, difference);
    }

    private ModifierAttributeSlot AddRow(ModifierType type, Modifier modifier, Modifier? difference)
    {
        var row = _instantiationService.InstantiatePrefabAsChild(RowTemplate, ModifierContainer)
            .RequireComponent<ModifierAttributeSlot>();
        var icon = _links.GetAttributeResourceLink()?.GetIcon(type);
        // The 0 merely fills the parameter when there is no difference; the flag after it keeps
        // the comparison hidden.
        row.Initialize(type, icon, modifier.Get(type), difference?.Get(type) ?? 0, difference is not null, ColorScheme);
        return row;
    }
}
