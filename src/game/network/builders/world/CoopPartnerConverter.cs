/*
 * Builds a coop partner from the server's data and the balancing model, both for a stage and for
 * an errand offer. Role and actions come first, then the attributes, and from these the starting
 * health. An immortal partner takes the same path but gets a fixed id, a translated name and a
 * fixed number of hitpoints.
 */
using ORV.Pooling;
using ORV.Rules;
using ORV.Tools;

namespace ORV.Builder;

/// <summary>Makes the figure of another player, for a stage or for an errand.</summary>
public sealed class CoopPartnerConverter(ModelCache modelCache, LocalizationService localization, FeatureFlagService featureFlags)
{
    private const int ImmortalHitpoints = 100_000;
    private const int ImmortalId = -1;
    private const string ItemActionsFlag = "coop_action";

    /// <summary>An immortal partner is the story's companion, whoever the server has sent.</summary>
    public CoopPartnerModel CreateCoopPartnerModel(Proto.CoopPartner wire, bool isImmortal)
    {
        // Read from the cache at each call, so a balancing model that is set later is the one
        // used.
        var balancing = modelCache.Get<BalancingModel>();
        var role = balancing.GetRole(wire.role_definition);
        if (role.CombatActions.Count == 0)
            throw new InvalidDataException("Coop partner has no combat action.");

        // Copies give the partner its own action objects instead of those in the balancing model.
        var actions = role.CombatActions.ConvertAll(type => balancing.GetCombatAction(type).Copy());
        var partner = new CoopPartnerModel(actions, role.Type)
        {
            Id = isImmortal ? ImmortalId : wire.id,
            CharacterName = GetName(wire, isImmortal),
            Level = wire.level,
            LastLogin = TimeUtils.FromUnixTimeOrDefault(wire.last_login),
            AttributeBase = WireValues.CreateModifier(wire.modifier),
            Equipment = new RecordConverter(balancing).ConvertItems(wire.equipment),
            EquippedPet = wire.pet is null ? null : CreatePet(wire.pet, balancing),
        };
        // Must come before the next two steps, since the current attributes derive from the base
        // and the health from the current ones. Set later, the health would still be based on the
        // value from the wire.
        if (isImmortal)
            partner.AttributeBase.MaxHitpoints = ImmortalHitpoints;
        partner.AttributeCurrent = partner.AttributeBase.Apply(partner.AttributeModifier);
        partner.Health = partner.AttributeCurrent.MaxHitpoints;

        if (featureFlags.IsEnabled(ItemActionsFlag))
            partner.CombatActions.AddRange(partner.Equipment.SelectMany(item => item.GetCombatActions()));
        return partner;
    }

    /// <summary>
    /// Immortality is checked first, then whether the partner is the player himself; only other
    /// players appear under the name that was sent.
    /// </summary>
    private string GetName(Proto.CoopPartner wire, bool isImmortal)
    {
        if (isImmortal)
            return localization.GetTranslation("CoopPickUp.Darerir");

        bool isPlayer = wire.id == modelCache.Get<PlayerCredentialsModel>().PlayerId;
        return isPlayer ? localization.GetTranslation("CoopPickUp.DefaultTavrinName") : wire.name ?? "";
    }

    /// <summary>A partner's pet only walks along, so it needs no attributes.</summary>
    private static PetModel CreatePet(Proto.Pet wire, BalancingModel balancing)
    {
        var definition = balancing.GetPet(wire.type);
        return new PetModel { Definition = definition, Type = definition.Type, Name = wire.name ?? "", Alive = true };
    }
}
