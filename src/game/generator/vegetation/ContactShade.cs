namespace ORV.StageGenerator.Modules.Vegetation;

/// <summary>Darkens the ground's tint under plants and rocks, so that they stand in it and not on it.</summary>
public static class ContactShade
{
    private const float Reach = 0.4f;
    private const float DarkestAt = 1.1f;

    private static readonly Color Shade = new(0.76f, 0.76f, 0.74f);

    /// <param name="tints">One for each vertex of the height map.</param>
    /// <param name="spacing">Metres from one vertex to the next.</param>
    public static void Apply(Color[,] tints, float spacing, IEnumerable<MeshRenderer> things)
    {
        float[,] cover = new float[tints.GetLength(0), tints.GetLength(1)];
        foreach (var thing in things)
        {
            var size = thing.ShownMesh.Bounds.Size * thing.Transform.WorldScale;
            float radius = MathF.Min((size.X + size.Z) / 4, 1.4f) + Reach;
            Stamp(cover, thing.Transform.Position.XZ / spacing, radius / spacing, Maths.Clamp01(size.Y / DarkestAt));
        }

        var shares = cover.Cells();
        var colors = tints.Cells();
        for (int i = 0; i < colors.Length; i++)
            colors[i] *= Color.Lerp(Color.White, Shade, shares[i]);
    }

    private static void Stamp(float[,] cover, Vector2 middle, float radius, float strength)
    {
        for (int x = (int)(middle.X - radius); x <= middle.X + radius; x++)
        {
            for (int z = (int)(middle.Y - radius); z <= middle.Y + radius; z++)
            {
                float inside = 1 - Vector2.DistanceSquared(middle, new Vector2(x, z)) / (radius * radius);
                if (inside > 0 && cover.Contains(x, z))
                    cover[x, z] += (1 - cover[x, z]) * inside * strength;
            }
        }
    }
}
