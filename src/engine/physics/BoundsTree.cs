namespace SceneEngine;

/// <summary>Is asked about each item whose box a ray passes.</summary>
internal interface IRayVisitor
{
    /// <summary>
    /// Returns how far the ray still matters: shorter than <paramref name="reach"/> after a hit ends the search sooner.
    /// </summary>
    float Visit(int item, float reach);
}

/// <summary>A tree of nested boxes over numbered items, which lets rays and boxes skip nearly all of them.</summary>
internal sealed class BoundsTree
{
    private const int LeafSize = 4;
    private const float Slack = 1e-4f;

    private Node[] _nodes = [];
    private int[] _items = [];
    private float[] _sortKeys = [];
    private int _nodeCount;

    public void Build(ReadOnlySpan<Bounds> boxes)
    {
        if (_items.Length < boxes.Length)
        {
            int capacity = Math.Max(boxes.Length, _items.Length * 2);
            _items = new int[capacity];
            _sortKeys = new float[capacity];
            _nodes = new Node[capacity];
        }
        for (int i = 0; i < boxes.Length; i++)
            _items[i] = i;

        _nodeCount = 0;
        if (!boxes.IsEmpty)
            Split(boxes, 0, boxes.Length);
    }

    /// <summary>
    /// Follows items that have moved, keeping the tree's shape: cheaper than building, but the tree gets looser.
    /// </summary>
    public void Refit(ReadOnlySpan<Bounds> boxes)
    {
        for (int i = _nodeCount - 1; i >= 0; i--)
        {
            ref var node = ref _nodes[i];
            if (node.IsLeaf)
            {
                Enclose(ref node, boxes);
                continue;
            }
            ref var left = ref _nodes[i + 1];
            ref var right = ref _nodes[left.Next];
            node.Min = Vector3.Min(left.Min, right.Min);
            node.Max = Vector3.Max(left.Max, right.Max);
        }
    }

    public void Cast<TVisitor>(Vector3 origin, Vector3 direction, float reach, ref TVisitor visitor)
        where TVisitor : struct, IRayVisitor
    {
        // A huge number in place of infinity keeps 0 × ∞ out of the slab test.
        var inverse = Vector3.Clamp(Vector3.One / direction, new Vector3(-1e30f), new Vector3(1e30f));
        for (int i = 0; i < _nodeCount;)
        {
            ref var node = ref _nodes[i];
            bool passes = node.IsPassedBy(origin, inverse, reach);
            if (passes && node.IsLeaf)
            {
                foreach (int item in _items.AsSpan(node.First, node.Count))
                    reach = visitor.Visit(item, reach);
            }
            i = passes ? i + 1 : node.Next;
        }
    }

    /// <summary>Adds every item that may touch the box, and some that are merely near it.</summary>
    public void FindNear(Bounds box, List<int> found)
    {
        var (min, max) = (box.Min, box.Max);
        for (int i = 0; i < _nodeCount;)
        {
            ref var node = ref _nodes[i];
            bool touches = Vector3.LessThanOrEqualAll(node.Min, max) && Vector3.LessThanOrEqualAll(min, node.Max);
            if (touches && node.IsLeaf)
                found.AddRange(_items.AsSpan(node.First, node.Count));
            i = touches ? i + 1 : node.Next;
        }
    }

    private void Split(ReadOnlySpan<Bounds> boxes, int first, int count)
    {
        ref var node = ref _nodes[_nodeCount++];
        node = new Node { First = first, Count = count };
        Enclose(ref node, boxes);
        if (!node.IsLeaf)
        {
            var size = node.Max - node.Min;
            int axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
            for (int i = first; i < first + count; i++)
                _sortKeys[i] = boxes[_items[i]].Center[axis];
            Array.Sort(_sortKeys, _items, first, count);
            Split(boxes, first, count / 2);
            Split(boxes, first + count / 2, count - count / 2);
        }
        node.Next = _nodeCount;
    }

    private void Enclose(ref Node node, ReadOnlySpan<Bounds> boxes)
    {
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (int item in _items.AsSpan(node.First, node.Count))
        {
            min = Vector3.Min(min, boxes[item].Min);
            max = Vector3.Max(max, boxes[item].Max);
        }
        node.Min = min - new Vector3(Slack);
        node.Max = max + new Vector3(Slack);
    }

    /// <summary>Nodes lie in depth-first order; <see cref="Next"/> is the first one that is not below this one.</summary>
    private struct Node
    {
        public Vector3 Min;
        public Vector3 Max;
        public int First;
        public int Count;
        public int Next;

        public readonly bool IsLeaf => Count <= LeafSize;

        public readonly bool IsPassedBy(Vector3 origin, Vector3 inverseDirection, float reach)
        {
            var toMin = (Min - origin) * inverseDirection;
            var toMax = (Max - origin) * inverseDirection;
            var enter = Vector3.MinNative(toMin, toMax);
            var leave = Vector3.MaxNative(toMin, toMax);
            return MathF.Max(MathF.Max(enter.X, enter.Y), MathF.Max(enter.Z, 0))
                <= MathF.Min(MathF.Min(leave.X, leave.Y), MathF.Min(leave.Z, reach));
        }
    }
}
