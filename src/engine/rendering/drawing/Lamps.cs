using System.Runtime.CompilerServices;

namespace SceneEngine;

/// <summary>A point light as shaders read it: where it stands and 1 / its range, and its light.</summary>
internal readonly record struct Lamp(Vector4 Place, Vector4 Light);

/// <summary>Of the point lights that reach into a camera's picture, those nearest to its line of sight.</summary>
[InlineArray(Most)]
internal struct Lamps
{
    private const int Most = 5;

    private Lamp _lamp;

    public static Lamps Near(Camera camera)
    {
        var lamps = default(Lamps);
        var frustum = new Frustum(camera.ViewProjection);
        Span<float> offsets = stackalloc float[Most];
        offsets.Fill(float.MaxValue);
        foreach (var light in camera.World.Rendering.Lights)
        {
            var place = light.Transform.Position;
            if (light.Kind != LightKind.Point || light.Range <= 0 || !frustum.MayShow(place, light.Range))
                continue;

            int farthest = 0;
            for (int i = 1; i < Most; i++)
                farthest = offsets[i] > offsets[farthest] ? i : farthest;
            float offset = Vector3.Cross(place - camera.Transform.Position, camera.Transform.Forward).Length();
            if (offset >= offsets[farthest])
                continue;

            offsets[farthest] = offset;
            lamps[farthest] = new Lamp(
                new Vector4(place, 1 / light.Range), Light.Energy(light.Color, light.Intensity).AsVector4());
        }
        return lamps;
    }

    /// <summary>They come first; the other places are empty.</summary>
    public readonly int Count
    {
        get
        {
            int count = 0;
            while (count < Most && this[count].Place.W > 0)
                count++;
            return count;
        }
    }

    /// <summary>Those that reach into a box, a bit for each.</summary>
    public readonly int Reaching(in Bounds box)
    {
        int reaching = 0;
        for (int i = 0; i < Most && this[i].Place.W > 0; i++)
        {
            var place = this[i].Place.AsVector3();
            if (Vector3.Distance(Vector3.Clamp(place, box.Min, box.Max), place) * this[i].Place.W < 1)
                reaching |= 1 << i;
        }
        return reaching;
    }

    public readonly Lamps Among(int chosen)
    {
        var lamps = default(Lamps);
        for (int i = 0, count = 0; i < Most; i++)
        {
            if ((chosen >> i & 1) > 0)
                lamps[count++] = this[i];
        }
        return lamps;
    }
}
