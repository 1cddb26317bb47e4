/*
 * Tallies by name what happens in a player's game and holds it against the names in the sample
 * design data. Joins subscribes to the bus of each game that starts; the handlers raise _counts
 * under the same type names that the data uses, and ToString lists those that came seldom or
 * never. The tallies outlast restarts, so one census covers the whole journey. All kinds share one
 * dictionary, so a name that occurs in two kinds has one common count.
 */
using ORV.Combat;
using ORV.Hazards.Base;
using ORV.Messaging;
using ORV.Models;
using ORV.Networking;
using ORV.Objectives.Events;
using ORV.Proto;
using ORV.Server;
using ORV.Services;
using ORV.Signals;
using ORV.StageGenerator;
using ORV.Ui;
using ORV.UI;
using static ORV.Objectives.StageObjective;

namespace Bench.Campaign;

/// <summary>Counts how often a whole story brings about what the data names, and tells what it hardly ever did.</summary>
internal sealed class Census
{
    /// <summary>What happens no more often is told with its number.</summary>
    private const int Seldom = 3;

    private const string LeftOut = "This player passes by the second suitcase, and The Forest Ship with its NO_HEALTH_LOSS; "
        + "the calendar gives lore later on, Water45 is only a picture, and of IgnoreDurabilityLoss only the server knows.";

    private readonly Dictionary<string, int> _counts = [];
    /// <summary>
    /// Each entry is the stage run's id and the enemy's type without its "enemy_" prefix.
    /// </summary>
    private readonly List<string> _alone = [];
    private CombatModel? _latest;
    private int _battles;
    private int _groups;

    /// <summary>Listens to a game that is about to start. Each start has a bus of its own.</summary>
    public void Joins(Container game)
    {
        _latest = null;
        var broker = game.Resolve<ORVMessageBroker>();
        broker.Sub<CombatModel>(CountBattle);
        broker.Sub<PerkTriggeredEvent>(perk => Count($"{perk.PerkType}"));
        broker.Sub<PoiUsedEvent>(place => Count(place.PoiDefintition.Type));
        broker.Sub<ItemLootEvent>(loot => Count(loot.Item.ItemDefinition.Type));
        // Relies on the completed stage already being the service's previous one when this news
        // arrives.
        broker.Sub<StageCompletedEvent>(_ => CountObjectives(game.Resolve<StageService>().GetPreviousStage()!));
        broker.Sub<EndModifierBlimpSessionAndShowEvent>(_ =>
        {
            // Meals tell of what they do in the same way.
            if (!game.Resolve<UiService>().IsVisible(ScreenType.Inventory))
                CountStrike(FindHazard(game));
        });
        // Only a BuffReceive request whose body names a type counts. The injury is counted in any
        // case, the hazard only if one is found and it is no BaseHazardBehaviour.
        broker.Sub<NetworkRequest>(request =>
        {
            if (request is not { destination: RequestMapping.Api.BuffReceive, body: EntityIdentifier { type: { } injury } })
                return;

            Count(injury);
            if (FindHazard(game) is { } hazard and not BaseHazardBehaviour)
                CountStrike(hazard);
        });
    }

    public override string ToString()
    {
        var data = GameDesign.Sample.Balancing;
        var objectives = GameDesign.Sample.StageContents.Values.SelectMany(stage => stage.Objectives);
        // These are keys of the same kind as the StateType that CountBattle counts; both are
        // turned into text, so that they meet in the dictionary.
        var moments = data.Enemies.Values.SelectMany(enemy => enemy.CombatStateActions.Keys);

        // She makes only what she needs, and its parts on the way.
        var makeable = data.Recipes.Values.SelectMany(recipe => recipe.Result).Select(result => result.ItemDefinition.Type);
        // Where most is 0, only what never came about is named; the other lines also name what
        // came up to Seldom times.
        string[] lines =
        [
            $"{_battles} battles with {_groups} groups of enemies",
            $"    alone, though of a larger group: {(_alone.Count > 0 ? string.Join(", ", _alone) : "nobody")}",
            "What the data names and this story seldom brought about:",
            Tell("actions", data.CombatActions.Keys),
            Tell("moments", moments.Select(moment => $"{moment}")),
            Tell("stances", data.Stances.Keys),
            Tell("effects", data.Buffs.Values.Where(buff => !buff.IsFoodBuff).Select(buff => buff.Type)),
            Tell("perks", data.Perks.Values.Select(perk => $"{perk.Perk}")),
            Tell("hazards", data.Hazards.Keys),
            Tell("places", data.Pois.Keys, most: 0),
            Tell("objectives", objectives.Select(objective => $"{objective.type}"), most: 0),
            Tell("items", data.Items.Keys.Except(makeable), most: 0),
            LeftOut,
        ];
        return string.Join('\n', lines);
    }

    private string Tell(string kind, IEnumerable<string> names, int most = Seldom)
    {
        // A name never counted gives 0 and so comes first. With counts of 5, 2 and 0 and a limit
        // of 3, the one with 0 is told, then the one with 2.
        var rare = names.Distinct().Select(name => (name, count: _counts.GetValueOrDefault(name)))
            .Where(entry => entry.count <= most).OrderBy(entry => entry.count);
        return $"    {kind}: {string.Join(", ", rare.Select(entry => $"{entry.name} {entry.count}"))}";
    }

    private void Count(string name) => _counts[name] = _counts.GetValueOrDefault(name) + 1;

    /// <summary>The end of a battle is published more than once.</summary>
    private void CountBattle(CombatModel battle)
    {
        if (!battle.BattleEnded || battle == _latest)
            return;

        _latest = battle;
        _battles++;
        // Both lists are needed, since a lost battle leaves enemies standing. Those spawned during
        // the fight belong to no group that she met.
        var enemies = battle.FallenEnemies.Concat(battle.AliveEnemies).Where(enemy => !enemy.IsSpawned)
            .Select(enemy => enemy.MonsterModel).ToList();
        var groups = enemies.Select(enemy => enemy.Group).Distinct().ToList();
        // A group with a member among the run's defeated is passed over, so one that was partly
        // beaten before is not counted twice. For a won battle to count, its own fallen must not
        // be in that list yet.
        _groups += groups.Count(group => !group.Enemies.Intersect(battle.StageRun!.DefeatedEnemies).Any());
        // Exactly one enemy came, though its group has several, and it is neither boss nor unique.
        if (enemies is [{ Group.Enemies.Count: > 1 } single] && !ObjectiveService.IsBossOrUnique(single.Definition.Type))
            _alone.Add($"{battle.StageRun!.Id} {single.Definition.Type["enemy_".Length..]}");

        foreach (var result in battle.Log)
        {
            Count(result.Action.Definition.Type);
            Count($"{result.Action.StateType}");
            foreach (var stance in result.Effects.OfType<CombatEffectStance>())
                Count(stance.Stance.Type);
            // Persistent buffs are left out; only the others count as effects of the action.
            foreach (var effect in result.Effects.OfType<CombatEffectBuff>().Where(effect => !effect.Buff.Persistent))
                Count(effect.Buff.Type);
        }
    }

    private void CountStrike(IEncounterDefinitionReceiver<HazardModel>? hazard)
    {
        // Without a hazard, or with one that has no model, nothing is counted.
        if (hazard?.EncounterDefinition is { } model)
            Count(model.Definition.Type);
    }

    /// <summary>A stage's scripts add theirs behind those that the data names.</summary>
    private void CountObjectives(StageModel stage)
    {
        // Zip pairs by position and ends with the shorter list: with three named and five played,
        // the last two are ignored. This holds only while added objectives stand behind the named
        // ones.
        foreach (var (named, played) in GameDesign.Sample.StageContents[stage.Id].Objectives.Zip(stage.Objectives))
        {
            if (played.Status == ObjectiveStatus.Successful)
                Count($"{named.type}");
        }
    }

    /// <summary>The nearest; in a battle there is none.</summary>
    private static IEncounterDefinitionReceiver<HazardModel>? FindHazard(Container game) =>
        game.Resolve<GameObjectLookupService>().GetPlayer() is { } player
            ? World.Current.Scenes.FindComponents<IEncounterDefinitionReceiver<HazardModel>>()
                .MinBy(hazard => Vector3.Distance(((Component)hazard).Transform.Position, player.Transform.Position))
            : null;
}
