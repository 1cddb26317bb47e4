/*
 * Converts the character's record into the JourneyModel: points, current stage and visited stages
 * with their stars. The list of visited stages is built anew on every update, so references to the
 * former one go stale.
 */
using ORV.Models;

namespace ORV.Builder;

/// <summary>Takes the player's way across the island from the character's record.</summary>
public sealed class JourneyModelBuilder : BaseModelBuilder<JourneyModel>
{
    private const int CampStageId = 1;
    private const int TutorialStageId = 2;

    protected override void RegisterConverters() => RegisterConverter<Proto.Tavrin>(CreateOrUpdateJourneyModel);

    private JourneyModel CreateOrUpdateJourneyModel(Proto.Tavrin wire)
    {
        var record = new CharacterRecord(wire, Balancing).Journey;
        // Standing in the camp without any visited stage marks a beginner: position 1 with an
        // empty list becomes stage 2, the tutorial, while position 1 with visited stages stays 1.
        bool isNewPlayer = record.position == CampStageId && record.visitedStages.Count == 0;

        var journey = GetOrInit<JourneyModel>();
        journey.CurrentJourneyPoints = record.journeyPoints;
        journey.CurrentStageId = isNewPlayer ? TutorialStageId : record.position;
        journey.VisitedStages = record.visitedStages.ConvertAll(
            stage => new VisitedStageModel { StageDefinition = stage.definition, Stars = stage.stars });
        return journey;
    }
}
