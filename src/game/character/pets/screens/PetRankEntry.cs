/*
 * Describes one rank of a pet with a single text and icon. Init sets the rank, the star and the
 * colour, and Describe looks for the gain: the first attribute used, else the first perk, else the
 * first combat action. The first hit ends the search, so anything further that the rank gives is
 * not shown.
 */
using ORV.Models.Embedded;

namespace ORV.Views;

/// <summary>One rank of a pet with the first thing that it gives: an attribute, else a perk, else a combat action.</summary>
public sealed class PetRankEntry : Component
{
    public Image ModifierIcon = null!;
    public Text ModifierText = null!;
    public Text RankText = null!;
    public Toggle StarToggle = null!;
    public Color DisabledColor;
    public Color UnlockedColor;

    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;

    public void Init(Modifier bonus, int rank, bool unlocked, PetDefinitionModel definition)
    {
        RankText.Value = _localizationService.GetFormattedString("Pets.Rank", rank);
        StarToggle.IsOn = unlocked;
        ModifierText.Color = unlocked ? UnlockedColor : DisabledColor;
        (ModifierText.Value, ModifierIcon.Sprite) = Describe(bonus, rank, definition);
        // Comes after the icon has been assigned; a gain without a picture hides the image instead
        // of showing an empty one.
        ModifierIcon.GameObject.SetActive(ModifierIcon.Sprite.Exists());
    }

    /// <summary>
    /// A factor of 1.15 and an absolute percentage of 15 both read "+ 15%", while a plain 12.5
    /// reads "+ 12.5". Plain values lose their sign, so -3 reads "+ 3".
    /// </summary>
    private static string Format(ModifierType type, float value) =>
        type.IsFactorPercentage() ? $"+ {(value - 1) * 100:0}%"
        : type.IsAbsolutePercentage() ? $"+ {value:0}%"
        : $"+ {MathF.Abs(value):G7}";

    private (string Text, Sprite? Icon) Describe(Modifier bonus, int rank, PetDefinitionModel definition)
    {
        if (bonus.GetUsedModifierTypes() is [var type, ..])
        {
            string text = $"{Format(type, bonus.Get(type))} {Translate(type.GetModifierNameLoca())}";
            return (text, _links.GetAttributeResourceLink()?.GetIcon(type));
        }

        // Reached only when the bonus uses no modifier type. The chance is already in percent, so
        // it is rounded but not multiplied.
        if (definition.GetPerkChances(rank) is [{ Definition.Perk: var perk, Chance: var chance }, ..])
            return ($"+ {chance:0}% {Translate($"Perks.Type_{perk}")}", _links.Get<PerkResourceLink>($"{perk}")?.PerkIcon);
        if (definition.GetCombatActions(rank) is [var action, ..])
            return (Translate($"CombatAction.{action.Type}"), _links.Get<CombatActionResourceLink>(action.Type)?.ActiveIcon);
        // A rank with none of the three gets a placeholder text and no icon.
        return (Translate("Pets.ComingSoon"), null);
    }

    private string Translate(string key) => _localizationService.GetTranslation(key);
}
