namespace ORV.Common.Views.IslandMap;

/// <summary>Streams the tiles of the island picture that the camera sees.</summary>
public class CameraImageFiller : Component
{
    public void Initialize() => Unbuilt.Reached("The picture of the island");

    public IEnumerator<Wait> UnloadAllVisibleTiles()
    {
        yield break;
    }
}
