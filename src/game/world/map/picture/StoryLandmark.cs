namespace ORV.Common.Views.IslandMap;

/// <summary>What the story has changed about the island, and the map shows from then on.</summary>
public sealed class StoryLandmark : Component
{
    public int RequiredStoryProgress;

    [Inject]
    public void AfterInject(ModelCache modelCache) =>
        GameObject.SetActive(modelCache.Get<CharacterModel>().StoryProgress >= RequiredStoryProgress);
}
