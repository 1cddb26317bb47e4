/*
 * Gives each test a Rig of its own, as xUnit creates the class anew for every test and disposes it
 * afterwards. The helpers ask that rig again at each call and keep nothing, so they still hold
 * after a test quits and restarts the game.
 */
using ORV.Rules;

namespace ORV.Tests;

/// <summary>The veteran's game, with the means to look at her camp and to stock it.</summary>
public abstract class CampTest : IDisposable
{
    protected Rig Rig { get; } = new();

    protected CampService Camp => Rig.Get<CampService>();

    protected CharacterModel Character => Model<CharacterModel>();

    protected BalancingModel Balancing => Model<BalancingModel>();

    public void Dispose()
    {
        Rig.Dispose();
        GC.SuppressFinalize(this);
    }

    protected T Model<T>() => Rig.Get<ModelCache>().Get<T>();

    /// <summary>
    /// Only first-camp buildings can be named this way: "cage" becomes building_t1_cage.
    /// </summary>
    protected BalancingModel.BuildingDefinition Building(string kind) => Balancing.GetBuilding($"building_t1_{kind}");

    protected int Level(string kind) => Camp.GetBuildingLevel(Building(kind));

    /// <summary>In backpack and storage together.</summary>
    protected int Stock(string kind) => Rig.Get<InventoryService>().GetInventoryItemAmount($"item_{kind}");

    protected void Give(string kind, int count) => Rig.Cheat("item_add", ("itemDefinition", $"item_{kind}"), ("amount", count));

    protected void GoTo(string kind) => Rig.Player.WalksTo($"building_t1_{kind}");

    protected bool IsOpen(ScreenType screen) => Rig.Get<UiService>().IsVisible(screen);
}
