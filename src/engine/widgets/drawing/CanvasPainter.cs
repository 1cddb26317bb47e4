/*
 * Paints a canvas depth first, so that later siblings and descendants land in front. PaintCanvas
 * gathers the state handed down by the ancestors through Inherit, then Paint recurses from the
 * canvas downwards. Both rely on Enter, which adds one transform's placement and effects to the
 * state.
 */
namespace SceneEngine;

/// <summary>Walks a canvas from back to front and lets each graphic paint itself.</summary>
internal static class CanvasPainter
{
    public static void PaintCanvas(this WidgetPainter painter, Canvas canvas)
    {
        var screen = new Rect(Vector2.Zero, canvas.World.WindowSize);
        var around = Inherit(canvas.Transform.Parent, new PaintState(Matrix3x2.Identity, screen));

        // A canvas with an order of its own stands in front of the clipping around it.
        Paint(painter, canvas.Transform, canvas, around with { Clip = screen });
    }

    private static PaintState Inherit(Transform? place, PaintState outermost)
    {
        if (place is null)
            return outermost;

        // The recursion reaches the outermost ancestor first; a disabled canvas on the way sets
        // opacity to 0, which makes Paint return at once.
        var state = Enter(place, Inherit(place.Parent, outermost));
        return place.GetComponent<Canvas>() is { IsEnabled: false } ? state with { Opacity = 0 } : state;
    }

    private static void Paint(WidgetPainter painter, Transform place, Canvas root, in PaintState around)
    {
        var state = Enter(place, around);
        // A place without a canvas gives null, not false, and is painted; a nested canvas that is
        // not part of this root is skipped with its whole subtree.
        if (state.Opacity <= 0 || place.GetComponent<Canvas>()?.IsPartOf(root) == false)
            return;

        int start = painter.List.Vertices.Length;
        // A separate copy, so effects meant for children leave this place's own graphics
        // untouched, whatever the component order.
        var inner = state;
        var components = place.GameObject.Components;
        for (int i = 1; i < components.Count; i++)
        {
            if (components[i] is Graphic { IsEnabled: true } graphic && place is RectTransform)
            {
                painter.Paint(graphic, state);
            }
            else if (components[i] is IPaintEffect effect and Component { IsEnabled: true })
            {
                effect.ApplyToChildren(ref inner);
            }
        }

        foreach (var child in place.Children)
        {
            if (child.GameObject.ActiveSelf)
                Paint(painter, child, root, inner);
        }

        root.World.Widgets.PaintAfterimages(place);
        place.GetComponent<OpenMotion>()?.NotePainted(painter.List, start, state);
    }

    private static PaintState Enter(Transform place, PaintState state)
    {
        var local = Matrix3x2.CreateScale(place.LocalScale.AsVector2());
        if (!place.LocalRotation.IsIdentity)
            local *= RectTransform.Flatten(Matrix4x4.CreateFromQuaternion(place.LocalRotation));

        // Set after scale and rotation, so neither alters it: with scale 2 and position (10, 0),
        // the local point (3, 0) lands at (16, 0) in the parent.
        local.Translation = place.LocalPosition.AsVector2();
        state.ToScreen = local * state.ToScreen;

        var components = place.GameObject.Components;
        for (int i = 1; i < components.Count; i++)
        {
            if (components[i] is IPaintEffect effect and Component { IsEnabled: true })
                effect.Apply(ref state);
        }

        return state;
    }
}
