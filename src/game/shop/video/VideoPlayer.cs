namespace ORV.Views;

/// <summary>A few seconds of slowly passing pictures over everything else, with a countdown and a way out.</summary>
public sealed class VideoPlayer : Component
{
    private const float Zoom = 0.08f;

    public List<Sprite> Pictures = [];
    public float SecondsPerPicture = 2;
    public Image Screen = null!;
    public Slider Progress = null!;
    public Text Countdown = null!;
    public Button SkipButton = null!;

    /// <param name="ended">Told once whether the film was watched to its end.</param>
    public void Play(Action<bool> ended)
    {
        var film = StartRoutine(Run(ended));
        SkipButton.OnClick.AddListener(() =>
        {
            film.Stop();
            ended(false);
        });
    }

    private IEnumerator<Wait> Run(Action<bool> ended)
    {
        float length = Pictures.Count * SecondsPerPicture;
        for (float time = 0; time < length; time += World.Clock.RealDeltaTime)
        {
            float position = time / SecondsPerPicture;
            Screen.Sprite = Pictures[Math.Min((int)position, Pictures.Count - 1)];
            Screen.Transform.LocalScale = new Vector3(1 + Zoom * (position % 1));
            Progress.Value = time / length;
            Countdown.Value = $"{MathF.Ceiling(length - time)}";
            yield return Wait.NextFrame;
        }

        ended(true);
    }
}
