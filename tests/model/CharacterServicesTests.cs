/*
 * Checks how the services change a character while no new record arrives: water refills, payments,
 * levels, buffs, hunger and a pet's return. The constructor sends the usual character, with 3
 * water, 15 premium, 150 health and 25 attack, and most expected numbers start from these. Tests
 * then call a service, or let time pass with Play for game frames and Skip for the server's clock.
 */
using ORV.Notification;
using static ORV.Tests.Model.SmallDataSet;

namespace ORV.Tests.Model;

/// <summary>What becomes of the character between two answers of the server.</summary>
public sealed class CharacterServicesTests : BuilderTests
{
    public CharacterServicesTests() => Send(Character());

    private BuffService Buffs => Resolve<BuffService>();

    [Fact]
    public void WaterCatchesUpAtOnceAndTheReminderFollowsIt()
    {
        var currencies = Resolve<CurrencyService>();
        var reminders = Get<NotificationModel>().NotificationsSent;
        // One water takes 600 seconds, so 1300 seconds give 2 and leave 100 towards the next.
        long lastUpdate = Now - 1300;

        Send(With(Character(), record => record.water = new() { value = 1, last_update = At(lastUpdate) }));
        Assert.Equal(3, Player.Water);

        Assert.True(currencies.PayWithWater(3));
        var reminder = Assert.Single(reminders, sent => sent.Id == GameNotifications.WaterRefilledId);
        // Full means 5 water. Two refills are done and five are missing after paying, so the
        // reminder is due seven intervals after the last update, not five after now. One second is
        // allowed for rounding.
        Assert.InRange(reminder.Timestamp - (lastUpdate + 7 * 600), 0, 1);

        Skip(seconds: 10_000);
        Assert.Equal(5, Player.Water);
        Assert.DoesNotContain(reminders, sent => sent.Id == GameNotifications.WaterRefilledId);
    }

    [Fact]
    public void AShortfallPaysNothingAndOpensItsPopup()
    {
        var currencies = Resolve<CurrencyService>();

        Assert.False(currencies.PayWithWater(4));
        Assert.False(currencies.PayWithPremium(16));
        // Missing shells are refused like the rest but open no popup, so only two screens are
        // expected. Paying exactly what is there, 15 premium, succeeds.
        Assert.False(currencies.PayWithCurrency("shells", 1));
        Assert.True(currencies.PayWithPremium(15));
        Assert.Equal((3, 0), (Player.Water, Player.Premium));
        Assert.Equal([ScreenType.WaterPopup, ScreenType.NotEnoughPremiumPopup], Shown);
    }

    [Fact]
    public void EachLevelGainedBringsItsRewards()
    {
        Send(With(Character(), record => (record.level, record.experience, record.hit_points_current) = (1, 0, 1)));
        var characters = Resolve<CharacterService>();

        Assert.Equal(1000, characters.GainExp(1000));
        // At level 3 no more experience is gained, yet the 5 still count for the ranking: 1000 +
        // 5.
        Assert.Equal(0, characters.GainExp(5));

        Assert.Equal((3, 300, 300, 1005), (Player.Level, Player.CurrentExperience, Player.Health, Player.RankingPoints));
        // Two levels bring 2 water each, which may go beyond the 5 where refilling stops.
        Assert.Equal((3 + 2 * 2, 7), (Player.Water, Get<InventoryModel>().Size));
    }

    [Fact]
    public void ATimedBuffOutlivesANewRecordAndLeavesTheAttributesAsItFoundThem()
    {
        // Keeps hunger from touching the character during the seven seconds played.
        Buffs.DeactivateHunger();
        Send(new Proto.Loot { items = { Item("war_paint", count: 2) } });
        Send(Character());
        Assert.Equal(25 + 7, Player.AttributeCurrent.Attack);

        // The paint first adds 7 attack, then costs 2 for a while. After 7 seconds in all nothing
        // of it may remain.
        Play(seconds: 1.5f);
        Assert.Equal(25 - 2, Player.AttributeCurrent.Attack);

        Play(seconds: 5.5f);
        Assert.Equal(25, Player.AttributeCurrent.Attack);
        Assert.Empty(Buffs.GetBuffs(Player));
    }

    [Fact]
    public void AFoodBuffIsListedOnceHoldsHungerAndLastsItsStages()
    {
        var fed = With(Character(), record => record.buffs.Add(new() { definition = "fed", duration = 1 }));
        Send(fed);
        Send(fed);
        Play(seconds: 2);
        Assert.Single(Buffs.GetBuffs(Player));
        Assert.Equal((0, 25), (Player.Hunger.Current, Player.AttributeCurrent.Attack));

        // The buff lasts one stage, so this single round ends it: the meal heals 50, from 150 to
        // 200, and attack is then 24.
        Buffs.DecreaseStageBuffCounters();
        Buffs.ProcessBuffsAfterStage();
        Assert.Equal((200, 24, false), (Player.Health, Player.AttributeCurrent.Attack, Player.Hunger.HasFoodBuff));
        Assert.Equal(50, Buffs.HealedByMeal);
    }

    [Fact]
    public void HungerFillsThenDrainsHealthUntilTheCharacterEats()
    {
        Play(seconds: 9.5f);
        Assert.Equal((false, 150), (Player.Hunger.IsSuffering, Player.Health));

        Play(seconds: 1.5f);
        Assert.True(Player.Hunger.IsSuffering);
        int health = Player.Health;
        // A range, because the exact loss depends on how many frames were played while suffering.
        Assert.InRange(health, 1, 149);

        Buffs.ResetHunger();
        Play(seconds: 2);
        Assert.Equal((false, health), (Player.Hunger.IsSuffering, Player.Health));
    }

    [Fact]
    public void ADeadPetComesBackByItselfAndItsBonusWithIt()
    {
        var dead = Dog(deadUntil: Now + 60);
        Send(new Proto.PetStable { pets = { dead } });
        Send(With(Character(), record => record.pet = dead));
        Assert.False(Player.EquippedPet!.Alive);

        // No payload follows, so the return after 60 seconds and the 3 attack points must come
        // from the game itself.
        Skip(seconds: 100);

        Assert.Equal((true, 25 + 3), (Player.EquippedPet.Alive, Player.AttributeCurrent.Attack));
    }
}
