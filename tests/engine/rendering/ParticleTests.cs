/*
 * Steps particle effects through fixed spans of time and checks their number, position and end,
 * both in the world and on a widget.
 */
namespace SceneEngine.Tests;

public sealed class ParticleTests : EngineTest
{
    [Fact]
    public void ARoundEmitsItsBurstAndRateAndThenDiesOut()
    {
        var effect =
            new GameObject().AddComponent(new ParticleEffect { Loops = false, Burst = 5, Rate = 8, Lifetime = new Vector2(2) });

        // After 1.5 seconds there are the burst of 5 and 8 from the rate, one second's worth. None
        // has reached its lifetime of 2 seconds yet, so the effect still plays though it no longer
        // emits.
        Step(12, 0.125f);
        Assert.Equal((13, false, true), (effect.Count, effect.IsEmitting, effect.IsPlaying));

        Step(13, 0.125f);
        Assert.False(effect.IsPlaying);
    }

    [Fact]
    public void OnAWidgetParticlesAreDrawnWithTheWidgets()
    {
        Ship(("screen.xml", """
            <widget>
              <Canvas />
              <widget offset="100 0">
                <ParticleEffect Burst="1" Rate="0" Speed="200" Spread="0" Size="20" />
                <ParticleImage />
              </widget>
            </widget>
            """));
        World.Resources.Require<GameObject>("screen").Instantiate();

        Step(delta: 0.5f);

        // Half a second at speed 200 lifts the particle by 100; the first vertex is its lower left
        // corner, half of size 20 away from its centre.
        Assert.Equal(new Vector2(960 + 100 - 10, 540 + 100 - 10), World.Widgets.Draw().Vertices[0].Position);
    }

    [Fact]
    public void CodeCanSteerAndEndParticles()
    {
        var effect = new GameObject().AddComponent(new ParticleEffect { PlaysWhenEnabled = false, MaxParticles = 2 });
        effect.Emit(3);

        // Of the three asked for, only two fit under MaxParticles. The first dies here, so the
        // single survivor is the steered one, at 4 × 0.5 = 2.
        effect.Particles[0].RemainingLifetime = 0;
        effect.Particles[1].Velocity = new Vector3(4, 0, 0);
        Step(delta: 0.5f);

        Near.Equal(new Vector3(2, 0, 0), Assert.Single(effect.Particles.ToArray()).Position);
    }
}
