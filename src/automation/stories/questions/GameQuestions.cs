using ORV.Models;
using ORV.StoryStage;
using UIAutomation.Screenplay;

namespace UIAutomation.TestModule.Questions;

/// <summary>Is the sound source of that name silent?</summary>
public sealed class AudioMutedQuestion(string objectName) : IQuestion<bool>
{
    public const string AudioSourceNotFoundMessage = "AudioSource could not be found in {0}. Please add an AudioSource.";

    private readonly GameObject _gameObject = GameObject.Find(objectName)
        ?? throw new GameObjectNotFoundException($"No GameObject could be found with the given name: {objectName}");

    public bool AnsweredBy(Actor actor) => _gameObject.GetComponent<AudioSource>() is { } source
        ? source.IsMuted ^ source.Volume == 0
        : throw new AudioSourceNotFoundException(string.Format(AudioSourceNotFoundMessage, _gameObject.Name));
}

/// <summary>Are reminders switched on?</summary>
public sealed class PushNotificationEnabledQuestion(SettingsConfigurationModel settings) : IQuestion<bool>
{
    public bool AnsweredBy(Actor actor)
    {
        Log.Warning("Push notification test not reliable. Only checking SettingsConfigurationMode.PushDisabled.");
        return !settings.PushDisabled;
    }
}

/// <summary>Which lights follow the setting for shadows?</summary>
public sealed class GetShadowLightsQuestion : IQuestion<Light[]>
{
    public Light[] AnsweredBy(Actor actor) =>
        [.. World.Current.Scenes.FindComponents<SettingsAffectedLight>().Select(follower => follower.RequireComponent<Light>())];
}

/// <summary>Which frame rate does the game aim at?</summary>
public sealed class TargetFpsQuestion : IQuestion<int>
{
    public int AnsweredBy(Actor actor) => World.Current.Application.TargetFrameRate;
}

/// <summary>An object that was to be listened to makes no sound.</summary>
public sealed class AudioSourceNotFoundException(string? message = null, Exception? innerException = null)
    : Exception(message, innerException);
