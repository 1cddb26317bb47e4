/*
 * Runs a routine from Enabled to Disabled that waits, flashes the light and draws the next wait.
 * Started notes the light's own intensity and colour, to which Shine returns it at a share of 0.
 */
namespace ORV.StageGenerator.Modules.Lighting;

/// <summary>Makes the light on its object flash like lightning, one to three times every few seconds.</summary>
public class ThunderStrike : Component
{
    public float MinTime = 2.5f;
    public float MaxTime = 10;
    public float MaxLightIntensity = 7;
    public Color FinalLightColor;
    public float ThunderSpeed = 2.5f;

    private float _waitTime = 2;
    private Light? _lightComponent;
    private float _originalLightIntensity = 1;
    private Color _originalLightColor;
    private Routine? _thunder;

    public void RandomizeRepeatingTime() => _waitTime = RandomStream.Shared.Range(MinTime, MaxTime);

    public void RollThunder() => _thunder = StartRoutine(Thunder());

    public IEnumerator<Wait> Thunder()
    {
        while (true)
        {
            yield return Wait.Seconds(_waitTime);
            // Looked at after the wait, and again each round, so the routine ends once there is no
            // light.
            if (!_lightComponent.Exists())
                yield break;

            RandomizeRepeatingTime();
            int flashes = RandomStream.Shared.Range(1, 4);
            for (int flash = 1; flash <= flashes; flash++)
            {
                for (float t = 0; t <= 1;)
                {
                    // The share climbs from 0 to 1 in the first half, drops at once to 0.5 and
                    // fades to 0.
                    Shine(t < 0.5f ? 2 * t : 1 - t);
                    // Later flashes are quicker: at a speed of 2.5 the first lasts about 0.4
                    // seconds and the second 0.2.
                    t += flash * ThunderSpeed * World.Clock.DeltaTime;
                    yield return Wait.NextFrame;
                }
            }
            // The last frame's share is usually above 0, so the light is put back explicitly.
            Shine(0);
        }
    }

    protected override void Enabled() => RollThunder();

    protected override void Started()
    {
        _lightComponent = GetComponent<Light>();
        if (!_lightComponent.Exists())
            return;
        (_originalLightIntensity, _originalLightColor) = (_lightComponent.Intensity, _lightComponent.Color);
        RandomizeRepeatingTime();
    }

    protected override void Disabled()
    {
        _thunder?.Stop();
        // Stopping in mid-flash would otherwise leave the light bright.
        Shine(0);
    }

    private void Shine(float share)
    {
        _lightComponent?.Intensity = Maths.Lerp(_originalLightIntensity, MaxLightIntensity, share);
        _lightComponent?.Color = Color.Lerp(_originalLightColor, FinalLightColor, share);
    }
}
