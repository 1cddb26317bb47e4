/*
 * Tests the screen stack of UiService on scenes generated by SceneOf, one for each type in All.
 * Their view, TalkativeView, writes its hooks into a shared Diary, and the tests compare those
 * lines with what the service reports. The Diary can also hold a call to be made from inside a
 * show or hide hook, which leads back into the service while it is at work. One test makes random
 * calls and has FindBrokenRule check the stack after each; the others play short fixed sequences.
 * Open waits until loading is over, while direct calls to the service leave scenes loading.
 */
namespace ORV.Tests.Screens;

/// <summary>The rules of the screen stack, on bare scenes whose views write down what they hear.</summary>
public sealed class StackTests : IDisposable
{
    /// <summary>
    /// The types serve merely as keys. Their layer follows from the arrays below, by way of
    /// SceneOf, and not from the screens they name.
    /// </summary>
    private const ScreenType A = ScreenType.Skills, B = ScreenType.Buffs, Opaque = ScreenType.Diary;
    private const ScreenType P = ScreenType.PetFeed, Q = ScreenType.PetRankUp, OpaquePopup = ScreenType.SummonPet;
    private const ScreenType Hud = ScreenType.BuildingHud, Overlay = ScreenType.PetTutorial, Broken = ScreenType.Inbox;

    private static readonly ScreenType[] Screens = [A, B, Opaque];
    private static readonly ScreenType[] Popups = [P, Q, OpaquePopup];
    /// <summary>
    /// Must stand after the two arrays, since static fields are set in the order written. Its own
    /// order counts too: MakeAnyCall takes its first six entries for screens and popups, and
    /// FindBrokenRule compares Visible with the order screen, popup, HUD. Broken is left out, as it
    /// never gets a view.
    /// </summary>
    private static readonly ScreenType[] All = [.. Screens, .. Popups, Hud, Overlay];

    private readonly Diary _diary;
    private readonly TestGame _game;
    private readonly UiService _ui;
    private readonly Camera _camera;

    public StackTests()
    {
        var scenes = All.ToDictionary(type => $"scenes/ui/{type}.xml", SceneOf);
        // Has a widget but no UiLayout, so that loading it ends in an error.
        scenes[$"scenes/ui/{Broken}.xml"] = "<scene><widget /></scene>";
        _game = new TestGame(container => container.Bind<Diary>(), scenes);
        _diary = _game.Get<Diary>();
        _ui = _game.Get<UiService>();
        _camera = new GameObject("Camera").AddComponent<Camera>();
        _game.Get<GameObjectLookupService>().SetMainCamera(_camera);
    }

    /// <summary>
    /// Asks the service anew each time it is read, and keeps the order of All.
    /// </summary>
    private IEnumerable<ScreenType> Visible => All.Where(_ui.IsVisible);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheRulesHoldAfterEveryStepOfAnyOrderOfCalls()
    {
        // The fixed seed gives the same 200 rounds of 40 calls on each run, so a failure can be
        // repeated.
        var dice = new Random(1);
        for (int round = 0; round < 200; round++)
        {
            List<string> calls = [];
            _diary.WhileShowing = _diary.WhileHiding = null;
            for (int step = 0; step < 40; step++)
            {
                // The step number is the data, so a view that still shows an earlier call's data
                // can be told apart.
                calls.Add(MakeAnyCall(dice, data: step));
                Assert.True(FindBrokenRule() is null, $"{FindBrokenRule()} after {string.Join(", ", calls)}");
            }

            CloseOneByOne();
            Assert.True(FindBrokenRule() is null && !TimeManager.IsPaused, $"No way out after {string.Join(", ", calls)}");
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ClosingAScreenBringsBackWhatItCoveredWithTheDataOfThen(bool wasLoadedBefore)
    {
        Preload(wasLoadedBefore);
        Open(A, "a");
        Open(P, "p");
        _diary.Lines.Clear();

        Open(B, "b");
        // The new screen is shown before the covered ones hide, and the popup hides before its
        // screen. Prepare is taken out because it appears here only if the scene was not loaded
        // before.
        Assert.Equal([$"{B} show b", $"{B} active", $"{P} hide", $"{A} hide"], _diary.Lines.Except([$"{B} prepare"]));

        _diary.Lines.Clear();
        _ui.Hide(B);
        // The way back runs from the bottom up: screen, then popup, each with its old data, and
        // only then does the closed screen hide.
        Assert.Equal([$"{A} show a", $"{A} active", $"{P} show p", $"{P} active", $"{B} hide"], _diary.Lines);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APopupThatAScreenOpensWhileItIsShownLiesOverThatScreen(bool wasLoadedBefore)
    {
        Preload(wasLoadedBefore);
        // The popup is asked for while the service is still showing A, and must nevertheless end
        // up above it.
        _diary.WhileShowing = (A, () => _ui.Show(P));

        Open(A);

        Assert.Equal([A, P], Visible);
        Assert.Equal((A, P), (_ui.GetActiveScreenType(), _ui.GetActivePopupType()));
    }

    [Fact]
    public void APopupThatItsSuccessorClosesDoesNotComeBack()
    {
        Open(P);
        // P is closed while Q is being shown. It has to leave the stack at that moment, or hiding
        // Q would bring it back.
        _diary.WhileShowing = (Q, () => _ui.Hide(P));
        Open(Q);

        _ui.Hide(Q);

        Assert.Empty(Visible);
    }

    [Fact]
    public void AScreenIsInTheBackgroundFromItsFirstPopupUntilItsLastOneCloses()
    {
        Open(A);
        Open(P);
        Open(Q);
        _ui.Hide(Q);
        Assert.Equal([A, P], Visible);
        Assert.DoesNotContain($"{A} foreground", _diary.Lines);

        _ui.Hide(P);

        // Both words end in "ground", so the filter keeps the two kinds of line. The second popup
        // must add no further "background".
        Assert.Equal([$"{A} background", $"{A} foreground"], _diary.Lines.Where(line => line.EndsWith("ground")));
    }

    [Fact]
    public void AScreenThatIsOpenedAgainWhileCoveredKeepsBothOfItsData()
    {
        Open(A, "first");
        Open(B);
        Open(A, "second");

        // The stack holds A, B, A. The first Hide removes the upper A, the second removes B and
        // uncovers the lower A with the data it was opened with.
        _ui.Hide(A);
        _ui.Hide(B);

        Assert.Equal("first", ViewOf(A).Data);
    }

    [Theory]
    [InlineData(ScreenType.None)]
    [InlineData(B)]
    [InlineData(Q)]
    [InlineData(Overlay)]
    public void HidingAllLeavesNothingButTheException(ScreenType except)
    {
        Array.ForEach([Hud, Overlay, A, P, B, P, Q], type => Open(type));
        // Shown without settling, so that HideAll also meets a screen whose scene is still
        // loading.
        _ui.Show(Opaque);

        _ui.HideAll(except);
        Settle();

        // None is not in All, so for that row the expected list is empty.
        Assert.Equal(All.Intersect([except]), Visible);
        _ui.Hide(except);
        Assert.Empty(Visible);
        Assert.False(TimeManager.IsPaused);
    }

    [Fact]
    public void WhileASceneLoadsTheLastWordCounts()
    {
        _ui.LoadScreen(A, "preloaded");
        _ui.Show(A, "first");
        _ui.Show(A, "last");
        _ui.Show(P);
        _ui.Hide(P);
        _ui.Show(Q);
        _ui.Unload(Q);

        Settle();

        // A is shown once, with the last data given. P was hidden while loading, so it is prepared
        // but not shown; Q was unloaded and does not even get that far.
        Assert.Equal([$"{A} prepare", $"{A} show last", $"{A} active", $"{P} prepare"], _diary.Lines);
        Assert.False(_ui.IsLoaded(Q));
    }

    [Fact]
    public void AScreenOpensOnceItsViewHasReadWhatItNeeds()
    {
        _diary.HasReadAll = false;
        _ui.Show(A);
        _ui.Show(B);
        _ui.Hide(B);
        for (int frame = 0; frame < 10; frame++)
            _game.Step();
        // While the view still waits in its load step, no hook at all may have run.
        Assert.True(_diary.Lines.Count == 0 && _ui.IsLoading(A));

        _diary.HasReadAll = true;
        Settle();
        // The blank after "show" stays because the data is null. B was hidden during the wait and
        // is therefore only prepared.
        Assert.Equal([$"{A} prepare", $"{A} show ", $"{A} active", $"{B} prepare"], _diary.Lines);
    }

    [Fact]
    public void AHudElementIsListedOnceWithItsNewestData()
    {
        Open(Hud, "old");
        Open(Hud, "new");

        Assert.Equal([new UiService.ScreenDataEntry(Hud, "new")], _ui.GetActiveHud());
    }

    [Fact]
    public void EveryHideIsAnnouncedButNoCovering()
    {
        var closed = _game.Record<UiElementClosedEvent>();
        // Nothing is open yet, so this call must announce nothing.
        _ui.HideAllScreensAndPopups();
        Array.ForEach([A, B, P, Q], type => Open(type));

        _ui.HideAllScreensAndPopups();
        _ui.Hide(Hud);

        // A and P, which were merely covered, are missing even after the stack is emptied. Hud is
        // announced although it was never opened, since Hide was called for it by name.
        Assert.Equal([Q, B, Hud], closed.Select(message => message.ScreenType));
    }

    [Fact]
    public void AViewHearsNothingOnceItIsHidden()
    {
        Open(A);
        // A second showing must not leave two listeners behind, or the first knock would be noted
        // twice.
        Open(A);
        _game.Broker.Pub(new Knock());
        Open(B);
        _ui.UnloadAll();
        _game.Broker.Pub(new Knock());

        Assert.Equal([$"{A} knock"], _diary.Lines.Where(line => line.EndsWith("knock")));
    }

    [Fact]
    public void NeitherABrokenSceneNorAViewThatThrowsStopsTheGame()
    {
        Open(Broken);
        _diary.WhileShowing = (P, () => throw new InvalidOperationException("oops"));
        Open(P);
        _ui.Hide(P);

        // Exactly two errors are expected, in this order: the scene without a layout, then the
        // exception from the show hook.
        Assert.Collection(
            _game.TakeErrors(), error => Assert.Contains("is missing UILayout!", error), error => Assert.Contains("oops", error));
        // P failed while being shown, yet hiding it must still release the pause.
        Assert.False(TimeManager.IsPaused);
    }

    private static string SceneOf(ScreenType type)
    {
        var layer = Screens.Contains(type) ? UiLayer.ScreenLayer
            : Popups.Contains(type) ? UiLayer.PopupLayer
            : type == Hud ? UiLayer.HudLayer : UiLayer.OverlayLayer;
        // The widget bears the name of its type, because TalkativeView puts that name in its lines
        // and compares it to see whether an order is meant for it.
        return $"""
            <scene><widget name="{type}"><Canvas /><{nameof(TalkativeView)} />
              <UiLayout ScreenType="{type}" UiLayer="{layer}" DisableGameCamera="{(IsOpaque(type) ? "true" : "false")}" />
            </widget></scene>
            """;
    }

    private static bool IsOpaque(ScreenType type) => type is Opaque or OpaquePopup;

    /// <summary>
    /// Builds 30 weighted choices and makes one: Show takes 10 of them, a frame 8, Hide 5, each
    /// other call 1. The dice are thrown four times per call, whether or not the last entry is
    /// chosen, so another throw would change every sequence that follows.
    /// </summary>
    private string MakeAnyCall(Random dice, int data)
    {
        var type = All[dice.Next(All.Length)];
        // Drawn from the first six of All, so an order given to a hook concerns a screen or popup
        // and never the HUD or the overlay.
        var other = All[dice.Next(Screens.Length + Popups.Length)];
        (string Name, Action Make)[] calls =
        [
            .. Enumerable.Repeat<(string, Action)>(($"Show {type}", () => _ui.Show(type, data)), 10),
            .. Enumerable.Repeat<(string, Action)>(($"Hide {type}", () => _ui.Hide(type)), 5),
            .. Enumerable.Repeat<(string, Action)>(("a frame", () => _game.Step()), 8),
            ($"Load {type}", () => _ui.LoadScreen(type)),
            ($"Unload {type}", () => _ui.Unload(type)),
            ($"{type} will show {other} when shown", () => _diary.WhileShowing = (type, () => _ui.Show(other, data))),
            ($"{type} will show {other} when hidden", () => _diary.WhileHiding = (type, () => _ui.Show(other, data))),
            ($"{type} will hide {other} when shown", () => _diary.WhileShowing = (type, () => _ui.Hide(other))),
            ($"{type} will hide {other} when hidden", () => _diary.WhileHiding = (type, () => _ui.Hide(other))),
            dice.Next(4) switch
            {
                0 => ($"HideAll but {type}", () => _ui.HideAll(type)),
                1 => ("HideAllPopups", _ui.HideAllPopups),
                2 => ("HideAllScreensAndPopups", _ui.HideAllScreensAndPopups),
                _ => ("UnloadAll", _ui.UnloadAll),
            },
        ];
        var call = calls[dice.Next(calls.Length)];
        call.Make();
        return call.Name;
    }

    /// <summary>
    /// Compares the service's own account of the stack with views, pause and camera. Returns the
    /// first broken rule in words, or null if all hold.
    /// </summary>
    private string? FindBrokenRule()
    {
        var top = _ui.GetActiveScreenStack();
        UiService.ScreenDataEntry?[] entries = [top.Screen, top.TopPopup, .. _ui.GetActiveHud()];
        // OfType drops the entries that are null; an entry of type None stands for an empty place
        // and goes too.
        var expected = entries.OfType<UiService.ScreenDataEntry>().Where(entry => entry.ScreenType != ScreenType.None).ToList();
        if (!expected.Select(entry => entry.ScreenType).SequenceEqual(Visible.Except([Overlay])))
            return $"{string.Join(' ', Visible)} are visible in place of {string.Join(' ', expected)}";
        if (expected.Exists(entry => !Equals(entry.ViewData, ViewOf(entry.ScreenType).Data)))
            return "A view shows other data than its entry";
        // A visible view must stand at 1 and a hidden one at 0; two shows without a hide between
        // them give 2. Types that are not loaded have no view and are passed over first.
        if (All.Any(type => _ui.IsLoaded(type) && ViewOf(type).ShowsOverHides != (_ui.IsVisible(type) ? 1 : 0)))
            return "A view was not hidden once for each time that it was shown";
        if (TimeManager.IsPaused != _ui.IsAnyScreenOrPopupOpen())
            return "The pause does not follow the stack";
        // Equal values are the fault here: the camera must be on exactly when nothing opaque is
        // visible, so on with an opaque screen, or off without one, breaks the rule.
        return _camera.IsEnabled == Visible.Any(IsOpaque) ? "The camera does not follow the stack" : null;
    }

    /// <summary>As a player would: always what lies on top.</summary>
    private void CloseOneByOne()
    {
        // An order still waiting could open something again while the stack is being closed.
        _diary.WhileShowing = _diary.WhileHiding = null;
        Settle();
        // The limit keeps a stack that never empties from hanging the run; the caller's assertion
        // then reports it. A popup goes before the screen beneath it.
        for (int clicks = 0; clicks < 100 && _ui.IsAnyScreenOrPopupOpen(); clicks++)
            _ui.Hide(_ui.GetActiveScreenStack().TopPopup?.ScreenType ?? _ui.GetActiveScreenType());
    }

    private void Preload(bool isWanted)
    {
        if (isWanted)
            Array.ForEach(All, type => _ui.LoadScreen(type));
        Settle();
    }

    private void Open(ScreenType type, string? data = null)
    {
        _ui.Show(type, data);
        Settle();
    }

    private void Settle() => _game.StepUntil(() => !_ui.HasLoadingElements());

    /// <summary>
    /// Only for a type that is loaded; for others the result may be null in spite of its declared
    /// type.
    /// </summary>
    private TalkativeView ViewOf(ScreenType type) => _ui.GetLoadedBaseView<TalkativeView>(type)!;

    /// <summary>What the views have heard, and what one of them will do, once, from inside its next hook.</summary>
    public sealed class Diary
    {
        /// <summary>
        /// A field and not a property, because Perform takes it by reference in order to empty it.
        /// </summary>
        public (ScreenType View, Action Act)? WhileShowing;
        public (ScreenType View, Action Act)? WhileHiding;

        public bool HasReadAll { get; set; } = true;

        public List<string> Lines { get; } = [];
    }

    /// <summary>A message that every shown view listens for.</summary>
    public readonly record struct Knock;
}

/// <summary>A view that writes everything into the diary of the stack's tests.</summary>
public sealed class TalkativeView : BaseDataView<object>
{
    [Inject] private readonly StackTests.Diary _diary = null!;

    public object? Data => ViewData;

    public int ShowsOverHides { get; private set; }

    public override IEnumerator<Wait> OnScreenLoad()
    {
        yield return Wait.Until(() => _diary.HasReadAll);
    }

    public override void OnScreenPrepare() => Note("prepare");

    public override void OnScreenActive() => Note("active");

    public override void OnScreenMoveToBackground() => Note("background");

    public override void OnScreenMoveToForeground() => Note("foreground");

    public override void OnScreenHide()
    {
        ShowsOverHides--;
        Note("hide");
        Perform(ref _diary.WhileHiding);
    }

    protected override void OnScreenShow(object? viewData)
    {
        ShowsOverHides++;
        Note($"show {viewData}");
        Listen<StackTests.Knock>(_ => Note("knock"));
        // Comes last, so that the count, the note and the listener are in place before the order
        // calls the service again or throws.
        Perform(ref _diary.WhileShowing);
    }

    private void Note(string what) => _diary.Lines.Add($"{GameObject.Name} {what}");

    private void Perform(ref (ScreenType View, Action Act)? order)
    {
        // An order for another view is left where it is, to wait for that view's hook.
        if (order is not var (view, act) || $"{view}" != GameObject.Name)
            return;

        // Emptied before the call, since the call may lead back to this very hook: an order to
        // show A from A's own show would otherwise repeat without end. It is also used up if the
        // call throws.
        order = null;
        act();
    }
}
