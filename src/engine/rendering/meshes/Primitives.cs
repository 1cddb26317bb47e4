namespace SceneEngine;

/// <summary>The plain shapes that a mesh renderer can show without a model.</summary>
public enum Primitive
{
    None,

    /// <summary>A unit square in x and y that faces −z; turned 90° about x, it lies flat and faces up.</summary>
    Quad,

    /// <summary>A unit square in x and z that faces up.</summary>
    Plane,
    Cube,
    Sphere,
}

/// <summary>Builds the plain shapes, each one unit wide and centred on the origin.</summary>
public static class Primitives
{
    private const int SphereRings = 12;
    private const int SphereSlices = 24;

    public static Mesh Create(Primitive shape)
    {
        var mesh = shape switch
        {
            Primitive.Quad => Faces(0, -Vector3.UnitZ),
            Primitive.Plane => Faces(0, Vector3.UnitY),
            Primitive.Cube =>
                Faces(0.5f, Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ),
            Primitive.Sphere => Grid(SphereSlices, SphereRings, OnSphere),
            _ => new Mesh(),
        };
        if (shape == Primitive.Sphere)
            mesh.Normals = Array.ConvertAll(mesh.Vertices, Vector3.Normalize);
        mesh.Name = shape.ToString();
        return mesh;
    }

    /// <summary>A sheet of cells; <paramref name="place"/> turns texture coordinates from 0 to 1 into positions.</summary>
    public static Mesh Grid(int columns, int rows, Func<Vector2, Vector3> place)
    {
        var uvs = new List<Vector3>();
        var triangles = new List<int>();
        for (int row = 0; row <= rows; row++)
        {
            for (int column = 0; column <= columns; column++)
            {
                int here = uvs.Count;
                int above = here + columns + 1;
                uvs.Add(new Vector3((float)column / columns, (float)row / rows, 1));
                if (row < rows && column < columns)
                    triangles.AddRange([here, above, above + 1, here, above + 1, here + 1]);
            }
        }

        var mesh = new Mesh { Vertices = [.. uvs.Select(uv => place(uv.XY))], Uvs = [.. uvs], Triangles = [.. triangles] };
        mesh.RecalculateNormals();
        return mesh;
    }

    private static Vector3 OnSphere(Vector2 uv)
    {
        var (sinAround, cosAround) = MathF.SinCos(uv.X * MathF.Tau);
        var (sinUp, cosUp) = MathF.SinCos((uv.Y - 0.5f) * MathF.PI);
        return new Vector3(cosAround * cosUp, sinUp, sinAround * cosUp) / 2;
    }

    private static Mesh Faces(float distance, params Vector3[] normals)
    {
        Vector2[] corners = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];
        int[] twoTriangles = [0, 1, 2, 0, 2, 3];
        return new Mesh
        {
            Vertices = [.. normals.SelectMany(normal => corners.Select(corner => OnFace(normal, corner) + normal * distance))],
            Normals = [.. normals.SelectMany(normal => corners.Select(_ => normal))],
            Uvs = [.. normals.SelectMany(_ => corners.Select(corner => new Vector3(corner, 1)))],
            Triangles = [.. normals.SelectMany((_, face) => twoTriangles.Select(corner => face * 4 + corner))],
        };
    }

    private static Vector3 OnFace(Vector3 normal, Vector2 uv)
    {
        var up = normal.Y == 0 ? Vector3.UnitY : Vector3.UnitZ;
        return Vector3.Cross(normal, up) * (uv.X - 0.5f) + up * (uv.Y - 0.5f);
    }
}
