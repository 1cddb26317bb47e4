using ORV.Helpers;
using ORV.Mapping;
using ORV.Models;
using ORV.Services;

namespace ORV.Tests.Core;

public sealed class AudioServiceTests : IDisposable
{
    private readonly TestGame _game = new TestGame().LoadConfiguration();
    private readonly AudioClip _beep = AudioClip.CreatePlaceholder();

    private AudioService Audio => _game.Get<AudioService>();

    private List<AudioSource> Sources => Audio.GetComponentsInChildren<AudioSource>();

    private IEnumerable<string> Playing => Sources.Where(source => source.IsPlaying).Select(source => source.Name);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Effects_take_the_sources_in_turn() =>
        Assert.Equal(
            [1, 2, 3, 4, 5, 6, 7, 0, 1],
            Enumerable.Range(0, 9).Select(_ => Audio.PlaySfx(AudioClip.CreatePlaceholder())).ToList());

    [Fact]
    public void The_same_effect_waits_a_tenth_of_a_second_which_passes_in_a_paused_game_too()
    {
        _game.World.Clock.SetFactor("test", 0);
        Audio.PlaySfx(_beep);

        _game.Step(seconds: 0.06f);
        Assert.Equal(AudioService.NoSource, Audio.PlaySfx(_beep));
        _game.Step(seconds: 0.06f);
        Assert.Equal(2, Audio.PlaySfx(_beep));
    }

    [Fact]
    public void An_effect_is_stopped_by_the_index_it_got()
    {
        int index = Audio.PlaySfx(_beep);
        Audio.StopSfx(AudioService.NoSource);
        Assert.Single(Playing);

        Audio.StopSfx(index);
        Assert.Empty(Playing);
    }

    [Fact]
    public void Music_that_was_stopped_can_be_played_again()
    {
        Audio.PlayMusic(_beep);
        var clip = Audio.StopMusic();
        Assert.Empty(Playing);

        Audio.PlayMusic(clip);
        _game.Step(frames: 30);
        Assert.Equal(["musicSource"], Playing);
    }

    [Fact]
    public void The_mute_switches_outlast_a_restart_before_whose_end_nothing_plays()
    {
        Audio.MuteSfx(true);
        _game.Restart();
        Audio.MuteMusic(true);
        Assert.Equal(AudioService.NoSource, Audio.PlaySfx(_beep));

        _game.LoadConfiguration();

        Assert.Equal(["musicSource"], Sources.Where(source => !source.IsMuted).Select(source => source.Name));
    }

    [Fact]
    public void Every_interface_sound_plays_a_clip()
    {
        Assert.All(Enum.GetValues<SfxConstants.SfxResource>(), sound =>
        {
            Sources.ForEach(source => source.Stop());
            Audio.PlaySfxFromUiResourceLink(sound);
            _game.Step(3);
            Assert.Equal(["sfxSource"], Playing);
        });
    }

    [Fact]
    public void A_soundscape_waits_for_the_settings_and_leaves_only_its_music_behind()
    {
        _game.Restart();
        var soundscape = new GameObject().AddComponent(new Soundscape { Music = _beep, Ambient = _beep });
        _game.Container.Inject(soundscape);
        _game.Step(3);

        _game.LoadConfiguration().Step();
        Assert.Equal(["ambientSource", "musicSource"], Playing);

        soundscape.GameObject.SetActive(false);
        Assert.Equal(["musicSource"], Playing);
    }

    [Fact]
    public void A_trigger_plays_on_approach_and_again_only_after_the_character_was_far_away()
    {
        var trigger = new AudioTrigger { Clip = _beep, TriggerDistance = 5, TriggerResetDistance = 8 };
        _game.Container.Inject(new GameObject().AddComponent(trigger));

        Assert.Equal([4, 3], new[] { 6, 4, 7, 2, 9, 3 }.Where(PlaysAt).ToList());
        PlaysAt(9);
        trigger.IsEnabled = false;
        Assert.False(PlaysAt(1));

        bool PlaysAt(int distance)
        {
            _game.Step(frames: 30);
            _game.Broker.Pub(new ActiveStageModel { CharacterPosition = new Vector3(distance, 0, 0) });
            return Playing.Any();
        }
    }
}
