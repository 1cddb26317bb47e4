namespace UIAutomation.Engine3d;

/// <summary>Lets the agent's fingers enter where real ones do, so widgets and cameras cannot tell them apart.</summary>
public sealed class CustomInputModule : Component
{
    private readonly HashSet<int> _fingersDown = [];

    /// <summary>Reports what is new in the table. What is reported in one frame shows in the next.</summary>
    public void ProcessTouchEvents()
    {
        foreach (var touch in CustomInputManager.Instance.Touches)
        {
            if (touch.Reported == (touch.Phase, touch.Position))
                continue;

            // A finger that code writes down as lifted has been there, too.
            touch.Reported = (touch.Phase, touch.Position);
            if (_fingersDown.Add(touch.FingerId) || touch.Phase == TouchPhase.Began)
            {
                // Each gesture that the agent has reported as done must have been felt, however soon the next one comes.
                World.Events.ForgetClicks(touch.FingerId);
                World.Input.Press(touch.FingerId, touch.Position);
            }
            switch (touch.Phase)
            {
                case TouchPhase.Moved: World.Input.Move(touch.FingerId, touch.Position); break;
                case TouchPhase.Ended: World.Input.Release(touch.FingerId, touch.Position); break;
                case TouchPhase.Canceled: World.Input.Cancel(touch.FingerId, touch.Position); break;
            }
            if (touch.Phase is TouchPhase.Ended or TouchPhase.Canceled)
                _fingersDown.Remove(touch.FingerId);
        }
    }

    /// <summary>The agent's own gestures report at once; this is for whoever else writes into the table.</summary>
    protected override void Update() => ProcessTouchEvents();
}
