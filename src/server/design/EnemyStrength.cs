using System.Text.Json;
using System.Text.Json.Nodes;

namespace ORV.Server;

/// <summary>How an enemy feels to a player of its level in the gear of that level; its numbers follow from this.</summary>
/// <param name="Seconds">How long it lasts on its own.</param>
/// <param name="Armour">Its defence, as a share of such a player's attack.</param>
/// <param name="Wound">What a plain blow takes, as a share of such a player's health.</param>
internal sealed record EnemyStrength(float Seconds, float Armour, float Wound)
{
    private const int EliteReward = 3;

    /// <summary>Waiting for initiative, running up and striking.</summary>
    private const float SecondsPerBlow = 2.5f;

    /// <summary>Replaces the strength in an enemy's record by attack, defence, health and experience.</summary>
    public static void Spell(JsonObject enemy)
    {
        var strength = enemy["strength"].Deserialize<EnemyStrength>(DesignFiles.Format)
            ?? throw new InvalidDataException($"The enemy {enemy["type"]} has no strength.");
        enemy.Remove("strength");

        var (level, stats) = ((int)enemy["level"]!, enemy["stats"]!);
        var player = PlayerStrength.At(level);

        // Damage is the attack's square by the defence: see CombatRules.
        float armour = strength.Armour * player.Attack;
        stats["attack"] = Round(MathF.Sqrt(strength.Wound * player.Health * player.Defence));
        stats["defence"] = Round(armour);
        stats["hit_points_max"] = Round(strength.Seconds / SecondsPerBlow * player.Attack * player.Attack / (armour + 1));
        enemy["exp"] = Round(8 + 0.35f * level * level * MathF.Sqrt(level)) * ((bool)enemy["elite"]! ? EliteReward : 1);
    }

    private static int Round(float value) => (int)MathF.Round(value);
}
