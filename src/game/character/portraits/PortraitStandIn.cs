using ORV.Objectives.Events;

namespace ORV.Controller;

/// <summary>A figure that looks and dresses like the player, but takes no part in the world.</summary>
public sealed class PortraitStandIn : CharacterCustomizationController
{
    [Inject] private readonly ModelCache _models = null!;
    [Inject] private readonly ORVMessageBroker _broker = null!;

    public override BaseCharacterModel GetBaseCharacterModel() => _models.Get<CharacterModel>();

    [Inject]
    public void FollowEquipment()
    {
        _broker.Sub<ItemEquipEvent>(UpdateBodyParts);
        _broker.Sub<ItemUnequipEvent>(UpdateBodyParts);
    }
}
