/*
 * Places random prefabs as children of this object when it starts, each at its own angle and
 * distance and lowered or raised to the terrain.
 */
using ORV.StageGenerator.Modules.HeightMap;

namespace ORV.Game.NPC;

/// <summary>Strews a few random things on the ground in a ring around itself, once.</summary>
public sealed class ScatterObjects : Component
{
    public float MinRadius;
    public float MaxRadius;
    public int MinCount;
    public int MaxCount;
    public List<GameObject> PrefabsList = [];

    [Inject] private readonly InstantiationService _instantiationService = null!;

    protected override void Started()
    {
        var random = RandomStream.Shared;
        // The upper bound is exclusive, hence the + 1: counts 2 and 4 give Range(2, 5), so 2, 3 or
        // 4 things. An empty list gives none.
        for (int left = random.Range(MinCount, MaxCount + 1); left > 0 && PrefabsList.Count > 0; left--)
        {
            float radius = random.Range(MinRadius, MaxRadius);
            var template = PrefabsList[random.Range(0, PrefabsList.Count)];
            var turn = Vector3.Up * random.Range(0f, 360f);

            var thing = _instantiationService.InstantiatePrefabAsChild(template, GameObject).Transform;
            thing.Rotate(turn);
            // Must follow the turn, which decides the direction in which the thing moves outwards.
            thing.Translate(Vector3.Right * radius);
            float ground = HeightMap.RaycastTerrainLayer(thing.Position.X, thing.Position.Z);
            thing.Translate(Vector3.Up * (ground - Transform.Position.Y));
            // Changes only the facing, as the place is already settled.
            thing.Rotate(turn);
        }
    }
}
