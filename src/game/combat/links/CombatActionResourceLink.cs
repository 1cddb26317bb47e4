namespace ORV.ResourceLinking;

/// <summary>How a combat action looks and sounds.</summary>
public class CombatActionResourceLink : SoundSfxBase
{
    public string Type = "";
    public string ParticipantAnimation = "";
    public int AttackNumber;
    public bool UseCutsceneCamera;
    public Sprite? ActiveIcon;
    public GameObject? BlockParticle;
    public GameObject? DamageParticle;
    public GameObject? CriticalDamageParticle;
    public bool IsRanged;
    public bool UseProjectile;
    public GameObject? rangedProjectile;
    public float HitAnimationDistance;
    public float HitEffectsDelay = 0.1f;
}
