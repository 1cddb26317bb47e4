namespace ORV.CampBuildings;

/// <summary>A place for a keepsake, which stands there from some point of the story on.</summary>
public sealed class CampDecoration : Component
{
    public int StoryProgress;
    public GameObject SpawnTemplate = null!;

    [Inject]
    public void AfterInject(ModelCache modelCache, InstantiationService instantiationService)
    {
        instantiationService.DestroyAllChildren(GameObject);
        if (modelCache.Get<CharacterModel>().StoryProgress >= StoryProgress)
            instantiationService.InstantiatePrefabAsChild(SpawnTemplate, GameObject);
    }
}
