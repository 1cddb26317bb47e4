/*
 * Drives buttons, toggles, sliders, scroll areas, input fields and dropdowns the way a user does
 * and checks what they report. Each test builds a small screen from markup in its own WidgetWorld,
 * hooks listeners to the controls, feeds in taps, swipes, keys or wheel turns and lets frames pass
 * with Step. Listeners are added after the screen is built, so the lists hold only what the input
 * has caused. Input that is queued directly takes effect with the next Step, which therefore has
 * to come before the check.
 */
namespace SceneEngine.Tests;

public sealed class ControlTests
{
    // The window covers y = 0 to 200 of the screen and looks at content that is 1000 high.
    private const string List = """
        <widget name='it' anchor='bottom left' size='200'><HitArea /><ClipArea /><ScrollArea Content='#content' />
          <widget name='content' id='content' anchor='top stretch' size='0 1000' />
        </widget>
        """;

    [Theory]
    [InlineData("", "", 1)]
    [InlineData("", "Interactable='false'", 0)]
    [InlineData("<CanvasGroup Interactable='false' />", "", 0)]
    public void OnlyAUsableButtonClicks(string around, string attributes, int expected)
    {
        // The group stands beside the widget in the markup, not inside it, so it switches the
        // button off from the parent.
        using var ui = new WidgetWorld($"{around}<widget name='it' size='100'><Image /><Button {attributes} /></widget>");
        int clicks = 0;
        ui.Get<Button>("it").OnClick.AddListener(() => clicks++);
        ui.Tap(ui["it"]);
        Assert.Equal(expected, clicks);
    }

    [Fact]
    public void AGroupKeepsOneToggleOn()
    {
        using var ui = new WidgetWorld("""
            <widget id='group'><ToggleGroup /><RowLayout />
              <widget name='a' size='50'><HitArea /><Toggle Group='#group' IsOn='true' /></widget>
              <widget name='b' size='50'><HitArea /><Toggle Group='#group' /></widget>
            </widget>
            """);
        List<string> heard = [];
        ui.Get<Toggle>("a").OnValueChanged.AddListener(isOn => heard.Add($"a {isOn}"));
        ui.Get<Toggle>("b").OnValueChanged.AddListener(isOn => heard.Add($"b {isOn}"));

        // Switching b on turns a off first, which is the order heard. The second tap would leave
        // the group without any toggle on and is refused; setting IsOn to what it already is stays
        // silent as well.
        ui.Tap(ui["b"]);
        ui.Tap(ui["b"]);
        ui.Get<Toggle>("b").IsOn = true;
        Assert.Equal(["a False", "b True"], heard);
    }

    [Fact]
    public void ASliderFollowsTheFingerWithinItsLimits()
    {
        using var ui = new WidgetWorld("""
            <widget name='it' anchor='bottom left' size='200'>
              <Image /><Slider MaxValue='10' WholeNumbers='true' Fill='#self' />
            </widget>
            """);
        List<float> heard = [];
        ui.Get<Slider>("it").OnValueChanged.AddListener(heard.Add);
        // The slider is 200 wide, so 61 gives 3.05 and 62 gives 3.1. Both round to 3, which is
        // reported once, and 900 lies far outside and is held at 10.
        ui.Swipe(new(61, 50), new(62, 50), new(900, 50));
        Assert.Equal([3, 10], heard);
        Assert.Equal(1, ui.Get<Image>("it").FillAmount);
    }

    [Fact]
    public void AFlickCoastsOnWhileTheClockStandsStill()
    {
        using var ui = new WidgetWorld(List);
        // With the game's clock at a standstill, only motion that runs on real time can carry the
        // content further.
        ui.World.Clock.SetFactor("pause", 0);
        ui.Swipe(new(50, 20), new(50, 40), new(50, 60), new(50, 80));
        ui.Step(300);
        // The finger itself moves by just 60, so 200 or more is the coasting. The content is 1000
        // high in a window of 200, so its end lies at 800, and the list comes to rest before that.
        Assert.InRange(ui["content"].Offset.Y, 200, 799);
        Assert.False(ui.World.Widgets.IsMoving);
    }

    [Fact]
    public void ContentPulledPastItsEndSpringsBack()
    {
        using var ui = new WidgetWorld(List);
        ui.Swipe(new(50, 180), new(50, 80));
        // The finger pulls by 100 past the upper end, yet the content follows by less, because the
        // pull is damped there.
        Assert.InRange(ui["content"].Offset.Y, -99, -1);
        ui.Step(90);
        Assert.Equal(Vector2.Zero, ui["content"].Offset);
    }

    /// <summary>
    /// A notch is worth 120, so two scroll by 240. Twenty would make 2400 and are held at the end,
    /// 1000 - 200 = 800; a turn the other way finds the list at its top already.
    /// </summary>
    [Theory]
    [InlineData(-2, 240)]
    [InlineData(-20, 800)]
    [InlineData(1, 0)]
    public void TheWheelScrollsInsteadOfPinching(float notches, float expected)
    {
        using var ui = new WidgetWorld(List);
        ui.Input.TurnWheel(notches, new Vector2(50));
        // Checked while the scrolling is under way: the wheel must not leave touches behind, as a
        // simulated pinch would.
        ui.Step(2);
        Assert.Empty(ui.Input.Touches);
        ui.Step(60);
        Assert.Equal(expected, ui["content"].Offset.Y, 0.01f);
    }

    [Theory]
    [InlineData(1000, CursorShape.Drag, true)]
    [InlineData(200, CursorShape.Arrow, false)]
    public void OnlyContentThatIsLargerThanItsWindowFollowsTheFinger(int height, CursorShape cursor, bool moves)
    {
        // The number 1000 occurs once in the markup, as the height of the content. At 200 the
        // content just fills the window and there is nothing to drag.
        using var ui = new WidgetWorld(List.Replace("1000", $"{height}"));
        ui.Input.Press(Input.MouseFinger, new Vector2(50));
        ui.Step();
        ui.Input.Move(Input.MouseFinger, new Vector2(50, 150));
        ui.Step(2);

        Assert.Equal((cursor, moves), (ui.World.Events.Cursor, ui["content"].Offset.Y > 0));
    }

    [Fact]
    public void ScrollingByCodeUsesTheNewestSizeAndIsReportedOnce()
    {
        using var ui = new WidgetWorld(List);
        List<float> heard = [];
        ui.Get<ScrollArea>("it").OnValueChanged.AddListener(position => heard.Add(position.Y));
        // No step lies between the new height and the scrolling, so the position must be worked
        // out from 600. Position 1 is the top: (1 - 0.25) × (600 - 200) = 300, whereas the old
        // height would give 600.
        ui["content"].Height = 600;
        ui.Get<ScrollArea>("it").VerticalPosition = 0.25f;
        ui.Step(3);
        Assert.Equal(300, ui["content"].Offset.Y);
        Assert.Equal([0.25f], heard);
    }

    [Fact]
    public void AMaskedFieldIsEditedAtItsCaret()
    {
        using var ui = new WidgetWorld("""
            <widget name='it' size='300 50'>
              <HitArea /><Text /><InputField Label='#self' IsMasked='true' CharacterLimit='4' />
            </widget>
            """);
        List<string> ended = [];
        ui.Get<InputField>("it").OnEndEdit.AddListener(ended.Add);
        // The field has no focus yet, so this text must be lost and not kept for later.
        ui.Input.Type("unheard");
        ui.Step();

        ui.Tap(ui["it"]);
        // The limit cuts this to "abcd". Left puts the caret before the d, Backspace removes the c
        // and "ü" takes its place, giving "abüd". Enter ends the edit, so "late" goes nowhere.
        ui.Input.Type("abcdef");
        ui.Input.PressKey(Key.Left);
        ui.Input.PressKey(Key.Backspace);
        ui.Input.Type("ü");
        ui.Input.PressKey(Key.Enter);
        ui.Input.Type("late");
        ui.Step();
        Assert.Equal(["abüd"], ended);
        Assert.Equal("••••", ui.Get<Text>("it").Value);

        // Escape drops the deletion, but still reports the end of the edit, with the old text.
        ui.Tap(ui["it"]);
        ui.Input.PressKey(Key.Backspace);
        ui.Input.PressKey(Key.Escape);
        ui.Step();
        Assert.Equal(["abüd", "abüd"], ended);
    }

    [Fact]
    public void EachLetterLandsInTheFieldToWhichTabHasLedByThen()
    {
        using var ui = new WidgetWorld("""
            <widget name='both' size='300 100'>
              <widget id='a' name='a' anchor='top' size='300 50'>
                <HitArea /><Text /><InputField Label='#self' Next='#b' />
              </widget>
              <widget id='b' name='b' anchor='bottom' size='300 50'>
                <HitArea /><Text /><InputField Label='#self' Next='#a' />
              </widget>
            </widget>
            """);
        ui.Tap(ui["a"]);

        // All letters and tabs are queued before a single step, so they must be handled in the
        // order in which they came. "Kim" goes to a, "secret" to b, and the second Tab leads back
        // to a, where "Ann" replaces "Kim" because Tab selects the whole text.
        foreach (string word in (string[])["Kim", "secret", "Ann"])
        {
            ui.Input.Type(word);
            ui.Input.PressKey(Key.Tab);
        }
        ui.Step();

        Assert.Equal(("Ann", "secret"), (ui.Get<InputField>("a").Value, ui.Get<InputField>("b").Value));
    }

    [Theory]
    [InlineData("Ann", "Ann")]
    [InlineData("", "")]
    [InlineData(null, "Kim!")]
    public void AFieldThatIsOpenedWithAllSelectedStartsAfresh(string? typed, string expected)
    {
        using var ui = new WidgetWorld(
            "<widget name='it' size='300 50'><HitArea /><Text /><InputField Label='#self' /></widget>");
        var field = ui.Get<InputField>("it");
        field.Value = "Kim";

        // With all of "Kim" selected, typing replaces it and Backspace clears it. Null stands for
        // the End key, which drops the selection, so that "!" is appended.
        field.FocusAll();
        if (typed is null)
        {
            ui.Input.PressKey(Key.End);
            ui.Input.Type("!");
        }
        else if (typed.Length == 0)
        {
            ui.Input.PressKey(Key.Backspace);
        }
        else
        {
            ui.Input.Type(typed);
        }

        ui.Step();
        Assert.Equal(expected, field.Value);
    }

    /// <summary>
    /// "off" and "buy" stand in front of "front", but one cannot be pressed and the other is no way
    /// out. A cover over the whole screen blocks every button below it, and a field that has the
    /// focus takes Escape for itself.
    /// </summary>
    [Theory]
    [InlineData("", "front")]
    [InlineData("<widget name='cover' anchor='stretch'><HitArea /></widget>", "")]
    [InlineData("<widget name='field' anchor='top left' size='50'><HitArea /><Text /><InputField Label='#self' /></widget>", "")]
    public void EscapePressesTheFrontMostWayOutThatCanBePressed(string inFront, string expected)
    {
        using var ui = new WidgetWorld($"""
            <widget name='back' anchor='left' size='100'><Image /><Button IsWayOut='true' /></widget>
            <widget name='front' anchor='right' size='100'><Image /><Button IsWayOut='true' /></widget>
            <widget name='off' anchor='bottom' size='50'><Image /><Button IsWayOut='true' Interactable='false' /></widget>
            <widget name='buy' anchor='top' size='50'><Image /><Button /></widget>
            {inFront}
            """);
        List<string> pressed = [];
        foreach (string name in (string[])["back", "front", "off", "buy"])
            ui.Get<Button>(name).OnClick.AddListener(() => pressed.Add(name));

        if (inFront.Contains("field"))
            ui.Get<InputField>("field").Focus();

        ui.Input.PressKey(Key.Escape);
        ui.Step(4);
        Assert.Equal(expected, string.Join(' ', pressed));
    }

    [Fact]
    public void TwoQuickEscapesLeaveTwoScreensWhoseWaysOutLieInOnePlace()
    {
        using var ui = new WidgetWorld("""
            <widget name='below' size='100'><Image /><Button IsWayOut='true' /></widget>
            <widget name='above' size='100'><Image /><Button IsWayOut='true' /></widget>
            """);
        foreach (string name in (string[])["below", "above"])
            ui.Get<Button>(name).OnClick.AddListener(() => ui[name].GameObject.SetActive(false));

        for (int press = 0; press < 2; press++)
        {
            ui.Input.PressKey(Key.Escape);
            // Eight steps apart and in one place, two taps count as a double click whose second
            // half is ignored, as the next test shows. Presses of Escape must not fall under that
            // rule, or "below" would stay open.
            ui.Step(8);
        }

        Assert.Equal((false, false), (ui["above"].GameObject.ActiveSelf, ui["below"].GameObject.ActiveSelf));
    }

    [Theory]
    [InlineData("toggle")]
    [InlineData("dropdown")]
    public void ADoubleClickDoesNotUndoWhatItsFirstHalfHasSwitched(string name)
    {
        using var ui = WidgetWorld.Gallery();
        bool before = IsOn();

        ui.Tap(ui[name]);
        // The second tap follows so soon that it has to be ignored; if it counted, the control
        // would be back in its first state.
        ui.Step(8);
        ui.Tap(ui[name]);

        Assert.NotEqual(before, IsOn());

        // The gallery's toggle has a Toggle, its dropdown does not, so the one helper reads
        // whichever state applies.
        bool IsOn() => ui[name].GetComponent<Toggle>()?.IsOn ?? ui.Get<Dropdown>(name).IsOpen;
    }

    [Fact]
    public void TheKitsDropdownPicksAnOptionAndClosesAtATapBesideIt()
    {
        using var ui = WidgetWorld.Gallery();
        var dropdown = ui.Get<Dropdown>("dropdown");
        ui.Tap(ui["dropdown"]);
        // The options are looked up by name only after the tap that opens the list.
        ui.Tap(ui["Item 2: Mountain"]);
        Assert.Equal((2, "Mountain", false), (dropdown.Value, dropdown.Caption!.Value, dropdown.IsOpen));

        ui.Tap(ui["dropdown"]);
        Assert.True(dropdown.IsOpen);
        ui.Step(20);
        // A tap beside the open list closes it and leaves the chosen value alone.
        ui.Tap(ui["close_btn"]);
        Assert.Equal((2, false), (dropdown.Value, dropdown.IsOpen));
    }

    [Fact]
    public void TheWholeKitFitsItsTextsAndDrawsWithoutGarbage()
    {
        using var ui = WidgetWorld.Gallery();
        Assert.Empty(ui.World.Widgets.FindOverflowingTexts());
        Assert.False(ui.World.Widgets.Draw().Vertices.IsEmpty);

        // Drawing once beforehand lets buffers grow to their size, so that only a frame in the
        // steady state is measured. The counter covers this thread and does not fall when garbage
        // is collected, so a difference of 0 means that nothing was allocated.
        long before = GC.GetAllocatedBytesForCurrentThread();
        ui.Step();
        ui.World.Widgets.Draw();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
