namespace ORV.CampBuildings;

/// <summary>Takes its object out of the scene on visits before some point of the story.</summary>
public sealed class DestroyUntilStoryProgress : Component
{
    public int StoryProgress;

    [Inject]
    public void AfterInject(ModelCache modelCache, InstantiationService instantiationService)
    {
        if (modelCache.Get<CharacterModel>().StoryProgress < StoryProgress)
            instantiationService.DestroyInstance(GameObject);
    }
}
