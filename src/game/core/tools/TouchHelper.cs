namespace ORV.Helpers;

/// <summary>Questions about the fingers of this frame, of which the mouse is one.</summary>
public static class TouchHelper
{
    /// <summary>A finger has come down. What one click has opened, the second half of a double-click leaves open.</summary>
    public static bool IsMouseOrTouchDown()
    {
        var world = World.Current;
        for (int i = 0; i < world.Input.TouchCount; i++)
        {
            var touch = world.Input.GetTouch(i);
            if (touch.Phase == TouchPhase.Began && world.Events.GetPointer(touch.FingerId) is not { IsSecondHalf: true })
                return true;
        }
        return false;
    }
}
