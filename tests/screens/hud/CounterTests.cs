/*
 * Changes the character's currencies and experience and checks that the HUD counts towards the new
 * amounts at the right time. The true amounts sit in Character, while GetShownValue and the
 * LevelUpModel in Shown tell how far the display has come, and the tests compare the two at chosen
 * moments. Drop sends out an icon that holds a count back until its flight has ended. Reach sets a
 * level together with the experience that belongs to it.
 */
using ORV.Rules;
using LootType = ORV.Views.LootItem.LootTypeEnum;

namespace ORV.Tests.Screens;

/// <summary>The counters of the currencies and the experience bar.</summary>
public sealed class CounterTests : HudTest
{
    private LevelUpModel Shown => Game.Models.Get<LevelUpModel>();

    /// <summary>
    /// The cases put the step from half a second to a full one between 49 and 50, and a loss counts
    /// by its size.
    /// </summary>
    [Theory]
    [InlineData(49, 0.5f)]
    [InlineData(50, 1f)]
    [InlineData(-200, 1f)]
    public void ACounterWaitsAMomentAndCountsEvenly(int change, float seconds)
    {
        int start = Character.Premium;
        Change(character => character.Premium += change);
        Pass(0.08f);
        Assert.Equal(start, Hud.CurrencyHud.GetShownValue());

        Pass(seconds / 2);
        // Dividing by the change makes the share positive for losses too: at half time -200 should
        // stand near -100, a share of 0.5.
        Assert.InRange((Hud.CurrencyHud.GetShownValue() - start) / (float)change, 0.4f, 0.6f);

        // Together the waits come to the counting time plus 0.15 seconds, which leaves room for
        // the short pause at the start.
        Pass(seconds / 2 + 0.07f);
        Assert.Equal($"{start + change}", Hud.CurrencyHud.CurrencyValue.Value);
    }

    [Fact]
    public void AChangeThatIsUndoneAtOnceLeavesTheTrueAmount()
    {
        Change(character => character.Premium -= 20);
        Change(character => character.Premium += 20);
        Pass(2);

        Assert.Equal(Character.Premium, Hud.CurrencyHud.GetShownValue());
    }

    [Theory]
    [InlineData("arrives")]
    [InlineData("is taken over")]
    [InlineData("is released")]
    public void TheNumberWaitsForTheFirstIconHoweverItEnds(string end)
    {
        int start = Character.Premium;
        var icon = Drop(LootType.Premium);
        Change(character => character.Premium += 8);
        // A change of 8 would count up within this time if no icon were on its way.
        Pass(1.5f);
        Assert.Equal(start, Hud.CurrencyHud.GetShownValue());

        // An icon that arrives needs no branch, it just flies on. In the other two cases its
        // flight to the counter is cut short, and the number must go on all the same.
        if (end == "is taken over")
            icon.AnimateToPosition(Vector3.One, LootItem.GoalPriority.Important);
        else if (end == "is released")
            Game.Get<LootFeedbackService>().ReleasePool();
        Pass(1);

        Assert.Equal(start + 8, Hud.CurrencyHud.GetShownValue());
    }

    [Fact]
    public void TwoCountersOfOneCurrencyBothArrive()
    {
        Game.Click(Hud.WaterHud.Transform.Find("plus")!);
        Game.StepUntil(() => Ui.IsVisible(ScreenType.WaterPopup));

        Drop(LootType.Premium);
        Change(character => character.Premium += 8);
        Pass(3);

        // The popup brings its own counter for gems. There is one icon for both, and neither may
        // be left waiting.
        var counters = Game.World.Scenes.FindComponents<CurrencyHudView>().Where(counter => counter.Name == "gems");
        Assert.Equal([Character.Premium, Character.Premium], counters.Select(counter => counter.GetShownValue()));
    }

    [Fact]
    public void TheWaterCounterFollowsTheLimitAndItsTimerGoesWhenItIsFull()
    {
        Change(character => character.Water = 3);
        Assert.Matches(@"^Next: \d\d:\d\d Min$", Hud.WaterTimerView.WaterTimerTime.Value);
        Assert.True(IsShown(Hud.WaterTimerView));

        var currencies = Game.Models.Get<CurrencyModel>();
        // The limit is raised and published before it is read, so the water set below fills the
        // higher limit.
        currencies.BuildingWaterLimitIncrease += 10;
        Game.Broker.Pub(currencies);
        int limit = Game.Get<CurrencyService>().GetWaterLimit();
        Change(character => character.Water = limit);
        Pass(1.2f);

        Assert.Equal($"{limit} / {limit}", Hud.WaterHud.CurrencyValue.Value);
        Assert.False(IsShown(Hud.WaterTimerView));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void TheLevelUpComesOnceWhenTheCountReachesTheThreshold(int levels)
    {
        int oldLevel = Character.Level;
        Reach(oldLevel + levels, beyond: 40);
        Pass(0.3f);
        Assert.Equal(oldLevel, Shown.CurrentLevelShown);
        AssertAskedFor(ScreenType.LevelUp, times: 0);

        Pass(5);
        Assert.Equal((Character.Level, Character.CurrentExperience), (Shown.CurrentLevelShown, Shown.CurrentShownExp));
        // The text counts from the start of the level, so the 40 that Reach adds beyond the
        // threshold come first.
        Assert.StartsWith("40/", Hud.ExpBar.ExpText!.Value);
        AssertAskedFor(ScreenType.LevelUp);
    }

    /// <summary>Both count the same experience, and only one of them counts the last of it.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void TheBarsOfHudAndProfileEndAtTheSameNumber(int levels)
    {
        Reach(Character.Level + levels, beyond: 1000);
        // The HUD gets a second to count before the profile opens, so the second bar joins late.
        Pass(1);
        var profile = Game.Open<CharacterProfileView>(ScreenType.Profile);
        Pass(5);

        Assert.All([Hud.ExpBar, profile.ExpBar], bar => Assert.StartsWith("1000/", bar.ExpText!.Value));
    }

    [Fact]
    public void ANewLevelWaitsUntilNobodySpeaks()
    {
        Game.Open<CharacterDialogView>(
            ScreenType.CharacterDialog, new CharacterDialogView.CharacterDialogData(null, ["Minimap.Exit"], Texture.White));
        Reach(Character.Level + 1, beyond: 40);
        Pass(5);
        AssertAskedFor(ScreenType.LevelUp, times: 0);

        Ui.Hide(ScreenType.CharacterDialog);
        Pass(5);
        AssertAskedFor(ScreenType.LevelUp);
    }

    [Fact]
    public void TheLastLevelIsCelebratedTooAndLeavesAFullBar()
    {
        Reach(Balancing.MaxLevel, beyond: 0);
        Pass(5);

        Assert.Equal(("Maximum", 1), (Hud.ExpBar.ExpText!.Value, Hud.ExpBar.ExpSlider!.Value));
        AssertAskedFor(ScreenType.LevelUp);
    }

    [Fact]
    public void OnlyFlyingExperienceOpensTheBarWhichClosesByItself()
    {
        var numbers = Hud.ExpBar.GetComponentInChildren<CanvasGroup>()!;
        Change(character => character.CurrentExperience += 20);
        Pass(1);
        Assert.Equal(0, numbers.Alpha);

        Drop(LootType.Exp);
        Change(character => character.CurrentExperience += 20);
        // The bar is still open 3.8 seconds after the change and closed at 4.6.
        Pass(3.8f);
        Assert.Equal((1, Character.CurrentExperience), (numbers.Alpha, Shown.CurrentShownExp));

        Pass(0.8f);
        Assert.Equal(0, numbers.Alpha);
    }

    private void Reach(int level, int beyond) => Change(character =>
        (character.Level, character.CurrentExperience) = (level, Balancing.GetLevel(level).RequiredExperience + beyond));
}
