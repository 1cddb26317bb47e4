/*
 * Checks the scenes against the ScreenType values in both directions: FindMissingScenes goes from
 * screens to scenes, FindFaults from scenes to screens. The first FindFaults settles the scene's
 * name, root count and layout, and stops at the first fault, as later tests rest on earlier ones.
 * Only then does its overload test layer, canvas and view, where several faults can be reported at
 * once.
 */
namespace ORV.UI;

/// <summary>
/// Each screen has a scene with one root: a canvas whose layout names that screen, on the layer that the game counts on.
/// </summary>
public sealed class UiSceneCheck : IAssetCheck
{
    /// <summary>Their views may not pause the game or cover a popup.</summary>
    private static readonly ScreenType[] Floating =
    [
        ScreenType.Loading, ScreenType.Spinner, ScreenType.LoadingTransition, ScreenType.Tooltip, ScreenType.SpriteLayer,
        ScreenType.CharacterDialog, ScreenType.TutorialClickHint, ScreenType.TutorialScreenMask,
    ];

    /// <summary>
    /// These must be on exactly the HudLayer, while the floating screens above only have a lowest
    /// layer.
    /// </summary>
    private static readonly ScreenType[] Hud =
    [
        ScreenType.PlayerControls, ScreenType.ActionButtons, ScreenType.Hud, ScreenType.BuildingHud, ScreenType.BattleHud,
        ScreenType.IslandMapHud, ScreenType.ObjectiveNotification,
    ];

    /// <summary>
    /// Empty scenes are left out because the problem's source is read from the first root. If such
    /// a scene belongs to a screen, FindMissingScenes reports it.
    /// </summary>
    public IEnumerable<AssetProblem> Check(AssetSurvey assets) =>
        FindMissingScenes(assets).Concat(
            from scene in assets.Scenes
            where scene.Value.Count > 0
            from fault in FindFaults(scene.Key, scene.Value)
            select new AssetProblem(scene.Value[0].Source, fault));

    /// <summary>
    /// A missing scene gives null, and null &gt; 0 is false, so the negated test catches both
    /// absent and empty scenes. ScreenType.None needs none.
    /// </summary>
    private static IEnumerable<AssetProblem> FindMissingScenes(AssetSurvey assets) =>
        from screen in ScreenTypeExtension.Values
        where screen != ScreenType.None && !(assets.Scenes.GetValueOrDefault(screen.GetResourceName())?.Count > 0)
        select new AssetProblem(new SourceLocation("scenes/ui"), $"The screen {screen} has no scene.");

    private static IEnumerable<string> FindFaults(string scene, IReadOnlyList<GameObject> roots)
    {
        var layout = roots[0].GetComponent<UiLayout>();
        // Scenes that are not screens are allowed under any name, as long as their first root has
        // no UiLayout.
        if (!Enum.TryParse(scene, out ScreenType screen))
            return layout.Exists() ? [$"A scene with a UiLayout is named after its ScreenType; '{scene}' is none."] : [];
        if (roots.Count > 1)
            return ["A screen's scene has one root."];
        // The layer must be validly selected before the overload reads it.
        return layout.Exists() && layout.UiLayer.HasValidSelection()
            ? FindFaults(screen, layout)
            : ["The root of a screen needs a UiLayout with a UiLayer."];
    }

    private static IEnumerable<string> FindFaults(ScreenType screen, UiLayout layout)
    {
        // The tests from here on are independent, so one pass can report a wrong name, a missing
        // canvas and a wrong layer together.
        UiLayer layer = layout.UiLayer;
        if (layout.ScreenType.Selection != screen.GetResourceName())
            yield return $"The UiLayout must name the ScreenType {screen}.";
        if (!layout.GetComponent<Canvas>().Exists())
            yield return "The root of a screen needs a Canvas.";
        if (Hud.Contains(screen) && layer != UiLayer.HudLayer)
            yield return $"{screen} belongs on the HudLayer.";
        // This relies on the order of the UiLayer values: whatever is declared below OverlayLayer
        // is refused for a floating screen.
        if (Floating.Contains(screen) && layer < UiLayer.OverlayLayer)
            yield return $"{screen} belongs on the OverlayLayer or the SystemLayer.";
        // Only stacked layouts need the view; others pass without one.
        if (layout.IsStacked && !layout.GetComponent<BaseView>().Exists())
            yield return "A screen or popup needs a view on its root, or nothing can close it.";
    }
}
