namespace ORV.Server;

/// <summary>
/// Whatever a recipe, a building or a point of interest asks for can be found or crafted from such finds, each perk that the
/// profile shows can be had from a pet, and there is somebody for each bed that the shelters offer.
/// </summary>
internal sealed class SupplyCheck : IDesignCheck
{
    public IEnumerable<string> FindProblems(DesignFiles files)
    {
        var profile = files.Profile;
        var supplied = files.Stages.SelectMany(files.GetDrops).ToHashSet<string?>();

        // Grows until no recipe adds anything, so recipes that need each other's results never count.
        int before;
        do
        {
            before = supplied.Count;
            var craftable = profile.recipes
                .FindAll(recipe => recipe.ingredients.TrueForAll(part => supplied.Contains(part.item)));
            supplied.UnionWith(craftable.SelectMany(recipe => recipe.result).Select(result => result.item));
        }
        while (supplied.Count > before);

        var needed = profile.recipes.SelectMany(recipe => recipe.ingredients)
            .Concat(profile.buildings.SelectMany(building => building.levels).SelectMany(level => level.ingredients))
            .Select(ingredient => ingredient.item)
            .Concat(profile.pois.Select(poi => poi.required_item).Where(item => item.Length > 0));
        return
        [
            .. needed.Except(supplied).Select(item => $"{item} is needed, but can be neither found nor crafted."),
            .. from stage in files.Stages
               from item in stage.possible_loot.Except(files.GetDrops(stage))
               select $"Stage {stage.id} promises {item}, which nothing in it yields.",
            .. profile.perks.Select(perk => perk.type)
                .Except(profile.pets.SelectMany(pet => pet.chances).Select(chance => chance.perk_type))
                .Select(perk => $"No pet has the perk {perk}."),
            .. Enumerable.Range(1, CountBeds(profile)).Skip(files.Castaways.Count)
                .Select(bed => $"There is no castaway for bed {bed}."),
        ];
    }

    private static int CountBeds(BalancingProfile profile) => profile.base_friend_limit + profile.buildings
        .FindAll(building => building.category == BuildingDefinition.Category.SHELTER)
        .Sum(shelter => shelter.levels.Max(level => level.function));
}
