/*
 * Checks the rig itself: that a run can be repeated from its seed, that time moves the game on,
 * that client and server can be compared, and that a failed step explains itself. The tests tap
 * widgets as a player would and then read the screen, the recorded requests or the text of the
 * exception.
 */
using static ORV.Tests.Element;

namespace ORV.Tests.Core;

/// <summary>What all tests that play the game rely on.</summary>
public sealed class RigTests
{
    [Fact]
    public void TwoRunsOfOneSeedSendTheSameRequestsInTheSameFrames()
    {
        var first = Play(seed: 7);

        Assert.Equal(first, Play(seed: 7));
        Assert.NotEqual(first, Play(seed: 8));

        static List<string> Play(int seed)
        {
            using var rig = new Rig(new RigSettings { Seed = seed }).Start();
            var stage = rig.Record<StageModel>();
            rig.Taps(OnTheMap.NewStage);
            rig.Taps(OnTheMap.CloseStage);
            rig.Taps(OnTheMap.Water);
            rig.Taps(OnTheMap.Refill);
            rig.Settle();
            // The frame is part of each entry, so a request that comes one frame later already
            // counts as a difference. The state of the random stream also reveals a draw that led
            // to no request.
            return
            [
                .. rig.Line.Requests.Select(request => $"{request.Frame} {request.Path}"),
                $"{stage.Single().Seed} {RandomStream.Shared.State}",
            ];
        }
    }

    [Fact]
    public void WaterComesWithTheFramesAndTheDailyRewardWithTheDay()
    {
        using var rig = new Rig().Start();
        int water = rig.Sees(OnTheMap.Water).Amount;
        rig.OpensQuestLog(InTheQuestLog.CalendarTab);
        Assert.False(rig.Sees(InTheQuestLog.ClaimGift).IsEnabled);
        rig.Taps(InTheQuestLog.Close);

        rig.Rest(TimeSpan.FromMinutes(11));
        // Eleven minutes bring exactly two units.
        Assert.Equal(water + 2, rig.Sees(OnTheMap.Water).Amount);

        rig.Jump(TimeSpan.FromDays(1));
        rig.Sees(OnTheMap.Water.Saying($"{rig.Get<CurrencyService>().GetWaterLimit()} /"));
        rig.OpensQuestLog(InTheQuestLog.CalendarTab);
        rig.Taps(InTheQuestLog.ClaimGift);
        Assert.False(rig.Sees(InTheQuestLog.ClaimGift).IsEnabled);
        // A difference of zero shows that the jump moved the clocks of client and server together.
        Assert.Equal(0, rig.Get<TimeManager>().ServerClientTimeDif);
        rig.AssertAgreesWithServer();
    }

    [Fact]
    public void WhatOnlyTheClientHoldsIsADisagreement()
    {
        using var rig = new Rig().LogIn();
        // Written straight into the client's model without a request, so the server cannot know of
        // it.
        rig.Models.Get<CharacterModel>().Premium = 12345;

        Assert.Contains("client: 12345 gems", Assert.ThrowsAny<Exception>(rig.AssertAgreesWithServer).Message);
    }

    [Fact]
    public void AFailureNamesTheSeedAndWhatStoodInTheWay()
    {
        using var rig = new Rig(new RigSettings { Seed = 42 }).Start();
        rig.Taps(OnTheMap.Water);

        // The first tap opened a popup that now covers the water display, so the same tap fails
        // and the message has to name that popup.
        string message = Assert.ThrowsAny<Exception>(() => rig.Taps(Widget("IslandMapHud", "water"))).Message;

        Assert.Contains("Seed 42", message);
        Assert.Contains("WaterPopup", message);
    }
}
