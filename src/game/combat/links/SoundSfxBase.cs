namespace ORV.ResourceLinking;

/// <summary>A set of battle sounds; one clip of a list is drawn for each sound.</summary>
/// <remarks>A list that a link names but leaves empty is filled from the default link; one that it omits can be lent.</remarks>
public class SoundSfxBase : Asset
{
    public AudioClip[]? CombatAttackClips;
    public AudioClip[]? CombatReceiveDamageClips;
    public AudioClip[]? CombatVictoryClips;
    public AudioClip[]? CombatDefeatClips;
    public AudioClip[]? CombatMissClips;
    public AudioClip[]? CombatMoveClips;
    public AudioClip[]? CombatNotifyClips;

    /// <summary>Replaces each list for which <paramref name="isGap"/> holds by that of <paramref name="source"/>.</summary>
    public void FillGaps(SoundSfxBase source, Predicate<AudioClip[]?> isGap)
    {
        Fill(ref CombatAttackClips, source.CombatAttackClips);
        Fill(ref CombatReceiveDamageClips, source.CombatReceiveDamageClips);
        Fill(ref CombatVictoryClips, source.CombatVictoryClips);
        Fill(ref CombatDefeatClips, source.CombatDefeatClips);
        Fill(ref CombatMissClips, source.CombatMissClips);
        Fill(ref CombatMoveClips, source.CombatMoveClips);
        Fill(ref CombatNotifyClips, source.CombatNotifyClips);

        void Fill(ref AudioClip[]? clips, AudioClip[]? filling) => clips = isGap(clips) ? filling : clips;
    }
}
