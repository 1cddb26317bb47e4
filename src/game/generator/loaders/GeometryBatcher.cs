namespace ORV.StoryStage;

/// <summary>Sorts the scenery below it into square chunks and marks it as static.</summary>
/// <remarks>No meshes are merged: renderers that share a mesh are drawn as instances of one call already.</remarks>
public class GeometryBatcher : Component
{
    /// <summary>Metres along x and z.</summary>
    public Vector2 ChunkSize = new(16);

    private readonly Dictionary<(int X, int Z), GameObject> _chunks = [];

    public static void CleanInvalidMaterials(GameObject chunk)
    {
        foreach (var renderer in chunk.GetComponentsInChildren<MeshRenderer>())
        {
            if (renderer.Materials.Count > 1)
                renderer.Materials = [renderer.Material];
        }
    }

    public IEnumerator<Wait> BatchGeometry()
    {
        foreach (var chunk in _chunks.Values)
            chunk.DestroyNow();
        _chunks.Clear();
        yield return Wait.EndOfFrame;

        AddChildrenToChunks(Transform);
        foreach (var chunk in _chunks.Values)
            CleanInvalidMaterials(chunk);
    }

    /// <summary>Its children go to the chunks of their own places.</summary>
    public void AddObjectToChunk(Transform scenery)
    {
        AddChildrenToChunks(scenery);
        var cell = scenery.Position.XZ / ChunkSize;
        scenery.SetParent(ChunkAt((int)cell.X, (int)cell.Y).Transform);
        scenery.GameObject.IsStatic = true;
    }

    private void AddChildrenToChunks(Transform parent)
    {
        for (int i = parent.ChildCount - 1; i >= 0; i--)
            AddObjectToChunk(parent.GetChild(i));
    }

    private GameObject ChunkAt(int x, int z)
    {
        if (_chunks.TryGetValue((x, z), out var chunk))
            return chunk;
        chunk = _chunks[(x, z)] = new GameObject($"Chunk_{x}_{z}") { IsStatic = true };
        chunk.Transform.SetParent(Transform, keepWorldPlacement: false);
        chunk.Transform.LocalPosition = new Vector3((x + 0.5f) * ChunkSize.X, 0, (z + 0.5f) * ChunkSize.Y);
        return chunk;
    }
}
