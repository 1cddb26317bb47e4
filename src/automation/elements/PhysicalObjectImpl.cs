namespace UIAutomation.Engine3d;

/// <summary>An object of the world as an element, seen through a camera.</summary>
public sealed class PhysicalObjectImpl(GameObject go, string id, string name, Camera? camera)
    : SceneElement(go, id, name), IInteractiveObjectGame
{
    public override Vector2 Centre => BoundingBoxObjectsHelper.GetCentre(Go, camera);

    public override Vector2 Size => new(ScreenRadius);

    public float ScreenRadius
    {
        get
        {
            var size = BoundingBoxObjectsHelper.GetRectangle(Go, camera).Size;
            return MathF.Min(size.X, size.Y);
        }
    }

    protected override IEnumerable<KeyValuePair<string, string>> CustomAttributes =>
        CustomFeaturesHelper.Instance.GameProperties.SelectMany(source => source.GetPropertiesForGameObject(Go));

    public override bool IsEnabled() => IsDisplayed();

    public override bool IsDisplayed() => AutomationHelper.IsDisplayedGame(Go, Centre);
}
