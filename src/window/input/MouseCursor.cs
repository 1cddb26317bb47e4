using Raylib_cs;
using SystemCursor = Raylib_cs.MouseCursor;

namespace SceneEngine.Window;

/// <summary>The path of one cursor shape's picture, and the pixel of it that points, counted from its top left.</summary>
public sealed record CursorPicture(string Path, Vector2 HotSpot);

/// <summary>Shows the shape that the world asks for: with the game's own picture if it has one, else with the system's.</summary>
internal sealed class MouseCursor(World world, IReadOnlyDictionary<CursorShape, CursorPicture> looks)
{
    private readonly Dictionary<CursorShape, (Texture Picture, Vector2 HotSpot)> _pictures = looks.ToDictionary(
        look => look.Key, look => (world.Resources.Require<Texture>(look.Value.Path), look.Value.HotSpot));

    private CursorShape? _shown;

    public void Update()
    {
        var shape = world.Events.Cursor;
        if (shape == _shown)
            return;

        _shown = shape;
        if (_pictures.ContainsKey(shape))
        {
            Raylib.HideCursor();
            return;
        }

        Raylib.ShowCursor();
        Raylib.SetMouseCursor(shape switch
        {
            CursorShape.Point => SystemCursor.PointingHand,
            CursorShape.Drag => SystemCursor.ResizeAll,
            CursorShape.Attack => SystemCursor.Crosshair,
            CursorShape.Text => SystemCursor.IBeam,
            _ => SystemCursor.Default,
        });
    }

    public void Paint(DrawList list)
    {
        if (world.Input.Cursor is not { } place || !_pictures.TryGetValue(world.Events.Cursor, out var look))
            return;

        var (picture, hotSpot) = look;
        float scale = Desktop.Scale;
        var size = new Vector2(picture.Width, picture.Height) * scale;
        var corner = place + new Vector2(-hotSpot.X * scale, hotSpot.Y * scale - size.Y);
        list.Add(picture, new Rect(Vector2.Zero, world.WindowSize), At(0, 0), At(1, 0), At(1, 1), At(0, 0), At(1, 1), At(0, 1));

        WidgetVertex At(float u, float v) =>
            new(corner + size * new Vector2(u, v), new Vector2(u, v), Color.White, 0, 0, 0, default);
    }
}
