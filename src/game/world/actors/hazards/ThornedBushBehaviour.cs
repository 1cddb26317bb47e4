/*
 * OnPlayerEnter does the scratching at once, and UpdateAnimation later clears the area marker by
 * the end time set there.
 */
using ORV.Combat;
using ORV.Hazards.Base;

namespace ORV.Game.NPC;

/// <summary>Scratches the player each time that they walk into it.</summary>
public sealed class ThornedBushBehaviour : BaseHazardBehaviour
{
    public float TriggerAnimationLength = 2;
    public Animator[] Animators = [];
    public AudioClip? TriggerSFX;
    public GameObject? AOETrigger;

    private float _triggerAnimationEndTime;

    protected override void Init() => AOETrigger?.SetActive(false);

    protected override void OnPlayerEnter(Collider player)
    {
        if (IsPlayerBackFromBattle)
            return;

        foreach (var animator in Animators)
            animator.SetTrigger("Trigger");
        AOETrigger?.SetActive(true);
        // Each new entry moves the end on: with a length of 2, entries at seconds 10 and 11 keep
        // the marker until 13.
        _triggerAnimationEndTime = TimeManager.Time + TriggerAnimationLength;
        AudioService.PlaySfx(TriggerSFX);
        DamagePlayer(CharacterAnimationStates.HazardAttack, CharacterAnimationStates.HazardDodge);
    }

    protected override void UpdateAnimation(float timePassed)
    {
        if (TimeManager.Time >= _triggerAnimationEndTime)
            AOETrigger?.SetActive(false);
    }
}
