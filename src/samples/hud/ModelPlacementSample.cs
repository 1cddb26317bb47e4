namespace ORV.Samples;

/// <summary>The developers' tool for trying models out, on the beach.</summary>
public sealed class ModelPlacementSample() : StageSample(ScreenType.None)
{
    public IEnumerator<Wait> Beach()
    {
        yield return Wait.For(Enter());
        Player.GameObject.Name = "Jack(Clone)";
        var tool = World.Current.Resources.Require<GameObject>("templates/debug/model_placement");
        Get<InstantiationService>().InstantiatePrefab(tool);
        yield return Wait.Seconds(0.1f);
    }
}
