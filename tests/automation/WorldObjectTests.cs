/*
 * Checks how the agent measures, hits and lists objects of the 3D world, and when a widget in
 * front of them counts as hiding them. Questions go through Ask and come back as text. One unit at
 * depth 0 is 100 pixels on the screen and the origin is at its centre, (960, 540), from which the
 * expected numbers follow.
 */
using System.Xml.Linq;

namespace UIAutomation.Tests;

public sealed class WorldObjectTests : AgentTest
{
    public WorldObjectTests()
    {
        // This camera draws to a texture and comes first, so a measurement taken through whichever
        // camera is found first would come out wrong.
        NewThing("Portrait", new Vector3(50, 0, 0), new Camera { Target = new Texture(8, 8) });
        NewCamera();
    }

    [Fact]
    public void AnObjectIsMeasuredByItsColliderElseByItsMeshElseAsAPoint()
    {
        var box = new BoxCollider { Center = new Vector3(1, 0, 0), Size = new Vector3(3, 2, 1) };
        var mesh = new MeshRenderer { Mesh = new Mesh { Vertices = [new(0, 0, 0), new(0.5f, 4, 0)] } };
        NewThing("Crate", new Vector3(2, 1, 0), box, mesh);

        // The box's centre is at x = 2 + 1, so X is 960 + 300 = 1260. Width is the smaller of
        // width and height: 2 of 3 by 2 gives 200, and 0.5 of the mesh's 0.5 by 4 gives 50.
        // Without the box, X falls back to the object's own position.
        AssertMeasures(1260, 640, 200);
        box.IsEnabled = false;
        AssertMeasures(1160, 640, 50);
        mesh.DestroyNow();
        AssertMeasures(1160, 640, 0);

        void AssertMeasures(params float[] expected) => Assert.Equal(
            expected,
            new[] { "X", "Y", "Width" }.Select(name => float.Parse(Ask("GetCSSGAME", "id", "Crate", name))),
            (a, b) => MathF.Abs(a - b) <= 1);
    }

    [Fact]
    public void AWidgetHidesTheWorldUnlessItShowsItOrIsToBeIgnored()
    {
        NewThing("Crate", default);
        var canvas = NewCanvas();
        NewWidget(canvas, "Controls", 960, 540, new HitArea(), new PointerTrigger());
        Assert.Equal("True", Ask("IsDisplayedGAME", "id", "Crate"));

        NewWidget(canvas, "Panel", 960, 540, new Image());
        NewWidget(canvas, "Window", 960, 540, new RawImage());
        Assert.Equal("False", Ask("IsDisplayedGAME", "id", "Crate"));

        Custom("setproperty", "GameSettings.RaycastTargetsToIgnoreOnIsDisplayed", "Dim;Panel");
        // Window still lies over the crate, but a RawImage does not count against it. Naming Panel
        // in the list, which is split at semicolons, is enough.
        Assert.Equal("True", Ask("IsEnabled", "id", "Crate"));
    }

    [Fact]
    public void AWidgetThatAlsoTakesTheFingersOfAPlaceHidesItOnlyWhereItLiesOverIt()
    {
        NewThing("Crate", default);
        var canvas = NewCanvas();
        var button = NewWidget(canvas, "Button", 960, 640, new Image());
        canvas.AddComponent(new Catcher(button));
        // Catcher returns the button for any point, but the button is drawn 100 pixels above the
        // crate, so this hit must not count. The panel behind it must still be noticed, and so
        // must the button once it is moved to y = 550, over the crate.
        Assert.Equal("True", Ask("IsDisplayedGAME", "id", "Crate"));

        var panel = NewWidget(NewCanvas("Behind", order: -1), "Panel", 960, 540, new Image());
        Assert.Equal("False", Ask("IsDisplayedGAME", "id", "Crate"));
        panel.SetActive(false);

        button.Transform.Position = new Vector3(960, 550, 0);
        Assert.Equal("False", Ask("IsDisplayedGAME", "id", "Crate"));
    }

    [Fact]
    public void ARayTakesTheNearestDisplayedColliderAndElseTheSmallestSquare()
    {
        NewThing("Far", new Vector3(0, 0, 6), new BoxCollider());
        NewThing("Near", new Vector3(0, 0, 3), new BoxCollider { Size = new Vector3(2) });
        // It is nearest and 14 high, so the ray does pass through it, but its centre lies above
        // the screen and it counts as not displayed.
        NewThing("CentreOffScreen", new Vector3(0, 6, -5), new BoxCollider { Size = new Vector3(1, 14, 1) });
        NewThing("Bush", new Vector3(-5, 2, 0), new MeshRenderer { Shape = Primitive.Cube });

        Assert.Equal("id:Near", Ask("RayCastGAME", value: "970-----550"));
        // Bush has no collider and is found by its square on the screen: x is 960 - 500 = 460, and
        // y from the top is 540 - 200 = 340.
        Assert.Equal("id:Bush", Ask("RayCastGAME", value: "470-----350"));
        Assert.Equal("", Ask("RayCastGAME", value: "10-----10"));
    }

    [Fact]
    public void TheTreeLeavesWidgetsOutAndTakesInWhatExtensionsAdd()
    {
        NewWidget(NewCanvas(), "Palm", 50, 50);
        NewThing("Palm", new Vector3(40, 0, 0));
        NewThing("Palm", default);

        var tree = XElement.Parse(Ask("GetElementsGAME"));

        Assert.Equal("GAME::Palm;GAME::Palm_index1;", Ask("FindElementsGAME", "name", "Palm"));
        // The first Palm is at x = 40, far off the screen, so the tree leaves it out; the one that
        // is shown still keeps index 1. The widget of the same name is not counted at all.
        Assert.Equal("GAME::Palm_index1", Assert.Single(tree.Descendants("Palm")).Attribute("ID")!.Value);
        Assert.Equal("3", Ask("GetCSSGAME", "xpath", "//Palm", "ripe nuts"));
        Assert.Equal(
            """<Nut ID="GAME::Nut" Name="GAME::Nut" EngineInstanceId="" X="300" Y="1000" Radius="20" IsDisplayed="True" """
            + """IsEnabled="False" Engine_X="300" Engine_Y="80" />""",
            tree.Element("Nut")!.ToString());
    }

    private sealed class Catcher(GameObject widget) : Component, IHitTest
    {
        public GameObject? HitTest(Vector2 screenPoint, GameObject? ordinaryHit) => widget;
    }
}
