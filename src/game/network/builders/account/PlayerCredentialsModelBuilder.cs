namespace ORV.Builder;

/// <summary>Makes the login that the server names the active one, and remembers it on the device.</summary>
public sealed class PlayerCredentialsModelBuilder : BaseModelBuilder<PlayerCredentialsModel>
{
    protected override void RegisterConverters() => RegisterConverter<Proto.Credentials>(CreateOrUpdatePlayerCredentialsModel);

    private PlayerCredentialsModel CreateOrUpdatePlayerCredentialsModel(Proto.Credentials wire)
    {
        string host = GetOrInit<NetworkConfigurationModel>().MasterHost;
        var credentials = GetOrInit<PlayerCredentialsModel>();
        var accounts = GetOrInit<PlayerAccountListModel>();

        // The account list may hold the same object, and another account must not be written over its entry.
        var login = credentials.Data.GetValueOrDefault(host) ?? new PlayerData();
        if (login.PlayerId != wire.player_id)
            login = login.Clone();
        Update(login, wire);
        credentials.Data[host] = login;
        credentials.SetActive(login);
        Update(accounts.GetOrAddAccount(login).Data, wire);
        ConfigurationService.SaveXml(credentials);
        ConfigurationService.SaveJson(accounts);
        return credentials;
    }

    private static void Update(PlayerData login, Proto.Credentials wire)
    {
        login.PlayerId = wire.player_id;
        login.Email = wire.email;
        login.Username = wire.username ?? "";
        login.Password = wire.password ?? "";
    }
}
