using ORV.Models;
using ORV.Tests;

namespace Bench.Campaign;

/// <summary>Notes when she first owns something: pets, things to wear or use, skills and buildings.</summary>
internal sealed class Trophies(Rig rig)
{
    private readonly HashSet<string> _known = [];
    private readonly List<string> _news = [];
    private double _secondsOfLast;
    private (double Seconds, double Since) _longestWait;

    /// <summary>The longest time without anything new.</summary>
    public string LongestWait => $"{_longestWait.Seconds / 60:0} minutes from minute {_longestWait.Since / 60:0} on";

    /// <param name="seconds">Of play, since the logo.</param>
    public void Notes(double seconds)
    {
        List<string> won = [.. Owned().Where(_known.Add)];
        if (won.Count == 0)
            return;

        _news.Add($"at {seconds / 60:0} min {string.Join(", ", won)}");
        if (seconds - _secondsOfLast > _longestWait.Seconds)
            _longestWait = (seconds - _secondsOfLast, _secondsOfLast);
        _secondsOfLast = seconds;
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
                .Select(item => item.ItemDefinition.Type["item_".Length..]))
            .Concat(me.SkillIds)
            .Concat(rig.Models.Get<CampModel>().BuildingLevels.Where(built => built.Value > 0).Select(built => built.Key.Type));
    }
}
