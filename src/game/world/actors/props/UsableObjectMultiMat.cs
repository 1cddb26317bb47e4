namespace ORV.Common;

/// <summary>
/// Wears other materials while something is in its trigger. Both lists must have one for each part of the mesh.
/// </summary>
public sealed class UsableObjectMultiMat : Component
{
    public Material[] Highlighted = [];
    public Material[] NotHighlighted = [];

    private Renderer? _renderer;
    private bool _isHighlighted;

    protected override void Started()
    {
        if (GetComponent<Renderer>() is { MaterialCount: var count } renderer
            && count == Highlighted.Length && count == NotHighlighted.Length)
        {
            _renderer = renderer;
        }
    }

    protected override void TriggerStayed(Collider other) => Highlight(true);

    protected override void TriggerExited(Collider other) => Highlight(false);

    private void Highlight(bool isOn)
    {
        if (_renderer.Exists() && _isHighlighted != isOn)
            (_isHighlighted, _renderer.Materials) = (isOn, [.. isOn ? Highlighted : NotHighlighted]);
    }
}
