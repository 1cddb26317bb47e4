/*
 * Gain is the main path: it feeds the pet, works out the level reached, climbs there one LevelUp
 * at a time and ends with ranking points. LevelUp relies on SetLevel for the new base attributes,
 * then refills health and adds water. The character model is shared, and its changes are published
 * as they happen.
 */
using ORV.Msgs.Ui;
using ORV.Objectives.Events;
using ORV.Rules;

namespace ORV.Services;

/// <summary>The player's experience, with the levels that it brings, and the place in the ranking.</summary>
internal sealed class PlayerExperience
{
    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;
    [Inject] private readonly AttributeService _attributeService = null!;
    [Inject] private readonly BuffService _buffService = null!;
    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly PlayerPerks _perks = null!;

    private CharacterModel Character => _modelCache.Get<CharacterModel>();
    private BalancingModel Balancing => _modelCache.Get<BalancingModel>();

    public int Modify(int experience) => LevelRules.GetModifiedExperience(experience, Character.AttributeCurrent);

    public int GetNextLevelRequiredExp(CharacterModel character) =>
        LevelRules.GetNextLevelRequiredExp(Balancing, character.Level);

    public int Gain(int experience)
    {
        var character = Character;
        // Comes before the check on Alive, so that a pet revived just now can share in this gain.
        _petService.RevivePetsThatAreDue();
        if (character.EquippedPet is { Alive: true } pet)
            _petService.GainExp(pet.Type, experience);

        bool canGain = character.Level < Balancing.MaxLevel;
        if (canGain)
        {
            // The rule returns the final level together with the experience held there; the
            // character's level itself is raised only by the loop below.
            var reached = LevelRules.GainExperience(Balancing, new(character.Level, character.CurrentExperience), experience);
            character.CurrentExperience = reached.Experience;
            // Climbs level by level so that no reward is skipped: going from 4 to 6 runs LevelUp
            // twice and adds the water reward twice.
            while (character.Level < reached.Level)
                LevelUp(character);
            _messageBroker.Pub(new ExpGainedMessage(experience));
        }

        GainRankingPoints(experience);
        return canGain ? experience : 0;
    }

    public void LevelUp(CharacterModel character)
    {
        SetLevel(character.Level + 1, character);
        // Read after SetLevel, so that the refill goes by the new level's attributes.
        character.Health = character.AttributeCurrent.MaxHitpoints;
        character.Water += Balancing.WaterLevelUpReward;
        _buffService.Refresh(character);
        _attributeService.UpdatePlayerAndInventoryModel(character, publishUpdate: true);
        _messageBroker.Pub(character.Hunger);
        _messageBroker.Pub(new LevelupFeedbackEvent());
    }

    public void SetLevel(int level, CharacterModel character)
    {
        character.AttributeBase = Balancing.GetLevel(level).AttributeBase;
        character.Level = level;
        // Sets the unchanged modifier again because the base beneath it has just been replaced.
        AttributeRules.SetModifier(character, character.AttributeModifier);
        _messageBroker.Pub(character);
    }

    public void GainRankingPoints(int points)
    {
        // Rolls the perk once per call; the total and the message both use the resulting number.
        points = _perks.TryApply(BalancingModel.PerkType.ExtraRankingPoints, points);
        Character.RankingPoints += points;
        _messageBroker.Pub(new RankingPointsGainedMessage(points));
        _messageBroker.Pub(Character);
    }
}
