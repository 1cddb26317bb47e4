namespace SceneEngine;

/// <summary>
/// The world pressed flat along the sun's rays, cut to the piece of ground that a camera sees.
/// <paramref name="Projection"/> draws the shadow map; <paramref name="WorldToMap"/> gives a point's place in it and,
/// in z, its height as a share of the <paramref name="Height"/> metres above <paramref name="Bottom"/>.
/// <paramref name="Ray"/> is the way of the light down one metre.
/// </summary>
internal readonly record struct ShadowView(
    Matrix4x4 Projection, Matrix4x4 WorldToMap, float Bottom, float Height, Vector3 Ray)
{
    /// <summary>How far above and below the picture something may stand and still cast a shadow into it.</summary>
    private const float CasterReach = 50;

    /// <summary>A sun lower than this would stretch shadows beyond use.</summary>
    private const float LowestSun = 0.15f;

    /// <summary>The map grows in steps, and moves by whole texels, so that edges stand still while the camera moves.</summary>
    private const float SizeStep = 1.2f;

    /// <param name="shown">The box around everything in the picture.</param>
    public static ShadowView? Fit(Camera camera, Bounds shown, Vector3 sunDirection, int texels)
    {
        if (sunDirection.Y > -LowestSun)
            return null;

        // x and y of the result are the place on the ground, z is the height.
        var flatten = new Matrix4x4(
            1, 0, 0, 0,
            -sunDirection.X / sunDirection.Y, -sunDirection.Z / sunDirection.Y, 1, 0,
            0, 1, 0, 0,
            0, 0, 0, 1);
        var (bottom, top) = (shown.Min.Y - 0.1f, shown.Max.Y + 1);
        var (seen, all) = (SeenBetween(camera, bottom, top, flatten), shown.Transformed(flatten));
        var min = Vector3.Max(seen.Min, all.Min).AsVector2();
        var needed = Vector3.Min(seen.Max, all.Max).AsVector2() - min;
        if (needed.X <= 0 || needed.Y <= 0)
            return null;

        var size = new Vector2(StepUp(needed.X), StepUp(needed.Y));
        var corner = Vector2.Round((min - (size - needed) / 2) / size * texels) * size / texels;
        var toMap = flatten * ToUnitBox(new Vector3(corner, bottom), new Vector3(size, top - bottom));
        float depth = top - bottom + 2 * CasterReach;
        var projection = flatten * ToUnitBox(new Vector3(corner + size / 2, top + CasterReach), new Vector3(size / 2, -depth));
        return new ShadowView(projection, toMap, bottom, top - bottom, sunDirection / -sunDirection.Y);
    }

    private static float StepUp(float size) => MathF.Pow(SizeStep, MathF.Ceiling(MathF.Log(size * 1.01f, SizeStep)));

    private static Matrix4x4 ToUnitBox(Vector3 origin, Vector3 size) =>
        Matrix4x4.CreateTranslation(-origin) * Matrix4x4.CreateScale(Vector3.One / size);

    /// <summary>
    /// Cuts the twelve edges of the camera's view at two heights, and boxes what is left once it is flattened.
    /// </summary>
    private static Bounds SeenBetween(Camera camera, float bottom, float top, in Matrix4x4 flatten)
    {
        float far = MathF.Min(camera.FarClip, camera.World.Rendering.ShadowDistance);
        Span<Vector3> corners = stackalloc Vector3[8];
        for (int i = 0; i < corners.Length; i++)
            corners[i] = camera.ViewportToWorldPoint(new Vector3(i & 1, (i >> 1) & 1, i < 4 ? camera.NearClip : far));

        Span<Vector3> ends = stackalloc Vector3[24];
        int count = 0;
        for (int i = 0; i < corners.Length; i++)
        {
            for (int axis = 1; axis < corners.Length; axis *= 2)
            {
                var (from, to) = (corners[i], corners[i ^ axis]);
                if (MathF.Max(from.Y, to.Y) < bottom || MathF.Min(from.Y, to.Y) > top)
                    continue;
                float outside = Math.Clamp(from.Y, bottom, top) - from.Y;
                var end = outside == 0 ? from : Vector3.Lerp(from, to, outside / (to.Y - from.Y));
                ends[count++] = Vector3.Transform(end, flatten);
            }
        }
        return Bounds.Around(ends[..count]);
    }
}
