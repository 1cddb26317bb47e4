using ORV.Models;
using ORV.Tests;

namespace Bench.Campaign;

/// <summary>Notes when she first owns what changes how she plays: pets, things to wear, skills and buildings.</summary>
internal sealed class Trophies(Rig rig)
{
    private readonly HashSet<string> _known = [];
    private readonly List<string> _news = [];

    /// <param name="seconds">Of play, since the logo.</param>
    public void Notes(double seconds)
    {
        List<string> won = [.. Owned().Where(_known.Add)];
        if (won.Count > 0)
            _news.Add($"at {seconds / 60:0} min {string.Join(", ", won)}");
    }

    /// <summary>All since it was last asked.</summary>
    public string Tells()
    {
        string news = string.Join("; ", _news);
        _news.Clear();
        return news;
    }

    private IEnumerable<string> Owned()
    {
        var me = rig.Models.Get<CharacterModel>();
        return rig.Models.Get<PetStableModel>().Pets.Select(pet => pet.Type)
            .Concat(me.Equipment.Concat(rig.Models.Get<InventoryModel>().Items)
                .Where(item => item.ItemDefinition.IsEquippable).Select(item => item.ItemDefinition.Type["item_".Length..]))
            .Concat(me.SkillIds)
            .Concat(rig.Models.Get<CampModel>().BuildingLevels.Where(built => built.Value > 0).Select(built => built.Key.Type));
    }
}
