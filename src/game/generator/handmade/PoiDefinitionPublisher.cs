/*
 * Matches the server's models of a stage to the placed objects by name and hands each model to the
 * receivers below its object. ApplyStageDefinitions gathers the candidates once and runs five
 * steps over that one list. A match goes through Claim, which takes the object off the list and
 * marks the model as assigned, so neither is matched again by a later step.
 */
using ORV.StageGenerator;

namespace ORV.StoryStage;

/// <summary>Gives the things that a designer has placed below it the server's models of the same name.</summary>
public class PoiDefinitionPublisher : Component
{
    /// <summary>
    /// A prefix: the type follows at once, so the space at the end is part of the name that is
    /// looked for.
    /// </summary>
    public const string KnowledgePointName = "Knowledgepoint ";
    public const string StoryStageLootName = "stageloot_story";

    /// <summary>Parents first, inactive objects too. Without a definition the receivers keep theirs.</summary>
    public static void ApplyDefinitionsRecursive<T>(GameObject gameObject, T? definition) where T : class
    {
        if (definition is null)
            return;
        // T comes from the declared type of the model at the call, and it decides which receivers
        // are found.
        foreach (var receiver in gameObject.GetComponentsInChildren<IEncounterDefinitionReceiver<T>>(includeInactive: true))
            receiver.EncounterDefinition = definition;
    }

    /// <summary>The last one of that name, in any letter case.</summary>
    public static PointOfInterest? FindPoiInList(string name, List<PointOfInterest> list) =>
        FindPoisInList(name, list).FirstOrDefault();

    /// <summary>
    /// Builds a new list, so a caller may remove candidates while it walks through the result.
    /// </summary>
    public static List<PointOfInterest> FindPoisInList(string name, List<PointOfInterest> list) =>
        [.. Enumerable.Reverse(list).Where(poi => poi.Name.Equals(name, StringComparison.OrdinalIgnoreCase))];

    public void ApplyStageDefinitions(StageModel stage)
    {
        // The steps share this list and shorten it, so where two kinds of model have the same
        // name, the earlier step gets the object.
        var candidates = GetComponentsInChildren<PointOfInterest>();
        ApplyPoiDefinitions(stage, candidates);
        ApplyHazardDefinitions(stage, candidates);
        ApplyEnemyGroupDefinitions(stage, candidates);
        ApplyKnowledgePointDefinitions(stage, candidates);
        ApplyStageLootDefinitions(stage, candidates);
    }

    public static void ApplyPoiDefinitions(StageModel stage, List<PointOfInterest> candidates)
    {
        // With two objects named alike, the first model takes the last of them and the second
        // model the one before. A place without loot counts as spent, and its object is destroyed.
        foreach (var place in stage.PointsOfInterest)
            ClaimOne(place, place.Definition.Type, candidates, isSpent: place.Loot.Count < 1);
    }

    /// <summary>One hazard of the server stands for all placed ones of its type.</summary>
    public static void ApplyHazardDefinitions(StageModel stage, List<PointOfInterest> candidates)
    {
        foreach (var hazard in stage.Hazards.Where(hazard => !hazard.IsAssignedToGameObject))
        {
            // The first hazard of a type takes every object of that name. A second one of the same
            // type finds none left and stays unassigned.
            foreach (var placed in FindPoisInList(hazard.Definition.Type, candidates))
                Claim(hazard, placed, candidates, isSpent: false);
        }
    }

    public static void ApplyEnemyGroupDefinitions(StageModel stage, List<PointOfInterest> candidates)
    {
        foreach (var enemy in stage.EnemyGroups.SelectMany(group => group.Enemies))
            ClaimOne(enemy, enemy.Definition.Type, candidates, isSpent: enemy.Loot.Count < 1);
    }

    public static void ApplyKnowledgePointDefinitions(StageModel stage, List<PointOfInterest> candidates)
    {
        if (stage.KnowledgePoint is { } knowledge)
            ClaimOne(knowledge, KnowledgePointName + knowledge.Type, candidates, isSpent: false);
    }

    public static void ApplyStageLootDefinitions(StageModel stage, List<PointOfInterest> candidates)
    {
        // Empty loot claims nothing, so the placed object stays as it is, unlike a place or an
        // enemy whose loot is gone.
        if (stage.StageLoot is { StageLoot.Count: > 0 } loot)
            ClaimOne(loot, StoryStageLootName, candidates, isSpent: false);
    }

    private static void ClaimOne<T>(T model, string name, List<PointOfInterest> candidates, bool isSpent)
        where T : AbstractPoiModel
    {
        // A model that finds no object is left unassigned, so a later call with other candidates
        // can still place it.
        if (!model.IsAssignedToGameObject && FindPoiInList(name, candidates) is { } placed)
            Claim(model, placed, candidates, isSpent);
    }

    private static void Claim<T>(T model, PointOfInterest placed, List<PointOfInterest> candidates, bool isSpent)
        where T : AbstractPoiModel
    {
        // Removal comes first and holds for spent objects too, so that no later model can be given
        // an object that is being destroyed. A spent model is also marked as assigned, though
        // nothing stands for it any more.
        candidates.Remove(placed);
        if (isSpent)
            placed.GameObject.Destroy();
        else
            ApplyDefinitionsRecursive(placed.GameObject, model);
        model.IsAssignedToGameObject = true;
    }
}
