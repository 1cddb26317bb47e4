/*
 * Gives test scripts static access to services that come from the container. AfterInject stores
 * them in the Services object of the current world, and the properties read them from there at
 * each call. A later injection overwrites all four references, so a script that keeps a service in
 * a variable may hold one of an older container.
 */
using ORV.Models;
using ORV.Services;
using ORV.UI;
using UIAutomation.Screenplay;

namespace UIAutomation.TestModule.Questions;

/// <summary>Makes the questions about the game's own state, and hands test scripts a few of its services.</summary>
public sealed class TheTavrinGameState : TheGameState, IInitializable
{
    public const string SfxSourceEngineName = "sfxSource";
    public const string MusicSourceEngineName = "musicSource";

    public static CheatService CheatService => Latest.Cheats;

    public static UiService UiService => Latest.Ui;

    public static SystemService SystemService => Latest.System;

    /// <summary>
    /// Making the question already looks up the object with the sound source, so reading this
    /// property throws when no object has that name.
    /// </summary>
    public static AudioMutedQuestion IsMusicMuted => new(MusicSourceEngineName);

    public static AudioMutedQuestion IsSfxMuted => new(SfxSourceEngineName);

    public static PushNotificationEnabledQuestion IsPushNotificationEnabled =>
        new(Latest.Models.Get<SettingsConfigurationModel>());

    public static GetShadowLightsQuestion GetShadowLights => new();

    public static TargetFpsQuestion TargetFrameRate => new();

    private static Services Latest => World.Current.Lasting<Services>();

    [Inject]
    public void AfterInject(ModelCache modelCache, CheatService cheatService, UiService uiService, SystemService systemService) =>
        (Latest.Models, Latest.Cheats, Latest.Ui, Latest.System) = (modelCache, cheatService, uiService, systemService);

    /// <summary>Having the hook is what makes the container create it.</summary>
    public void Initialize()
    {
    }

    /// <summary>Those of the newest container.</summary>
    private sealed class Services
    {
        /// <summary>
        /// Null until AfterInject has run; the null! only quiets the compiler's check.
        /// </summary>
        public ModelCache Models = null!;
        public CheatService Cheats = null!;
        public UiService Ui = null!;
        public SystemService System = null!;
    }
}
