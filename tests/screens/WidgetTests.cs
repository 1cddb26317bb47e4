/*
 * Builds small widgets from XML written in the tests and checks how they answer to input,
 * scrolling and reuse. Place registers the XML as a template, creates a game with it, puts a copy
 * under the UI root and returns the component asked for. It also sets the _game field, so a test
 * has to call it before it steps or clicks, and Dispose relies on it too. ListOf and Row write the
 * markup of the long lists, in which the helper under test sits on the scroll area itself.
 */
namespace ORV.Tests.Screens;

/// <summary>The small widgets that screens share, and the helpers of long lists.</summary>
public sealed class WidgetTests : IDisposable
{
    private TestGame _game = null!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(0.3f, false, "click")]
    [InlineData(1f, false, "start hold hold hold release")]
    [InlineData(0.6f, true, "start hold release")]
    [InlineData(0.3f, true, "")]
    public void AHoldButtonClicksOrRepeats(float seconds, bool slidesOff, string expected)
    {
        var button = Place<HoldButton>("<widget size='200'><Image /><HoldButton /></widget>");
        List<string> events = [];
        button.OnClick.AddListener(() => events.Add("click"));
        button.OnHoldStart.AddListener(() => events.Add("start"));
        button.OnHold.AddListener(() => events.Add("hold"));
        button.OnHoldRelease.AddListener(() => events.Add("release"));
        var place = button.RectTransform.ScreenRect.Center;

        _game.World.Input.Press(0, place);
        // The cast drops a part of a frame. The cases put the start of a hold between 0.3 and 0.6
        // seconds: a shorter press clicks, a longer one repeats.
        _game.Step((int)(seconds / TestGame.FrameSeconds));
        place = slidesOff ? Vector2.One : place;
        _game.World.Input.Move(0, place);
        _game.Step();
        _game.World.Input.Release(0, place);
        _game.Step(30);

        Assert.Equal(expected, string.Join(' ', events));
    }

    [Fact]
    public void OneTabIsSelectedAtATimeAndNoneAfterTheBarWasOff()
    {
        const string Tab = """
            <widget size='100'><Image /><Button />
              <HighlightTab TabButton='#self' TabImage='#self' SelectedSprite='pictures/ui/tab_on'
                            UnselectedSprite='pictures/ui/tab_off' />
            </widget>
            """;
        var bar = Place<TabHighlightComponent>($"<widget size='400'><RowLayout /><TabHighlightComponent />{Tab}{Tab}</widget>");
        var tabs = bar.GetComponentsInChildren<HighlightTab>();
        List<int> opened = [];
        tabs.ForEach(tab => tab.SetAction(() => opened.Add(tabs.IndexOf(tab))));

        _game.Click(tabs[0]);
        _game.Click(tabs[1]);
        // Reload runs the action of the selected tab again, which gives the second 1 in the
        // expected list. After the bar was switched off no tab is selected, so the later Reload
        // adds nothing.
        bar.Reload();
        Assert.Same(tabs[1], Assert.Single(tabs, tab => tab.TabImage.Sprite == tab.SelectedSprite));
        bar.GameObject.SetActive(false);
        bar.GameObject.SetActive(true);
        bar.Reload();
        _game.Click(tabs[0]);

        Assert.Equal([0, 1, 1, 0], opened);
    }

    [Fact]
    public void TheStandInOfADisabledButtonTakesItsClicks()
    {
        var button = Place<ClickableDisabledButton>("""
            <widget size='200'><Image /><ClickableDisabledButton DisabledButton='#grey' />
              <widget id='grey' size='200' active='false'><Image /><Button /></widget>
            </widget>
            """);
        List<string> clicks = [];
        button.OnClick.AddListener(() => clicks.Add("own"));
        button.DisabledButton!.OnClick.AddListener(() => clicks.Add("stand-in"));

        button.Interactable = false;
        _game.Click(button);
        button.Interactable = true;
        _game.Click(button);

        Assert.Equal(["stand-in", "own"], clicks);
    }

    [Fact]
    public void APoolHandsOutEachObjectOnceAndTheLastOneFirst()
    {
        var pool = Place<ObjectPool>("<widget><ObjectPool PooledObject='templates/kit/disc' /></widget>");
        var (first, second) = (pool.AcquirePooled(), pool.AcquirePooled());

        pool.ReleasePooled(first);
        // The first object is already back and must not be put back twice: the third request below
        // would then get an object that is already handed out.
        pool.ReleaseChildren();

        Assert.Equal([second, first], [pool.AcquirePooled(), pool.AcquirePooled()]);
        Assert.DoesNotContain(pool.AcquirePooled(), new[] { first, second });
    }

    [Theory]
    [InlineData("<VerticalScrollRectElementActivator ContainerScroller='#self' Container='#rows' Mask='#self' />", 13)]
    [InlineData("<ScrollRectElementActivator ScrollRect='#self' ContainerArea='#rows' VisibleArea='#self' />", 9)]
    public void ALongListKeepsOnlyTheRowsNearTheViewSwitchedOn(string activator, int most)
    {
        var list = Place<ScrollArea>(ListOf(100, activator));
        var rows = list.GetComponentsInChildren<GameObjectActivator>();
        list.GetComponent<VerticalScrollRectElementActivator>()?.Init();
        list.GetComponent<ScrollRectElementActivator>()?.Init();
        _game.Step(2);

        // A row is 50 high and the view 400, so 8 rows fill it at the ends. At 0.77 its edge lies
        // within a row and 9 are in sight, which is the most the second helper may keep.
        foreach (float position in new[] { 1, 0.77f, 0.3f, 0 })
        {
            list.VerticalPosition = position;
            _game.Step();
            var seen = rows.Where(row => row.RectTransform.ScreenRect.Overlaps(list.RectTransform.ScreenRect));
            Assert.All(seen, row => Assert.True(row.ActivatorParent.ActiveSelf, $"Row {rows.IndexOf(row)} at {position}"));
            Assert.InRange(rows.Count(row => row.ActivatorParent.ActiveSelf), 8, most);
        }
    }

    [Fact]
    public void RowsFadeByHowFarTheyReachIntoTheBandAtAnEdge()
    {
        var list = Place<ScrollArea>(ListOf(10, "<UiVerticalScrollFader Offset='25' />"));

        _game.Step(2);

        var opacities = list.GetComponentsInChildren<CanvasGroup>().Select(row => MathF.Round(row.Alpha, 2));
        // The first and eighth rows lie at the edges of the view. The band of 25 takes in half of
        // their 50, hence 0.5; the last two rows are out of sight.
        Assert.Equal([0.5f, 1, 1, 1, 1, 1, 1, 0.5f, 0, 0], opacities);
    }

    private static string ListOf(int rows, string helper) => $"""
        <widget size='300 400'><ScrollArea Content='#rows' />{helper}
          <widget id='rows' anchor='top stretch' size='0' fit='Height'><ColumnLayout Stretch='true' />
            {string.Concat(Enumerable.Range(0, rows).Select(Row))}
          </widget>
        </widget>
        """;

    /// <summary>
    /// The activator sits on the outer widget and switches the inner one, so the outer one stays
    /// active and can still be measured.
    /// </summary>
    private static string Row(int id) =>
        $"<widget size='0 50'><CanvasGroup /><GameObjectActivator ActivatorParent='#{id}' /><widget id='{id}' /></widget>";

    private T Place<T>(string widget)
        where T : Component
    {
        _game = new TestGame(assets: new() { ["templates/tested.xml"] = widget });
        var template = _game.World.Resources.Require<GameObject>("templates/tested");
        var copy = _game.Get<InstantiationService>().InstantiatePrefabAsChild(template, GameObject.FindWithTag("UiRoot")!);
        _game.Step();
        return copy.RequireComponent<T>();
    }
}
