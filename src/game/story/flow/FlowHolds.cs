namespace ORV.Flow;

/// <summary>What a graph has taken from the player: the controls, a button, the way past a wall.</summary>
/// <remarks>
/// A hold belongs to the strands that have taken it, and may outlive them: the next beat gives it back. But once a strand has
/// come to a dead end, that beat may never run, so what no running strand holds goes back by itself, as all does in the end.
/// </remarks>
internal sealed class FlowHolds
{
    private readonly Dictionary<object, (Action GiveBack, List<FlowStrand?> Owners)> _held = [];

    /// <summary>What there is only one of. An object or component that is held stands for itself.</summary>
    public enum Hold { Controls, Clicks, Battle, Camera, Picture, MapCamera }

    /// <summary>Of several takings in a row the first says how to give back, since it knows how things were.</summary>
    public void Take(object what, Action giveBack)
    {
        if (!_held.TryGetValue(what, out var hold))
            _held[what] = hold = (giveBack, []);
        if (!hold.Owners.Contains(FlowStrand.Current))
            hold.Owners.Add(FlowStrand.Current);
    }

    /// <summary>The script has given it back itself, or leaves it so on purpose.</summary>
    public void Forget(object what) => _held.Remove(what);

    public void GiveBackWhatNobodyNeeds() =>
        GiveBack(_held.Where(entry => !entry.Value.Owners.Exists(static owner => owner is { IsAlive: true })));

    public void GiveBackAll() => GiveBack(_held);

    private void GiveBack(IEnumerable<KeyValuePair<object, (Action GiveBack, List<FlowStrand?> Owners)>> holds)
    {
        var due = holds.ToList();
        due.ForEach(entry => _held.Remove(entry.Key));
        due.ForEach(entry => LoggingService.LogFailureOf(entry.Value.GiveBack));
    }
}
