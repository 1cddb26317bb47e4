namespace ORV.Combat;

/// <summary>The damage rolled for one fighter; below zero it heals.</summary>
public readonly record struct DamageResult(int Damage, bool Crit = false, bool Dodged = false)
{
    public int CritDamage => Damage * 2;
}
