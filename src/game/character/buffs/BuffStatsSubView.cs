using ORV.Models.Embedded;

namespace ORV.Views;

/// <summary>What a kind of buff does, and for how many stages after the one in which it was gained.</summary>
public sealed class BuffStatsSubView : BaseBuffSubview
{
    public Image Icon = null!;
    public Text Duration = null!;
    public AttributesSlot[] Modifiers = [];

    public void Init(BalancingModel.BuffDefinition definition, Sprite? icon, AttributeResourceLink? icons)
    {
        Icon.Sprite = icon;
        Duration.Value = $"{definition.Duration - 1}";
        SetModifiers(definition.Modifier, icons);
    }

    public void SetModifiers(Modifier modifier, AttributeResourceLink? icons) => InitModifiers(Modifiers, modifier, icons);

    protected override void SetModifierImage(int position, ModifierType type, Modifier modifier, Sprite? icon) =>
        Modifiers[position].Initialize(type, icon, modifier.Get(type), type.IsFactorPercentage());
}
