using ORV.Combat;
using ORV.Controller;

namespace ORV.Proxy;

/// <summary>A camera that hangs on a person or a pet, sees nothing else, and keeps the whole figure in its picture.</summary>
public sealed class ProfileCameraProxy : Component
{
    /// <summary>
    /// The picture is so many times as large as the frame that the figure fits into: spears, hats and thrown-up arms reach out.
    /// </summary>
    public const float Overhang = 1.7f;

    private const string TemplatePath = "templates/character/portrait_camera";
    private const string ShaderTag = "Target";
    private const int RehearsalSize = 64;

    public Camera ProfileCamera = null!;

    /// <summary>Lights the figure from the front, wherever it stands.</summary>
    public Shader? UnlitReplacementShader;

    /// <summary>People are framed alike whatever they wear: the width and height that must fit, in metres.</summary>
    public Vector2 PersonSize = new(1.3f, 2.15f);

    public Vector3 PersonCenter = new(0, 0.95f, 0);

    /// <summary>Seen from so far to the side, a lance points past the camera and stays in the frame.</summary>
    public Vector3 PersonAngles = new(14, 235, 0);

    /// <summary>Animals are framed by their body, times this, which leaves them room to move.</summary>
    public float AnimalMargin = 1.15f;

    /// <summary>
    /// One that cheers throws up its head, arms or claws: it gets this much more room, and this share of it above.
    /// </summary>
    public float CheerMargin = 1.2f;
    public float CheerRise = 0.14f;

    /// <summary>For a leap with raised arms: all of that room is above, and the feet stay where they are.</summary>
    public float PersonCheerMargin = 1.14f;

    public Vector3 AnimalAngles = new(14, 215, 0);

    private CharacterCustomizationController? _ccc;
    private bool _inCombatStance;

    /// <summary>The figure's own; one that has none is given one.</summary>
    public static ProfileCameraProxy Of(GameObject figure) =>
        figure.GetComponentInChildren<ProfileCameraProxy>(includeInactive: true)
        ?? figure.World.Resources.Load<GameObject>(TemplatePath)!.RequireComponent<ProfileCameraProxy>()
            .Instantiate(figure.Transform);

    /// <summary>
    /// A person takes up the combat stance. One who was walking stands while the game is paused, and then goes on.
    /// </summary>
    public void Init(Texture renderTexture, GameObject? renderObject, bool playVictoryAnimation)
    {
        LookAtFigure(renderTexture);
        ProfileCamera.IsEnabled = true;
        Aim(playVictoryAnimation);
        if (!renderObject.Exists())
            return;

        _ccc = renderObject.GetComponentInChildren<CharacterCustomizationController>(includeInactive: true);
        SetCombatStance(true);
        if (playVictoryAnimation)
            Cheer();
    }

    /// <summary>
    /// Draws the figure once where nobody sees it. What the driver has to compile for that would else hold up the first screen
    /// that shows it.
    /// </summary>
    public void Rehearse()
    {
        var picture = new Texture(RehearsalSize, RehearsalSize);
        LookAtFigure(picture);
        Aim(cheers: false);
        ProfileCamera.Render();
        DisableCamera();
        picture.Destroy();
    }

    public void TogglePlayerCombatStance() => SetCombatStance(!_inCombatStance);

    public void ExitCombatStance() => SetCombatStance(false);

    public void PlayBlockOrDodge() => _ccc.OrNull()?.SetTrigger(
        RandomStream.Shared.Range(0, 2) == 1 ? CharacterAnimationStates.Dodge : CharacterAnimationStates.Block);

    /// <summary>A person's victory, or an animal's joy.</summary>
    public void Cheer()
    {
        if (_ccc.Exists())
            _ccc.SetTrigger(CharacterAnimationStates.Win);
        else
            Transform.Parent!.GetComponent<Animator>()?.SetTrigger(Animator.IdOf("Happy"));
    }

    /// <summary>A person with no weapon in hand, and perhaps with nothing to be proud of.</summary>
    public void StandAtEase(bool isSorry)
    {
        SetCombatStance(false);
        _ccc.OrNull()?.SetModelBuildCompleteCallback(_ => _ccc!.DestroyRightHandEquip());
        _ccc.OrNull()?.SetBool(CharacterAnimationStates.Sorry, isSorry);
    }

    public void DisableCamera()
    {
        ProfileCamera.ReplacementShader = null;
        ProfileCamera.Target = null;
        ProfileCamera.IsEnabled = false;
    }

    private void LookAtFigure(Texture picture)
    {
        ProfileCamera.ReplacementShader = UnlitReplacementShader;
        ProfileCamera.ReplacementTag = ShaderTag;
        ProfileCamera.Target = picture;
        ProfileCamera.Subject = Transform.Parent;
    }

    private void SetCombatStance(bool inStance)
    {
        _inCombatStance = inStance;
        if (inStance)
            _ccc.OrNull()?.EnterCombatStance();
        else
            _ccc.OrNull()?.ExitCombatStance();
    }

    private void Aim(bool cheers)
    {
        var figure = Transform.Parent!;
        bool isPerson = figure.GetComponentInChildren<CharacterCustomizationController>(includeInactive: true).Exists();
        var (center, size) = isPerson ? (PersonCenter, PersonSize) : Measure(figure);
        float height = MathF.Max(size.Y, size.X / ProfileCamera.Aspect);
        if (cheers)
        {
            center += (isPerson ? (PersonCheerMargin - 1) / 2 : CheerRise) * height * Vector3.UnitY;
            height *= isPerson ? PersonCheerMargin : CheerMargin;
        }

        float distance = height * Overhang / 2 / MathF.Tan(float.DegreesToRadians(ProfileCamera.FieldOfView) / 2);
        Transform.LocalRotation = Quaternion.Euler(isPerson ? PersonAngles : AnimalAngles);
        Transform.LocalPosition = center - Transform.LocalRotation.Rotate(Vector3.UnitZ) * distance;
    }

    private (Vector3 Center, Vector2 Size) Measure(Transform figure)
    {
        if (figure.GetComponentInChildren<ModelRenderer>(includeInactive: true) is not { } body)
            return (PersonCenter, PersonSize);

        var box = body.ShownMesh.Bounds.Transformed(body.Transform.LocalToWorld * figure.WorldToLocal);
        var seen = box.Transformed(Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(Quaternion.Euler(AnimalAngles))));
        return (box.Center, seen.Extents.AsVector2() * 2 * AnimalMargin);
    }
}
