using ORV.Rules;

namespace ORV.Tests.Items;

/// <summary>The veteran, logged in, with the verbs that the tests of items share.</summary>
public abstract class ItemTest(RigSettings? settings = null) : IDisposable
{
    protected const string Tile = "InventoryItemWithRarityBorder(Clone)";

    protected Rig Rig { get; } = new Rig(settings).LogIn();

    protected UiService Ui => Rig.Get<UiService>();

    protected InventoryService Inventory => Rig.Get<InventoryService>();

    protected InventoryModel Backpack => Rig.Models.Get<InventoryModel>();

    protected CharacterModel Me => Rig.Models.Get<CharacterModel>();

    protected int Shells => Rig.Get<CurrencyService>().GetCurrencyValue("shells");

    protected ItemDetailPopup Details => Rig.ViewOf<ItemDetailPopup>(ScreenType.ItemDetailPopup);

    public void Dispose()
    {
        Rig.Dispose();
        GC.SuppressFinalize(this);
    }

    protected BalancingModel.ItemDefinition Kind(string kind) => Rig.Models.Get<BalancingModel>().GetItem($"item_{kind}");

    /// <summary>A stack that the server knows nothing of.</summary>
    protected InventoryItemModel Stack(string kind, int count = 1, int id = 0) =>
        new() { Id = id, ItemDefinition = Kind(kind), Count = count, Durability = Kind(kind).MaxDurability };

    protected InventoryItemModel Carried(string kind) => Backpack.Items.First(item => item.ItemDefinition == Kind(kind));

    protected int Amount(string kind) => Inventory.GetAmount(Kind(kind), Backpack);

    /// <summary>Has the server grant it, and fetches the backpack anew.</summary>
    protected void Gets(string kind, int count = 1)
    {
        Rig.Cheat("item_add", ("itemDefinition", $"item_{kind}"), ("amount", count));
        Rig.Send(RequestMapping.inventoryList());
    }

    /// <summary>No click has called it, so it hears none at first.</summary>
    protected void Show(ScreenType screen, object? data = null)
    {
        Ui.Show(screen, data);
        Rig.Sees(Element.Widget($"{screen}"));
        Rig.Step(30);
    }

    protected void LookAt(InventoryItemModel item) =>
        Show(ScreenType.ItemDetailPopup, new ItemDetailPopupInfo(item, showButtons: true));

    protected void Taps(params string[] names) => Rig.Taps(Element.Widget(names));

    protected string Reads(params string[] names) => Rig.Sees(Element.Widget(names)).Text;

    protected void WaitForClosing(ScreenType screen) => Rig.SeesNo(Element.Widget($"{screen}"));

    /// <summary>Taps a button that is disabled, and reads why.</summary>
    protected string AsksWhy(params string[] button)
    {
        Taps([.. button, "locked"]);
        return Reads("Tooltip");
    }
}
