/*
 * Reports pairs of enemy markers that stand too close together in a scene. Check gathers the
 * markers of each scene, with IsBeast as the filter, and measures every pair once.
 */
using ORV.Game.NPC;

namespace ORV.StoryStage;

/// <summary>Beasts that a hand-made stage puts side by side have room to turn; closer, one stands in the other.</summary>
public sealed class PackRoomCheck : IAssetCheck
{
    private const float Room = 1.5f;

    /// <summary>
    /// TakeWhile stops at the beast itself, so A, B and C give the pairs B-A, C-A and C-B. Height
    /// counts in the distance, and exactly 1.5 passes.
    /// </summary>
    public IEnumerable<AssetProblem> Check(AssetSurvey assets) =>
        from scene in assets.Scenes.Values
        let beasts = scene.SelectMany(root => root.GetComponentsInChildren<StoryStagePoiPosition>()).Where(IsBeast).ToList()
        from beast in beasts
        from other in beasts.TakeWhile(other => other != beast)
        let distance = Vector3.Distance(beast.Transform.Position, other.Transform.Position)
        where distance < Room
        select new AssetProblem(
            beast.Source,
            FormattableString.Invariant($"{distance:0.0} m lie between two beasts here; they need {Room}."));

    private static bool IsBeast(StoryStagePoiPosition marker) =>
        marker.PointOfInterest.Exists() && marker.PointOfInterest.GetComponentInChildren<EnemyNpcBehaviour>().Exists();
}
