/*
 * Each frame, LateUpdate asks Find what lies under the pointer, then places the outline and the
 * card and fills in the text. Find compares screen areas, taking those of widgets directly and
 * those of renderers from AreaOf, which projects their bounds. One Describe lists the components;
 * the other turns a single field value into short text and calls itself for lists and rotations.
 */
using System.Collections;
using System.Runtime.CompilerServices;
using System.Text;

namespace ORV.Workshop;

/// <summary>
/// While F2 is held, outlines what lies under the pointer and tells its place in the tree, its components with the values of
/// their designer fields, and the file and line of each.
/// </summary>
public sealed class ObjectInspector : Component
{
    private const float Margin = 24;
    private const int LongestValue = 60;

    public RectTransform Frame = null!;
    public RectTransform Card = null!;
    public Text Facts = null!;

    protected override void LateUpdate()
    {
        var found = World.Input is { HeldKey: Key.F2, Cursor: { } pointer } ? Find(pointer) : null;
        Frame.GameObject.SetActive(found is not null);
        Card.GameObject.SetActive(found is not null);
        // A null result fails this pattern. Past it the cursor is known to have a value, which the
        // code below relies on.
        if (found is not var (thing, area))
            return;

        // Areas are in screen pixels, but offsets and sizes in canvas units, hence the division by
        // the scale.
        float scale = RequireComponent<Canvas>().ScaleFactor;
        (Frame.Offset, Frame.Size) = (area.Min / scale, area.Size / scale);
        bool isLeft = World.Input.Cursor!.Value.X < World.ScreenSize.X / 2;
        // The card goes to the half away from the pointer. On a screen 1920 wide at scale 1, a
        // card 500 wide starts at 1396 when the pointer is on the left.
        Card.Offset = new Vector2(isLeft ? World.ScreenSize.X / scale - Card.Size.X - Margin : Margin, -Margin);
        Facts.Value = Describe(thing);
    }

    /// <summary>
    /// The front-most widget that shows something there, else the thing in the world that looks smallest. What covers the whole
    /// screen counts only where there is nothing else.
    /// </summary>
    private (GameObject Thing, Rect Area)? Find(Vector2 point)
    {
        var screen = new Rect(Vector2.Zero, World.ScreenSize);
        // Reversed, so that what comes last, in front, is met first. The inspector's own canvas is
        // left out, or it would find its own outline.
        var widgets = World.Widgets.Canvases.Reverse().Where(canvas => canvas.Transform.Root != Transform.Root)
            .SelectMany(canvas => Enumerable.Reverse(canvas.GetComponentsInChildren<Graphic>()))
            .Where(graphic => graphic is { IsEnabled: true, Color.A: > 0 })
            .Select(graphic => (graphic.GameObject, Area: graphic.RectTransform.ScreenRect));
        var things = World.Scenes.FindComponents<Renderer>()
            .Where(renderer => renderer.IsEnabled)
            .Select(renderer => (renderer.GameObject, Area: AreaOf(Backdrop.BoundsAtRest(renderer), World.Rendering.MainCamera)))
            .OrderBy(thing => thing.Area.Width * thing.Area.Height);

        // Widgets come before things, so a widget wins over any renderer unless it covers the
        // screen.
        var hits = widgets.Concat(things).Where(hit => hit.Area.Contains(point)).ToList();
        return hits.Exists(IsPart) ? hits.Find(IsPart) : hits.Count > 0 ? hits[0] : null;

        // Compares only the part on the screen, so a hit that reaches beyond all its edges counts
        // as covering it, too.
        bool IsPart((GameObject, Rect Area) hit) => hit.Area.Intersect(screen).Size != screen.Size;
    }

    /// <summary>Empty for what lies behind the camera, or without one.</summary>
    private static Rect AreaOf(Bounds bounds, Camera? camera)
    {
        if (camera is null)
            return default;

        Span<Vector3> corners = stackalloc Vector3[8];
        for (int i = 0; i < corners.Length; i++)
        {
            // The bits of i choose the corner: 5 gives (1, 0, 1), the far end in x and z and the
            // near end in y.
            var corner = bounds.Min + bounds.Size * new Vector3(i & 1, (i >> 1) & 1, i >> 2);
            corners[i] = camera.WorldToScreenPoint(corner);
            // One corner behind the camera rules out the whole box, since its projection would not
            // give a meaningful rectangle.
            if (corners[i].Z <= 0)
                return default;
        }
        var shown = Bounds.Around(corners);
        return Rect.FromMinMax(shown.Min.AsVector2(), shown.Max.AsVector2());
    }

    private static string Describe(GameObject thing)
    {
        var text = new StringBuilder($"{thing.Transform.Path}   <color=#FFD84A>{thing.Source}</color>");
        foreach (var component in thing.Components)
        {
            text.Append($"\n<b>{component.GetType().Name}</b>");
            // A component's source is told only where it differs from the object's own.
            if (component.Source.File is not null && component.Source != thing.Source)
                text.Append($"   <color=#FFD84A>{component.Source}</color>");
            foreach (var field in DesignerField.Of(component.GetType()))
            {
                if (field.Name != nameof(IsEnabled) && Describe(field.Get(component)) is { Length: > 0 } value)
                    text.Append($"   <color=#8FE3E4>{field.Name.TrimStart('_')}</color> {value}");
            }
        }
        return text.ToString();
    }

    /// <summary>As a file would write it; nothing for what is off, empty or 0.</summary>
    private static string Describe(object? value)
    {
        // The order of the cases matters. Zeroed value types such as 0 and false are dropped
        // before the number cases, and strings come before IEnumerable, which would list their
        // letters. The < in a string is replaced so that the text does not read it as a tag.
        string text = value switch
        {
            null or "" or SignalBase { WiredCalls.Count: 0 } => "",
            ValueType plain when plain.Equals(RuntimeHelpers.GetUninitializedObject(plain.GetType())) => "",
            SignalBase signal => string.Join("; ", signal.WiredCalls.Select(call => $"{call.Target}.{call.Method.Name}")),
            Asset { Source.File: { } file } => file,
            EngineObject other => other.Name,
            string words => words.Replace("<", "‹"),
            IEnumerable items => string.Join(", ", items.Cast<object?>().Select(Describe)),
            float number => number.ToString("0.##"),
            Color color => $"#{color.ToHex()}",
            Quaternion turn => Describe(turn.EulerAngles),
            Edges edges => $"{edges.Top:0.##} {edges.Right:0.##} {edges.Bottom:0.##} {edges.Left:0.##}",
            Vector2 or Vector3 => ((IFormattable)value).ToString("0.##", null).Trim('<', '>').Replace(",", ""),
            _ => $"{value}",
        };
        // List items pass through here first, so each is cut to 60 characters, and then the joined
        // text is, too.
        return text.Length > LongestValue ? $"{text[..LongestValue]}…" : text;
    }
}
