namespace ORV.Mapping;

/// <summary>The music and the ambient sound of a scene. The music plays on until another scene brings its own.</summary>
public sealed class Soundscape : Component
{
    public AudioClip? Music;
    public AudioClip? Ambient;

    [Inject] private readonly AudioService _audioService = null!;

    private bool _isPlaying;

    /// <summary>Waits for the service: the first scene is there before the saved settings.</summary>
    protected override void Update()
    {
        if (_isPlaying || !_audioService.IsReady)
            return;

        _isPlaying = true;
        if (Music.Exists())
            _audioService.PlayMusic(Music);
        _audioService.PlayAmbient(Ambient);
    }

    /// <summary>For a scene whose music depends on what it holds.</summary>
    public void ChangeMusic(AudioClip music)
    {
        Music = music;
        if (_isPlaying)
            _audioService.PlayMusic(music);
    }

    protected override void Disabled()
    {
        if (_isPlaying && Ambient.Exists())
            _audioService.StopAmbient();
        _isPlaying = false;
    }
}
