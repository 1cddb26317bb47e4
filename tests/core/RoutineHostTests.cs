/*
 * Checks that routines and repeated calls can be stopped by name, and that the start check gives
 * one verdict. Host counts its calls and collects verdicts, so a call too many shows up in the
 * result.
 */
using ORV.Game;

namespace ORV.Tests.Core;

/// <summary>Routines and calls that go by a method's name, and the check that waits for the game.</summary>
public sealed class RoutineHostTests
{
    [Fact]
    public void RoutinesAndRepeatedCallsAreStoppedByTheNameOfTheirMethod()
    {
        using var game = new TestGame();
        var host = new GameObject("Host").AddComponent<Host>();
        // Both wait far longer than the 8 seconds played here, so only a stop can end one of them.
        var (rowing, sailing) = (host.StartCoroutine(Row()), host.StartCoroutine(Sail()));
        // Due after 2, 3 and 4 seconds, which makes 3 calls in the first 40 steps of 0.1 seconds.
        host.InvokeRepeating(nameof(Host.Bail), time: 2, repeatRate: 1);

        game.Step(frames: 40, seconds: 0.1f);
        // Row is declared in the test class and not in the host; the name of the iterator method
        // is enough to find it.
        host.StopCoroutine(nameof(Row));
        host.CancelInvoke(nameof(Host.Bail));
        game.Step(frames: 40, seconds: 0.1f);

        Assert.Equal((true, false, 3), (rowing.IsDone, sailing.IsDone, host.Buckets));
    }

    [Theory]
    [InlineData(false, "passed")]
    [InlineData(true, "failed")]
    public void TheStartCheckReportsOnceWhetherTheMapCame(bool isCut, string verdict)
    {
        using var rig = new Rig();
        rig.Line.IsCut = isCut;
        var host = new GameObject("Check").AddComponent<Host>();
        host.GameObject.AddComponent<WaitForGameToLoad>();

        rig.Rest(TimeSpan.FromSeconds(25));

        // Comparing the whole list also rules out a second verdict.
        Assert.Equal([verdict], host.Verdicts);
    }

    private static IEnumerator<Wait> Row()
    {
        yield return Wait.Seconds(100);
    }

    private static IEnumerator<Wait> Sail()
    {
        yield return Wait.Seconds(100);
    }

    private sealed class Host : RoutineHost, IStartCheckReporter
    {
        public int Buckets { get; private set; }

        public List<string> Verdicts { get; } = [];

        public void Bail() => Buckets++;

        public void Pass() => Verdicts.Add("passed");

        public void Fail() => Verdicts.Add("failed");
    }
}
