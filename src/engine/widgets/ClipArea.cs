namespace SceneEngine;

/// <summary>Cuts off whatever the widget and its descendants show, or would catch, outside its rectangle.</summary>
public sealed class ClipArea : WidgetComponent, IPaintEffect
{
    void IPaintEffect.Apply(ref PaintState state) =>
        state.Clip = state.Clip.Intersect(RectTransform.Rect.Bounding(state.ToScreen));
}
