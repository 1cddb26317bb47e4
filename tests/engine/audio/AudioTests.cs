namespace SceneEngine.Tests;

public sealed class AudioTests : EngineTest
{
    private readonly AudioClip _beep = AudioClip.CreatePlaceholder();

    [Theory]
    [InlineData(false, false, false)]
    [InlineData(true, false, true)]
    [InlineData(true, true, false)]
    public void OnlyALoopingClipOutlastsItsLengthInRealTime(bool loops, bool isOneShot, bool goesOn)
    {
        World.Clock.SetFactor("pause", 0);
        var source = new GameObject().AddComponent(new AudioSource { Clip = _beep, Loops = loops, IsMuted = true });
        if (isOneShot)
            source.PlayOneShot(_beep);
        else
            source.Play();

        Step(4);
        Assert.True(source.IsPlaying);
        Step(4);
        Assert.Equal(goesOn, source.IsPlaying);
    }

    [Fact]
    public void OneShotsOutliveAChangeOfClipButNotAStop()
    {
        var source = new GameObject().AddComponent<AudioSource>();
        source.PlayOneShot(_beep);

        source.Play();
        Assert.True(source.IsPlaying);
        source.Stop();
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void AFileWithoutSoundIsReported()
    {
        Ship(("noise.ogg", "OggS but nothing more"));

        Assert.Null(World.Resources.Load<AudioClip>("noise"));
        Assert.Contains("noise.ogg", Assert.Single(TakeErrors()));
    }
}
