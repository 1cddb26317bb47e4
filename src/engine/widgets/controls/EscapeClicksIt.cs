namespace SceneEngine;

/// <summary>Lets the Escape key click this button whenever the mouse could, so that only the window in front closes.</summary>
[Order(BeforeTheInputFields)]
public sealed class EscapeClicksIt : WidgetComponent
{
    /// <summary>In a text, the key only ends the writing.</summary>
    private const int BeforeTheInputFields = -1;

    protected override void Update()
    {
        if (!World.Input.WasPressed(Key.Escape) || World.Events.Selected?.GetComponent<InputField>() is not null)
        {
            return;
        }

        Vector2 middle = RectTransform.ScreenRect.Center;
        if (World.Widgets.HitTest(middle)?.Transform.IsChildOf(Transform) == true)
        {
            World.Input.Tap(middle);
        }
    }
}
