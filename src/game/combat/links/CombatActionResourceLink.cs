namespace ORV.ResourceLinking;

/// <summary>How a combat action looks and sounds.</summary>
public class CombatActionResourceLink : SoundSfxBase
{
    public string Type = "";
    public string ParticipantAnimation = "";
    public int AttackNumber;
    public bool UseCutsceneCamera;
    public Sprite ActiveIcon = null!;
    public GameObject? BlockParticle;
    public GameObject? DamageParticle;
    public GameObject? CriticalDamageParticle;
    public bool IsRanged;
    public bool UseProjectile;
    public GameObject? rangedProjectile;
    public float HitAnimationDistance;
    public float HitEffectsDelay = 0.1f;

    /// <summary>For those who were not struck, but have caught a wound or lost their own breath.</summary>
    public CombatActionResourceLink WithoutBlow() => new() { BlockParticle = BlockParticle, HitEffectsDelay = HitEffectsDelay };
}
