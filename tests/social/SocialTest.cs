/*
 * Gives the social tests a game of their own and short ways to its friends, coins and screens. The
 * test framework creates an instance for each test and disposes it, so no state passes between
 * them.
 */
namespace ORV.Tests;

/// <summary>The veteran, who is friends with Odile, Bastian and Yara, and whom Fennick has asked.</summary>
public abstract class SocialTest : IDisposable
{
    protected const int Odile = 9002, Bastian = 9003, Yara = 9004, Fennick = 9005, Noor = 9006, Teague = 9007;

    protected Rig Rig { get; } = new();

    protected FriendListService Friends => Rig.Get<FriendListService>();

    protected CharacterModel Character => Rig.Models.Get<CharacterModel>();

    protected int Coins => Rig.Get<CurrencyService>().GetCurrencyValue("coop_coins");

    protected IEnumerable<int> FriendIds => Friends.GetFriends().Select(friend => friend.TavrinId).Order();

    public void Dispose()
    {
        Rig.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// The screen must be loaded already, or this fails.
    /// </summary>
    protected List<T> Shown<T>(ScreenType screen)
        where T : Component => Rig.Get<UiService>().GetLoadedUiLayout(screen)!.GetComponentsInChildren<T>();

    /// <summary>
    /// Runs at sixty frames a second, so movement and scrolling advance in small steps.
    /// </summary>
    protected void Rest(float seconds) => Rig.Rest(TimeSpan.FromSeconds(seconds), frameSeconds: 1 / 60f);
}
