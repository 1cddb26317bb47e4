/*
 * Walks a canvas's tree depth first and returns the first object that catches the point. Find
 * rules out canvases blocked from above, then Search judges each object by its components and asks
 * SearchChildren, which calls Search again, before settling for the object itself.
 */
namespace SceneEngine;

/// <summary>Finds the widget of one canvas that lies in front at a point of the screen.</summary>
internal static class WidgetHitTest
{
    public static GameObject? Find(Canvas canvas, Vector2 point, Predicate<GameObject>? counts)
    {
        // Search only goes downwards from the canvas, so groups and canvases above it must be
        // checked here.
        for (var outer = canvas.Transform.Parent; outer is not null; outer = outer.Parent)
        {
            if (outer.GetComponent<CanvasGroup>() is { IsEnabled: true, TakesRays: false }
                || outer.GetComponent<Canvas>() is { IsEnabled: false })
            {
                return null;
            }
        }

        return Search(canvas.Transform, canvas, point, counts);
    }

    private static GameObject? Search(Transform place, Canvas root, Vector2 point, Predicate<GameObject>? counts)
    {
        IHitTest? replacement = null;
        bool isCaught = false;
        var components = place.GameObject.Components;
        for (int i = 0; i < components.Count; i++)
        {
            switch (components[i])
            {
                // Each of these drops the whole subtree, even if a graphic earlier in the list has
                // already caught the point.
                case Canvas canvas when !canvas.IsPartOf(root):
                case CanvasGroup { IsEnabled: true, TakesRays: false }:
                case ClipArea { IsEnabled: true } clip when !clip.RectTransform.ScreenRect.Contains(point):
                    return null;
                case Graphic { IsEnabled: true } graphic:
                    isCaught |= graphic.Catches(point) && (counts?.Invoke(place.GameObject) ?? true);
                    break;
                case IHitTest test and Component { IsEnabled: true }:
                    replacement = test;
                    break;
            }
        }

        // Children come before their parent's own graphic.
        var hit = SearchChildren(place, root, point, counts) ?? (isCaught ? place.GameObject : null);
        if (replacement is null)
            return hit;

        var taker = replacement.HitTest(point, hit);
        // The ordinary hit has already passed the filter, so only a different taker is tested. A
        // refused taker gives null, not the ordinary hit, and the search goes on behind.
        return taker is null || taker == hit || (counts?.Invoke(taker) ?? true) ? taker : null;
    }

    private static GameObject? SearchChildren(Transform parent, Canvas root, Vector2 point, Predicate<GameObject>? counts)
    {
        // The last child lies in front, so the first hit from the end wins.
        for (int i = parent.ChildCount - 1; i >= 0; i--)
        {
            var child = parent.GetChild(i);
            if (child.GameObject.ActiveSelf && Search(child, root, point, counts) is { } hit)
                return hit;
        }

        return null;
    }
}
