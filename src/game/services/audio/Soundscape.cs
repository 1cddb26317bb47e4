namespace ORV.Mapping;

/// <summary>The music and the ambient sound of a scene. The music plays on until another scene brings its own.</summary>
public sealed class Soundscape : Component
{
    public AudioClip? Music;
    public AudioClip? Ambient;

    [Inject] private readonly AudioService _audioService = null!;
    [Inject] private readonly StateMachine _stateMachine = null!;

    private bool _isPlaying;

    /// <summary>
    /// Waits for the service, since the first scene is there before the saved settings, and until the scene is seen: during a
    /// load others are on only to be built, and an arena that goes ends what is heard.
    /// </summary>
    protected override void Update()
    {
        if (_isPlaying || !_audioService.IsReady || _stateMachine.IsInTransition)
            return;

        _isPlaying = true;
        if (Music.Exists())
            _audioService.PlayMusic(Music);
        _audioService.PlayAmbient(Ambient);
    }

    protected override void Disabled()
    {
        if (_isPlaying && Ambient.Exists())
            _audioService.StopAmbient();
        _isPlaying = false;
    }
}
