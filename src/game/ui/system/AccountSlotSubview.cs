/*
 * Init fills one row from an account's details and hands the account's PlayerData to the caller's
 * callback when the row is selected. The two labels are shown just as the caller passes them, so
 * they must arrive already translated. SetAccType then picks the one icon that fits the login.
 */
namespace ORV.Views;

/// <summary>One account in the choice of accounts.</summary>
public sealed class AccountSlotSubview : Component
{
    public Button Select = null!;
    public Text SelectText = null!;
    public Text Level = null!;
    public Text Username = null!;
    public Text StagesExplored = null!;
    public Text StagesExploredText = null!;
    public GameObject AccountTypeIconFb = null!;
    public GameObject AccountTypeIconGp = null!;
    public GameObject AccountTypeIconORV = null!;

    /// <summary>No kind of account shows it.</summary>
    public GameObject? AccountTypeIconGc;

    public void Init(PlayerAccountDetailsModel account, Action<PlayerData> select, string stagesExploredText, string selectText)
    {
        Select.OnClick.SetListener(() => select(account.Data));
        SelectText.Value = selectText;
        StagesExploredText.Value = stagesExploredText;
        StagesExplored.Value = $"{account.StagesExplored}";
        Username.Value = account.CharacterName;
        Level.Value = $"{account.Level}";
        SetAccType(account.Data);
    }

    private void SetAccType(PlayerData login)
    {
        // The order decides when an account has both ids: FacebookUserId wins and only the Fb icon
        // shows. With SocialApiId alone it is the Gp icon, and with neither, null or empty, the
        // ORV icon.
        bool hasFriendsNetwork = !string.IsNullOrEmpty(login.FacebookUserId);
        bool hasPlatform = !string.IsNullOrEmpty(login.SocialApiId);
        AccountTypeIconGc?.SetActive(false);
        AccountTypeIconFb.SetActive(hasFriendsNetwork);
        AccountTypeIconGp.SetActive(!hasFriendsNetwork && hasPlatform);
        AccountTypeIconORV.SetActive(!hasFriendsNetwork && !hasPlatform);
    }
}
