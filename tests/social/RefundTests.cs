/*
 * Leaves a challenge by ending the game and looks at the coins after the next start: a challenge
 * cut short is refunded with a message, one already lost is not. Both tests finish with another
 * restart that must pay nothing.
 */
using static ORV.Tests.Element;

namespace ORV.Tests;

/// <summary>Closing the game inside a challenge costs no friendship coins.</summary>
public sealed class RefundTests : SocialTest
{
    private const int Gate = 164;

    private static readonly Element News = Widget("Confirmation", "message").Saying("Root Gate");

    [Fact]
    public void WhoeverIsThrownOutOfAChallengeIsToldAndHasTheCoinsBackOnce()
    {
        Rig.KeepsThePeace().Start();
        int coins = Coins;
        Rig.EntersChallenge(Gate);
        Assert.NotEqual(coins, Coins);

        // Kill breaks the game off in mid-challenge, unlike the Quit used below.
        Rig.Kill().Start();

        Rig.Sees(News);
        Rig.Taps(Widget("Confirmation", "ok_btn"));
        Rig.Sees(OnTheMap.Water);
        Assert.Equal(coins, Coins);
        Rig.AssertAgreesWithServer();

        AssertNothingIsPaidBack(coins);
    }

    [Fact]
    public void ClosingTheGameOnTheResultOfALostChallengeDoesNotUndoIt()
    {
        Rig.KeepsThePeace().Start().EntersChallenge(Gate).IsAmbushedBy("enemy_sentinel_boss", "enemy_sentinel_boss");
        // Read after entering, so the price is already gone and this lower balance must stay.
        int coins = Coins;
        Assert.False(Rig.EntersBattle().Fights());
        Rig.Sees(AmongFriends.LeaveChallenge);

        AssertNothingIsPaidBack(coins);
    }

    /// <summary>
    /// Expects the balance that should survive one more restart.
    /// </summary>
    private void AssertNothingIsPaidBack(int coins)
    {
        Rig.Quit().Start();
        Rig.SeesNo(News);
        Assert.Equal(coins, Coins);
    }
}
