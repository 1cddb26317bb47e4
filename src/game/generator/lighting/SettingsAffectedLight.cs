/*
 * Chooses between live and baked shadows from the player's settings and the active stage, once on
 * injection and again on a message about either. The message is a mere signal, and the values are
 * read from the model cache.
 */
using ORV.StageGenerator.Modules.Lighting;

namespace ORV.StoryStage;

/// <summary>Lets its light cast live shadows unless the player or the stage wants the baked ones.</summary>
public class SettingsAffectedLight : Component
{
    [Inject] private readonly ModelCache _modelCache = null!;

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker)
    {
        messageBroker.Sub<SettingsConfigurationModel>(ApplyClientSettings);
        messageBroker.Sub<ActiveStageModel>(ApplyClientSettings);
        ApplyClientSettings(null);
    }

    public void ApplyClientSettings(object? message) => SetShadowsEnabled(
        !_modelCache.Get<SettingsConfigurationModel>().ShadowsDisabled && !_modelCache.Get<ActiveStageModel>().UseVertexShadows);

    public void SetShadowsEnabled(bool enabled)
    {
        RequireComponent<Light>().CastsShadows = enabled;
        // This switch is shared by the whole world, so the last light to be set decides it for
        // all.
        GlobalShaderHelper.SetBakedShadowsEnabled(!enabled);
    }

    public bool IsShadowsEnabled() => RequireComponent<Light>().CastsShadows;
}
