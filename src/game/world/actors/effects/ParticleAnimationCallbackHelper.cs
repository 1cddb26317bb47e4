/*
 * Ties each numbered method to the effect field of the same number, so an animation event picks
 * its effect by the method it calls. The methods share no state, and playing one effect stops none
 * of the others.
 */
namespace ORV.Fx;

/// <summary>Lets the events of an animator play particle effects.</summary>
public sealed class ParticleAnimationCallbackHelper : Component
{
    /// <summary>
    /// A slot may stay empty; its event then does nothing.
    /// </summary>
    public ParticleEffect? ParticleSystem1;
    public ParticleEffect? ParticleSystem2;
    public ParticleEffect? ParticleSystem3;
    public ParticleEffect? ParticleSystem4;
    public ParticleEffect? ParticleSystem5;
    public ParticleEffect? ParticleSystem6;
    public ParticleEffect? ParticleSystem7;
    public ParticleEffect? ParticleSystem8;

    public void PlayEvent1() => ParticleSystem1?.Play();

    public void PlayEvent2() => ParticleSystem2?.Play();

    public void PlayEvent3() => ParticleSystem3?.Play();

    public void PlayEvent4() => ParticleSystem4?.Play();

    public void PlayEvent5() => ParticleSystem5?.Play();

    public void PlayEvent6() => ParticleSystem6?.Play();

    public void PlayEvent7() => ParticleSystem7?.Play();

    public void PlayEvent8() => ParticleSystem8?.Play();
}
