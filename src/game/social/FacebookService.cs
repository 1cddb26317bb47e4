using ORV.Models;

namespace ORV.Services;

/// <summary>The player's login to the friends network. The desktop build cannot reach one, so every login fails.</summary>
public class FacebookService(FeatureFlagService featureFlags, CredentialsService credentials, ModelCache modelCache)
{
    public virtual bool IsEnabled() => featureFlags.IsEnabled(FeatureFlagService.FeatureFlagId.facebook);

    public virtual bool IsLoggedIntoFacebook() => false;

    public virtual void LoginToFacebook(Action<bool>? callback = null)
    {
        Unbuilt.Reached("The login to the friends network");
        callback?.Invoke(false);
    }

    public virtual void LogoutFacebook()
    {
        credentials.GetActiveModel().FacebookUserId = "";
        modelCache.Get<PlayerAccountListModel>().FacebookFriends.Clear();
        credentials.SaveCredentials();
    }
}
