namespace ORV.Views;

/// <summary>The logo of the very first frames; it hands over to the start screen after a moment, or at the first input.</summary>
public sealed class QuillLogoAppStartView : Component
{
    private const float Seconds = 0.1f;

    public StartScreenView StartupView = null!;

    private bool _loadingGame;

    protected override void Started() => StartRoutine(HandOverInTime());

    protected override void Update()
    {
        if (World.Input.Keystrokes.Count > 0 || World.Input.TouchCount > 0)
            StartGameLoad();
    }

    private IEnumerator<Wait> HandOverInTime()
    {
        yield return Wait.Seconds(Seconds);
        StartGameLoad();
    }

    private void StartGameLoad()
    {
        if (_loadingGame)
            return;

        _loadingGame = true;
        StartupView.GameObject.SetActive(true);
        StartupView.StartInit();
        GameObject.Destroy();
    }
}
