/*
 * Answers for an object of the world by handing it, mostly with its camera, to AutomationHelper.
 * Nothing is stored, so the answers follow the object and the camera as they move.
 */
namespace UIAutomation.Engine3d;

/// <summary>An object of the world as an element, seen through a camera.</summary>
public sealed class PhysicalObjectImpl(GameObject go, string id, string name, Camera? camera)
    : SceneElement(go, id, name), IInteractiveObjectGame
{
    /// <summary>
    /// Joins what the extensions give, in their order; SceneElement drops repeated keys.
    /// </summary>
    protected override IEnumerable<KeyValuePair<string, string>> CustomAttributes =>
        CustomFeaturesHelper.Instance.GetPropertiesListGamePool()
            .SelectMany(source => source.GetPropertiesForGameObject(GetGo()));

    public override Vector2 GetScreenCoordinatesForCenterPosition() =>
        AutomationHelper.GetCenterScreenCoordinatesForPhysicalObject(GetGo(), camera);

    /// <summary>
    /// Goes by way of the bounding rectangle, which is then reduced to one number.
    /// </summary>
    public float GetScreenRadius() => AutomationHelper.GetPhysicalObjectSizeParameter(
        AutomationHelper.GetPhysicalObjectBoundingRectangleParameters(GetGo(), camera));

    public override bool IsEnabled() => IsDisplayed();

    /// <summary>
    /// Needs the centre first, which is projected anew on each call.
    /// </summary>
    public override bool IsDisplayed() => AutomationHelper.IsDisplayedGame(GetGo(), GetScreenCoordinatesForCenterPosition());
}
