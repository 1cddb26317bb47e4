/*
 * Collects what recipes, buildings, pets, quests and the kinds of knowledge make a player look
 * for, and reports each thing for which ItemSources lists no search entry.
 */
namespace ORV.Server;

/// <summary>Where the game offers to look for something, the search knows a place.</summary>
internal sealed class SearchCheck : IDesignCheck
{
    public IEnumerable<string> FindProblems(DesignFiles files)
    {
        var profile = files.Profile;
        var known = ItemSources.List(files).search_entries.Select(entry => entry.definition);
        // A recipe of several parts is sought under its own type, besides its ingredients. A
        // quest's condition counts only when it names an item; the lookup in the items drops the
        // others.
        IEnumerable<string?> sought =
        [
            .. profile.recipes.SelectMany(recipe => recipe.ingredients).Select(ingredient => ingredient.item),
            .. profile.buildings.SelectMany(building => building.levels).SelectMany(level => level.ingredients)
                .Select(ingredient => ingredient.item),
            .. profile.recipes.Where(recipe => recipe.parts > 1).Select(recipe => recipe.type),
            .. profile.pets.Select(pet => pet.shard_currency),
            .. profile.questlines.SelectMany(line => line.quests).Select(quest => quest.condition?.type)
                .Where(type => profile.items.Exists(item => item.type == type)),
            .. Enum.GetNames<KnowledgeType>(),
        ];
        // Except also removes duplicates, so an ingredient of ten recipes is reported once.
        return sought.Except(known).Select(thing => $"The search knows no place for {thing}.");
    }
}
