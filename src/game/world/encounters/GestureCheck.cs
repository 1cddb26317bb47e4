/*
 * Looks up each gesture's animation name in the one graph that people share, and reports those it
 * cannot play.
 */
namespace ORV.Controller;

/// <summary>Each gesture is a trigger of people's animators, and a state with a clip.</summary>
public sealed class GestureCheck : IAssetCheck
{
    private const string People = "animators/person";

    /// <summary>
    /// If the graph does not load, the result is empty and no gesture is reported.
    /// </summary>
    public IEnumerable<AssetProblem> Check(AssetSurvey assets) =>
        assets.Resources.Load<AnimatorGraph>(People) is { } people
            ? assets.Assets<Gesture>().Where(gesture => !Has(people, gesture.Animation))
                .Select(gesture => new AssetProblem(gesture.Source, $"People have no animation '{gesture.Animation}'."))
            : [];

    /// <summary>
    /// One name must serve twice: Handiwork sets it as a trigger, then waits for the state of that
    /// name and reads the moment of the hit from its clip.
    /// </summary>
    private static bool Has(AnimatorGraph people, string animation) =>
        people.Triggers.Contains(animation) && people.States.Exists(state => state.Name == animation && state.Clip is not null);
}
