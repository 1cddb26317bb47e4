/*
 * Works out and changes the part of PlayerState that makes up the player's character. Attributes
 * are computed from level, equipment, buffs, pet and skills at each read, so a change in any of
 * them counts at once for healing, experience and ToWire. Experience can raise the level, which
 * brings water, full health and quest progress. Buffs are counted down by AgeBuffsForStage and
 * cleared by ExpireBuffs, which both stage methods call; recipes are collected part by part
 * through Unlock.
 */
using ORV.Builder;
using PerkType = ORV.Models.BalancingModel.PerkType;

namespace ORV.Server;

/// <summary>A player's attributes, health, experience, buffs and recipes.</summary>
internal sealed class Character(Player player)
{
    public Models.Embedded.Modifier Attributes => player.Balancing.GetLevel(State.Level).AttributeBase.Apply(Bonuses);

    private PlayerState State => player.State;

    private Models.Embedded.Modifier Bonuses => AttributeRules.Sum(
        State.Equipment,
        State.Buffs.Select(buff => player.Balancing.GetBuff(buff.definition)),
        player.Stable.EquippedModel,
        player.Balancing.GetSkills(State.Skills));

    /// <summary>What her pet adds when it wakes or grows is no wound.</summary>
    private int Health => State.Health + HealthFromPet < Attributes.MaxHitpoints ? State.Health : Attributes.MaxHitpoints;

    /// <summary>
    /// The pet's share alone, for the comparison in Health. With a maximum of 120, 20 of it from
    /// the pet, a stored 100 is sent as 120, but a stored 99 is sent as 99.
    /// </summary>
    private int HealthFromPet => AttributeRules.Sum([], [], player.Stable.EquippedModel).MaxHitpoints;

    /// <summary>
    /// The server never hears of wounds, so this record heals the client's character outside stages. During one it is not sent
    /// unless the client asks for it.
    /// </summary>
    public Tavrin ToWire() => new Tavrin
    {
        name = State.Name,
        level = State.Level,
        experience = State.Experience,
        ranking_points = State.RankingPoints,
        hit_points_current = Health,
        modifier = WireValues.ToWire(Bonuses),
        knowledge = State.Knowledge.ToWire(),
        journey = State.Journey,
        story_progress = State.StoryProgress,
        water = new Water { value = State.Water, max = player.Purse.WaterLimit, last_update = State.WaterCountedUntil.ToTime() },
        water_bought = State.Today.WaterRefills,
        premium = State.Premium,
        mystery_keys = State.MysteryKeys,
        daily_login_progress = State.DailyLoginProgress,
        daily_login_claimed = State.DailyLoginClaimedAt.ToTime(),
        free_daily_water_claimed = State.FreeWaterClaimedAt.ToTime(),
        pet = player.Stable.Equipped,
        timezone = State.Timezone,
    }
    .With(wire => wire.skill, State.Skills)
    .With(wire => wire.equipment, State.Equipment.Select(item => item.ToWire()))
    .With(wire => wire.buffs, State.Buffs)
    .With(wire => wire.recipes, State.Recipes)
    .With(wire => wire.trigger_tutorial, State.DoneTutorials)
    .With(wire => wire.currencies, State.Currencies)
    .With(wire => wire.unlockedFeatures, player.GetFeatures())
    .With(wire => wire.perks, player.Stable.DealPerks())
    .With(wire => wire.freemiums, State.Today.FreeUses.Select(uses => new Freemium { type = uses.Key, usages = uses.Value }));

    public void RestoreHealth() => State.Health = Attributes.MaxHitpoints;

    /// <summary>
    /// Capped at the current maximum: 90 healed by 20 with a maximum of 100 gives 100.
    /// </summary>
    public void Heal(int amount) => State.Health = Math.Min(State.Health + amount, Attributes.MaxHitpoints);

    /// <returns>The experience after the character's rate.</returns>
    public int GainExperience(int baseAmount)
    {
        // The rate is read before the gain, so a level reached by this very amount does not affect
        // it.
        int amount = LevelRules.GetModifiedExperience(baseAmount, Attributes);
        GainExactExperience(amount);
        return amount;
    }

    public void GainExactExperience(int amount)
    {
        // The pattern also fails when no pet is equipped, which is why Equipped can be taken as
        // not null below.
        if (player.Stable.EquippedModel is { Alive: true })
            player.Stable.GainExperience(player.Stable.Equipped!, amount);

        int before = State.Level;
        (State.Level, State.Experience) = LevelRules.GainExperience(player.Balancing, new(before, State.Experience), amount);
        // Stands before the early return, as ranking points are due without a new level too.
        GainRankingPoints(amount);
        if (State.Level == before)
            return;

        // One gain may span several levels: from 4 to 6 pays the reward twice. The water limit is
        // not applied here.
        State.Water += (State.Level - before) * player.Balancing.WaterLevelUpReward;
        // Has to follow the change of State.Level, so that health is filled to the new level's
        // maximum.
        RestoreHealth();
        player.Quests.Reach(QuestType.ACHIEVEMENT_REACH_LEVEL, State.Level);
    }

    public void GainRankingPoints(int points) =>
        State.RankingPoints += player.Stable.ApplyPerk(PerkType.ExtraRankingPoints, points);

    /// <summary>Only buffs that last for stages are the server's business. One meal replaces another.</summary>
    public void AddBuff(BalancingModel.BuffDefinition buff)
    {
        if (!buff.Persistent)
            return;

        // Removing first keeps each type in the list once: taking a buff again restarts its
        // duration instead of adding to it.
        RemoveBuffs(held => held.Type == buff.Type || (held.IsFoodBuff && buff.IsFoodBuff));
        State.Buffs.Add(new Buff { definition = buff.Type, duration = buff.Duration });
    }

    public int RemoveBuffs(Func<BalancingModel.BuffDefinition, bool> matches) =>
        State.Buffs.RemoveAll(buff => matches(player.Balancing.GetBuff(buff.definition)));

    public void AgeBuffsForStage()
    {
        // Buffs that ran out earlier go first, so that their follow-ups are counted down in the
        // loop below with the rest.
        ExpireBuffs();
        foreach (var buff in State.Buffs)
        {
            var definition = player.Balancing.GetBuff(buff.definition);
            // A buff that drops from 1 to 0 stays in the list, and so in Attributes, until the
            // next ExpireBuffs. The perks below work on the duration already lowered.
            buff.duration--;
            if (definition.IsDebuff())
                buff.duration = player.Stable.ApplyPerk(PerkType.InjuryRecovery, buff.duration);
            else if (definition.IsFoodBuff)
                buff.duration = player.Stable.ApplyPerk(PerkType.FoodBuffDuration, buff.duration);
        }
    }

    public void RestAfterStage()
    {
        // Asked before ExpireBuffs, so that a meal whose duration has just reached 0 still
        // restores health.
        if (State.Buffs.Exists(buff => player.Balancing.GetBuff(buff.definition).IsFoodBuff))
            RestoreHealth();
        ExpireBuffs();
    }

    /// <summary>
    /// A recipe with only some of its parts is in the list but does not count as known.
    /// </summary>
    public bool Knows(string? recipe) => State.Recipes.Exists(known => known.definition == recipe && known.completed);

    /// <summary>Adds one part to each recipe, and the buildings at level 0.</summary>
    /// <returns>False when one of the recipes was complete already.</returns>
    public bool Unlock(List<string> recipes, List<string> buildings)
    {
        // TryAdd leaves a building that is already there at its level.
        foreach (string building in buildings)
            State.Buildings.TryAdd(building, 0);

        // Must be settled before parts are added, or a recipe completed below would count as known
        // before. An empty list gives true. If one of two recipes is known, the other still gets
        // its part, but the result is false.
        bool allWereMissing = !recipes.Exists(Knows);
        foreach (string recipe in recipes.Where(recipe => !Knows(recipe)))
            CollectPart(player.Balancing.GetRecipe(recipe));
        return allWereMissing;
    }

    private void CollectPart(BalancingModel.RecipeDefinition definition)
    {
        var recipe = State.Recipes
            .FindOrAdd(known => known.definition == definition.Type, () => new() { definition = definition.Type });
        // Counts the new part before comparing: with three required, the third call completes the
        // recipe.
        recipe.completed = ++recipe.collected_parts >= definition.RequiredParts;
        if (recipe.completed)
            player.Quests.Reach(QuestType.ACHIEVEMENT_UNLOCK_RECIPES, State.Recipes.Count(known => known.completed));
    }

    private void ExpireBuffs()
    {
        // FindAll returns a separate list, so State.Buffs can be changed inside the loop;
        // follow-ups added here are not visited until the next call.
        foreach (var buff in State.Buffs.FindAll(buff => buff.duration < 1))
        {
            State.Buffs.Remove(buff);
            if (player.Balancing.GetBuff(buff.definition).FollowUp is { Length: > 0 } followUp)
                AddBuff(player.Balancing.GetBuff(followUp));
        }
    }
}
