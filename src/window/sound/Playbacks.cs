using System.Runtime.InteropServices;
using Raylib_cs;

namespace SceneEngine.Window;

/// <summary>A sound that runs on the device until it is disposed.</summary>
internal interface IPlayback : IDisposable
{
    /// <summary>Takes over the voice's volume and pitch; called once a frame.</summary>
    void Follow(Voice voice);
}

/// <summary>All samples of a short clip, shared by its playbacks.</summary>
internal sealed class DecodedClip : IDisposable
{
    public DecodedClip(AudioClip clip)
    {
        var wave = Raylib.LoadWaveFromMemory(clip.Extension, clip.File);
        Sound = Raylib.LoadSoundFromWave(wave);
        Raylib.UnloadWave(wave);
        if (!IsUsable)
            Log.Error($"Sound '{clip.Name}' cannot be decoded.");
    }

    public Sound Sound { get; }

    public bool IsUsable => Raylib.IsSoundValid(Sound);

    public void Dispose() => Raylib.UnloadSound(Sound);
}

/// <summary>One playing of a decoded clip; any number can overlap.</summary>
internal sealed class EffectPlayback : IPlayback
{
    private readonly Sound? _alias;

    public EffectPlayback(DecodedClip clip, Voice voice)
    {
        if (!clip.IsUsable)
            return;

        _alias = Raylib.LoadSoundAlias(clip.Sound);
        Follow(voice);
        Raylib.PlaySound(_alias.Value);
    }

    public void Follow(Voice voice)
    {
        if (_alias is not { } alias)
            return;

        Raylib.SetSoundVolume(alias, voice.Volume * Speaker.Gain);
        Raylib.SetSoundPitch(alias, voice.Pitch);
    }

    public void Dispose()
    {
        if (_alias is { } alias)
            Raylib.UnloadSoundAlias(alias);
    }
}

/// <summary>Music or ambience, decoded piece by piece; it loops without a gap.</summary>
internal sealed unsafe class StreamPlayback : IPlayback
{
    /// <summary>The decoder reads from the file's bytes for as long as it plays, so they must not move.</summary>
    private GCHandle _file;
    private Music _music;

    public StreamPlayback(Voice voice)
    {
        _file = GCHandle.Alloc(voice.Clip.File, GCHandleType.Pinned);
        using var extension = voice.Clip.Extension.ToAnsiBuffer();
        byte* bytes = (byte*)_file.AddrOfPinnedObject();
        _music = Raylib.LoadMusicStreamFromMemory(extension.AsPointer(), bytes, voice.Clip.File.Length);
        if (!Raylib.IsMusicValid(_music))
            Log.Error($"Sound '{voice.Clip.Name}' cannot be decoded.");
        Follow(voice);
        if (voice.Position > 0)
            Raylib.SeekMusicStream(_music, voice.Position);
        Raylib.PlayMusicStream(_music);
    }

    public void Follow(Voice voice)
    {
        if (!Raylib.IsMusicValid(_music))
            return;

        _music.Looping = voice.Loops;
        Raylib.SetMusicVolume(_music, voice.Volume * Speaker.Gain);
        Raylib.SetMusicPitch(_music, voice.Pitch);
        Raylib.UpdateMusicStream(_music);
    }

    public void Dispose()
    {
        if (Raylib.IsMusicValid(_music))
            Raylib.UnloadMusicStream(_music);
        _file.Free();
    }
}
