/*
 * Checks that the list shows the right rows at any scroll offset while it reuses a few views. The
 * constructor puts a list with a 500 by 500 view under a canvas, and each test gives it a Numbers
 * adapter whose rows display their own item. A row is 100 long and the expected values place one
 * every 120, so item n starts at n × 120. Tests move the list by SetPosition or by shifting
 * Content, then read the rows back in child order.
 */
using Com.Quillmoor.Core.PooledScrolling;

namespace Modules.Tests;

public sealed class RecyclerScrollviewTests : WorldTest
{
    /// <summary>
    /// The content starts with a "sample" child, which must be gone once the list has an adapter.
    /// </summary>
    private const string ListFile = """
        <widget name="list" id="list" size="500 500">
          <ScrollArea Viewport="#list" Content="#content" />
          <RecyclerScrollview scrollViewContent="#content" scrollViewRect="#list" viewPort="#list" />
          <widget name="content" id="content" box="0 0 100 100" pivot="0 1"><widget name="sample" /></widget>
        </widget>
        """;

    private const string RowFile = """<widget name="row" box="0 0 100 100" pivot="0 1"><Text /></widget>""";

    private readonly RecyclerScrollview _list;

    public RecyclerScrollviewTests()
    {
        StartWith(("list.xml", ListFile), ("row.xml", RowFile));
        var canvas = GameObject.Create<RectTransform>("canvas").AddComponent<Canvas>();
        _list = World.Resources.Require<RecyclerScrollview>("list").Instantiate(canvas.Transform);
        // The step lets the components start before a test sets an adapter.
        Step();
    }

    private RectTransform Content => (RectTransform)_list.scrollViewContent.Transform;

    private List<Text> Rows => Content.GetComponentsInChildren<Text>();

    private string Shown => string.Join(' ', Rows.Select(row => row.Value));

    /// <summary>
    /// Item 50 starts at 50 × 120 = 6000, and one more row is kept on either side of the five in
    /// view. Item 99 would start at 11880, but the jump ends at 95 × 120 = 11400. Three items fill
    /// only 360 of 500, so nothing scrolls.
    /// </summary>
    [Theory]
    [InlineData(100, 0, 0, "0 1 2 3 4 5")]
    [InlineData(100, 50, 6000, "49 50 51 52 53 54 55")]
    [InlineData(100, 99, 11400, "94 95 96 97 98 99")]
    [InlineData(3, 2, 0, "0 1 2")]
    [InlineData(0, 5, 0, "")]
    public void AJumpShowsTheItemAsFarAsTheEndOfTheListAllows(int count, int item, float offset, string shown)
    {
        _list.SetAdapter(new Numbers(count));
        _list.SetPosition(item);

        Assert.Equal((shown, offset, count * 120f), (Shown, Content.Offset.Y, Content.Size.Y));
        // Each row has one Text, so equal counts show that neither the sample nor an unused view
        // is left under the content.
        Assert.Equal(Rows.Count, Content.ChildCount);
    }

    [Fact]
    public void ScrollingByAnyDistanceReusesAHandfulOfViewsAndKeepsEachInItsPlace()
    {
        var adapter = new Numbers(100);
        _list.SetAdapter(adapter);

        // Steps of 37 cross row borders at uneven places, and the jumps to 11000 and back to 300
        // replace all rows at once.
        foreach (int offset in Enumerable.Range(0, 60).Select(step => step * 37).Concat([11000, 10950, 300, 0]))
        {
            Content.Offset = new Vector2(0, offset);
            // Setting the offset alone moves no rows; the list reacts during the step.
            Step();
            var items = Rows.ConvertAll(row => int.Parse(row.Value));
            Assert.Equal(items.Select(item => item * -120f), Rows.Select(row => row.Transform.LocalPosition.Y));
            Assert.Equal(Enumerable.Range(items[0], items.Count), items);
            // The rows must cover the whole view. At offset 11000 that means starting at item 91
            // or before and reaching item 95, since 96 × 120 = 11520.
            Assert.True(items[0] * 120 <= offset && (items[^1] + 1) * 120 >= offset + 500, $"{Shown} at {offset}");
        }
        Assert.InRange(adapter.ViewsMade, 6, 8);
    }

    [Fact]
    public void AHorizontalListStartsBehindItsPadding()
    {
        (_list.scrollDirection, _list.startPadding) = (RecyclerScrollview.ScrollDirection.Horizontal, 30);
        // Direction and padding are set before the adapter, so the first layout already uses them.
        _list.SetAdapter(new Numbers(100));
        Assert.Equal((0, 30), (Content.Offset.X, Rows[0].Transform.LocalPosition.X));

        _list.SetPosition(10);
        // Item 10 starts at 30 + 10 × 120 = 1230, and the content moves left to reach it, hence
        // the minus.
        Assert.Equal(-1230, Content.Offset.X);
    }

    [Fact]
    public void NewDataKeepsThePlaceAsFarAsItReaches()
    {
        var adapter = new Numbers(100);
        _list.SetAdapter(adapter);
        _list.SetPosition(51);

        // Only 20 items remain, so position 51 is out of reach. The list stops at item 15, with
        // item 14 kept as the extra row before it.
        adapter.UpdateData([.. Enumerable.Range(100, 20)]);

        Assert.Equal("114 115 116 117 118 119", Shown);
    }

    [Fact]
    public void OnlyTheCurrentAdapterIsHeardAndOnlyForItemsInView()
    {
        var (first, second) = (new Numbers(50), new Numbers(50));
        _list.SetAdapter(first);
        _list.SetAdapter(second);
        // Overwriting the texts makes a refresh visible, because only a row that is filled again
        // loses "old".
        Rows.ForEach(row => row.Value = "old");

        first.NotifyDataSetChanged();
        second.NotifyItemChanged(1);
        second.NotifyItemChanged(40);

        Assert.Equal("old 1 old old old old", Shown);
    }

    [Fact]
    public void ViewsThatWaitInThePoolGoWithTheList()
    {
        var adapter = new Numbers(100);
        _list.SetAdapter(adapter);
        // Shrinking to one item sends the other views to the pool, where they are inactive; the
        // final search therefore includes inactive objects.
        adapter.UpdateData([1]);

        _list.GameObject.Destroy();
        Step(2);

        Assert.Empty(World.Scenes.FindComponents<Text>(includeInactive: true));
    }

    private sealed class Numbers(int count)
        : AbstractPrefabBasedViewAdapter<int, Text>(World.Resources.Require<GameObject>("row"), [.. Enumerable.Range(0, count)])
    {
        public int ViewsMade { get; private set; }

        protected override void SetViewData(Text view, int item) => view.Value = $"{item}";

        /// <summary>
        /// Counts views that are really created; rows served from the pool do not pass through
        /// here.
        /// </summary>
        protected override GameObject InstantiateObject(GameObject template, int viewType)
        {
            ViewsMade++;
            return base.InstantiateObject(template, viewType);
        }
    }
}
