namespace ORV.Services;

/// <summary>
/// Owns the logins stored on the device: the active one, one for each master server, and the list of known accounts.
/// </summary>
public class CredentialsService(ModelCache modelCache, ORVMessageBroker broker, ConfigurationService configurationService)
{
    private PlayerAccountListModel AccountList => modelCache.Get<PlayerAccountListModel>();

    private string MasterHost => modelCache.Get<NetworkConfigurationModel>().MasterHost;

    public PlayerCredentialsModel GetActiveModel() => modelCache.Get<PlayerCredentialsModel>();

    public virtual void SetActiveCredentials(PlayerData login)
    {
        var active = GetActiveModel();
        active.SetActive(login);
        broker.Pub(active);
    }

    /// <summary>Activates the preferred account, else the one of this master server; false if there is neither.</summary>
    public bool SetActiveCredentials()
    {
        if (GetPreferredAccount() is not { } preferred || BelongsToAnotherMaster(preferred))
            return SetActiveCredentialsFromConfig();

        SetActiveCredentials(preferred);
        configurationService.SaveXml(GetActiveModel());
        return true;
    }

    public bool SetActiveCredentialsFromConfig()
    {
        if (GetConfiguredActiveData() is not { } login)
            return false;

        SetActiveCredentials(login);
        return true;
    }

    /// <summary>When the credentials are lost, the account list still knows the login. Entries of nobody are dropped.</summary>
    public void RecoverFromAccountList()
    {
        AccountList.Accounts.RemoveAll(account => account.Data.PlayerId == 0);
        if (!HasAnyActiveAccounts() && (GetPreferredAccount() ?? AccountList.Accounts.LastOrDefault()?.Data) is { } listed)
            UpdateActiveCredentials(listed);
    }

    /// <summary>Makes room for a new guest, who may get the same id. The files that hold the old login are kept aside.</summary>
    public void RetireActiveLogin()
    {
        configurationService.KeepLoginAside();
        var active = GetActiveModel();
        active.Data.Remove(MasterHost);
        AccountList.Accounts.RemoveAll(account => account.Data.PlayerId == active.PlayerId);
        AccountList.PreferredPlayerId = 0;
        active.SetActive(new PlayerData());
        configurationService.SaveJson(AccountList);
        configurationService.SaveXml(active);
    }

    public PlayerData? GetConfiguredActiveData() => GetActiveModel().Data.GetValueOrDefault(MasterHost);

    public bool HasConfiguredActiveData() => GetConfiguredActiveData() is not null;

    public bool HasAnyActiveAccounts() => GetActiveModel().Data.Count > 0;

    /// <summary>Makes a login the one of this master server.</summary>
    public void UpdateActiveCredentials(PlayerData login)
    {
        GetActiveModel().Data[MasterHost] = login;
        broker.Pub(GetActiveModel());
    }

    /// <summary>Takes a login in place of one that no longer fits, wherever that is still known or preferred.</summary>
    public void Adopt(PlayerData login)
    {
        AccountList.GetOrAddAccount(login).Data = login;
        AccountList.PreferredPlayerId = login.PlayerId;
        UpdateActiveCredentials(login);
    }

    /// <summary>Writes the active login back to where it came from, and saves both files.</summary>
    public void SaveCredentials()
    {
        var active = GetActiveModel();
        if (active.PlayerId == 0)
            return;

        active.Data[MasterHost] = active.ToPlayerData();
        AccountList.GetAccount(active.PlayerId)?.Data = active.ToPlayerData();
        configurationService.SaveJson(AccountList);
        configurationService.SaveXml(active);
    }

    public void UpdateCharacterName(string name)
    {
        broker.Pub(RequestMapping.settingsRename(new Proto.EntityIdentifier { type = name }));
        var character = modelCache.Get<CharacterModel>();
        character.CharacterName = name;
        broker.Pub(character);
    }

    public void UpdateSocialData(string socialId, string socialName)
    {
        GetActiveModel().SocialApiId = socialId;
        GetActiveModel().SocialApiUsername = socialName;
        SaveCredentials();
    }

    public PlayerData? GetPreferredAccount() => AccountList.GetPreferredAccount()?.Data;

    public virtual bool HasPreferredAccount() => GetPreferredAccount() is not null;

    public void SetPreferredAccount(int playerId)
    {
        AccountList.PreferredPlayerId = playerId;
        configurationService.SaveJson(AccountList);
    }

    public bool HasPendingCredentialsSelection() => AccountList is { Accounts.Count: >= 2, PreferredPlayerId: 0 };

    public PlayerAccountDetailsModel? GetAccountWithSocialId(string socialId) =>
        AccountList.GetSocialAccount(socialId, SocialNetwork.GAME_CENTER);

    public virtual bool HasSocialAccount(string socialId) => GetAccountWithSocialId(socialId) is not null;

    /// <summary>One server's passwords are never shown to another.</summary>
    private bool BelongsToAnotherMaster(PlayerData login) =>
        GetConfiguredActiveData()?.Password != login.Password
        && GetActiveModel().Data.Values.Any(stored => stored.Password == login.Password);
}
