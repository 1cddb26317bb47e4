/*
 * Checks AudioService and the parts that feed it, TakePicker, Soundscape and AudioTrigger, in a
 * TestGame whose time is moved on by Step. xUnit creates the class anew for each test, so every
 * test has its own game, disposed at the end. Results are read from the audio sources below the
 * service, whose names tell effects, music and ambience apart. Some tests call Restart and act
 * before LoadConfiguration, to see what happens while the settings are not loaded yet.
 */
using ORV.Helpers;
using ORV.Mapping;

namespace ORV.Tests.Core;

public sealed class AudioServiceTests : IDisposable
{
    private readonly TestGame _game = new TestGame().LoadConfiguration();
    private readonly AudioClip _beep = AudioClip.CreatePlaceholder();

    /// <summary>
    /// Looked up at each use, so that tests which restart the game do not hold on to an earlier
    /// service.
    /// </summary>
    private AudioService Audio => _game.Get<AudioService>();

    private List<AudioSource> Sources => Audio.GetComponentsInChildren<AudioSource>();

    private IEnumerable<string> Playing => Sources.Where(source => source.IsPlaying).Select(source => source.Name);

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Eight sources form a ring that begins at index 1 and returns to 0 after 7. Each call gets a
    /// new clip, since a repeated one would be held back.
    /// </summary>
    [Fact]
    public void EffectsTakeTheSourcesInTurn() =>
        Assert.Equal(
            [1, 2, 3, 4, 5, 6, 7, 0, 1],
            Enumerable.Range(0, 9).Select(_ => Audio.PlaySfx(AudioClip.CreatePlaceholder())).ToList());

    [Fact]
    public void TheSameEffectWaitsATenthOfASecondWhichPassesInAPausedGameToo()
    {
        _game.World.Clock.SetFactor("test", 0);
        Audio.PlaySfx(_beep);

        _game.Step(seconds: 0.06f);
        Assert.Equal(AudioService.NoSource, Audio.PlaySfx(_beep));
        _game.Step(seconds: 0.06f);
        // By now 0.12 seconds have passed since the first play, which got index 1. Index 2 shows
        // that the refused call took no source, and its success that the refusal did not start the
        // wait again.
        Assert.Equal(2, Audio.PlaySfx(_beep));
    }

    [Fact]
    public void AnEffectIsStoppedByTheIndexItGot()
    {
        int index = Audio.PlaySfx(_beep);
        // NoSource is what a refused effect returns, so stopping it must be harmless to the one
        // that plays.
        Audio.StopSfx(AudioService.NoSource);
        Assert.Single(Playing);

        Audio.StopSfx(index);
        Assert.Empty(Playing);
    }

    [Fact]
    public void MusicThatWasStoppedCanBePlayedAgain()
    {
        Audio.PlayMusic(_beep);
        var clip = Audio.StopMusic();
        Assert.Empty(Playing);

        Audio.PlayMusic(clip);
        _game.Step(frames: 30);
        Assert.Equal(["musicSource"], Playing);
    }

    [Fact]
    public void APieceOfMusicGoesOnWhereAnotherInterruptedIt()
    {
        var (day, battle) = (Music("calm"), Music("tense"));
        var source = Sources.Single(source => source.Name == "musicSource");
        Audio.PlayMusic(day);
        _game.Step(frames: 180);

        Audio.PlayMusic(battle);
        Assert.Equal(0, source.Position);
        _game.Step(frames: 60);
        Audio.ResumeMusic();

        Assert.Equal(day, source.Clip);
        // 180 frames are three seconds at 60 a second. The second spent on the other piece must
        // not count, so the position is 3 and not 4.
        Assert.Equal(3, source.Position, 0.1f);

        AudioClip Music(string name) => _game.World.Resources.Require<AudioClip>($"sounds/music/{name}");
    }

    [Fact]
    public void NoTakeOfASoundIsHeardTwiceInARow()
    {
        var picker = new TakePicker();
        List<AudioClip> takes = [_beep, AudioClip.CreatePlaceholder(), AudioClip.CreatePlaceholder()];
        List<AudioClip> others = [AudioClip.CreatePlaceholder(), AudioClip.CreatePlaceholder()];

        // Picks from two lists take turns, so the picker has to remember the last take for each
        // list; a single memory would be overwritten by the other list. Only the first list's
        // picks are kept.
        var heard = Enumerable.Range(0, 40).Select(_ => (picker.Pick(takes), picker.Pick(others)).Item1).ToList();

        Assert.DoesNotContain(heard.Zip(heard.Skip(1)), pair => pair.First == pair.Second);
        Assert.Equal(takes.Count, heard.Distinct().Count());
        // With a single take there is nothing to change to, and it is returned again.
        Assert.Same(_beep, picker.Pick([_beep]));
    }

    [Fact]
    public void TheMuteSwitchesOutlastARestartBeforeWhoseEndNothingPlays()
    {
        Audio.MuteSfx(true);
        _game.Restart();
        // Falls between Restart and LoadConfiguration. As the last assertion shows, the music is
        // not muted after loading, whereas the effects muted before the restart still are, and the
        // ambience with them.
        Audio.MuteMusic(true);
        Assert.Equal(AudioService.NoSource, Audio.PlaySfx(_beep));

        _game.LoadConfiguration();

        Assert.Equal(["musicSource"], Sources.Where(source => !source.IsMuted).Select(source => source.Name));
    }

    [Fact]
    public void EveryInterfaceSoundPlaysAClip()
    {
        Assert.All(Enum.GetValues<SfxConstants.SfxResource>(), sound =>
        {
            // Silences what the previous sound left, so that exactly one playing source can be
            // demanded for the next.
            Sources.ForEach(source => source.Stop());
            Audio.PlaySfxFromUiResourceLink(sound);
            _game.Step(3);
            Assert.Equal(["sfxSource"], Playing);
        });
    }

    [Fact]
    public void ASoundscapeWaitsForTheSettingsAndLeavesOnlyItsMusicBehind()
    {
        _game.Restart();
        var soundscape = new GameObject().AddComponent(new Soundscape { Music = _beep, Ambient = _beep });
        // Injected by hand and stepped while the settings are missing, so the sounds have to begin
        // once these are loaded.
        _game.Container.Inject(soundscape);
        _game.Step(3);

        _game.LoadConfiguration().Step();
        Assert.Equal(["ambientSource", "musicSource"], Playing);

        soundscape.GameObject.SetActive(false);
        Assert.Equal(["musicSource"], Playing);
    }

    [Fact]
    public void ATriggerPlaysOnApproachAndAgainOnlyAfterTheCharacterWasFarAway()
    {
        var trigger = new AudioTrigger { Clip = _beep, TriggerDistance = 5, TriggerResetDistance = 8 };
        _game.Container.Inject(new GameObject().AddComponent(trigger));

        // Traced with 5 and 8: 6 is too far, 4 plays, 7 is not far enough to reset, so 2 stays
        // silent; 9 resets and 3 plays again.
        Assert.Equal([4, 3], new[] { 6, 4, 7, 2, 9, 3 }.Where(PlaysAt).ToList());
        // Resets the trigger once more, so that the silence at distance 1 can only come from its
        // being disabled.
        PlaysAt(9);
        trigger.IsEnabled = false;
        Assert.False(PlaysAt(1));

        // The thirty frames let the previous sound run out before the new position is published.
        // The trigger stands at the origin, so x is the distance, and it must play within the
        // publish itself.
        bool PlaysAt(int distance)
        {
            _game.Step(frames: 30);
            _game.Broker.Pub(new ActiveStageModel { CharacterPosition = new Vector3(distance, 0, 0) });
            return Playing.Any();
        }
    }
}
