namespace ORV.Common.Views.IslandMap;

/// <summary>A cloud over a part of the island that the story has not reached.</summary>
public class CloudGenerator : Component
{
    public const string CloudMeshName = "generated_cloudmesh";

    /// <summary>The story progress that lifts it.</summary>
    public int RequiredStoryProgress;

    /// <summary>In x and z of the parent; the cloud moves into the middle of it.</summary>
    public List<Vector2> CloudOutline = [];
    public Texture? Picture;

    /// <summary>In degrees.</summary>
    public float TextureRotation;

    /// <summary>How far from the picture's middle the outline lies; what reaches beyond the picture ends at its rim.</summary>
    public float UvDistance = 1.5f;
    public bool XflipUv;
    public bool YflipUv;

    public float Opacity
    {
        get => Renderer.OwnMaterial.Color.A;
        set => Renderer.OwnMaterial.Color = Color.White with { A = value };
    }

    private MeshRenderer Renderer => GameObject.RequireComponent<MeshRenderer>();

    /// <summary>Hides a cloud that the player has already seen go.</summary>
    public void SetVisibleByStoryProgress(int lastProgress, int currentProgress)
    {
        if (lastProgress >= RequiredStoryProgress)
            GameObject.SetActive(false);
    }

    public void FadeOut() => GetComponent<Animator>()?.SetTrigger("Fadeout");

    public void UpdateMesh() => GenerateCloud(CloudOutline, TextureRotation, UvDistance, XflipUv, YflipUv);

    /// <summary>Builds a fan of triangles from the outline's middle to its points.</summary>
    public void GenerateCloud(List<Vector2> outline, float textureRotation, float uvDistance, bool flipX, bool flipY)
    {
        var center = outline.Aggregate(Vector2.Add) / outline.Count;
        var rim = outline.ConvertAll(point => point - center);
        var turn = Matrix3x2.CreateRotation(textureRotation * Maths.DegreesToRadians);
        var reach = new Vector2(flipX ? -1 : 1, flipY ? -1 : 1) * uvDistance;

        var mesh = Renderer.Mesh = Renderer.Mesh.OrNull() ?? new Mesh { Name = CloudMeshName };
        mesh.Clear();
        mesh.Vertices = [Vector3.Zero, .. rim.Select(point => new Vector3(point.X, 0, point.Y))];
        mesh.Uvs = [UvOf(Vector2.Zero), .. rim.Select(UvOf)];
        mesh.Triangles = [.. Enumerable.Range(1, rim.Count).SelectMany(corner => new[] { 0, corner, corner % rim.Count + 1 })];
        mesh.RecalculateNormals();
        Transform.LocalPosition = new Vector3(center.X, Transform.LocalPosition.Y, center.Y);

        Vector3 UvOf(Vector2 point) => new(
            Vector2.Clamp(new Vector2(0.5f) + reach * Vector2.Transform(point.Normalized, turn), Vector2.Zero, Vector2.One), 1);
    }

    protected override void Created()
    {
        if (CloudOutline.Count == 0)
            return;

        UpdateMesh();
        Renderer.OwnMaterial.MainTexture = Picture;

        // Neighbours must not sway in step.
        Renderer.OwnMaterial.SetFloat("_Phase", Transform.LocalPosition.X * 5 + Transform.LocalPosition.Z * 3);
    }
}
