namespace ORV.Flow;

/// <summary>What a graph has taken from the player, and must give back if it cannot go on.</summary>
internal sealed class FlowHolds
{
    private readonly Dictionary<Hold, Action> _held = [];

    public enum Hold { Controls, Clicks, Battle, Camera, Picture }

    public bool IsEmpty => _held.Count == 0;

    /// <summary>Of several takings in a row the first counts, since it knows how things were.</summary>
    public void Take(Hold what, Action giveBack) => _held.TryAdd(what, giveBack);

    /// <summary>The script has given it back itself, or leaves it so on purpose.</summary>
    public void Forget(Hold what) => _held.Remove(what);

    public void GiveBack()
    {
        var undoings = _held.Values.ToList();
        _held.Clear();
        undoings.ForEach(LoggingService.LogFailureOf);
    }
}
