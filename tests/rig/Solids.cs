namespace ORV.Tests;

/// <summary>Finds what she can walk through though it is solid and higher than her knee.</summary>
public sealed class Solids(PathfindingService ways)
{
    private const float Knee = 0.5f;

    /// <summary>Metres from one place that is tried to the next.</summary>
    private const float Step = 0.2f;

    /// <summary>Metres of it to each side of her. Less is a rim, into which a corner of the walking grid may reach.</summary>
    private const float Depth = 0.45f;

    /// <summary>Folders of models that stand where they are, and are no plants.</summary>
    private static readonly string[] Built = ["rocks/", "props/", "sets/", "wonders/", "camp/"];

    private static readonly Vector2[] Body = [new(0, 0), new(Depth, 0), new(-Depth, 0), new(0, Depth), new(0, -Depth)];

    public IEnumerable<string> WalkedThrough(IEnumerable<ModelRenderer> things) =>
        from thing in things
        where Array.Exists(Built, folder => thing.Model?.Source.File?.Contains(folder) == true)
        from place in PlacesUnder(thing.Bounds).Where(place => Body.All(side => IsInside(thing, place + side))).Take(1)
        select $"one walks through {thing.Name} at {place}";

    private IEnumerable<Vector2> PlacesUnder(Bounds box)
    {
        for (float x = box.Min.X + Depth; x < box.Max.X - Depth; x += Step)
        {
            for (float z = box.Min.Z + Depth; z < box.Max.Z - Depth; z += Step)
            {
                if (!ways.IsCollision(new Vector2(x, z)))
                    yield return new Vector2(x, z);
            }
        }
    }

    /// <summary>Whether it lies above a walker's knee there, and nothing of it is seen from below.</summary>
    private bool IsInside(ModelRenderer thing, Vector2 place)
    {
        float top = thing.Bounds.Max.Y + 1;
        var knee = new Vector3(place.X, ways.GetTerrainHeight(place.X, place.Y) + Knee, place.Y);
        return thing.IsHit(new Ray(knee with { Y = top }, -Vector3.UnitY), top - knee.Y)
            && !thing.IsHit(new Ray(knee, Vector3.UnitY), top - knee.Y);
    }
}
