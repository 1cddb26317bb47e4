namespace ORV.Helpers;

/// <summary>Questions about the fingers of this frame, of which the mouse is one.</summary>
public static class TouchHelper
{
    /// <summary>A finger has come down. What one click has opened, the second half of a double-click leaves open.</summary>
    /// <param name="orSecondHalf">For what was open before: of a series of quick clicks, all but the first are one.</param>
    public static bool IsMouseOrTouchDown(bool orSecondHalf = false)
    {
        var world = World.Current;
        for (int i = 0; i < world.Input.TouchCount; i++)
        {
            var touch = world.Input.GetTouch(i);
            if (touch.Phase == TouchPhase.Began
                && (orSecondHalf || world.Events.GetPointer(touch.FingerId) is not { IsSecondHalf: true }))
            {
                return true;
            }
        }
        return false;
    }
}
