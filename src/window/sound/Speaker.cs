using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>Keeps a sound running on the device for every voice of the world. Without a device it does nothing.</summary>
internal sealed class Speaker : IDisposable
{
    /// <summary>
    /// Music, surroundings and blows together peak at -7 dB. Half as much again makes the game as loud as others,
    /// and clips nothing.
    /// </summary>
    public const float Gain = 1.5f;

    /// <summary>Clips longer than this many seconds are decoded while they play.</summary>
    private const float LongestEffect = 8;

    /// <summary>Samples in each half of a stream's buffer: enough to play on through a frame that loads a scene.</summary>
    private const int StreamBuffer = 32768;

    private static readonly TimeSpan PatienceAtTheEnd = TimeSpan.FromSeconds(2);

    private readonly List<Voice> _voices;
    private readonly Dictionary<(Voice Voice, int Take), IPlayback> _playing = [];
    private readonly NativeCache<AudioClip, DecodedClip> _effects = new(clip => new DecodedClip(clip));
    private readonly bool _hasDevice;

    /// <remarks>The window must be open already.</remarks>
    public Speaker(World world)
    {
        _voices = world.Voices;
        NativeLog.Silently(Raylib.InitAudioDevice);
        _hasDevice = Raylib.IsAudioDeviceReady();
        if (_hasDevice)
            Raylib.SetAudioStreamBufferSizeDefault(StreamBuffer);
        else
            Log.Info("There is no sound device; the game stays silent.");
    }

    public void Update()
    {
        if (!_hasDevice)
            return;

        foreach (var ((voice, take), playback) in _playing)
        {
            if (_voices.Contains(voice) && voice.Take == take && voice.Clip.Exists())
                continue;
            playback.Dispose();
            _playing.Remove((voice, take));
        }
        foreach (var voice in _voices)
        {
            if (!voice.Clip.Exists())
                continue;
            if (!_playing.TryGetValue((voice, voice.Take), out var playback))
                _playing[(voice, voice.Take)] = playback = Start(voice);
            playback.Follow(voice);
        }
    }

    /// <summary>Call it right after <see cref="Update"/>, when nothing plays a clip that is gone.</summary>
    public void ReleaseUnused() => _effects.ReleaseUnused();

    public void Dispose()
    {
        foreach (var playback in _playing.Values)
            playback.Dispose();
        _effects.Dispose();
        if (_hasDevice)
            CloseDevice();
    }

    /// <summary>
    /// On Linux, Raylib waits for the sound server. Where that has ended in play, if only to start again, it would do so for good.
    /// </summary>
    private static void CloseDevice()
    {
        if (OperatingSystem.IsLinux())
            Task.Run(Raylib.CloseAudioDevice).Wait(PatienceAtTheEnd);
        else
            Raylib.CloseAudioDevice();
    }

    private IPlayback Start(Voice voice) => voice.Loops || voice.Clip.Length > LongestEffect
        ? new StreamPlayback(voice)
        : new EffectPlayback(_effects[voice.Clip], voice);
}
