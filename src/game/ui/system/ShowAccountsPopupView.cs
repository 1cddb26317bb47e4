namespace ORV.Views;

/// <summary>Lets the player choose one of the accounts that the device knows. Only its view data exists so far.</summary>
public class ShowAccountsPopupView : Component
{
    /// <summary>Why the choice is offered.</summary>
    public sealed record PopupData(bool Closeable, bool IsInvalidCredentials, bool FacebookExistingAccount, bool SocialExistingAccount);
}
