using System.Runtime.CompilerServices;
using ORV.Flow;

namespace ORV.Tests;

/// <summary>Lets one wait of a script come to nothing, and then, each time that it is asked to, another.</summary>
public sealed class Saboteur : IDisposable
{
    private readonly HashSet<string> _seen = [];
    private bool _isReady = true;

    public Saboteur() => FlowRun.IsWaitDoomed = Strike;

    /// <summary>With 5, it strikes at every fifth wait only.</summary>
    public int Stride { get; set; } = 1;

    /// <summary>The beat, and which of its waits it was.</summary>
    public string LastStrike { get; private set; } = "";

    public void Dispose() => FlowRun.IsWaitDoomed = null;

    /// <returns>False if the play since the last call has given it nothing new to strike at.</returns>
    public bool StrikesAgain()
    {
        bool hasStruck = !_isReady;
        _isReady = true;
        return hasStruck;
    }

    private bool Strike(IAsyncStateMachine beat)
    {
        // The compiler counts the waits of a beat.
        string wait = $"{beat.GetType().FullName} {beat.GetType().GetField("<>1__state")!.GetValue(beat)}";
        if (!_isReady || !_seen.Add(wait) || _seen.Count % Stride != 0)
            return false;

        (_isReady, LastStrike) = (false, wait);
        return true;
    }
}
