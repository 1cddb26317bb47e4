namespace ORV.Views;

/// <summary>Finds the tap that ends a dialog among the raw touches, so that the widget under the finger gets it too.</summary>
internal sealed class ClosingTap
{
    private readonly HashSet<int> _pressedFingers = [];

    public void Reset() => _pressedFingers.Clear();

    /// <summary>Asked once a frame. With a mask, only taps that it lets through count.</summary>
    public bool Happened(Input input, MaskedGraphicRaycaster? mask, bool closeOnDown)
    {
        bool isPressEnough = closeOnDown || mask?.HasRestriction() == false;
        for (int i = 0; i < input.TouchCount && !input.IsWheelPinch; i++)
        {
            var touch = input.GetTouch(i);
            bool isAllowed = mask?.IsClickable(touch.Position) ?? true;
            switch (touch.Phase)
            {
                case TouchPhase.Began when isAllowed:
                    if (isPressEnough)
                        return true;
                    _pressedFingers.Add(touch.FingerId);
                    break;
                case TouchPhase.Ended:
                    if (_pressedFingers.Remove(touch.FingerId) && isAllowed)
                        return true;
                    break;
                case TouchPhase.Canceled:
                case TouchPhase.Moved when HasBecomeDrag(touch):
                    _pressedFingers.Remove(touch.FingerId);
                    break;
            }
        }

        return false;
    }

    /// <summary>A finger that slides on a button still clicks it, and then must end the dialog too.</summary>
    private static bool HasBecomeDrag(Touch touch) =>
        TavrinStandaloneInputModule.GetLastPointerEventDataPublic(touch.FingerId) is { } pointer
        && (pointer.PressTarget.OrNull()?.GetComponent<Selectable>() is { }
            ? !pointer.EligibleForClick
            : Vector2.Distance(pointer.PressPosition, touch.Position) >= World.Current.Events.DragThreshold);
}
