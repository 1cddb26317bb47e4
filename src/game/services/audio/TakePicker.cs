namespace ORV.Services;

/// <summary>Draws from the takes of a sound, so that nobody hears the same one twice in a row.</summary>
/// <remarks>It has dice of its own: sounds must not change what the game draws.</remarks>
internal sealed class TakePicker
{
    /// <summary>How far a pitch may lie from the recorded one.</summary>
    public const float PitchSpread = 0.04f;

    private const int Memory = 16;

    private readonly RandomStream _dice = new(0);

    /// <summary>The last ones, whatever sound they belong to; the latest at the end.</summary>
    private readonly List<AudioClip> _heard = [];

    public AudioClip? Pick(IReadOnlyList<AudioClip>? takes)
    {
        if (takes is not { Count: > 0 })
            return null;

        int last = FindLastHeard(takes);
        var picked = takes[last < 0 ? _dice.Range(0, takes.Count) : (last + _dice.Range(1, takes.Count)) % takes.Count];
        if (_heard.Count == Memory)
            _heard.RemoveAt(0);
        _heard.Add(picked);
        return picked;
    }

    public float PickPitch() => 1 + _dice.Range(-PitchSpread, PitchSpread);

    private int FindLastHeard(IReadOnlyList<AudioClip> takes)
    {
        for (int i = _heard.Count - 1; i >= 0; i--)
        {
            for (int take = 0; take < takes.Count; take++)
            {
                if (takes[take] == _heard[i])
                    return take;
            }
        }
        return -1;
    }
}
