/*
 * Plays one stage to its end, battles included, and compares water and backpack with what a second
 * sitting finds. Both sittings share one Playthrough and thus one data folder, so the values noted
 * in the first must have survived quitting and restarting.
 */
using static ORV.Tests.Element;
using static ORV.Tests.OnTheMap;

namespace ORV.Tests.Play;

public sealed class StageTests : IDisposable
{
    private const int PalmShore = 3;

    private readonly Playthrough _veteran = new();

    public void Dispose() => _veteran.Dispose();

    [Fact]
    public void AStageIsExploredAndWhatItBroughtIsThereAtTheNextStart()
    {
        int water = 0;
        string belongings = "";
        _veteran.Play(player =>
        {
            player.PicksStage(PalmShore);
            player.Taps(StartStage);
            player.Sees(InAStage.MapButton);

            player.ExploresStage(player.DealsWithTheWay(Fight));
            player.FinishesStage(player.DealsWithTheWay(Fight));

            water = player.Sees(Water).Amount;
            belongings = LookIntoBackpack(player);
            // Without a number in it, the comparison after the restart could succeed on two empty
            // backpacks.
            Assert.Matches(@"\d", belongings);

            // Passed to both walks below. It starts on the stage and must end there, hence the
            // last look for the map button.
            void Fight()
            {
                player.KeepsTapping(InABattle.Start, until: InABattle.Pause);
                player.KeepsTapping(
                    Widget("BattleHud", "CombatActionSlot_Clone_").Saying("Aimed Shot"), until: InABattle.BackToStage);
                player.Taps(InABattle.BackToStage);
                player.Sees(InAStage.MapButton);
            }
        });
        _veteran.Play(player =>
        {
            // A drop may have fallen meanwhile.
            Assert.InRange(player.Sees(Water).Amount, water, water + 1);
            Assert.Equal(belongings, LookIntoBackpack(player));
        });
    }

    private static string LookIntoBackpack(Player player)
    {
        player.Taps(Widget("IslandMapHud", "inventory_btn"));
        // Sorting the words makes the order of the items irrelevant: "Wood 3 Stone 5" and "Stone 5
        // Wood 3" give the same string.
        return string.Join(' ', player.Sees(Widget("Inventory", "item_list", "well")).Text.Split().Order());
    }
}
