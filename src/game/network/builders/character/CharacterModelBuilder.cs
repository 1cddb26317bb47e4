/*
 * Writes a player's record into the cached CharacterModel, and handles a change to one worn item.
 * CreateOrUpdateCharacterModel resolves the record into a CharacterRecord, copies it in three
 * steps, and then attaches the pet and starts the buffs. UpdateLevelUpModel and UpdateAccounts
 * read the character's new values, so they have to follow the copying. The shown level, the
 * tutorials and the account list are also saved on the device.
 */
using ORV.Rules;

namespace ORV.Builder;

/// <summary>Keeps the player's character as the server has it, and the saved files that tell of the character.</summary>
public sealed class CharacterModelBuilder : BaseModelBuilder<CharacterModel>
{
    [Inject] private readonly AttributeService _attributeService = null!;
    [Inject] private readonly BuffService _buffService = null!;
    [Inject] private readonly CharacterService _characterService = null!;
    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly StageService _stageService = null!;

    protected override void RegisterConverters()
    {
        RegisterConverter<Proto.Tavrin>(CreateOrUpdateCharacterModel);
        RegisterConverter<Proto.ItemChange>(OnItemChange);
    }

    private CharacterModel CreateOrUpdateCharacterModel(Proto.Tavrin wire)
    {
        // A lookup that throws does so here, while the cached character is still as it was.
        var record = new CharacterRecord(wire, Balancing);
        var character = GetOrInit<CharacterModel>();
        UpdateBody(character, wire, record);
        UpdateBelongings(character, wire, record);
        UpdateProgress(character, wire, record);
        // The character takes the pet that UpdatePetModel returns, not the record's own object. A
        // record without a pet leaves the character without one.
        character.EquippedPet = record.Pet is null ? null : _petService.UpdatePetModel(record.Pet);
        // Called with null as well when there is no pet. It follows UpdateBody, which has just
        // replaced the base attributes and the modifier.
        _attributeService.AdoptPetModifier(character.EquippedPet);

        // From here on others get to see the character, so it has to be complete.
        _buffService.InitBuffInfo(character);
        // The base class publishes just the returned character, so the stable needs a message of
        // its own after UpdatePetModel.
        if (record.Pet is not null)
            MessageBroker.Pub(GetOrInit<PetStableModel>());

        UpdateLevelUpModel(character, record);
        UpdateTriggerTutorials(wire);
        UpdateAccounts(character, wire);
        return character;
    }

    private void UpdateBody(CharacterModel character, Proto.Tavrin wire, CharacterRecord record)
    {
        character.CharacterName = wire.name ?? "";
        character.Level = wire.level;

        // The server never hears of wounds, and would heal whoever buys water in a stage.
        if (!_stageService.IsExploring)
            character.Health = wire.hit_points_current;
        character.AttributeBase = record.Level.AttributeBase;
        AttributeRules.SetModifier(character, WireValues.CreateModifier(wire.modifier));
        character.Perks = record.Perks;
        // Cleared first, so that buffs missing from the record go away. The table is keyed by
        // type, so of two buffs of one type the later one counts.
        character.StageBuffs.Clear();
        foreach (var buff in record.Buffs)
            character.StageBuffs[buff.BuffDef.Type] = buff;
    }

    private static void UpdateBelongings(CharacterModel character, Proto.Tavrin wire, CharacterRecord record)
    {
        // A missing amount counts as 0, but a missing update time keeps the one already known.
        character.Water = wire.water?.value ?? 0;
        character.WaterLastUpdate = wire.water?.last_update?.timestamp ?? character.WaterLastUpdate;
        character.PremiumWaterRefills = wire.water_bought;
        character.Premium = wire.premium;
        character.MysteryKeys = wire.mystery_keys;
        character.Knowledge = WireValues.CreateKnowledge(wire.knowledge);
        character.Equipment = record.Equipment;
        character.Currencies = record.Currencies;
        character.Freemiums = record.Freemiums;
    }

    private static void UpdateProgress(CharacterModel character, Proto.Tavrin wire, CharacterRecord record)
    {
        character.CurrentExperience = wire.experience;
        character.RankingPoints = wire.ranking_points;
        character.StoryProgress = wire.story_progress;
        character.SkillIds = [.. wire.skill];
        character.UnlockedFeatures = record.UnlockedFeatures;
        character.DailyLoginProgress = wire.daily_login_progress;
        // As with the free water below, a claim time that is missing from the record does not
        // erase the known one.
        character.LastDailyRewardClaim = wire.daily_login_claimed?.timestamp ?? character.LastDailyRewardClaim;
        character.LastFreeDailyWaterClaim = wire.free_daily_water_claimed?.timestamp ?? character.LastFreeDailyWaterClaim;
        character.Timezone = wire.timezone;
    }

    /// <summary>
    /// A shown level below the true one stays, so that the level-ups in between can still be shown. So does the shown story.
    /// </summary>
    private void UpdateLevelUpModel(CharacterModel character, CharacterRecord record)
    {
        var shown = GetOrInit<LevelUpModel>();
        int playerId = GetOrInit<PlayerCredentialsModel>().PlayerId;
        // Another player is logged in now, so what the former one was shown no longer counts. Id 0
        // means that no player has been noted yet, and then the shown values stay.
        if (shown.PlayerId != 0 && shown.PlayerId != playerId)
            (shown.CurrentLevelShown, shown.HasLevelUpScreenToShow, shown.StoryShown) = (0, false, 0);
        shown.PlayerId = playerId;
        // The shown story is capped by the true one: shown 5 with progress 3 gives 3, shown 2 with
        // progress 3 gives 2. With 0, nothing is noted as shown and the progress itself is taken.
        character.StoryProgessBeforeStage =
            shown.StoryShown > 0 ? Math.Min(shown.StoryShown, character.StoryProgress) : character.StoryProgress;
        // Shown 4 at level 6 returns here. Shown 0, or 9 at level 6, goes on and is set to 6. A
        // change of player has just set 0, so it gets past this line and the new id is saved.
        if (shown.CurrentLevelShown != 0 && shown.CurrentLevelShown <= character.Level)
            return;

        shown.CurrentLevelShown = character.Level;
        shown.CurrentShownExp = record.Level.RequiredExperience;
        ConfigurationService.SaveXml(shown);
    }

    private void UpdateTriggerTutorials(Proto.Tavrin wire)
    {
        var tutorials = GetOrInit<TriggerTutorialsModel>();
        // The server's list replaces the one on the device; the two are not merged.
        tutorials.DoneTriggerTutorials.ReplaceWith(wire.trigger_tutorial);
        ConfigurationService.SaveXml(tutorials);
    }

    private void UpdateAccounts(CharacterModel character, Proto.Tavrin wire)
    {
        var accounts = GetOrInit<PlayerAccountListModel>();
        var account = accounts.GetOrAddAccount(GetOrInit<PlayerCredentialsModel>().ToPlayerData());
        account.Level = character.Level;
        account.CharacterName = character.CharacterName;
        // A record without a journey counts as no stages explored.
        account.StagesExplored = wire.journey?.visitedStages.Count ?? 0;
        ConfigurationService.SaveJson(accounts);
    }

    private CharacterModel OnItemChange(Proto.ItemChange change)
    {
        var character = GetOrInit<CharacterModel>();
        // An item that is not worn leaves the character as it is. InventoryModelBuilder gets the
        // same payload and looks for the item in the backpack.
        int index = character.Equipment.FindIndex(item => item.Id == change.item?.id);
        if (index < 0)
            return character;

        // The new durability goes through the service, which knows what breaking and mending do to the attributes.
        var changed = Records.ConvertItemToInventoryItem(change.item);
        // With 40 on the worn item and 25 from the server, delta is -15. The new item is put on
        // with 25 + 15 = 40, and the service is then asked to adjust it by -15, so it sees the
        // whole step from 40 to 25.
        int delta = changed.Durability - character.Equipment[index].Durability;
        changed.Durability -= delta;
        character.Equipment[index] = changed;
        _characterService.AdjustDurabilityAndHandleModifiers(changed, delta);
        return character;
    }
}
