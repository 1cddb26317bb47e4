namespace ORV.ResourceLinking;

/// <summary>How a pet looks at each of its ranks.</summary>
public class PetResourceLink : ParticipantResourceLink
{
    public GameObject? BoostFxPrefab;
    public List<GameObject?> PetPrefabs = [];
    public List<Sprite?> PetIcons = [];
    public AudioClip? HappySound;
    public Sprite? PetUnknownIcon;
    public bool IsOversized;

    [Designer]
    private Vector3 _renderTextureOversizeScale = new(0.7f, 0.7f, 1f);

    [Designer]
    private Vector3 _renderTextureDefaultScale = Vector3.One;

    public GameObject? GetPetPrefab(int rank) => AtOrBelow(PetPrefabs, rank);

    public Sprite? GetPetIcon(int rank) => AtOrBelow(PetIcons, rank);

    public Vector3 GetRenderTextureScale() => IsOversized ? _renderTextureOversizeScale : _renderTextureDefaultScale;

    /// <summary>A rank without a look of its own keeps that of the rank below.</summary>
    private static T? AtOrBelow<T>(List<T?> looks, int rank)
        where T : EngineObject
    {
        int index = Math.Min(rank, looks.Count - 1);
        while (!looks[index].Exists() && index > 0)
            index--;
        return looks[index];
    }
}
