using System.Runtime.InteropServices;

namespace SceneEngine;

/// <summary>Colliders with a tree over their boxes, which is brought up to date when it is next asked for.</summary>
internal sealed class ColliderGroup
{
    /// <summary>After so many refits the tree has gone loose and is built anew.</summary>
    private const int RefitsPerBuild = 200;

    private readonly List<Collider> _colliders = [];
    private readonly List<Bounds> _boxes = [];
    private readonly BoundsTree _tree = new();
    private int _refitsLeft;
    private bool _isStale;
    private LayerMask? _layers;

    public ColliderGroup() => OnMoved = () => _isStale = true;

    /// <summary>To be called when a member has moved or changed its shape.</summary>
    public Action OnMoved { get; }

    /// <summary>The tree's items are the places in this list.</summary>
    public ReadOnlySpan<Collider> Colliders => CollectionsMarshal.AsSpan(_colliders);

    /// <summary>Those on which it has a member.</summary>
    public LayerMask Layers =>
        _layers ??= new LayerMask(_colliders.Aggregate(0, static (bits, collider) => bits | 1 << collider.GameObject.Layer));

    public BoundsTree Tree
    {
        get
        {
            if (_isStale)
                Refresh();
            return _tree;
        }
    }

    public void Add(Collider collider)
    {
        _colliders.Add(collider);
        (_isStale, _refitsLeft, _layers) = (true, 0, null);
    }

    public void Remove(Collider collider)
    {
        _colliders.Remove(collider);
        (_isStale, _refitsLeft, _layers) = (true, 0, null);
    }

    public void ForgetLayers() => _layers = null;

    private void Refresh()
    {
        _isStale = false;
        _boxes.Clear();
        foreach (var collider in _colliders)
            _boxes.Add(collider.Bounds);

        if (_refitsLeft-- > 0)
        {
            _tree.Refit(CollectionsMarshal.AsSpan(_boxes));
            return;
        }
        _tree.Build(CollectionsMarshal.AsSpan(_boxes));
        _refitsLeft = RefitsPerBuild;
    }
}
