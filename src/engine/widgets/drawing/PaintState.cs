namespace SceneEngine;

/// <summary>What a widget inherits from those around it when it is drawn.</summary>
internal record struct PaintState(Matrix3x2 ToScreen, Rect Clip, float Opacity = 1, float Greyscale = 0, float Brightening = 0);

/// <summary>A component that changes how its widget and the descendants are drawn, and nothing else.</summary>
internal interface IPaintEffect
{
    void Apply(ref PaintState state)
    {
    }

    void ApplyToChildren(ref PaintState state)
    {
    }
}
