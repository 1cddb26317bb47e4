/*
 * Scales the bulb's starting intensity by smooth noise each frame, and dims the fixture and halo
 * by the same share.
 */
namespace ORV.StoryStage;

/// <summary>Lets the lamp on its object flicker, and its shade and halo with it.</summary>
public class LightFlicker : Component
{
    private const float FixtureShare = 0.8f;

    public float FlickerSpeed = 2;
    public GameObject? LightFixture;

    /// <summary>Ignored without a fixture.</summary>
    public GameObject? Halo;

    /// <summary>
    /// Kept from Started, because Update overwrites the bulb's own value.
    /// </summary>
    private float _intensity;
    private Light _bulb = null!;
    private Material? _lampShade;
    private Material? _halo;
    private Color _fixtureColor;

    protected override void Started()
    {
        _bulb = RequireComponent<Light>();
        _intensity = _bulb.Intensity;
        if (!LightFixture.Exists())
            return;

        _lampShade = LightFixture.RequireComponent<Renderer>().OwnMaterial;
        _lampShade.Color = _bulb.Color;
        _fixtureColor = _bulb.Color * FixtureShare;
        _halo = Halo.OrNull()?.RequireComponent<Renderer>().OwnMaterial;
        _halo?.Color = _fixtureColor;
    }

    protected override void Update()
    {
        // The remainder folds the noise at one half: 0.49 gives 0.98, but 0.51 gives 0.02, and
        // that sudden drop is the flicker. The position keeps lamps at different X out of step.
        float share = 2 * (Noise.Perlin((World.Clock.Time + Transform.Position.X) * FlickerSpeed, 1) % 0.5f);
        _bulb.Intensity = share * _intensity;
        _lampShade?.Color = _fixtureColor * share;
        _halo?.Color = _fixtureColor * share;
    }
}
