namespace ORV.Views;

/// <summary>Where things on the screen are, for what flies or points to them.</summary>
public static class WidgetPlaces
{
    extension(Component component)
    {
        /// <summary>The middle of a widget in screen pixels, wherever its pivot lies.</summary>
        public Vector3 ScreenCenter =>
            component.Transform is RectTransform widget ? new(widget.ScreenRect.Center, 0) : component.Transform.Position;
    }
}
