/*
 * Looks up free-use records by kind in the character's list and adds a missing one on first
 * request, so that reading and counting work on the same record.
 */
namespace ORV.Services;

/// <summary>Counts what the player may do free of charge, a few times for each kind.</summary>
internal sealed class FreeUses
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;

    private CharacterModel Character => _modelCache.Get<CharacterModel>();

    public CharacterModel.Freemium? Find(string type)
    {
        var record = Character.Freemiums.Find(freemium => freemium.Definition?.Type == type);
        if (record is null && _modelCache.Get<BalancingModel>().Freemiums.TryGetValue(type, out var definition))
            Character.Freemiums.Add(record = new() { Definition = definition });
        return record;
    }

    /// <summary>
    /// With a maximum of 3 and 1 use counted this gives 2; an unknown kind gives 0.
    /// </summary>
    public int CountLeft(string type) =>
        Find(type) is { Definition: { } definition } record ? definition.MaxUsages - record.Usages : 0;

    public void Count(string type)
    {
        Find(type)?.Usages += 1;
        _messageBroker.Pub(Character);
    }
}
