namespace UIAutomation.Engine3d;

/// <summary>Lets the agent's fingers enter where real ones do, so widgets and cameras cannot tell them apart.</summary>
public sealed class CustomInputModule : Component
{
    /// <summary>Follows each change of the table. What is reported in one frame shows in the next.</summary>
    public void ProcessTouchEvents()
    {
        foreach (var touch in CustomInputManager.Instance.Touches)
        {
            // Each gesture that the agent has reported as done must have been felt, however soon the next one comes.
            if (touch.Phase == TouchPhase.Began)
                World.Events.ForgetClicks(touch.FingerId);
            switch (touch.Phase)
            {
                case TouchPhase.Began: World.Input.Press(touch.FingerId, touch.Position); break;
                case TouchPhase.Moved: World.Input.Move(touch.FingerId, touch.Position); break;
                case TouchPhase.Ended: World.Input.Release(touch.FingerId, touch.Position); break;
                case TouchPhase.Canceled: World.Input.Cancel(touch.FingerId, touch.Position); break;
            }
        }
    }
}
