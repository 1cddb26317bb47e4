namespace ORV.Utils;

/// <summary>
/// Writes the frame rate into the text on its object, in real time, so that it also counts while the game stands still.
/// </summary>
public sealed class HUDFPS : DebugWidget
{
    public float updateInterval = 0.5f;

    private float _elapsed;
    private float _pictures;

    private Text Label => field ??= RequireComponent<Text>();

    protected override bool IsSwitchedOn(GameConfigurationModel configuration) => configuration.ShowFPS;

    protected override void SetVisible(bool isVisible) => IsEnabled = Label.IsEnabled = isVisible;

    protected override void Update()
    {
        _elapsed += World.Clock.RealDeltaTime;
        _pictures += World.Clock.RealDeltaTime > 0 ? World.Clock.RealDeltaTime / World.Clock.PictureSeconds : 1;
        if (_elapsed < updateInterval || _elapsed == 0)
            return;

        float average = _pictures / _elapsed;
        Label.Value = $"{average:F2} FPS";
        Label.Color = average < 10 ? Color.Red : average < 30 ? Color.Yellow : Color.White;
        _elapsed = 0;
        _pictures = 0;
    }
}
