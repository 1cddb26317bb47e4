/*
 * Decides by chance what a node grows, and later fits the result to the terrain. Shuffle comes
 * first: it empties or creates the spawn root, draws, and passes the call on to the nodes below.
 * Reposition then works on nodes that are still active, and reports whether the ground's material
 * has changed.
 */
using ORV.StageGenerator.Modules.TerrainMaterial;

namespace ORV.StageGenerator;

/// <summary>A spot of a placed thing that may stay empty or grow something, each time at another size and turn.</summary>
public class SpawnLocationNode : Component
{
    public GameObject? spawnedObjectPrefab;
    public bool placeOnTerrain;
    public float minHeight = -20;
    public float minScale = 1;
    public float maxScale = 1;
    public float minRotation;
    public float maxRotation = 360;
    public float spawnChance = 1;
    public GameObject? spawnRoot;
    public GameObject? spawnedObject;

    [Inject] private InstantiationService _instantiationService = null!;

    private List<SpawnLocationNode> _subNodes = [];
    private List<TerrainModificationPlane> _planes = [];

    /// <summary>Draws once, and for a spot that is taken twice more and for every node below it.</summary>
    public void Shuffle()
    {
        DetectSubNodes();
        if (spawnRoot.Exists())
        {
            _instantiationService.DestroyAllChildren(spawnRoot);
        }
        else
        {
            spawnRoot = new GameObject(nameof(spawnRoot));
            spawnRoot.Transform.SetParent(Transform, keepWorldPlacement: false);
        }

        // With a chance of 0.3, a draw of 0.25 fills the spot and one of 0.6 switches the whole
        // object off, which also makes Reposition skip it.
        bool isTaken = RandomStream.Shared.NextValue() <= spawnChance;
        if (isTaken)
            Spawn(spawnRoot.Transform);
        GameObject.SetActive(isTaken);
    }

    /// <summary>Sets it down on the ground, and lets its planes shape and paint the ground.</summary>
    public void Reposition(
        SceneHeightMap terrain, TerrainMaterialData material, TerrainMaterialModuleConfiguration configuration,
        out bool changedMaterial)
    {
        changedMaterial = false;
        if (!GameObject.ActiveSelf)
            return;

        // Looks again, because Spawn may have added nodes and planes since Shuffle looked.
        DetectSubNodes();
        var place = Transform.Position;
        float height = placeOnTerrain ? terrain.GetWorldYForWorldCoordinates(place.X, place.Z) : place.Y;
        // minHeight is a floor in both cases: ground at -25 with the default of -20 gives -20.
        Transform.Position = place with { Y = MathF.Max(height, minHeight) };
        foreach (var plane in _planes)
        {
            plane.Reposition(terrain);
            changedMaterial |= plane.flatten || plane.IsChangingTerrainMaterial();
            if (changedMaterial)
                plane.ApplySplatmapLayer(terrain, material, configuration);
        }
        // Comes after the planes, so that these nodes are set on the ground as the planes left it.
        foreach (var node in _subNodes)
        {
            node.Reposition(terrain, material, configuration, out bool changedBelow);
            changedMaterial |= changedBelow;
        }
    }

    public void DetectSubNodes()
    {
        _subNodes = GetComponentsInChildren<SpawnLocationNode>(includeInactive: true);
        // The search includes this object itself, and without the removal Shuffle and Reposition
        // would call themselves endlessly.
        _subNodes.Remove(this);
        _planes = GetComponentsInChildren<TerrainModificationPlane>(includeInactive: true);
        SetDependencies(_subNodes);
    }

    public void SetDependencies(List<SpawnLocationNode> nodes) =>
        nodes.ForEach(node => node._instantiationService = _instantiationService);

    private void Spawn(Transform root)
    {
        if (spawnedObjectPrefab.Exists())
        {
            spawnedObject = _instantiationService.InstantiatePrefabAsChild(spawnedObjectPrefab, root.GameObject);
            // Drops the prefab's sideways offset and keeps its height: (3, 1, 2) becomes (0, 1,
            // 0).
            spawnedObject.Transform.LocalPosition *= Vector3.UnitY;
        }
        // Size is drawn before turn, even without a prefab. Swapping them would change the stage
        // that a given random stream yields.
        root.LocalScale = new Vector3(RandomStream.Shared.Range(minScale, maxScale));
        root.LocalEulerAngles = new Vector3(0, RandomStream.Shared.Range(minRotation, maxRotation), 0);
        _subNodes.ForEach(node => node.Shuffle());
    }
}
