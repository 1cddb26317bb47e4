namespace SceneEngine;

/// <summary>A component that lives on a widget, that is, on an object with a rectangle.</summary>
public abstract class WidgetComponent : Component
{
    public RectTransform RectTransform => Transform as RectTransform
        ?? throw new InvalidOperationException($"{this} needs a widget, not a plain object.");

    protected void InvalidateLayout()
    {
        if (IsAttached && Transform is RectTransform widget)
            widget.InvalidateLayout();
    }

    /// <summary>Stores a value on which the layout depends; true if it differs from the one before.</summary>
    protected bool SetLayoutValue<T>(ref T storage, T value)
    {
        if (EqualityComparer<T>.Default.Equals(storage, value))
            return false;

        storage = value;
        InvalidateLayout();
        return true;
    }
}
