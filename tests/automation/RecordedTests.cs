/*
 * Leaves a trace in Played of which test commands really ran. The bodies hand iterators to
 * IssueCommand, and Note adds its word only when such an iterator is stepped, so a body can return
 * before anything it asked for has happened. Played is static and outlives a run, so it has to be
 * cleared before the next one is judged.
 */
using NUnit.Framework;
using UIAutomation.TestModule.Core.Annotations;
using static UIAutomation.TestkitFramework.Common.TestFramework;

namespace UIAutomation.Tests.Recorded;

/// <summary>Test code of the other framework, for the adapter to find.</summary>
public sealed class RecordedTests
{
    public static List<string> Played { get; } = [];

    [EngineBeforeTestRun]
    public static void BeforeAll() => IssueCommand(Note("before all"));

    [EngineAfterTestRun]
    public static void AfterAll() => IssueCommand(Note("after all"));

    [Test, Category("sound"), Property("Area", "beach")]
    public void Behaves()
    {
        Console.WriteLine("Given a raft");
        IssueCommand(Note("raft"));
        Console.WriteLine("When it sails");
        IssueCommand(Note("sails"));
        Console.WriteLine("-> done: sailing (0.0s)");
        Console.Write("-> done: raft");
    }

    [TestCase(7)]
    public void Breaks(int plank)
    {
        Console.WriteLine("And nobody says when this is done");
        // The bell character and the ]]> put a strain on XML output, and the second error in the
        // same test shows which of the two is kept as its message.
        IssueCommand(Note($"plank {plank}", "cracked\a ]]> through"));
        IssueCommand(Note("bails", "sunk"));
    }

    [Test, Ignore("No wind")]
    public void Rests() => IssueCommand(Note("never"));

    private static IEnumerator<Wait> Note(string what, string? error = null)
    {
        yield return Wait.NextFrame;
        Played.Add(what);
        if (error is not null)
            Log.Error(error);
    }
}
