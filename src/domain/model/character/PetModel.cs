namespace ORV.Models;

/// <summary>A pet of the player, of a friend or of a co-op partner.</summary>
public sealed class PetModel(bool playerPet) : BuffableEntity
{
    public PetModel() : this(playerPet: false)
    {
    }

    public int Id { get; set; }
    public required PetDefinitionModel Definition { get; set; }
    public string Type { get; set; } = "";
    public string Name { get; set; } = "";
    public int Rank { get; set; }
    public int Experience { get; set; }

    /// <summary>The pet is dead until then.</summary>
    public DateTime ReviveTimestamp { get; set; }
    public bool Alive { get; set; }
    public bool PlayerPet { get; set; } = playerPet;

    /// <summary>Capped when it is set, so the attributes have to be in place first.</summary>
    public override int Health
    {
        get;
        set => field = CapHealth(value);
    }

    public int CapHealth(int health) => Math.Max(0, Math.Min(health, AttributeCurrent.MaxHitpoints));

    public bool CanParticipateInCombat() => PlayerPet && Definition.GetCombatActions(Rank).Count > 0;
}
