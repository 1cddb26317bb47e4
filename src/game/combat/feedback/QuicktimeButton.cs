using ORV.Helpers;

namespace ORV.Views;

/// <summary>A button that appears for a moment on a fighter, with a ring that fills in real time.</summary>
public sealed class QuicktimeButton : Component
{
    /// <summary>In canvas units, between the words and the window's edge.</summary>
    private const float Margin = 16;

    public Button Button = null!;
    public Image Timer = null!;
    public RectTransform Words = null!;

    /// <summary>Lies outside the button, which is gone when they fly.</summary>
    public ParticleEffect Particles = null!;
    public SfxConstants.SfxResource Sound;

    [Inject] private readonly AudioService _audioService = null!;

    private float _duration;
    private float _progress;

    public void Show(Vector3 position, float duration, Action tapped)
    {
        (_duration, _progress, Timer.FillAmount) = (duration, 0, 0);
        GameObject.SetActive(true);
        Transform.Position = Particles.Transform.Position = position;
        Button.OnClick.SetListener(() =>
        {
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

    protected override void LateUpdate()
    {
        Timer.FillAmount = (_progress += World.Clock.RealDeltaTime) / _duration;
        KeepWordsInWindow();
    }

    /// <summary>They are wider than the room beside the outermost fighters.</summary>
    private void KeepWordsInWindow()
    {
        float room = (Words.Width / 2 + Margin) * Words.WorldScale.X;
        Words.Position = Words.Position with { X = Maths.Clamp(Transform.Position.X, room, World.ScreenSize.X - room) };
    }
}
