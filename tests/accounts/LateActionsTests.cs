/*
 * Does a daily deed while the line is cut, lets the server hear of it on the next day, and checks
 * that the new day still has its own. `CanDo` and `Do` both switch on the deed's text and treat an
 * unknown text as the pet's defeat, so a new deed needs a case in each. The rig's clock drives it
 * all: the deed is done at about 18:10 on 13 March and reported at about 12:10 on 14 March.
 */
namespace ORV.Tests.Accounts;

/// <summary>What is done without a line counts for the hour at which it was done, however late the server hears of it.</summary>
public sealed class LateActionsTests : IDisposable
{
    private const string FreeFood = "PET_FEED";

    /// <summary>In the evening, while the free water flows.</summary>
    private readonly Rig _rig = new Rig(new RigSettings { Now = new(2030, 3, 12, 18, 10, 0, TimeSpan.Zero) }).LogIn();

    private PetModel Piglet => _rig.Get<PetService>().GetPet("pet_piglet")!;

    public void Dispose() => _rig.Dispose();

    [Theory]
    [InlineData("the calendar's gift", true)]
    [InlineData("the calendar's gift", false)]
    [InlineData("free water", true)]
    [InlineData("free water", false)]
    [InlineData("a subscription's gems", true)]
    [InlineData("a subscription's gems", false)]
    [InlineData("free food for a pet", true)]
    [InlineData("free food for a pet", false)]
    [InlineData("a pet's defeat", true)]
    public void WhatTheServerHearsOfOnTheNextDayLeavesThatDayWhole(string deed, bool quits)
    {
        // Bought a day ahead and for all deeds alike, though only the subscription's gems depend
        // on it.
        Assert.True(_rig.Send(RequestMapping.storeConfirm(new() { type = "gems_week" })));
        Assert.True(_rig.Send(RequestMapping.storeSettle(new() { type = "gems_week" })));
        _rig.Quit().Jump(TimeSpan.FromDays(1));
        _rig.LogIn();
        // Cut only after the login, so that the server knows of the new day's login but not of the
        // deed.
        _rig.Line.IsCut = true;
        Assert.True(CanDo(deed));
        Do(deed);
        // Shows that the day's share is used up. Otherwise the same question could be answered
        // with yes tomorrow without a new day having counted.
        Assert.False(CanDo(deed));
        _rig.Step(10);
        _rig.TakeErrors();

        if (quits)
            _rig.Quit();
        // 18 hours from 18:10 end at 12:10 on the next date: a new day, although less than 24
        // hours have passed.
        _rig.Jump(TimeSpan.FromHours(18));
        _rig.Line.IsCut = false;
        if (quits)
            _rig.LogIn();
        _rig.Rest(TimeSpan.FromSeconds(30));

        Assert.True(CanDo(deed));
        // The second deed must be accepted by the server too, which the comparison after it shows.
        Do(deed);
        _rig.AssertAgreesWithServer();
    }

    private bool CanDo(string deed)
    {
        // Asking is not free of effects: the calendar is brought up to the rig's present date
        // first, or it would answer for an earlier day.
        _rig.Get<DailyLoginService>().RefreshDailyLoginData();
        return deed switch
        {
            "the calendar's gift" => !_rig.Get<DailyLoginService>().IsTodaysRewardClaimed(),
            "free water" => _rig.Get<FreeDailyWaterService>().IsFreeWaterClaimable(),
            "a subscription's gems" => _rig.Get<SubscriptionService>().HasClaimable(),
            "free food for a pet" => _rig.Get<CharacterService>().GetFreemiumUsagesLeft(FreeFood) > 0,
            _ => Piglet.Alive,
        };
    }

    private void Do(string deed)
    {
        switch (deed)
        {
            case "the calendar's gift":
                _rig.Get<DailyLoginService>().ClaimDailyReward();
                break;
            case "free water":
                _rig.Get<FreeDailyWaterService>().ClaimFreeWater();
                break;
            case "a subscription's gems":
                // `ClaimAll` returns the amount, and adding it to the player's gems is left to the
                // caller.
                _rig.Models.Get<CharacterModel>().Premium += _rig.Get<SubscriptionService>().ClaimAll();
                break;
            case "free food for a pet":
                var food = _rig.Models.Get<BalancingModel>().Freemiums[FreeFood].ItemDefinition!;
                // There may be more than one free meal a day, and `CanDo` turns false only when
                // none is left.
                while (CanDo(deed))
                {
                    _rig.Get<CharacterService>().IncreaseFreemiumUsedCount(FreeFood);
                    _rig.Get<PetService>().FeedPetFreemium(Piglet, food);
                }

                break;
            default:
                _rig.Get<PetService>().KillPet(Piglet);
                break;
        }
    }
}
