/*
 * Checks how the agent finds, lists, hits and changes widgets on a canvas. The constructor builds
 * three canvases at different orders, with names that are hidden, doubled or unfit for XML, and
 * the tests send commands through Ask and compare the text that comes back. Widgets are placed in
 * screen pixels counted from the bottom, while the tree and the ray casts count from the top of a
 * screen 1080 high. Some commands depend on earlier ones: a locator remembers its widget, and
 * RayCastUI needs a tree fetched by GetElementsUI.
 */
using System.Xml.Linq;
using ORV.UI;

namespace UIAutomation.Tests;

public sealed class WidgetTests : AgentTest
{
    private readonly GameObject _bag;

    public WidgetTests()
    {
        _bag = NewCanvas("Bag");
        var row = NewWidget(_bag, "Row (1)", 200, 1000);
        NewWidget(row, "Slot", 100, 100, new Text { Value = "A" });
        NewWidget(row, "Slot", 0, 0, new Text { Value = "-" }).SetActive(false);
        // The leading digit is dropped when names are matched, so this one counts as a Slot too.
        // With the inactive one passed over, A, B and C have the indexes 0, 1 and 2, and index 3
        // is an error.
        NewWidget(row, "2Slot", 200, 100, new Text { Value = "B" });
        NewWidget(row, "Slot", 300, 100, new Text { Value = "C" });
        NewWidget(_bag, "close_btn", 400, 100, new Text { Value = "bag" });
        NewWidget(NewCanvas("Popup", order: 5), "close_btn", 500, 100, new Text { Value = "popup" });
        NewWidget(NewCanvas("Hud", order: -5), "close_btn", 600, 100, new Text { Value = "hud" });
    }

    /// <summary>
    /// The kind of locator ignores case, but its value does not. Canvases count from the front, so
    /// close_btn means popup first, then bag, then hud at index 2. A className is a path of the
    /// names as they stand, "2Slot" included. The XPath errors cover a node that is no widget, a
    /// number instead of nodes, broken syntax and a call of id().
    /// </summary>
    [Theory]
    [InlineData("id", "Slot", "A")]
    [InlineData("ID", "Slot_index0", "A")]
    [InlineData("id", "Slot_index2", "C")]
    [InlineData("id", "Slot_index3", "Error")]
    [InlineData("id", "slot", "Error")]
    [InlineData("name", "Row_1_", "ABC")]
    [InlineData("name", "close_btn", "popup")]
    [InlineData("id", "close_btn_index2", "hud")]
    [InlineData("className", "Bag/Row (1)/2Slot", "B")]
    [InlineData("xpath", "//Bag//Slot[@Text='C']", "C")]
    [InlineData("xpath", "/root", "Error")]
    [InlineData("xpath", "count(//Slot)", "Error")]
    [InlineData("xpath", "//[", "Error")]
    [InlineData("xpath", "id('Slot')", "Error")]
    [InlineData("css", "Slot", "Error")]
    public void ALocatorFindsItsWidget(string type, string value, string text) =>
        Assert.Equal(text, Ask("GetTextUI", type, value));

    [Fact]
    public void ScreensOnOneCanvasCountFromTheFrontAndTheirWidgetsInOrder()
    {
        var root = NewCanvas("UiRoot");
        var (below, above) = (NewWidget(root, "Screens", 0, 0), NewWidget(root, "Popups", 0, 0));
        foreach (var (layer, name, order) in new[] { (below, "a", 0), (above, "b", 9), (above, "c", 0), (above, "d", 0) })
        {
            var screen = NewWidget(layer, name, 0, 0, new Canvas { Order = order }, new UiLayout());
            NewWidget(screen, "tab", 0, 0, new Text { Value = $"{name}1" });
            NewWidget(screen, "tab", 0, 0, new Text { Value = $"{name}2" });
        }

        // Order 9 puts b first. The rest share order 0, so what comes later in the hierarchy is in
        // front: d before c, and both before a in the lower layer. Tabs within one screen keep
        // their own order.
        Assert.Equal("b1 b2 d1 d2 c1 c2 a1 a2", string.Join(' ', Enumerable.Range(0, 8).Select(TextOfTab)));

        string TextOfTab(int index) => Ask("GetTextUI", "id", $"tab_index{index}");
    }

    [Fact]
    public void AllMatchesAreListedByTheirIds() =>
        Assert.Equal("UI::Slot;UI::Slot_index1;UI::Slot_index2;", Ask("FindElementsUI", "name", "Slot"));

    [Fact]
    public void ALocatorKeepsItsWidgetUntilThatDiesOrExistenceIsAskedFor()
    {
        Assert.Equal("True", Ask("IsDisplayedUI", "name", "Slot"));
        GameObject.Find("Slot")!.SetActive(false);
        Assert.Equal("False", Ask("IsDisplayedUI", "name", "Slot"));

        // A is switched off but still remembered, which is why IsDisplayedUI answered False.
        // Asking for existence searches anew and settles on B; once B is destroyed, the next
        // question moves on to C.
        Assert.Equal("True", Ask("IsExistUI", "name", "Slot"));
        Assert.Equal("B", Ask("GetTextUI", "name", "Slot"));

        GameObject.Find("2Slot")!.DestroyNow();
        Assert.Equal("C", Ask("GetTextUI", "name", "Slot"));
    }

    [Fact]
    public void TheTreeHoldsWhatIsOnTheScreenWithItsAncestors()
    {
        var hidden = NewWidget(_bag, "12", -300, 100);
        NewWidget(hidden, "Peek", 700.9f, 80, new Image { Color = new Color(1, 0, 0) }, new Button { Interactable = false });
        NewWidget(hidden, "Gone", 2000, 80);
        NewWidget(hidden, "Edge", 20, 80);

        var tree = XElement.Parse(Ask("GetElementsUI"));

        Assert.Equal(["Popup", "Bag", "Hud"], tree.Elements().Select(canvas => canvas.Name.LocalName));
        var ancestor = tree.Element("Bag")!.Element("_")!;
        // The first box is that of "12", whose name shrinks to "_"; it is off the screen and is
        // kept, with zeros, only for its children. Peek is 100 by 50 around (700.9, 80): its left
        // edge 650.9 is cut to 650, and its top is 1080 - 80 - 25 = 975. Edge has no size.
        Assert.Equal(["0 0 0 0", "650 975 100 50", "20 1000 0 0"], ancestor.DescendantsAndSelf().Select(Box));
        var peek = ancestor.Element("Peek")!;
        Assert.Equal(
            "ID Name ClassName Text EngineInstanceId X Y RectangleX RectangleY ProgressBar IsEnabled Engine_X Engine_Y "
            + "UI_Image_Color UI_Image_Source_Image",
            string.Join(' ', peek.Attributes().Select(attribute => attribute.Name)));
        Assert.Equal("UI::Peek False #FF0000FF", Read(peek, "ID", "IsEnabled", "UI_Image_Color"));

        GameSettings.ShowAllGameObjects = true;
        // Gone stands at x = 2000, beyond the right edge, so it appears only once the setting asks
        // for everything.
        Assert.Single(XElement.Parse(Ask("GetElementsUI")).Descendants("Gone"));

        static string Box(XElement node) => Read(node, "X", "Y", "RectangleX", "RectangleY");
        static string Read(XElement node, params string[] names) => string.Join(' ', names.Select(n => node.Attribute(n)!.Value));
    }

    [Fact]
    public void APointCountedFromTheTopHitsTheSmallestWidgetOfTheLastTree()
    {
        Assert.Equal("", Ask("RayCastUI", value: "300-----980"));
        Ask("GetElementsUI");

        // Slot C is centred 100 above the bottom and is 50 high, so its top edge is 1080 - 100 -
        // 25 = 955. One pixel higher, only the canvases are left to hit.
        Assert.Equal("id:Slot_index2", Ask("RayCastUI", value: "300-----955"));
        Assert.Equal("id:Popup", Ask("RayCastUI", value: "300-----954"));

        _bag.DestroyNow();
        // No new tree has been fetched since the bag was destroyed, so a widget in the old tree
        // that has died must be passed over.
        Assert.Equal("id:Popup", Ask("RayCastUI", value: "300-----955"));
    }

    [Fact]
    public void OnlyAWorkingInputFieldTakesText()
    {
        var field = new InputField();
        NewWidget(_bag, "name", 100, 300, field);

        Assert.Equal("ok", Ask("SetText", "id", "name", "Zoë"));
        field.IsEnabled = false;
        Assert.Equal("Error", Ask("SetTextUI", "id", "name", "Bo"));
        Assert.Equal("Error", Ask("SetTextUI", "id", "Slot", "Bo"));

        Assert.Equal("Zoë", field.Value);
        Assert.Equal("False", Ask("IsEnabledUI", "id", "name"));
        // A widget without an input field counts as enabled although it takes no text.
        Assert.Equal("True", Ask("IsEnabledUI", "id", "Slot"));
    }

    /// <summary>
    /// The flag chooses between two sets of names. When it is off, a component's member gives an
    /// empty answer; when it is on, the member is read, and a component that the widget lacks gives
    /// N/A.
    /// </summary>
    [Theory]
    [InlineData(false, "Width", "100")]
    [InlineData(false, "UI_Text_Color", "#FFFFFFFF")]
    [InlineData(false, "Text-----Value", "")]
    [InlineData(true, "Text-----Value", "A")]
    [InlineData(true, "Image-----Color", "N/A")]
    public void AttributesAreTheUsualOnesOrTheMembersOfComponents(bool members, string name, string value)
    {
        GameSettings.ShowPropertiesFromInspector = members;
        Assert.Equal(value, Ask("GetCSSUI", "id", "Slot", name));
    }

    [Fact]
    public void ACommandWithoutASuffixDoesNotSeeAWidgetThroughTheCamera()
    {
        NewCamera();
        // This X is the widget's centre, 300, and not its left edge as in the tree. Taken through
        // the camera it would be a different number.
        Assert.Equal("300", Ask("GetCSS", "id", "Slot_index2", "X"));
    }
}
