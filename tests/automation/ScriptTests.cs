/*
 * Drives test scripts inside the running world and checks what the agent reports of them. A test
 * starts a script by its type name through Custom, steps frames until Status changes, then reads
 * the status, the logs or the sign. The scripts nest: Outer starts VisitAndRing, which starts
 * Ring, and a parent waits for its child before it goes on. Other tests use the driver directly,
 * with Play stepping one routine to its end. The bell and the sign are shared by scripts and
 * tests, and ringing the bell turns the sign from Closed to Open.
 */
using System.Xml.Linq;
using UIAutomation.Engine3d.TestModule.Core;
using UIAutomation.TestModule;
using UIAutomation.TestModule.ext;

namespace UIAutomation.Tests;

public sealed class ScriptTests : AgentTest
{
    private readonly GameObject _canvas;
    private readonly Text _sign = new() { Value = "Closed" };

    public ScriptTests()
    {
        World.ScreenSize = new Vector2(640, 360);
        _canvas = NewCanvas();
        Step();
        var bell = new Button();
        bell.OnClick.AddListener(() => _sign.Value = "Open");
        NewWidget(_canvas, "bell", 100, 100, new Image(), bell);
        NewWidget(_canvas, "sign", 300, 100, _sign);
    }

    /// <summary>
    /// Asked of the manager at each use instead of being kept, because scripts that nest may each
    /// find another driver in place.
    /// </summary>
    private static EngineDriver Driver => EngineDriverManager.GetDriver()!;

    private string Status => Custom("GetEngineScriptStatus");

    [Fact]
    public void AScriptAndItsChildPlayWhileTheServerAsksHowTheyDo()
    {
        Ask("GetMemory", payload: "[COCONUTS]");
        // The empty list must not undo the request before it: the log of "Back" is still expected
        // to carry COCONUTS=7.
        Ask("GetMemory", payload: "[]");

        Custom("RunEngineScript", typeof(VisitAndRing).FullName!);
        StepUntil(() => Status != "Running");

        Assert.Equal(("Success", "Open"), (Status, _sign.Value));
        var logs = XElement.Parse(Custom("GetEngineScriptResults")).Descendants("log").ToList();
        // Only what follows the last "] " is compared, which drops the bracketed beginning of each
        // message. Ring's pass comes before "Back" because the parent resumes only after its child
        // has ended.
        Assert.Equal(
            [$"START CHILD TEST: {typeof(Ring).FullName}", "EngineTest Pass", "Back", "EngineTest Pass"],
            logs.Select(log => log.Element("message")!.Value.Split("] ")[^1]));
        Assert.Equal("COCONUTS=7;", logs[2].Element("metrics")!.Value);
    }

    [Fact]
    public void ARunPassesOnceItsOutermostScriptHasQuitHoweverItsChildrenEnd()
    {
        Custom("RunEngineScript", typeof(Outer).FullName!);
        StepUntil(() => Status != "Running");

        Assert.Equal("Success", Status);
        // The four passes are those of Ring, VisitAndRing, Plain and Outer. Forgetful ends without
        // calling Quit and so adds none, yet it does not hold up Outer.
        Assert.Equal(4, Lines.Count(line => line == "EngineTest Pass"));
    }

    [Fact]
    public void AChildThatDiesFailsTheRunWithAPictureAndItsParentGoesOn()
    {
        GameObject.Find("bell")!.DestroyNow();
        Custom("RunEngineScript", typeof(VisitAndRing).FullName!);

        Assert.Contains("Element [locator type: id][locator value: UI::bell] not found", TakeError());
        // Ring died at the missing bell and never reached its Quit, so this pass can only be the
        // parent's. The status checked next must stay Exception although the parent passed.
        StepUntil(() => Lines.Contains("EngineTest Pass"));

        Assert.Equal("Exception", Status);
        Assert.True(File.Exists(Path.Combine(DataPath, "ScreenshotEngine.png")));
    }

    [Fact]
    public void AnErrorOfTheGameFailsARunThatHadPassedButNotTheNext()
    {
        Custom("RunEngineScript", typeof(Ring).FullName!);
        StepUntil(() => Status == "Success");
        Log.Error("The raft sinks.");
        TakeError();
        Assert.Equal("Failure", Status);

        Custom("RunEngineScript", typeof(Ring).FullName!);
        StepUntil(() => Status == "Success");
        // The second run starts with results of its own: neither the Failure nor the error text of
        // the first may reach it.
        Assert.DoesNotContain("raft", Custom("GetEngineScriptResults"));
    }

    [Fact]
    public void OnlyTestScriptsCanBeStarted()
    {
        // Camera is a component but no test script. The command still answers "ok", so only the
        // unchanged number of components shows that nothing was started.
        int components = Agent.Components.Count;
        Assert.Equal("ok", Custom("RunEngineScript", typeof(Camera).FullName!));
        Assert.Equal(components, Agent.Components.Count);
    }

    [Fact]
    public void AWaitAsksOnceMoreAfterItsTimeAndThenOnlyLogs()
    {
        World.Clock.SetFactor("pause", 0);
        int looks = 0;

        // The clock's factor is 0, so the wait has to count time that a paused game does not stop.
        // Looking every 0.5 of 20 seconds makes 40 looks, and the one after the time is up makes
        // 41. The timeout is logged as an error and the routine still ends normally.
        Play(new EngineDriverWait().Timeout(20).PollingTime(0.5f).Until("wait for land", () => ++looks < 0));

        Assert.Equal(41, looks);
        Assert.Equal("TimeoutException: Timed out after 20 seconds: wait for land", TakeError());
    }

    [Fact]
    public void WaitsBearAnElementThatIsNotThereYet()
    {
        var late = Driver.LocateElement(By.Name("UI::late"));
        Play(Driver.WaitForElementAbsense(late));
        var waiting = World.Routines.Start(Driver.WaitForElementTextContains(late, "ho"));
        var text = NewWidget(_canvas, "late", -200, 50, new Text { Value = "Ahoy" });
        // The text already contains "ho", but at x = -200 it lies off the screen, so the wait must
        // go on. Once it is moved to x = 200 the same wait ends, without having to be started
        // again.
        Step(100);
        Assert.False(waiting.IsDone);
        Assert.Throws<ElementNotDisplayedException>(late.GetText);

        text.Transform.Position = new Vector3(200, 50, 0);
        Step(30);
        Assert.True(waiting.IsDone);
    }

    [Fact]
    public void SwipingEndsWhenTheAimIsReachedOrTheTimeIsUp()
    {
        int looks = 0;
        Play(Driver.SwipeUntil(50, 0, () => ++looks == 3, timeout: 100, "to the shore"));
        // The swipe starts in the middle of the 640 by 360 screen, at (320, 180), and goes 50 to
        // the right, hence 370.
        Assert.Equal(new Vector2(370, 180), World.Events.GetPointer(0)!.Position);

        Play(Driver.SwipeUntil(50, 0, () => false, timeout: 2, "to the horizon"));
        Assert.Equal("TimeoutException: Timed out after 2 seconds: to the horizon", TakeError());
    }

    [Fact]
    public void TwoObjectsOfOneNameAreToldApart()
    {
        var twin = NewWidget(_canvas, "sign", 500, 100, new Text { Value = "Twin" });
        // Both objects are called "sign", so a locator by name could not tell them apart; this one
        // is given the object itself.
        var first = Driver.LocateElement(By.GameObject(_sign.GameObject));
        var second = Driver.LocateElement(By.GameObject(twin));

        Assert.Equal(("UI", "Closed", "Twin"), (first.GetElementType(), first.GetText(), second.GetText()));
    }

    [Fact]
    public void FakePointsCanBeTouchedAndDraggedBetween()
    {
        var (here, there) = (new FakePointElement(Driver), new FakePointElement(Driver));

        Play(here.At(20, 30).DragAndDrop(there.At(40, 70)));
        var finger = World.Events.GetPointer(0)!;
        Assert.Equal((new Vector2(20, 30), new Vector2(40, 70)), (finger.PressPosition, finger.Position));

        // The bell stands at (100, 100), so touching the bare point there must ring it.
        Play(here.At(100, 100).Touch());
        Assert.Equal("Open", _sign.Value);
    }

    private void Play(IEnumerator<Wait> steps)
    {
        var routine = World.Routines.Start(steps);
        StepUntil(() => routine.IsDone);
    }

    private sealed class Ring : EngineTestScript
    {
        protected override IEnumerator<Wait> Run()
        {
            yield return Wait.For(Driver.LocateElement(By.Id("UI::bell")).LongPress(1));
            yield return Wait.For(Driver.WaitForElementTextEqualsTo(Driver.LocateElement(By.Id("UI::sign")), "Open"));
            // Quit is what makes the script pass, so it comes last, after the sign has been seen
            // to change.
            Driver.Quit();
        }
    }

    private sealed class Outer : EngineTestScript
    {
        protected override IEnumerator<Wait> Run()
        {
            yield return Wait.For(RequireComponent<TestRunner>().StartChildTest(typeof(VisitAndRing)));
            yield return Wait.For(RequireComponent<TestRunner>().StartChildTest(typeof(Forgetful)));
            yield return Wait.For(RequireComponent<TestRunner>().StartChildTest(typeof(Plain)));
            Driver.Quit();
        }
    }

    /// <summary>Ends without a word.</summary>
    private sealed class Forgetful : EngineTestScript
    {
        protected override IEnumerator<Wait> Run()
        {
            yield return Wait.NextFrame;
        }
    }

    /// <summary>A component that brings its own driver.</summary>
    private sealed class Plain : Component
    {
        /// <summary>
        /// It is not an EngineTestScript and has no Run; making a driver for itself and quitting it
        /// at once is enough to count as a pass.
        /// </summary>
        protected override void Started() => new EngineDriver(this).Quit();
    }

    private sealed class VisitAndRing : EngineTestScript
    {
        protected override IEnumerator<Wait> Run()
        {
            yield return Wait.For(RequireComponent<TestRunner>().StartChildTest(typeof(Ring)));
            yield return Wait.Seconds(1);
            StepLogger.LogStep("Back");
            Driver.Quit();
        }
    }
}
