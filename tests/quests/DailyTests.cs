/*
 * Plays the game across day boundaries and checks that gifts, free water, refill prices, quests
 * and reminders follow the player's own day. A test sets the clock with its offset from Greenwich,
 * starts the game or logs in, and acts through taps or services. It then moves time with Jump or
 * Rest and looks at screens, models or the server's account. A jump in a running game is followed
 * by a short Rest, which gives the game frames in which to notice the new time.
 */
using ORV.Notification;
using ORV.Proto;
using static ORV.Tests.Element;

namespace ORV.Tests.Quests;

/// <summary>What comes anew each day: the gift, the water and the quests.</summary>
public sealed class DailyTests
{
    [Fact]
    public void TheQuestButtonTellsOfADayThatBeginsOnTheMap()
    {
        using var rig = new Rig(new RigSettings { Now = new(2030, 3, 12, 23, 59, 0, TimeSpan.FromHours(3)) }).Start();
        var badge = rig.World.Scenes.FindComponents<QuestHudView>()[0].HudNotificationOnQuestsButton;
        int yesterday = badge.GetAmount();

        // From 23:59 this leads to half a minute past midnight.
        rig.Rest(TimeSpan.FromSeconds(90));

        Assert.False(rig.Settle().Get<DailyLoginService>().IsTodaysRewardClaimed());
        Assert.Equal(yesterday + 1, badge.GetAmount());
        // One request belongs to the start and one to the new day.
        Assert.Equal(2, rig.Line.Paths.Count(path => path == "/dailyReward/trigger"));
        rig.AssertAgreesWithServer();
    }

    /// <summary>In Greenwich it is still yesterday, or already tomorrow.</summary>
    [Theory]
    [InlineData(2, 0)]
    [InlineData(-5, 22)]
    public void WhatIsBoughtCountsUntilThePlayersOwnMidnight(int zone, int hour)
    {
        // 00:30 at +2 is 22:30 of the day before in Greenwich, and 22:30 at -5 is 03:30 of the day
        // after. A count kept by Greenwich days would end at the wrong moment in both cases.
        var evening = new DateTimeOffset(2030, 3, 12, hour, 30, 0, TimeSpan.FromHours(zone));
        using var rig = new Rig(new RigSettings { Now = evening }).Start();
        rig.Taps(OnTheMap.Water);
        rig.Taps(OnTheMap.Refill);

        // The restart shows that the count outlives the session and is not reset by it.
        rig.Settle().Quit().Start();
        Assert.Equal(1, rig.Models.Get<CharacterModel>().PremiumWaterRefills);

        // Both cases land on 00:30 of the next local day, after 24 hours or after 2.
        rig.Jump(TimeSpan.FromHours(24 - hour));
        rig.Rest(TimeSpan.FromSeconds(1));
        Assert.Equal(0, rig.Models.Get<CharacterModel>().PremiumWaterRefills);
    }

    [Fact]
    public void ADayMayBeginWhileTheGameStarts()
    {
        var midnight = new DateTimeOffset(2030, 3, 13, 0, 0, 0, TimeSpan.Zero);
        foreach (int frames in (int[])[3, 10, 25])
        {
            // The clock starts so many frames before midnight that the day changes at about the
            // third, tenth or twenty-fifth frame of the start.
            using var rig = new Rig(new RigSettings { Now = midnight.AddSeconds(-frames * TestGame.FrameSeconds) });
            rig.Start().Sees(OnTheMap.Water);
        }
    }

    [Fact]
    public void ABagOfShellsShowsHowManyAreInIt()
    {
        using var rig = new Rig().Start();
        rig.OpensQuestLog(InTheQuestLog.DailyTab);
        rig.Sees(Widget("Questlog", $"{QuestType.DAILY_EAT}", "rewards").Saying("50"));

        rig.Taps(InTheQuestLog.CalendarTab);
        rig.Sees(Widget("Questlog", "gifts", "count").Saying("50"));
    }

    [Fact]
    public void EachDailyQuestIsWorthItToWhoeverNeedsNoMoreExperience()
    {
        using var rig = new Rig().LogIn();
        var balancing = rig.Models.Get<BalancingModel>();

        // A reward passes if it gives no experience or is pet food; only the first level of each
        // quest is looked at.
        Assert.All(rig.Get<QuestsService>().FindActiveDailyQuests(), quest => Assert.Contains(
            quest.Definition.Levels[0].reward.Select(reward => balancing.Items[reward.item!]),
            item => item.Experience == 0 || item.Category == BalancingModel.ItemDefinition.ItemCategory.PetFood));
    }

    [Theory]
    [InlineData(-11)]
    [InlineData(0)]
    [InlineData(14)]
    public void InAWeekAcrossTheEndOfAMonthEverythingIsClaimedOnceADay(int zone)
    {
        // Seven midnights lead from 28 March to 4 April. The offsets reach from -11 to +14, where
        // the local date is often not that of Greenwich.
        var start = new DateTimeOffset(2030, 3, 28, 9, 0, 0, TimeSpan.FromHours(zone));
        using var rig = new Rig(new RigSettings { Now = start }).Start();
        var me = rig.Models.Get<CharacterModel>();
        var login = InTheQuestLog.Claim(QuestType.DAILY_LOGIN);
        List<int> giftsOfTheMonth = [];
        rig.OpensQuestLog(InTheQuestLog.DailyTab);
        rig.Taps(login);
        rig.Taps(InTheQuestLog.ClaimWater);
        // Requests made so far are forgotten, so the counts at the end cover the seven new days
        // alone.
        rig.Settle().Line.Forget();

        for (int day = 1; day <= 7; day++)
        {
            // The log stays open, and midnight passes frame by frame.
            RestUntilMidnight(day, before: () => rig.SeesNo(InTheQuestLog.ClaimWater));
            rig.Taps(login);
            rig.Settle().SeesNo(login);

            rig.Taps(InTheQuestLog.CalendarTab);
            rig.Taps(InTheQuestLog.ClaimGift);
            giftsOfTheMonth.Add(me.DailyLoginProgress);

            rig.Taps(InTheQuestLog.DailyTab);
            // Read right before the claim, so the 45 can come from nothing else.
            int water = me.Water;
            rig.Taps(InTheQuestLog.ClaimWater);
            // Loading the character brings the server's view. If the server had not booked the
            // claim, or had booked it twice, the water would differ or the button would return.
            rig.Send(RequestMapping.characterLoad());
            rig.Rest(TimeSpan.FromSeconds(2));
            rig.SeesNo(InTheQuestLog.ClaimWater);
            Assert.Equal(water + 45, me.Water);

            rig.SeesNo(login);
            rig.Taps(InTheQuestLog.CalendarTab);
            Assert.False(rig.Sees(InTheQuestLog.ClaimGift).IsEnabled);
            rig.Taps(InTheQuestLog.DailyTab);
        }

        // The first day's gift was number 1, so 29 to 31 March give 2 to 4. Progress starts over
        // at 1 on 1 April, although no day was missed.
        Assert.Equal([2, 3, 4, 1, 2, 3, 4], giftsOfTheMonth);
        Assert.Equal(7, rig.Line.Paths.Count(path => path == "/dailyReward/trigger"));
        // Five to seven requests a day are allowed; more would mean that something is sent
        // repeatedly while the log stays open.
        Assert.InRange(rig.Line.Paths.Count, 7 * 5, 7 * 7);
        rig.AssertAgreesWithServer();

        void RestUntilMidnight(int day, Action before)
        {
            // Goes to four seconds before midnight. The start is on the full hour, so taking off
            // its hours gives midnight exactly. The first rest ends 2.5 seconds before the change,
            // where the callback looks, and the second ends 2.5 seconds after it.
            rig.Settle().Jump(start.AddDays(day).AddHours(-start.Hour).AddSeconds(-4) - rig.Now);
            rig.Rest(TimeSpan.FromSeconds(1.5));
            before();
            rig.Rest(TimeSpan.FromSeconds(5));
            rig.Settle();
        }
    }

    [Fact]
    public void TheCalendarGreetsAPlayerWhoHasNotClaimedTodayAndOnlyTodayCanBeClaimed()
    {
        // The session ends before the jump, so the three days pass while the game is closed.
        using var rig = new Rig().LogIn().Kill();
        rig.Jump(TimeSpan.FromDays(3));
        rig.Start();

        rig.Sees(Widget("Questlog", "headline").Saying("March"));
        rig.Taps(Widget("Questlog", "day_Clone_").Number(3));
        Assert.False(rig.Sees(InTheQuestLog.ClaimGift).IsEnabled);
        rig.Taps(Widget("Questlog", "gifts", "claim_btn", "locked"));
        rig.Sees(Widget("Tooltip").Saying("one gift for each day"));
        rig.Get<UiService>().Hide(ScreenType.Tooltip);
        // Announces the character as any change to it would, while another day is selected.
        rig.Broker.Pub(rig.Models.Get<CharacterModel>());
        Assert.False(rig.Sees(InTheQuestLog.ClaimGift).IsEnabled, "A drop of water has turned the calendar back to today.");
        rig.Taps(Widget("Questlog", "day_Clone_").Saying("Today"));
        // Recording starts before the tap, or the event could be missed.
        var flown = rig.Record<LootItemsReachedTargetEvent>();
        rig.Taps(InTheQuestLog.ClaimGift);
        rig.PlayUntil(() => flown.Count > 0);

        // Today's gift is claimed now, so this start must not open the calendar.
        rig.Kill().Start().Rest(TimeSpan.FromSeconds(3));
        rig.SeesNo(InTheQuestLog.Close);
    }

    /// <summary>Back comes the connection, and the connect popup takes the fade away before the map is there to end it.</summary>
    [Fact]
    public void TheCalendarGreetsAPlayerWhoseConnectionFailedOnTheWayToTheMap()
    {
        using var rig = new Rig().LogIn().Kill();
        rig.Jump(TimeSpan.FromDays(3));
        // Set before the start, since the request it spoils is sent on the way to the map.
        rig.Line.LoseAnswer("/errandtrader/list");

        rig.Start().Sees(InTheQuestLog.ClaimGift);
    }

    [Fact]
    public void TheCalendarGreetsAPlayerWhoseConnectionIsBackWhileTheFadeLifts()
    {
        using var rig = new Rig().LogIn().Kill();
        rig.Jump(TimeSpan.FromDays(3));

        rig.Start().Get<UiService>().Show(ScreenType.Connect);

        rig.Sees(InTheQuestLog.ClaimGift);
    }

    /// <summary>
    /// Twelve hours after 23:30 at +1 it is 12:30 at +2 on the next day, so gift and water are due
    /// again. Twelve hours after 00:30 at +2 it is 11:30 at +1 on the same day, so both stay
    /// claimed.
    /// </summary>
    [Theory]
    [InlineData("2030-03-30T23:30:00+01:00", 2, false)]
    [InlineData("2030-10-27T00:30:00+02:00", 1, true)]
    public void ANightInWhichSummerTimeBeginsOrEndsLeavesEachDayItsGiftAndWater(string claimedAt, int newZone, bool isSameDay)
    {
        using var rig = new Rig(new RigSettings { Now = DateTimeOffset.Parse(claimedAt) }).Start();
        Assert.True(rig.Get<DailyLoginService>().IsTodaysRewardClaimed());
        Assert.True(rig.Get<FreeDailyWaterService>().ClaimFreeWater());

        // Clock and zone change while the game is closed, as they would overnight.
        rig.Settle().Quit().Jump(TimeSpan.FromHours(12));
        rig.TakesTimeZone(newZone);

        Assert.Equal(isSameDay, rig.Start().Get<DailyLoginService>().IsTodaysRewardClaimed());
        Assert.Equal(!isSameDay, rig.Get<FreeDailyWaterService>().IsFreeWaterClaimable());
    }

    /// <summary>
    /// The clock stands at 12:30. A claim at 12 is today's and blocks another one; -2 means 22:00
    /// yesterday and leaves the water open.
    /// </summary>
    [Theory]
    [InlineData(12, false)]
    [InlineData(-2, true)]
    public void AWindowClaimedBeforeAccountsHeldServerTimeStaysClaimed(int claimedAtHour, bool isOpen)
    {
        var now = new DateTimeOffset(2030, 3, 12, 12, 30, 0, TimeSpan.FromHours(5));
        using var rig = new Rig(new RigSettings { Now = now }).LogIn().Kill();
        // The field holds local wall-clock time in seconds, counted from the epoch as if there
        // were no offset.
        rig.ChangesAccount(state =>
            state["free_water_claimed_at_local"] = (now.Date.AddHours(claimedAtHour) - DateTime.UnixEpoch).TotalSeconds);

        Assert.Equal(isOpen, rig.LogIn().Get<FreeDailyWaterService>().ClaimFreeWater());

        rig.AssertAgreesWithServer();
        Assert.False(rig.Get<FreeDailyWaterService>().IsFreeWaterClaimable());
    }

    /// <summary>
    /// The windows are 12 to 14 and 18 to 20 o'clock. At 4 o'clock, 8 of the 16 hours between 20:00
    /// and noon are over, which gives 0.5 with 8 left. At 15 o'clock it is 1 of 4 hours. Inside a
    /// window the bar is full and nothing is left.
    /// </summary>
    [Theory]
    [InlineData(4, 0.5f, 8)]
    [InlineData(13, 1, 0)]
    [InlineData(15, 0.25f, 3)]
    [InlineData(22, 0.125f, 14)]
    public void TheWaterBarRunsFromTheEndOfOneWindowToTheStartOfTheNext(int hour, float fraction, int hoursLeft)
    {
        var now = new DateTimeOffset(2030, 3, 12, hour, 0, 0, TimeSpan.FromHours(5));
        using var rig = new Rig(new RigSettings { Now = now }).LogIn();
        var balancing = rig.Models.Get<BalancingModel>();
        (balancing.FreeDailyWaterTimestamps, balancing.FreeDailyWaterInterval) = (["12:00:00", "18:00:00"], 7200);
        rig.Get<ORVMessageBroker>().Pub(balancing);

        rig.Get<FreeDailyWaterService>().GetProgress(out float shown, out var left);

        Assert.Equal(fraction, shown, tolerance: 0.01f);
        Assert.Equal(hoursLeft, left.TotalHours, tolerance: 0.01);
    }

    [Fact]
    public void TheWaterBarFillsUntilMidnightForWhoeverHasBeenAtTheSpring()
    {
        using var rig = new Rig(new RigSettings { Now = new(2030, 3, 12, 18, 0, 0, TimeSpan.FromHours(5)) }).LogIn();
        Assert.True(rig.Get<FreeDailyWaterService>().ClaimFreeWater());

        rig.Get<FreeDailyWaterService>().GetProgress(out float shown, out _);

        // 18 of the day's 24 hours are over.
        Assert.Equal(0.75f, shown, tolerance: 0.01f);
    }

    [Fact]
    public void TheLastQuestOfTheDayCountsTheOthersInTheList()
    {
        using var rig = new Rig(new RigSettings { Account = Server.SampleAccount.Fresh }).LogIn();
        rig.Get<UiService>().Show(ScreenType.Questlog);
        var counter = Widget("Questlog", $"{QuestType.DAILY_COMPLETE_QUESTS}", "label");
        rig.Settle().Sees(counter.Saying("0/4"));

        // The login quest is one of the four that the last quest counts.
        rig.Taps(InTheQuestLog.Claim(QuestType.DAILY_LOGIN));

        rig.Settle().Sees(counter.Saying("1/4"));
        Assert.Contains(rig.Models.Get<NotificationModel>().NotificationsSent, reminder => reminder.Id == "NewQuests");
    }

    [Fact]
    public void FreeUsesAndCheapWaterComeBackOverNightThoughTheGameIsLeftOpen()
    {
        using var rig = new Rig(new RigSettings { Now = new(2030, 3, 12, 22, 0, 0, TimeSpan.FromHours(5)) }).LogIn();
        var currencies = rig.Get<CurrencyService>();
        var (price, uses) = (currencies.GetNextWaterRefillCost(), FreeUses());
        currencies.BuyPremiumWater();
        rig.Settle();
        rig.Get<CharacterService>().IncreaseFreemiumUsedCount("PET_FEED");
        Assert.True(currencies.GetNextWaterRefillCost() > price);
        rig.Get<UiService>().Show(ScreenType.WaterPopup);

        // Frames of a whole second keep the long wait cheap. It ends at 23:40, when the used-up
        // free use must still be missing; the next wait ends at 00:10.
        rig.Rest(TimeSpan.FromMinutes(100), frameSeconds: 1);
        Assert.Equal(uses - 1, FreeUses());
        rig.Rest(TimeSpan.FromMinutes(30), frameSeconds: 1);

        Assert.Equal((price, uses), (currencies.GetNextWaterRefillCost(), FreeUses()));
        // The popup has been open since before midnight and must show the lower price without
        // being opened again.
        rig.Sees(Widget("WaterPopup", "premium_btn").Saying($"{price}"));

        int FreeUses() => rig.Get<CharacterService>().GetFreemiumUsagesLeft("PET_FEED");
    }

    [Fact]
    public void WaterThatIsBoughtAtMidnightCountsForTheNewDay()
    {
        using var rig = new Rig(new RigSettings { Now = new(2030, 3, 12, 23, 58, 0, TimeSpan.FromHours(5)) }).LogIn();
        int yesterday = rig.Get<TimeManager>().GetCurrentClientTime().Day;
        var currencies = rig.Get<CurrencyService>();
        int firstPrice = currencies.GetNextWaterRefillCost();
        // Stops at the first frame of the new day, so the purchase comes as close to the daily
        // reset as possible. A reset that ran afterwards and wiped it out would bring the first
        // price back.
        rig.PlayUntil(() => rig.Get<TimeManager>().GetCurrentClientTime().Day != yesterday, maxFrames: 60 * 120);

        currencies.BuyPremiumWater();
        rig.Settle();
        rig.Rest(TimeSpan.FromSeconds(2));

        Assert.True(currencies.GetNextWaterRefillCost() > firstPrice);
    }

    [Fact]
    public void AnAnswerThatWasAskedForYesterdayMakesNoWaterDearToday()
    {
        using var rig = new Rig(new RigSettings { Now = new(2030, 3, 12, 23, 58, 0, TimeSpan.FromHours(5)) }).LogIn();
        var currencies = rig.Get<CurrencyService>();
        int firstPrice = currencies.GetNextWaterRefillCost();
        // The line is held before the purchase, so the answer arrives only after the jump to 07:58
        // next morning. It speaks of yesterday's refill and must not raise today's price.
        rig.Line.IsHeld = true;
        currencies.BuyPremiumWater();

        rig.Jump(TimeSpan.FromHours(8));
        rig.Rest(TimeSpan.FromSeconds(2));
        rig.Line.IsHeld = false;
        rig.Settle();

        Assert.Equal(firstPrice, currencies.GetNextWaterRefillCost());
    }

    [Fact]
    public void WhoeverPlaysOnWithoutALineIsNotStoppedAtMidnight()
    {
        using var rig = new Rig(new RigSettings { Now = new(2030, 3, 12, 23, 58, 0, TimeSpan.FromHours(5)) }).LogIn();
        rig.Line.IsCut = true;
        // Gives the game something to send over the cut line before the day changes.
        rig.Broker.Pub(RequestMapping.friendList());

        rig.Jump(TimeSpan.FromHours(8));
        rig.Rest(TimeSpan.FromSeconds(2));

        Assert.False(rig.Shows(ScreenType.Connect));
    }

    [Fact]
    public void WhatAClockBroughtThatWasHoursAheadComesNoSecondTimeAtMidnight()
    {
        using var rig = new Rig(new RigSettings { Now = new(2030, 3, 12, 22, 0, 0, TimeSpan.FromHours(5)) }).Start();
        var currencies = rig.Get<CurrencyService>();
        // The clock runs ahead to 01:00 of the next day, where water is bought, and then goes back
        // to 22:00.
        rig.Jump(TimeSpan.FromHours(3));
        rig.Rest(TimeSpan.FromSeconds(2));
        currencies.BuyPremiumWater();
        rig.Settle().Jump(TimeSpan.FromHours(-3));
        rig.Rest(TimeSpan.FromSeconds(2));
        int price = rig.Settle().Get<CurrencyService>().GetNextWaterRefillCost();

        // Now the same midnight comes at its right time. The price must stay as it was, first in
        // the game and then after the server's account is loaded.
        rig.Jump(TimeSpan.FromHours(2));
        rig.Rest(TimeSpan.FromSeconds(2));

        Assert.Equal(price, currencies.GetNextWaterRefillCost());
        Assert.True(rig.Settle().Send(RequestMapping.characterLoad()));
        Assert.Equal(price, currencies.GetNextWaterRefillCost());
    }

    [Fact]
    public void TheDayThatAClockBeganEarlyBeginsAgainForAGameThatWasStartedSince()
    {
        using var rig = new Rig(new RigSettings { Now = new(2030, 3, 12, 22, 0, 0, TimeSpan.FromHours(5)) }).LogIn();
        rig.Jump(TimeSpan.FromHours(3));
        rig.Rest(TimeSpan.FromSeconds(2));
        rig.Get<CurrencyService>().BuyPremiumWater();
        // Unlike in the test above, the game is closed while the clock is set back, so the new
        // session has not seen the early day. Here the price after midnight only has to match what
        // the server reports.
        rig.Settle().Quit().Jump(TimeSpan.FromHours(-3));
        rig.LogIn().Jump(TimeSpan.FromHours(2));
        rig.Rest(TimeSpan.FromSeconds(2));
        int price = rig.Get<CurrencyService>().GetNextWaterRefillCost();

        Assert.True(rig.Settle().Send(RequestMapping.characterLoad()));

        Assert.Equal(price, rig.Get<CurrencyService>().GetNextWaterRefillCost());
    }

    [Fact]
    public void WaterThatWasClaimedByAClockHoursAheadCanBeClaimedAtTheRightTimeToo()
    {
        using var rig = new Rig(new RigSettings { Now = new(2030, 3, 12, 1, 10, 0, TimeSpan.FromHours(5)) }).LogIn();
        Assert.True(rig.Get<FreeDailyWaterService>().ClaimFreeWater());
        // Six hours back from 01:10 is 19:10 of the previous day, for which the water has not been
        // claimed yet.
        rig.Settle().Jump(TimeSpan.FromHours(-6));
        rig.Rest(TimeSpan.FromSeconds(2));

        Assert.True(rig.Settle().Get<FreeDailyWaterService>().ClaimFreeWater());

        rig.AssertAgreesWithServer();
    }

    [Fact]
    public void EachStartLeavesTheRemindersForAbsenceAndFreeWaterOnce()
    {
        using var rig = new Rig();
        rig.Start().Quit().Start();

        var ids = rig.Models.Get<NotificationModel>().NotificationsSent.ConvertAll(sent => sent.Id);
        // After two starts there must be exactly one of each, so the second start may not add its
        // own beside the first.
        Assert.All((string[])["Absent2Days", "Absent7Days", "FreeDailyWater_0"], id => Assert.Single(ids, id));
    }

    [Theory]
    [InlineData(-5)]
    [InlineData(2)]
    public void TheReminderOfFreeWaterComesWhenItsWindowOpens(int zone)
    {
        var morning = new DateTimeOffset(2030, 7, 12, 8, 0, 0, TimeSpan.FromHours(zone));
        using var rig = new Rig(new RigSettings { Now = morning }).Start();

        var sent = rig.Models.Get<NotificationModel>().NotificationsSent.Find(sent => sent.Id == "FreeDailyWater_0")!;

        // Eight in the morning plus 16 hours is local midnight. DateTimeOffset compares moments,
        // so the differing offsets do not matter.
        Assert.Equal(morning.AddHours(16), DateTimeOffset.FromUnixTimeSeconds(sent.Timestamp));
    }

    /// <summary>
    /// At exactly eight the next announcement is a full day away, not zero seconds.
    /// </summary>
    [Theory]
    [InlineData("07:59:30", 30)]
    [InlineData("08:00:00", 24 * 3600)]
    [InlineData("20:00:00", 12 * 3600)]
    public void NewQuestsAreAnnouncedAtTheNextEightInTheMorning(string time, int delay) =>
        Assert.Equal(delay, GameNotifications.NewQuests(TimeSpan.Parse(time)).Delay);
}
