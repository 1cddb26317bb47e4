/*
 * Tests how loud a source is heard, how long it counts as playing and what a bad sound file leaves
 * behind. The tests share one placeholder clip, put a source into the world and read IsPlaying,
 * Position or Audibility, some of them after a few steps.
 */
namespace SceneEngine.Tests;

public sealed class AudioTests : EngineTest
{
    private readonly AudioClip _beep = AudioClip.CreatePlaceholder();

    /// <summary>
    /// Up to half the reach the source is heard in full, then it fades evenly to nothing: with a
    /// reach of 8, 4 aside gives 1, 6 gives 0.5 and 9 gives 0. A reach of 0 means no fading at all.
    /// </summary>
    [Theory]
    [InlineData(0, 30, 1)]
    [InlineData(8, 4, 1)]
    [InlineData(8, 6, 0.5f)]
    [InlineData(8, 9, 0)]
    public void ASourceWithAReachFadesBesideTheLineOfSight(float reach, float aside, float heard)
    {
        new GameObject { Tag = "MainCamera" }.AddComponent<Camera>();
        var source = new GameObject().AddComponent(new AudioSource { Reach = reach });

        // The depth of 25 must not count; only the distance from the camera's forward axis does.
        source.Transform.Position = new Vector3(aside, 0, 25);

        Assert.Equal(heard, source.Audibility, 3);
    }

    [Theory]
    [InlineData(false, false, false)]
    [InlineData(true, false, true)]
    [InlineData(true, true, false)]
    public void OnlyALoopingClipOutlastsItsLengthInRealTime(bool loops, bool isOneShot, bool goesOn)
    {
        // Engine time stands still, so a clip that ends here can only have run on real time.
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

        // The source has no clip of its own, so what still plays after this call is the one-shot.
        source.Play();
        Assert.True(source.IsPlaying);
        source.Stop();
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void AClipGoesOnFromTheSecondThatItIsGivenAndCountsAsOverWhileItFades()
    {
        var source = new GameObject().AddComponent(new AudioSource { Clip = _beep, Loops = true, Fade = 1 });

        source.Play(from: 0.07f);
        Assert.Equal(0.07f, source.Position, 3);
        // The clip passes its end during these steps and loops, which is why the position is now
        // below its starting point.
        Step(4);
        Assert.InRange(source.Position, 0, 0.06f);

        source.Stop();
        // Stop reports the end at once, although the fade lasts a second.
        Assert.Equal((false, 0), (source.IsPlaying, source.Position));
    }

    [Fact]
    public void AFileWithoutSoundIsReported()
    {
        Ship(("noise.ogg", "OggS but nothing more"));

        Assert.Null(World.Resources.Load<AudioClip>("noise"));
        Assert.Contains("noise.ogg", Assert.Single(TakeErrors()));
    }
}
