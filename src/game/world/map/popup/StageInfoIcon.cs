namespace ORV.Views;

/// <summary>An enemy or an item in a stage's popup, which tells its name when it is tapped.</summary>
public sealed class StageInfoIcon : Component
{
    public Image Frame = null!;
    public Image Icon = null!;
    public Button Button = null!;

    /// <param name="showTooltip">Gets the place on the screen to point at.</param>
    public void Show(Sprite? icon, Action<Vector3> showTooltip)
    {
        Icon.Sprite = icon;
        Button.OnClick.SetListener(() => showTooltip(Transform.Position));
    }
}
