/*
 * Picks the modifiers of a buff that are worth showing and switches one slot on for each, while
 * the subclass draws into the slots through SetModifierImage.
 */
using ORV.Models.Embedded;

namespace ORV.Views;

/// <summary>Lists the attributes that a buff changes noticeably, in as many slots as there are.</summary>
public abstract class BaseBuffSubview : Component
{
    private const float NeutralTolerance = 0.1f;

    protected void InitModifiers<TSlot>(TSlot[] slots, Modifier modifier, AttributeResourceLink? icons)
        where TSlot : Component
    {
        var types = Enum.GetValues<ModifierType>().Where(type => IsNoticeable(type, modifier.Get(type))).ToList();
        for (int position = 0; position < slots.Length; position++)
        {
            slots[position].GameObject.SetActive(position < types.Count);
            if (position < types.Count)
                SetModifierImage(position, types[position], modifier, icons?.GetIcon(types[position]));
        }
    }

    /// <summary>
    /// Position indexes the array that went into InitModifiers, so an override has to draw into
    /// that same one.
    /// </summary>
    protected abstract void SetModifierImage(int position, ModifierType type, Modifier modifier, Sprite? icon);

    private static bool IsNoticeable(ModifierType type, float value)
    {
        float neutral = type.IsFactorPercentage() ? 1 : 0;
        // A factor of 1.05 is left out (0.05 against 0.105) and 1.2 is shown (0.2 against 0.12);
        // where neutral is 0, even 0.01 passes.
        return MathF.Abs(value - neutral) > NeutralTolerance * MathF.Max(MathF.Abs(value), neutral);
    }
}
