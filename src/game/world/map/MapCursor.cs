namespace ORV.Views;

/// <summary>
/// Answers the mouse on the island map before a click: a hand over a marker, which lights up, and a grip on the land.
/// </summary>
public sealed class MapCursor : Component
{
    public IslandMapView Map = null!;

    private IslandMapButtonClickScaler? _hovered;

    protected override void LateUpdate()
    {
        var cursor = Map.CinematicMode ? null : UiViewPlayerControls.CursorOver(World);
        bool isDragging = World.Events.GetPointer(Input.MouseFinger) is { IsDragging: true, DragTarget: { } dragged }
            && dragged.OrNull()?.GetComponentInParent<UiViewPlayerControls>().Exists() == true;
        var marker = cursor is { } pixel && !isDragging ? Map.FindButtonAt(pixel) : null;
        if (marker != _hovered)
        {
            _hovered.OrNull()?.SetHovered(false);
            _hovered = marker;
            marker?.SetHovered(true);
        }

        if (cursor is not null || isDragging)
            World.Events.Cursor = isDragging ? CursorShape.Drag : marker.Exists() ? CursorShape.Point : CursorShape.Grab;
    }
}
