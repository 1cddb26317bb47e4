namespace ORV.Helpers;

/// <summary>Questions about the fingers of this frame, of which the mouse is one.</summary>
public static class TouchHelper
{
    public static bool IsMouseOrTouchDown()
    {
        var input = World.Current.Input;
        for (int i = 0; i < input.TouchCount; i++)
        {
            if (input.GetTouch(i).Phase == TouchPhase.Began)
                return true;
        }
        return false;
    }
}
