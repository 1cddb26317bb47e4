/*
 * Compares the object names listed per screen and per template path with the objects in the
 * surveyed assets, and yields a problem for each name left unmatched. Check sends both tables
 * through FindMissing, which uses RequiredFieldsCheck.WithTemplates to search the root together
 * with the templates its fields lead to. A root that cannot be found yields nothing here;
 * UiSceneCheck reports screens that have no scene.
 */
namespace ORV.UI;

/// <summary>The objects that tutorials and the automation agent look for by name are in their screens and templates.</summary>
public sealed class PublishedNamesCheck : IAssetCheck
{
    /// <summary>A name stands here as often as objects must bear it; a copy goes by the name of its template.</summary>
    private static readonly Dictionary<ScreenType, string[]> Names = new()
    {
        [ScreenType.BattleHud] = ["btn_pause", "active_image"],
        [ScreenType.Hud] = ["profile_btn"],
        [ScreenType.IslandMapHud] = ["profile_btn", "QuestsButton"],
        [ScreenType.StageInfoPopup] = ["button_start", "button_farm", "button_close", "InventoryItemWithRarityBorder"],
        [ScreenType.Inventory] = ["inventory_buy_slots"],
        [ScreenType.Profile] = ["edit_btn", "CharacterCamButton", "tab", "tab", "tab", "Button_back"],
        [ScreenType.Settings] =
        [
            "headline", "gamesettings_tab_", "supportsettings_tab", "accountsettings_tab", "close_btn",
            "toggle_sfx", "toggle_music", "toggle_push", "toggle_push", "toggle_push", "flag",
            "input_username", "input_password", "switchaccount_btn", "facebook", "google", "show_all_accounts_btn",
            "support", "faq", "terms", "privacy", "legalnotice",
        ],
        [ScreenType.Diary] = ["normal_btn", "close_btn", "QuestEntry"],
        [ScreenType.LevelUp] = ["normal_btn", "btn_learn"],
        [ScreenType.Result] = ["main_headline", "xp_bar", "normal_btn"],
        [ScreenType.StoryResult] = ["main_headline", "xp_bar", "normal_btn"],
        [ScreenType.Confirmation] = ["headline"],
        [ScreenType.CharacterDialog] = ["bird"],
        [ScreenType.TutorialClickHint] = ["ArrowDownImage"],
        [ScreenType.Teaser] = ["Polaroid"],
        [ScreenType.ServerCheat] = ["cheatList", "CheatParamater", "normal_btn", "close_btn"],
    };

    /// <summary>
    /// The keys are resource paths that Check loads directly, so these templates are checked even
    /// where no screen's field leads to them.
    /// </summary>
    private static readonly Dictionary<string, string[]> TemplateNames = new()
    {
        ["templates/map/player"] = ["PlayerCharacter", "AnimatedPlayerCharacter"],
    };

    /// <summary>
    /// Only the first root of a scene is searched. UiSceneCheck reports a screen's scene that has
    /// more than one.
    /// </summary>
    public IEnumerable<AssetProblem> Check(AssetSurvey assets) =>
    [
        .. Names.SelectMany(screen =>
            FindMissing(assets.Scenes.GetValueOrDefault(screen.Key.GetResourceName())?.FirstOrDefault(), screen.Value)),
        .. TemplateNames.SelectMany(template => FindMissing(assets.Resources.Load<GameObject>(template.Key), template.Value)),
    ];

    private static IEnumerable<AssetProblem> FindMissing(GameObject? root, string[] names)
    {
        // The root is null when the scene is unknown or empty, or the template did not load.
        if (!root.Exists())
            yield break;

        // Inactive objects count too, since many wait hidden until a script shows them. The result
        // must be a list of its own, because the matching below uses it up.
        var present = RequiredFieldsCheck.WithTemplates([root])
            .SelectMany(tree => tree.SelfAndDescendants(includeInactive: true))
            .Select(found => found.Name)
            .ToList();
        // Remove takes out one match at a time, so repeated names need as many objects. With "tab"
        // listed three times and two such objects present, the third Remove returns false and one
        // problem is yielded.
        foreach (string name in names.Where(name => !present.Remove(name)))
            yield return new AssetProblem(root.Source, $"Scripts look for an object '{name}' here.");
    }
}
