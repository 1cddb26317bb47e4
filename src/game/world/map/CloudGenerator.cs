namespace ORV.Common.Views.IslandMap;

/// <summary>A cloud over a part of the island that the story has not reached.</summary>
public class CloudGenerator : Component
{
    public int RequiredStoryProgress;

    public void SetVisibleByStoryProgress(int lastProgress, int currentProgress)
    {
        if (lastProgress >= RequiredStoryProgress)
            GameObject.SetActive(false);
    }

    public void FadeOut() => Unbuilt.Reached("Fading clouds");
}
