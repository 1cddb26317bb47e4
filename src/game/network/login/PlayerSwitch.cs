namespace ORV.Services;

/// <summary>
/// Restarts a running game into which a social login has let another player: it still holds what was the former's.
/// </summary>
public sealed class PlayerSwitch(SystemService system, CredentialsService credentials, ORVMessageBroker broker) : IInitializable
{
    private int _player;
    private bool _hasChanged;

    public void Initialize()
    {
        broker.Sub<SocialLoginMessage>(_ => (_player, _hasChanged) = (credentials.GetActiveModel().PlayerId, false));
        broker.Sub<Proto.Credentials>(accepted => _hasChanged |= accepted.player_id != _player);
        broker.Sub<SocialLoginComplete>(_ => RestartIfChanged());
    }

    private void RestartIfChanged()
    {
        if (_hasChanged)
            system.RestartApp();
    }
}
