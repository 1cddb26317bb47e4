namespace SceneEngine;

/// <summary>What a camera starts its picture with.</summary>
public enum CameraClear
{
    /// <summary>The world's sky; the background colour while there is none.</summary>
    Sky,
    Color,

    /// <summary>What the cameras before it have drawn.</summary>
    Nothing,
}

/// <summary>Looks along its forward axis and shows what it sees in the window or in a texture.</summary>
public sealed class Camera : Component
{
    public const string MainTag = "MainCamera";

    public bool IsOrthographic { get; set; }

    /// <summary>From the bottom to the top of the picture, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>Half the height of an orthographic picture, in metres.</summary>
    public float OrthographicSize { get; set; } = 5;

    public float NearClip { get; set; } = 0.3f;

    public float FarClip { get; set; } = 1000;

    /// <summary>Cameras draw from the lowest depth to the highest.</summary>
    public float Depth { get; set; }

    public LayerMask CullingMask { get; set; } = LayerMask.Everything;

    /// <summary>When set, it sees only this object and what lies below it.</summary>
    public Transform? Subject { get; set; }

    public CameraClear Clear { get; set; }

    public Color BackgroundColor { get; set; } = new(0.12f, 0.62f, 0.69f, 1);

    /// <summary>Drawn into every frame, in place of the window. Its pixels change only through <see cref="Render"/>.</summary>
    public Texture? Target
    {
        get;
        set
        {
            field = value;
            field?.IsCameraPicture = true;
        }
    }

    /// <summary>Draws everything with this shader; the materials keep their values.</summary>
    public Shader? ReplacementShader { get; set; }

    /// <summary>With a replacement shader, only what has a shader with this tag is drawn; empty means all.</summary>
    public string ReplacementTag { get; set; } = "";

    public Vector2 PixelSize => Target.Exists() ? new Vector2(Target.Width, Target.Height) : World.ScreenSize;

    public float Aspect => PixelSize.X / MathF.Max(PixelSize.Y, 1);

    /// <summary>From the world to x and y between −1 and 1, and depth between 0 and 1.</summary>
    internal Matrix4x4 ViewProjection
    {
        get
        {
            var view = Matrix4x4.CreateTranslation(-Transform.Position)
                * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Transform.Rotation));
            var size = HalfSizeAt(NearClip) * 2;
            return view * (IsOrthographic
                ? Matrix4x4.CreateOrthographicLeftHanded(size.X, size.Y, NearClip, FarClip)
                : Matrix4x4.CreatePerspectiveLeftHanded(size.X, size.Y, NearClip, FarClip));
        }
    }

    /// <summary>Gives x and y from 0 to 1 across the picture, and in z the metres in front of the camera.</summary>
    public Vector3 WorldToViewportPoint(Vector3 point)
    {
        var local = Vector3.Transform(point - Transform.Position, Quaternion.Conjugate(Transform.Rotation));
        if (local.Z == 0 && !IsOrthographic)
            return Vector3.Zero;
        return new Vector3(local.AsVector2() / HalfSizeAt(local.Z) / 2 + new Vector2(0.5f), local.Z);
    }

    public Vector3 ViewportToWorldPoint(Vector3 point)
    {
        var across = (point.AsVector2() * 2 - Vector2.One) * HalfSizeAt(point.Z);
        return Transform.Position + Vector3.Transform(new Vector3(across, point.Z), Transform.Rotation);
    }

    /// <summary>Gives pixels from the bottom left, and in z the metres in front of the camera.</summary>
    public Vector3 WorldToScreenPoint(Vector3 point) => WorldToViewportPoint(point) * new Vector3(PixelSize, 1);

    public Vector3 ScreenToWorldPoint(Vector3 point) => ViewportToWorldPoint(point / new Vector3(PixelSize, 1));

    /// <summary>The ray through a pixel; it starts on the near plane.</summary>
    public Ray ScreenPointToRay(Vector2 pixel)
    {
        var across = (pixel / PixelSize * 2 - Vector2.One) * HalfSizeAt(1);
        var direction = IsOrthographic ? Vector3.UnitZ : Vector3.Normalize(new Vector3(across, 1));
        return new Ray(ScreenToWorldPoint(new Vector3(pixel, NearClip)), Vector3.Transform(direction, Transform.Rotation));
    }

    /// <summary>
    /// Draws into the pixels of <see cref="Target"/> now, also while switched off. Without a window they turn white.
    /// </summary>
    public void Render()
    {
        if (!Target.Exists())
            throw new InvalidOperationException($"Camera '{Name}' has no target to render into.");

        var moments = World.Rendering.Moments;
        moments.BeginPicture(this);
        if (World.Rendering.Photographer is { } photographer)
        {
            photographer.Photograph(this, Target);
        }
        else
        {
            Target.Pixels.Fill(Color.White);
            Target.Apply();
        }
        moments.EndPicture(this);
        moments.FinishImage(Target);
    }

    protected override void Enabled() => World.Rendering.Add(this);

    protected override void Disabled() => World.Rendering.Remove(this);

    private Vector2 HalfSizeAt(float distance)
    {
        float height = IsOrthographic ? OrthographicSize : distance * MathF.Tan(float.DegreesToRadians(FieldOfView) / 2);
        return new Vector2(height * Aspect, height);
    }
}
