using ORV.Workshop;
using SceneEngine.Window;

namespace ORV.Client;

/// <summary>The game's own icon, cursors and first colour, for the window.</summary>
internal static class WindowLook
{
    private static readonly Color Sky = Color.Parse("#68CBD1");

    private static readonly (CursorShape Shape, Vector2 HotSpot)[] HotSpots =
    [
        (CursorShape.Arrow, new(4, 3)), (CursorShape.Point, new(23, 3)), (CursorShape.Grab, new(24, 24)),
        (CursorShape.Drag, new(24, 24)), (CursorShape.Attack, new(4, 4)), (CursorShape.Text, new(24, 24)),
    ];

    public static WindowSettings For(StartOptions options) => new()
    {
        Title = GameWorld.Title,
        Width = (int)(options.Size.Width * (options.IsWorkshop ? WorkshopPanel.Widening : 1)),
        Height = options.Size.Height,
        Icon = "pictures/ui/window_icon",
        FirstColor = Sky,
        Edges = Desktop.HasGraphicsCard || options.IsForPictures ? EdgeSmoothing.Samples : EdgeSmoothing.Filter,

        // A drawn cursor is only as quick as the pictures, so a machine that draws in software keeps the system's.
        Cursors = Desktop.HasGraphicsCard ? Cursors : [],
    };

    private static Dictionary<CursorShape, CursorPicture> Cursors => HotSpots.ToDictionary(
        cursor => cursor.Shape,
        cursor => new CursorPicture($"pictures/ui/cursor_{cursor.Shape}".ToLowerInvariant(), cursor.HotSpot));
}
