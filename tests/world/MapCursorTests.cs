/*
 * Hovers over places of the started map and reads the cursor shape the game has reported a frame
 * later. It also checks that the camera's zoom follows the window's shape and returns.
 */
namespace ORV.Tests.Map;

public sealed class MapCursorTests : IDisposable
{
    private readonly Rig _rig = new Rig().Start();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void TheCursorTellsWhatAClickWouldDo()
    {
        var plus = _rig.Sees(Element.Widget("IslandMapHud", "shop_btn")).Centre;
        var marker = _rig.Sees(OnTheMap.NewStage).Centre;
        var land = new Vector2(1100, 420);

        Assert.Equal(CursorShape.Point, Hover(plus));
        // Over a button the pointer also highlights exactly that one control. A marker invites a
        // click as well, but no Selectable lights up for it.
        Assert.Single(_rig.World.Scenes.FindComponents<Selectable>(), control => control.IsHighlighted);
        Assert.Equal(CursorShape.Point, Hover(marker));
        Assert.DoesNotContain(_rig.World.Scenes.FindComponents<Selectable>(), control => control.IsHighlighted);
        Assert.Equal(CursorShape.Grab, Hover(land));

        // The press begins on open land and is then carried onto the button: a drag under way
        // keeps its cursor, whatever lies beneath.
        _rig.World.Input.Press(Input.MouseFinger, land);
        _rig.Step();
        _rig.World.Input.Move(Input.MouseFinger, plus);
        Assert.Equal(CursorShape.Drag, Hover(plus));
    }

    [Fact]
    public void TheDimBehindAPopupInvitesNoClick()
    {
        _rig.Taps(OnTheMap.Water);
        _rig.Sees(OnTheMap.WaterPopup);

        Assert.Equal(CursorShape.Arrow, Hover(new Vector2(300, 500)));
    }

    [Fact]
    public void AWideWindowHoldsTheZoomOnlyWhileItIsWide()
    {
        var dragger = _rig.World.Scenes.FindComponents<IslandMapView>().Single().CameraDragger;
        float zoom = dragger.CurrentZoom;

        // The order matters: the wide window raises the zoom first, and the narrower one must then
        // bring back exactly the value from before.
        Assert.True(ZoomAt(new Vector2(1900, 500)) > zoom);
        Assert.Equal(zoom, ZoomAt(new Vector2(1024, 768)));

        float ZoomAt(Vector2 size)
        {
            _rig.World.ScreenSize = size;
            _rig.Step(3);
            return dragger.CurrentZoom;
        }
    }

    private CursorShape Hover(Vector2 place)
    {
        _rig.World.Input.Hover(place);
        _rig.Step();
        return _rig.World.Events.Cursor;
    }
}
