using System.Diagnostics;

namespace SceneEngine;

/// <summary>The loads that wait for a later frame, in the order in which they were asked for.</summary>
internal sealed class AssetRequests
{
    /// <summary>What they may take of a frame that somebody watches.</summary>
    private static readonly TimeSpan Budget = TimeSpan.FromMilliseconds(8);

    private readonly Queue<(Action Finish, Task Ahead)> _waiting = [];

    public bool IsBusy => _waiting.Count > 0;

    /// <param name="ahead">What other threads prepare for it.</param>
    public void Add(Action finish, Task ahead) => _waiting.Enqueue((finish, ahead));

    public void Clear() => _waiting.Clear();

    /// <summary>Unwatched, all that were asked for before this call; else those that are prepared and fit the budget.</summary>
    public void FinishDue(bool isWatched)
    {
        long start = Stopwatch.GetTimestamp();
        for (int due = _waiting.Count; due > 0; due--)
        {
            if (isWatched && (!_waiting.Peek().Ahead.IsCompleted || Stopwatch.GetElapsedTime(start) > Budget))
                return;
            _waiting.Dequeue().Finish();
        }
    }
}
