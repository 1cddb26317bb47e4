/*
 * Moves the map's camera with a simulated finger and wheel, one frame per movement, and compares
 * which place of the map lies under a given pixel before and after. Two longer tests drag the map
 * into its corners and watch the picture itself: that the needed tiles are there, that old ones
 * are let go, and that frames allocate nothing beyond new tiles. All of them begin with the map
 * already entered.
 */
using ORV.Common.Views.IslandMap;

namespace ORV.Tests.Map;

/// <summary>Fingers and wheel move the map, and its picture keeps up.</summary>
public sealed class MapCameraTests : IDisposable
{
    private static readonly Vector2 Middle = new(960, 600);

    private readonly MapGame _map = new MapGame().Enter();

    private Rig Game => _map.Game;

    private Camera Camera => _map.Dragger.Camera;

    public void Dispose() => _map.Dispose();

    [Fact]
    public void TheMapSticksToTheFingerButNotToItsTrembling()
    {
        var held = PlaceUnder(Middle);

        _map.Input.Press(0, Middle);
        Game.Step();
        // A shift of under six pixels counts as trembling and must not move the map.
        MoveTo(Middle + new Vector2(4, -4));
        AssertNear(held, PlaceUnder(Middle));

        MoveTo(Middle);
        MoveTo(Middle + new Vector2(-40, 90));
        // The place first touched is under the finger again, so the distance that passed as
        // trembling is not lost once the drag begins.
        AssertNear(held, PlaceUnder(Middle + new Vector2(-40, 90)));
    }

    [Fact]
    public void AFlingCoastsSlowsDownAndEndsAtATouch()
    {
        // Released in motion at 12 pixels a frame, the map coasts on.
        Drag(new Vector2(0, 12), frames: 6);
        float first = WayOfOneFrame();
        Game.Step(20);

        // Twenty frames later it must be slower but not yet at rest: between a quarter and three
        // quarters of the first frame's way.
        Assert.InRange(WayOfOneFrame(), first / 4, first * 0.75f);
        _map.Input.Press(0, Middle);
        Assert.Equal(0, WayOfOneFrame());
    }

    [Fact]
    public void TheWheelZoomsAroundTheCursorAcrossZoomLevelsAndWithinLimits()
    {
        var cursor = new Vector2(1200, 700);
        var pointedAt = PlaceUnder(cursor);

        TurnWheel(1, cursor);
        Assert.Equal((_map.Dragger.MaxZoom, 0), (_map.Dragger.CurrentZoom, _map.Dragger.GetZoomLevel()));
        AssertNear(pointedAt, PlaceUnder(cursor));

        TurnWheel(-1, cursor);
        Assert.Equal((_map.Dragger.MinZoom, 1), (_map.Dragger.CurrentZoom, _map.Dragger.GetZoomLevel()));
    }

    [Fact]
    public void APopupFreezesTheCamera()
    {
        // The fling is still coasting when the popup opens, so the popup has to stop that as well
        // as new input.
        Drag(new Vector2(0, 12), frames: 6);
        _map.Ui.Show(ScreenType.WaterPopup);
        _map.Settle();
        var before = (Camera.Transform.Position, _map.Dragger.CurrentZoom);

        Drag(new Vector2(10, 0), frames: 6);
        TurnWheel(1, Middle);
        // The frames after closing show that the drag and wheel turns made meanwhile are not
        // caught up on.
        _map.Ui.Hide(ScreenType.WaterPopup);
        Game.Step(5);

        Assert.Equal(before, (Camera.Transform.Position, _map.Dragger.CurrentZoom));
    }

    [Theory]
    [InlineData(1920, 1080, 0.5f)]
    [InlineData(1920, 1080, 0.99f)]
    [InlineData(1920, 1080, 1f)]
    [InlineData(3440, 1000, 0.5f)]
    [InlineData(1300, 1100, 1.5f)]
    public void DraggingIntoEveryCornerShowsNoHoleAndKeepsOnlyTheTilesOfTheGrid(int width, int height, float zoom)
    {
        Game.World.ScreenSize = new Vector2(width, height);
        _map.Dragger.ZoomTo(zoom, 1);
        // Weak references record which tiles were seen without keeping them alive, which would
        // spoil the count at the end.
        Dictionary<string, WeakReference> loaded = [];

        DragAroundTheIsland(() =>
        {
            // The dictionary refuses a key twice, so two segments lying on the same tile would
            // fail here.
            var shown = Segments().ToDictionary(segment => TileAt(segment.Transform.Position), s => s.OwnMaterial.MainTexture!);
            foreach (var tile in shown.Values)
                loaded[tile.Name] = new WeakReference(tile);
            // The tiles under two opposite corners of the window, one pixel inside, span the range
            // that must be covered. A missing tile yields null and fails the name check.
            var (low, high) = (TileUnder(Vector2.One), TileUnder(Game.World.ScreenSize - Vector2.One));
            for (int x = low.X; x <= high.X; x++)
            {
                for (int y = low.Y; y <= high.Y; y++)
                    Assert.EndsWith($"worldmap_{x}_{y}", shown.GetValueOrDefault((x, y))?.Name);
            }
        });

        GC.Collect();
        // More tiles must have been seen than the grid holds, or the next line would prove nothing
        // about letting go.
        Assert.True(loaded.Count > Segments().Count);
        Assert.Equal(Segments().Count, loaded.Values.Count(tile => tile.IsAlive));
    }

    [Fact]
    public void DraggingAllocatesNothingButTiles()
    {
        _map.Dragger.ZoomTo(1, 1);
        // A first round does the work that happens once, so that only the second is measured.
        DragAroundTheIsland(() => { });
        var filler = _map.View.CameraImageFiller;
        var (allocated, gridPlace) = (GC.GetAllocatedBytesForCurrentThread(), Vector3.Zero);
        var corner = filler.Transform.GetChild(0);
        int frames = 0, wasteful = 0;

        DragAroundTheIsland(() =>
        {
            long now = GC.GetAllocatedBytesForCurrentThread();
            // A frame is wasteful if memory was allocated while the grid stayed where it was. When
            // the grid has moved, new tiles are a fair reason to allocate. With 300 frames the
            // limit below is 7.
            wasteful += now > allocated && corner.Position == gridPlace ? 1 : 0;
            (allocated, gridPlace) = (now, corner.Position);
            frames++;
        });

        // The water's countdown writes a new text each second.
        Assert.InRange(wasteful, 0, frames / 60 + 2);
    }

    /// <summary>
    /// A tile is one unit wide, and flooring also holds left of zero: -0.2 belongs to tile -1.
    /// </summary>
    private static (int X, int Y) TileAt(Vector3 point) => (Maths.FloorToInt(point.X), Maths.FloorToInt(point.Z));

    private static void AssertNear(Vector2 expected, Vector2 actual) =>
        Assert.InRange(Vector2.Distance(expected, actual), 0, 0.002f);

    private (int X, int Y) TileUnder(Vector2 pixel) => TileAt(Camera.ScreenPointToRay(pixel).Origin);

    /// <summary>
    /// The ray's origin serves as the place, which holds for a camera looking straight down without
    /// perspective. Dividing by MapScale turns it into a place on the map.
    /// </summary>
    private Vector2 PlaceUnder(Vector2 pixel) => Camera.ScreenPointToRay(pixel).Origin.XZ / _map.Dragger.MapScale;

    private List<MeshRenderer> Segments() =>
        [.. _map.Find<CameraImageFiller>().GetComponentsInChildren<MeshRenderer>().Where(segment => segment.IsEnabled)];

    /// <summary>One long drag, far beyond the window, that runs into all four corners of the map.</summary>
    private void DragAroundTheIsland(Action afterFrame)
    {
        var finger = Middle;
        _map.Input.Press(0, finger);
        // Sixty frames per leg make 5400 to 6600 pixels on the first four, more than enough to
        // reach a corner each time. As the map follows the finger, moving up and right brings the
        // lower left corner into view.
        foreach (var step in (ReadOnlySpan<Vector2>)[new(90, 90), new(-110, 0), new(0, -110), new(110, 0), new(-70, 70)])
        {
            for (int frame = 0; frame < 60; frame++)
            {
                MoveTo(finger += step);
                afterFrame();
            }
        }

        _map.Input.Cancel(0, finger);
        Game.Step(2);
    }

    private void Drag(Vector2 step, int frames)
    {
        _map.Input.Press(0, Middle);
        Game.Step();
        // With six frames there are five moves and then the release at six steps, so the finger is
        // still moving when it lifts.
        for (int frame = 1; frame < frames; frame++)
            MoveTo(Middle + step * frame);
        _map.Input.Release(0, Middle + step * frames);
        Game.Step();
    }

    private void MoveTo(Vector2 pixel)
    {
        _map.Input.Move(0, pixel);
        Game.Step();
    }

    private void TurnWheel(float notches, Vector2 cursor)
    {
        // Twenty turns are meant to run into the zoom limit; the frames after each and at the end
        // let the zoom come to rest.
        for (int turn = 0; turn < 20; turn++)
        {
            _map.Input.TurnWheel(notches, cursor);
            Game.Step(6);
        }

        Game.Step(30);
    }

    private float WayOfOneFrame()
    {
        var before = Camera.Transform.Position;
        Game.Step();
        return Vector3.Distance(before, Camera.Transform.Position);
    }
}
