using ORV.Helpers;

namespace ORV.Views;

/// <summary>A button that appears for a moment on a fighter, with a ring that fills in real time.</summary>
public sealed class QuicktimeButton : Component
{
    private const int HitsWithWords = 6;

    public Button Button = null!;
    public Image Timer = null!;

    /// <summary>What to do, and what for; who has done it a few times needs no words.</summary>
    public GameObject Label = null!;

    /// <summary>Lies outside the button, which is gone when they fly.</summary>
    public ParticleEffect Particles = null!;
    public SfxConstants.SfxResource Sound;

    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;

    private float _duration;
    private float _progress;

    public void Show(Vector3 position, float duration, Action tapped)
    {
        (_duration, _progress, Timer.FillAmount) = (duration, 0, 0);
        Label.SetActive(_modelCache.Get<SettingsConfigurationModel>().RingsHit < HitsWithWords);
        GameObject.SetActive(true);
        Transform.Position = Particles.Transform.Position = position;
        Button.OnClick.SetListener(() =>
        {
            CountHit();
            tapped();
            Particles.Play();
            _audioService.PlaySfxFromUiResourceLink(Sound);
            Reset();
        });
    }

    public void Reset()
    {
        Button.OnClick.SetListener(null);
        GameObject.SetActive(false);
    }

    /// <summary>Published settings are saved.</summary>
    private void CountHit()
    {
        var settings = _modelCache.Get<SettingsConfigurationModel>();
        if (settings.RingsHit >= HitsWithWords)
            return;

        settings.RingsHit++;
        _messageBroker.Pub(settings);
    }

    protected override void LateUpdate() => Timer.FillAmount = (_progress += World.Clock.RealDeltaTime) / _duration;
}
