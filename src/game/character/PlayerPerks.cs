using static ORV.Models.BalancingModel;

namespace ORV.Services;

/// <summary>The player's perks: who asks for one that fires gets more out of what he does.</summary>
internal sealed class PlayerPerks
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;

    public CharacterModel.Perk? Find(PerkType type) => _modelCache.Get<CharacterModel>().Perks.GetValueOrDefault(type);

    public bool TryTrigger(PerkType type)
    {
        if (Find(type)?.IsTriggered() != true)
            return false;

        _messageBroker.Pub(new PerkTriggeredEvent(type));
        return true;
    }

    public int Apply(PerkType type, int value) => Find(type) is { } perk ? (int)perk.Apply(value) : value;

    public int TryApply(PerkType type, int value) => TryTrigger(type) ? Apply(type, value) : value;
}
