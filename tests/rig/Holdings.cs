/*
 * Writes out the models of one game as lines of text, so that two sets of models can be compared
 * line by line and a difference reads as a sentence. Of collects the single values first and then
 * a line for each entry of the lists, with Items doing so for the three places that hold items.
 */
namespace ORV.Tests;

/// <summary>
/// All that the server books for a player, as lines that can be compared. Health and hunger are the client's alone.
/// </summary>
public static class Holdings
{
    /// <summary>
    /// Nothing is sorted, so lines follow the order in which the models hold their entries.
    /// Currencies at zero and free uses that are spent are left out, so an entry of 0 counts the
    /// same as none. Without a pet, its line simply ends after "with pet".
    /// </summary>
    public static List<string> Of(ModelCache models)
    {
        var me = models.Get<CharacterModel>();
        var (lore, journey, backpack) = (me.Knowledge, models.Get<JourneyModel>(), models.Get<InventoryModel>());
        return
        [
            $"{me.CharacterName}, level {me.Level} with {me.CurrentExperience} experience and {me.RankingPoints} ranking points",
            $"{me.Water} water", $"{me.Premium} gems", $"{me.MysteryKeys} keys", $"story progress {me.StoryProgress}",
            $"lore {lore.Animal} {lore.Plant} {lore.Ancient} {lore.Technology} {lore.Elemental}",
            $"{backpack.SlotsBought} slots bought", $"with pet {me.EquippedPet?.Type}",
            .. me.SkillIds.Select(skill => $"skill {skill}"),
            .. me.Currencies.Where(coin => coin.Amount != 0).Select(coin => $"{coin.Amount} {coin.Definition.Type}"),
            .. Items("worn", me.Equipment),
            .. Items("backpack", backpack.Items),
            .. Items("store", models.Get<CampInventoryModel>().Items),
            .. models.Get<CampModel>().BuildingLevels.Select(building => $"{building.Key.Type} at level {building.Value}"),
            .. models.Get<JobsModel>().Jobs.Select(job =>
                $"{job.Definition} by {string.Join(" and ", job.AssignedFriendIds)}"),
            .. models.Get<CraftingModel>().Recipes.Values.Select(it => $"{it.CollectedParts} parts of {it.Definition.Type}"),
            .. me.Freemiums.Where(free => free.Usages > 0).Select(free => $"{free.Usages} free uses of {free.Definition?.Type}"),
            .. models.Get<PetStableModel>().Pets.Select(pet =>
                $"{pet.Type}, rank {pet.Rank}, level {pet.Level} with {pet.Experience} experience, alive: {pet.Alive}"),
            .. journey.VisitedStages.Select(stage => $"stage {stage.StageDefinition} with {stage.Stars} stars"),
        ];
    }

    /// <summary>
    /// The id is part of the line, so equal items under different ids count as different, as do one
    /// stack of 10 and two of 5.
    /// </summary>
    private static IEnumerable<string> Items(string place, List<InventoryItemModel> items) => items.Select(item =>
        $"{place}: #{item.Id} {item.Count} x {item.ItemDefinition.Type}, durability {item.Durability}");
}
