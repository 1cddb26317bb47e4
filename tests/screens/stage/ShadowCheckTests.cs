/*
 * Runs the shadow check at chosen frame rates and looks at whether shadows end up on, in the live
 * settings and in the saved ones. StartStage writes the settings and the feature flag, then
 * instantiates the check; Play feeds it frames of a fixed length. The tests cover the verdict
 * itself, what restarts or suspends the measuring, and the cases in which the check must leave the
 * settings alone.
 */
using static ORV.Models.FeatureFlagModel;
using static ORV.Models.SettingsConfigurationModel;

namespace ORV.Tests.Screens;

/// <summary>Shadows follow what the device can do.</summary>
public sealed class ShadowCheckTests : IDisposable
{
    private readonly TestGame _game =
        new TestGame(container => container.Bind<StageService>().To<FakeStageService>()).LoadConfiguration();

    private bool HasShadows => !_game.Models.Get<SettingsConfigurationModel>().ShadowsDisabled;

    private bool HasSavedShadows => !_game.Get<ConfigurationService>().LoadFromXml<SettingsConfigurationModel>().ShadowsDisabled;

    public void Dispose() => _game.Dispose();

    /// <param name="run">Pairs of frame rate and seconds.</param>
    [Theory]
    [InlineData(false, new float[] { 30, 6.5f, 10, 2 }, true, 1)]
    [InlineData(false, new float[] { 30, 3.2f, 20, 2, 60, 9 }, false, 2)]
    [InlineData(false, new float[] { 26, 10.5f, 60, 9 }, false, 0)]
    [InlineData(false, new float[] { 20, 2, 30, 8 }, true, 1)]
    [InlineData(true, new float[] { 30, 1, 20, 1.1f, 60, 9 }, false, 1)]
    [InlineData(true, new float[] { 25, 3.5f, 10, 2 }, true, 0)]
    public void TheVerdictIsFinalAndSaved(bool before, float[] run, bool after, int announcements)
    {
        // Recording starts before StartStage, which changes the settings without publishing them,
        // so the count holds the check's own announcements.
        var announced = _game.Record<SettingsConfigurationModel>();
        StartStage(shadows: before);

        foreach (float[] stretch in run.Chunk(2))
            Play(stretch[0], stretch[1]);

        Assert.Equal((after, after, announcements), (HasShadows, HasSavedShadows, announced.Count));
    }

    [Theory]
    [InlineData("clock")]
    [InlineData("focus")]
    [InlineData("window")]
    public void AnInterruptionStartsTheCheckAfresh(string kind)
    {
        // Each action takes true for the start of the interruption; focus is the opposite of that,
        // so it is negated.
        Action<bool> interrupt = kind switch
        {
            "focus" => isOn => _game.World.Application.SetFocus(!isOn),
            "window" => _game.World.Application.SetPaused,
            _ => SetClockPaused,
        };
        StartStage(shadows: false);
        Play(30, 2);

        interrupt(true);
        // 11 seconds would be enough for a verdict if the interruption were measured.
        Play(30, 11);
        interrupt(false);

        Play(30, 2);
        // The 2 seconds from before must not count: with them it would be 4, and shadows would be
        // on. After 1.2 more it is 3.2 and they are.
        Assert.False(HasShadows);
        Play(30, 1.2f);
        Assert.True(HasShadows);
    }

    [Fact]
    public void SlowFramesWhileTimeStandsStillDoNotCount()
    {
        StartStage(shadows: true);
        _game.World.Clock.SetFactor("load", 0);
        Play(5, 9);
        _game.World.Clock.EndFactor("load");

        Play(30, 1);
        Assert.True(HasShadows);
        // The check must still be running after the standstill, and this shows that it is.
        Play(10, 1.1f);
        Assert.False(HasShadows);
    }

    [Fact]
    public void AStageThatHasBeenVisitedIsNotMeasured()
    {
        int stage = _game.Get<StageService>().GetCurrentStage()!.Id;
        _game.Models.Get<JourneyModel>().VisitedStages.Add(new() { StageDefinition = stage });
        StartStage(shadows: true);

        // Regaining focus restarts a running check, but must not start one here.
        _game.World.Application.SetFocus(false);
        _game.World.Application.SetFocus(true);
        Play(10, 5);

        Assert.True(HasShadows);
    }

    [Fact]
    public void WithoutTheFeatureShadowsAreAlwaysOn()
    {
        StartStage(shadows: false, isFeatureOn: false);

        Play(10, 5);

        Assert.True(HasShadows && HasSavedShadows);
    }

    [Theory]
    [InlineData(false, Chooser.Player, 60)]
    [InlineData(false, Chooser.Nobody, 60)]
    [InlineData(true, Chooser.Player, 10)]
    public void WhatThePlayerHasChosenStays(bool shadows, Chooser chooser, float fps)
    {
        // The choice has to hold on both paths, since without the feature the check would
        // otherwise turn shadows on.
        foreach (bool isFeatureOn in new[] { true, false })
        {
            StartStage(shadows, isFeatureOn, chooser);
            Play(fps, 12);
            Assert.Equal((shadows, shadows), (HasShadows, HasSavedShadows));
        }
    }

    [Fact]
    public void LatePicturesOnArrivalCostNoShadows()
    {
        StartStage(shadows: true);

        // Four frames of an eighth of a second, right after the start.
        Play(8, 0.5f);
        Play(60, 4);

        Assert.True(HasShadows);
    }

    [Fact]
    public void ASceneOfTheStoryIsNotMeasured()
    {
        var controls = new GameObject("Controls");
        _game.Get<FlowService>().Register(FlowService.ControlsKey, controls);
        controls.SetActive(false);
        StartStage(shadows: true);

        Play(10, 5);
        Assert.True(HasShadows);

        controls.SetActive(true);
        Play(10, 1.5f);
        Assert.False(HasShadows);
    }

    /// <param name="chooser">None leaves what a new player starts with.</param>
    private void StartStage(bool shadows, bool isFeatureOn = true, Chooser? chooser = null)
    {
        var settings = _game.Models.Get<SettingsConfigurationModel>();
        (settings.ShadowsDisabled, settings.ShadowsChosenBy) = (!shadows, chooser ?? settings.ShadowsChosenBy);
        _game.Get<ConfigurationService>().SaveXml(settings);
        // Settings and flag must be in place before the prefab is instantiated, because the check
        // works from them.
        _game.Models.Set(new FeatureFlagModel(0, [new Flag("fps_shadow_controller", isFeatureOn)]));
        var template = _game.World.Resources.Load<GameObject>("templates/stage/shadow_check");
        _game.Get<InstantiationService>().InstantiatePrefab(template);
    }

    /// <summary>
    /// The number of frames is cut to a whole one: 25 a second for 3.5 seconds gives 87 frames of
    /// 0.04 seconds.
    /// </summary>
    private void Play(float fps, float seconds) => _game.Step((int)(fps * seconds), 1 / fps);

    private void SetClockPaused(bool isPaused)
    {
        if (isPaused)
            _game.Get<TimeManager>().PauseGame();
        else
            _game.Get<TimeManager>().UnpauseGame();
    }
}
