namespace ORV.Utils;

/// <summary>A part of the HUD that only a development build shows, and only while its switch is on.</summary>
public abstract class DebugWidget : Component
{
    [Inject]
    public void BaseAfterInject(ModelCache modelCache, ORVMessageBroker broker)
    {
        broker.Sub<GameConfigurationModel>(Follow);
        Follow(modelCache.Get<GameConfigurationModel>());
    }

    protected abstract bool IsSwitchedOn(GameConfigurationModel configuration);

    protected abstract void SetVisible(bool isVisible);

    private void Follow(GameConfigurationModel configuration) =>
        SetVisible(configuration.IsDevelopmentBuild && IsSwitchedOn(configuration));
}
