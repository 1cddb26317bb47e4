/*
 * Rewrites the cached points, position and visited stages from the record, reading a missing
 * journey as an empty one.
 */
namespace ORV.Builder;

/// <summary>Takes the player's way across the island from the character's record.</summary>
public sealed class JourneyModelBuilder : BaseModelBuilder<JourneyModel>
{
    protected override void RegisterConverters() => RegisterConverter<Proto.Tavrin>(CreateOrUpdateJourneyModel);

    private JourneyModel CreateOrUpdateJourneyModel(Proto.Tavrin wire)
    {
        var record = wire.journey ?? new Proto.Journey();
        // Both conditions are needed: somebody who is back in the camp after visiting a stage is
        // not new, and must not be sent to the tutorial stage.
        bool isNewPlayer = record.position == IslandMapService.CampStageId && record.visitedStages.Count == 0;

        var journey = GetOrInit<JourneyModel>();
        journey.CurrentJourneyPoints = record.journeyPoints;
        journey.CurrentStageId = isNewPlayer ? IslandMapService.TutorialStageId : record.position;
        journey.VisitedStages = record.visitedStages.ConvertAll(
            stage => new VisitedStageModel { StageDefinition = stage.definition, Stars = stage.stars });
        return journey;
    }
}
