/*
 * Checks the vertices and batches that widgets produce: which area an image covers, how a closed
 * window fades away, and in what order and with what clipping things are drawn. Each test lets
 * frames pass where motion matters, calls Draw and reads the list it returns. A simple image makes
 * 6 vertices, so their number tells how many images were drawn, and their order tells what lies in
 * front.
 */
namespace SceneEngine.Tests;

public sealed class DrawingTests
{
    // The widget covers 100, 100 to 300, 150; the sprite's shadow reaches 10 beyond it.
    [Theory]
    [InlineData("", 90, 90, 220, 70)]
    [InlineData("Mode='Plain'", 50, 87.5f, 300, 75)]
    [InlineData("Mode='Contain'", 162.5f, 87.5f, 75, 75)]
    [InlineData("Mode='Cover'", 100, 100, 200, 50)]
    [InlineData("Fill='FromRight' FillAmount='0.5'", 200, 90, 110, 70)]
    [InlineData("Fill='Bar' FillAmount='0.1'", 100, 100, 20, 50)]
    [InlineData("Fill='Clockwise' FillAmount='0.25'", 200, 125, 110, 35)]
    public void AnImageCoversItsPartOfTheScreen(string attributes, float x, float y, float width, float height)
    {
        using var ui = new WidgetWorld(
            $"<widget name='it' anchor='bottom left' offset='100' size='200 50'><Image {attributes} /></widget>");
        // Without its padding the sprite is 40 by 40. Plain stretches that to 200 by 50, so the
        // shadow grows to 50 at the sides and 12.5 above and below. Contain scales by 1.25 to a
        // square of 75 around the centre, and Cover is cut off at the widget. The partial fills
        // cut the picture with its shadow, 90 to 310, at its middle, while the bar measures the
        // bare 200 and draws no shadow.
        ui.Get<Image>("it").Sprite = new Sprite(new Texture(60, 60))
        {
            Padding = new Edges(10, 10, 10, 10),
            Border = new Edges(20, 20, 20, 20),
        };

        var vertices = ui.World.Widgets.Draw().Vertices.ToArray();
        // Rounding to half pixels removes float noise but keeps expected values such as 87.5.
        Vector2[] corners = [.. vertices.Select(vertex => Vector2.Round(vertex.Position * 2) / 2)];
        var covered = Rect.FromMinMax(corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max));
        Assert.Equal(new Rect(x, y, width, height), covered);
    }

    [Fact]
    public void AWindowThatIsSwitchedOffTakesNoFingersWhileItsLastPictureShrinksAndFades()
    {
        using var ui = new WidgetWorld("""
            <widget name='neighbour' size='10' offset='400'><Image /></widget>
            <widget name='window' size='200'><OpenMotion /><Image />
              <widget size='50'><OpenMotion /><Image /></widget>
            </widget>
            """);
        ui.Step(20);
        // The picture that fades is the last one drawn, so one has to be drawn after the opening
        // motion has ended.
        ui.World.Widgets.Draw();

        ui["window"].GameObject.SetActive(false);
        ui.Step(5);

        var vertices = ui.World.Widgets.Draw().Vertices.ToArray();
        // Six for the neighbour, which comes first and stays as it is, and twelve for the closed
        // window with its child.
        Assert.Equal(18, vertices.Length);
        Assert.All(vertices[6..], vertex => Assert.InRange(vertex.Color.A, 0.2f, 0.8f));
        // At full size the window's left edge is at 960 - 100 = 860; a little more than that means
        // it is shrinking towards its centre.
        Assert.InRange(vertices[6].Position.X, 861, 868);
        Assert.Null(ui.World.Widgets.HitTest(new Vector2(960, 540)));
        // After nine steps in all the picture is gone and only the neighbour is left.
        ui.Step(4);
        Assert.Equal(6, ui.World.Widgets.Draw().Vertices.Length);
    }

    [Fact]
    public void TheLastPictureOfAWindowStaysBehindWhatStandsInFrontOfIt()
    {
        using var ui = new WidgetWorld("""
            <widget name='hud'><widget name='window' size='200'><OpenMotion /><Image Color='#FF0000' /></widget></widget>
            <widget name='loading' size='300'><Image Color='#0000FF' /></widget>
            """);
        ui.Step(20);
        ui.World.Widgets.Draw();

        ui["window"].GameObject.SetActive(false);
        ui.Step();

        var vertices = ui.World.Widgets.Draw().Vertices.ToArray();
        Assert.Equal(12, vertices.Length);
        // The fading red window keeps its place before the blue one instead of being drawn on top.
        // The fade lies in the alpha alone, so red still reads 1.
        Assert.Equal((1, 1), (vertices[0].Color.R, vertices[^1].Color.B));
    }

    [Fact]
    public void AWindowThatIsOpenedAnewLeavesNoSecondPicture()
    {
        using var ui = new WidgetWorld("<widget name='window' size='200'><OpenMotion /><Image /></widget>");
        ui.World.Widgets.Draw();

        ui["window"].GameObject.SetActive(false);
        // Off and on again within one frame: the picture left by the closing must go, or there
        // would be 12 vertices.
        ui["window"].GameObject.SetActive(true);
        ui.Step();

        Assert.Equal(6, ui.World.Widgets.Draw().Vertices.Length);
    }

    [Fact]
    public void ACanvasWithItsOwnOrderIsDrawnLastAndUnclippedButStillFades()
    {
        using var ui = new WidgetWorld("""
            <widget anchor='bottom left' size='100'><ClipArea /><CanvasGroup Alpha='0.5' />
              <widget size='500'><Canvas Order='1' /><Image Color='#FF0000' /></widget>
              <widget size='500'><Image Color='#0000FF' /></widget>
              <widget size='10' offset='400'><Image /></widget>
            </widget>
            """);
        // The red image comes first in the markup but last in the list, with the whole screen as
        // its clip, while the blue one is clipped to 100 by 100. Both take the group's alpha of
        // 0.5. The third image lies wholly outside the clip area and adds no vertices.
        var list = ui.World.Widgets.Draw();
        Assert.Equal(
            [(new Color(0, 0, 1, 0.5f), new Vector2(100), 6), (new Color(1, 0, 0, 0.5f), new Vector2(1920, 1080), 6)],
            list.Batches.ToArray().Select(batch => (list.Vertices[batch.Start].Color, batch.Clip.Size, batch.Count)));
    }
}
