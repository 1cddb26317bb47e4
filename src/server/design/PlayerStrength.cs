namespace ORV.Server;

/// <summary>What a player has who wears the gear of her level.</summary>
internal sealed record PlayerStrength(float Attack, float Defence, float Health)
{
    public static PlayerStrength At(int level) => new(10 + 3.3f * level, 8 + 3.1f * level, 95 + 19 * level);
}
