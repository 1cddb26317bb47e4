/*
 * Looks up the string in each designer field of a lessons link among the surveyed scenes, passing
 * over fields that are empty or hold no string.
 */
namespace ORV.ResourceLinking;

/// <summary>Each scene that the link of the lessons names exists.</summary>
public sealed class LessonScenesCheck : IAssetCheck
{
    public IEnumerable<AssetProblem> Check(AssetSurvey assets) =>
        from link in assets.Assets<TutorialResourceLink>()
        from field in DesignerField.Of(typeof(TutorialResourceLink))
        let scene = field.Get(link) as string
        where !string.IsNullOrEmpty(scene) && !assets.Scenes.ContainsKey(scene)
        select new AssetProblem(link.Source, $"There is no scene '{scene}'.");
}
