using ORV.Models.Embedded;

namespace ORV.Tests.Characters;

/// <summary>The veteran on the rig, with short ways to her models.</summary>
public abstract class CharacterTest(RigSettings? settings = null) : IDisposable
{
    protected Rig Rig { get; } = new(settings);
    protected CharacterModel Me => Rig.Models.Get<CharacterModel>();
    protected InventoryModel Backpack => Rig.Models.Get<InventoryModel>();
    protected BalancingModel Balancing => Rig.Models.Get<BalancingModel>();
    protected CharacterService Characters => Rig.Get<CharacterService>();
    protected BuffService Buffs => Rig.Get<BuffService>();
    protected PetService Pets => Rig.Get<PetService>();

    public void Dispose() => Rig.Dispose();

    protected static void AssertSame(Modifier expected, Modifier actual, string when = "") => Assert.True(
        !Enum.GetValues<ModifierType>().Any(type => expected.IsDifferent(type, actual)),
        $"{when}: " + string.Join(", ", expected.Diff(actual).GetUsedModifierTypes()
            .Select(type => $"{type} is {actual.Get(type)}, not {expected.Get(type)}")));

    protected InventoryItemModel InBackpack(string type) => Backpack.Items.First(item => item.ItemDefinition.Type == type);

    /// <summary>Has the server send the character, which brings new objects for equipment and buffs.</summary>
    protected void Reload() => Assert.True(Rig.Settle().Send(RequestMapping.characterLoad()));

    /// <summary>From the island map.</summary>
    protected void OpenProfile() => Rig.Start().Taps(Element.Widget("IslandMapHud", "profile_btn"));
}
