/*
 * Draws a buff from its definition alone, without a running instance: Init sets the icon and the
 * duration text, and InitModifiers calls back into SetModifierImage to give each slot its icon and
 * value.
 */
using ORV.Models.Embedded;

namespace ORV.Views;

/// <summary>What a kind of buff does, and how many stages it outlasts.</summary>
public sealed class BuffStatsSubView : BaseBuffSubview
{
    public Image Icon = null!;
    public Text Duration = null!;
    public AttributesSlot[] Modifiers = [];

    [Inject] private readonly LocalizationService _localizationService = null!;

    public void Init(BalancingModel.BuffDefinition definition, Sprite? icon, AttributeResourceLink? icons)
    {
        Icon.Sprite = icon;
        // A Duration of 3 gives 2 and 3 as the format arguments; a Duration of 1 or less gives the
        // expiring text instead.
        int stages = definition.Duration - 1;
        Duration.Value = stages < 1
            ? _localizationService.GetTranslation("BuffScreen.BuffExpiring")
            : _localizationService.GetFormattedString("BuffScreen.Duration", stages, stages + 1);
        SetModifiers(definition.Modifier, icons);
    }

    public void SetModifiers(Modifier modifier, AttributeResourceLink? icons) => InitModifiers(Modifiers, modifier, icons);

    protected override void SetModifierImage(int position, ModifierType type, Modifier modifier, Sprite? icon) =>
        Modifiers[position].Initialize(type, icon, modifier.Get(type), type.IsFactorPercentage());
}
