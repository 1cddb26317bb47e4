/*
 * Swaps the renderer's material on the first physics step with a collider inside, and back when
 * one leaves.
 */
namespace ORV.Common;

/// <summary>Wears another material while something is in its trigger.</summary>
public sealed class UsableObject : Component
{
    public Material? Highlighted;
    public Material? NotHighlighted;

    private Renderer? _renderer;
    private bool _highlighted;

    protected override void Started() => _renderer = GetComponent<Renderer>();

    protected override void TriggerStayed(Collider other)
    {
        // The flag keeps the material from being set again at each further step of the stay.
        if (!_highlighted && Highlighted.Exists() && _renderer.Exists())
            (_highlighted, _renderer.Material) = (true, Highlighted);
    }

    protected override void TriggerExited(Collider other)
    {
        // If another collider is still inside, its next stay highlights the object again.
        if (_highlighted && _renderer.Exists())
            (_highlighted, _renderer.Material) = (false, NotHighlighted);
    }
}
