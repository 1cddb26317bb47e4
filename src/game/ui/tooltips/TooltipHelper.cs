/*
 * Turns game definitions into translated titles and descriptions and shows them on the tooltip
 * screen. The Show methods open a tooltip at once, while the Set methods go through Wire, which
 * makes a button open one when pressed. Both ways end in OpenTooltip, which packs everything into
 * the view's data and hands it to UiService.
 */
using ORV.Models.Embedded;
using static ORV.Models.BalancingModel;

namespace ORV.Helpers;

/// <summary>Words and opens the tooltip of whatever a player can press on.</summary>
public class TooltipHelper(UiService uiService, LocalizationService localizationService)
{
    /// <summary>
    /// Counts only for a tooltip with a target. OpenTooltip always passes it on, so it replaces the
    /// view data's own default of 2.
    /// </summary>
    private const float FollowTargetHeightOffset = 2.2f;

    /// <summary>
    /// Worded by the type alone, so two items of one type read the same.
    /// </summary>
    public void ShowItemTooltip(Vector3 position, ItemDefinition item) =>
        Show(position, Translate($"Items.Type_{item.Type}"), description: null);

    public void ShowSimpleTextTooltip(
        Vector3 position,
        string? headline,
        string? description,
        bool preferBelowPositioning = false) =>
        OpenTooltip(headline, description, position.AsVector2(), preferBelowPositioning: preferBelowPositioning);

    public void ShowEnemyTooltip(Vector3 position, EnemyDefinition enemy) =>
        Show(
            position,
            Translate($"Enemy.{enemy.Type}"),
            localizationService.GetFormattedString("CoopChallengeInfoPopup.Level", enemy.Level));

    /// <summary>
    /// The title stays empty, which makes the view hide its title line. The translation is a
    /// template: {0} takes the building's name and {1} the level.
    /// </summary>
    public void ShowJobTooltip(Vector3 position, JobDefinitionModel job)
    {
        string building = Translate($"Buildings.Type_{job.BuildingDefinition}");
        Show(position, "", string.Format(Translate("JobsOverviewView.required_building"), building, job.BuildingLevel));
    }

    public void ShowCombatActionTooltip(Vector3 position, CombatActionDefinition action) =>
        Show(position, Translate($"CombatAction.{action.Type}"), string.Join('\n', Describe(action)));

    /// <summary>
    /// With 1 stage left or fewer it says that the buff is expiring; from 2 on it gives the count.
    /// A food buff puts its meal note on a line above that. It calls OpenTooltip directly because
    /// Show cannot pass on the modifier, from which the view builds its attribute rows.
    /// </summary>
    public void ShowBuffTooltip(Vector3 position, StageBuffModel buffModel)
    {
        string remaining = buffModel.RemainingStages < 2
            ? Translate("BuffScreen.BuffExpiring")
            : localizationService.GetCountedStringFormatted("BuffScreen.RemaingStagesCounter", buffModel.RemainingStages);
        var buff = buffModel.BuffDef;
        if (buff.IsFoodBuff)
            remaining = $"{Translate("InventoryPopupScreen.MealInfo")}\n{remaining}";
        OpenTooltip(Translate($"Buffs.{buff.Type}"), remaining, position.AsVector2(), modifier: buff.Modifier);
    }

    public void ShowMinimapTooltip(Vector3 position, string localizationKey) => Show(position, "", Translate(localizationKey));

    /// <summary>Makes opening the tooltip all that the button does; the text is translated at each press.</summary>
    public void SetTooltip(Button? button, string localizationKey) => Wire(button, button, () => Translate(localizationKey));

    /// <summary>Explains, on a press, why the button is disabled.</summary>
    public void SetDisabledTooltip(ClickableDisabledButton? button, string localizationKey) =>
        Wire(button?.DisabledButton, button, () => Translate(localizationKey));

    /// <summary>
    /// The parameter is captured when the button is wired, but the text is formatted at each press.
    /// A number that changes later therefore needs a new call.
    /// </summary>
    public void SetTooltipFormatted(ClickableDisabledButton? button, string localizationKey, object parameter) =>
        Wire(button?.DisabledButton, button, () => localizationService.GetFormattedString(localizationKey, parameter));

    /// <summary>
    /// With the defaults, the tooltip stands at the given position, takes its text colour from the
    /// view's look and stays until it is touched or its window goes. A target takes precedence over
    /// the position.
    /// </summary>
    public virtual void OpenTooltip(
        string? title,
        string? description,
        Vector2 position,
        float closeDelay = 0f,
        Transform? target = null,
        bool hideBackground = false,
        Color textColor = default,
        float followTargetHeightOffset = FollowTargetHeightOffset,
        Modifier? modifier = null,
        float inputDelay = 0f,
        bool preferBelowPositioning = false) =>
        uiService.Show(ScreenType.Tooltip, new TooltipView.TooltipViewData
        {
            Title = title,
            Description = description,
            Position = position,
            InputDelay = inputDelay,
            CloseDelay = closeDelay,
            Target = target,
            HideBackground = hideBackground,
            TextColor = textColor,
            FollowTargetHeightOffset = new Vector3(0f, followTargetHeightOffset, 0f),
            Modifiers = modifier,
            PreferBelowPositioning = preferBelowPositioning,
        });

    /// <summary>
    /// Yields one line each for description, charges, target and initiative. An action with 2
    /// charges gets four lines; one with 0 gets three, as the charges are left out.
    /// </summary>
    private IEnumerable<string> Describe(CombatActionDefinition action)
    {
        yield return Translate($"CombatAction.Description{action.Type}");
        if (action.Charges > 0)
            yield return $"{Translate("Combat.Charges")}: {action.Charges}";
        yield return $"{Translate("Combat.Target")}: {Translate($"Combat.Target_{action.CombatActionTarget}")}";
        yield return $"{Translate("Combat.Initiative")}: {action.Initiative}";
    }

    /// <summary>
    /// Does nothing if the button or the anchor is missing, so callers may pass null. For a
    /// disabled button the two differ: the inner DisabledButton takes the press, and the outer one
    /// gives the place.
    /// </summary>
    private void Wire(Button? button, Component? anchor, Func<string> description)
    {
        if (!button.Exists() || !anchor.Exists())
            return;

        // Position and text are both worked out at the press, so a button that has moved since
        // still gets its tooltip in the right place.
        button.OnClick.SetListener(() => Show(anchor.Transform.Position, "", description()));
    }

    private void Show(Vector3 position, string title, string? description) =>
        OpenTooltip(title, description, position.AsVector2());

    private string Translate(string key) => localizationService.GetTranslation(key);
}
