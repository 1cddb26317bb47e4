using static ORV.Models.BalancingModel.ItemDefinition;

namespace ORV.ResourceLinking;

/// <summary>The faces that a castaway can have. A portrait and a figure that go by the same face show the same person.</summary>
public class PortraitsResourceLink : Asset
{
    public string Type = "";
    public Sprite? DarerirPortrait;

    /// <summary>Bareheaded: a woman and a man in turns, each pair with the next variant of head and hair.</summary>
    public List<Sprite> Portraits = [];

    /// <summary>What the figures of these faces are coloured with, in the same order.</summary>
    public List<Complexion> Complexions = [];

    public List<Headwear> Headwears = [];

    public Sprite GetPortrait(int face, IEnumerable<InventoryItemModel> equipment)
    {
        string? worn = equipment.FirstOrDefault(item => item.ItemDefinition.Category == ItemCategory.Head)?.ItemDefinition.Type;
        return (Headwears.Find(headwear => headwear.Item == worn)?.Portraits ?? Portraits)[face];
    }

    /// <summary>Places on the figure's gradients.</summary>
    [Inline]
    public sealed class Complexion
    {
        public float Skin;
        public float Eyes;
        public float Hair;
    }

    /// <summary>All faces under one piece of equipment.</summary>
    [Inline]
    public sealed class Headwear
    {
        public string Item = "";
        public List<Sprite> Portraits = [];
    }
}
