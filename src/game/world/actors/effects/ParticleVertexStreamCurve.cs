namespace ORV.Fx;

/// <summary>Hands each particle's shader four values that follow curves over its remaining life, from 1 down to 0.</summary>
public sealed class ParticleVertexStreamCurve : Component
{
    public Curve ChannelRed = Curve.Constant(0);
    public Curve ChannelGreen = Curve.Constant(0);
    public Curve ChannelBlue = Curve.Constant(0);
    public Curve ChannelBlack = Curve.Constant(0);

    private ParticleEffect? _particles;

    protected override void LateUpdate()
    {
        if ((_particles = _particles.OrNull() ?? GetComponent<ParticleEffect>()) is not { } effect)
            return;

        foreach (ref var particle in effect.Particles)
        {
            float left = 1 - particle.Age;
            particle.Custom = new Vector4(
                ChannelRed.Evaluate(left), ChannelGreen.Evaluate(left), ChannelBlue.Evaluate(left), ChannelBlack.Evaluate(left));
        }
    }
}
