namespace ORV.Game.Pathfinding;

/// <summary>Finds a way across a grid of free and blocked cells. A cell's index is x + y × width.</summary>
/// <remarks>Which of several equally good ways is found decides how mazes look, so the order of the search is fixed.</remarks>
public sealed partial class AStar
{
    private const int SnapRings = 9;

    /// <summary>The end of a search that is to come everywhere.</summary>
    private const int Nowhere = -1;

    /// <summary>A node that gets a shorter way is queued again; its older entry is passed over when it comes up.</summary>
    private readonly PriorityQueue<int, long> _openList = new();

    private int _collisionWidth;
    private int _collisionHeight;
    private AStarNode[] _nodeCache = [];
    private byte _closedListFlag;
    private int _arrivals;

    public bool AllowDiagonal { get; set; } = true;

    /// <summary>Takes a grid in which true is blocked, and forgets all movement costs.</summary>
    public void SetCollisionMap(bool[,] collisionMap)
    {
        (_collisionWidth, _collisionHeight) = (collisionMap.GetLength(0), collisionMap.GetLength(1));
        _closedListFlag = 0;
        if (_nodeCache.Length != collisionMap.Length)
            _nodeCache = new AStarNode[collisionMap.Length];

        for (int y = 0; y < _collisionHeight; y++)
        {
            for (int x = 0; x < _collisionWidth; x++)
                _nodeCache[GetIndex(x, y)].Initialize(x, y, collisionMap[x, y], _closedListFlag);
        }
    }

    public void SetCollision(int x, int y, bool collision)
    {
        if (IsInBounds(x, y))
            _nodeCache[GetIndex(x, y)].Collision = collision;
    }

    public void SetMovementCosts(int x, int y, float movementCosts)
    {
        if (IsInBounds(x, y))
            _nodeCache[GetIndex(x, y)].MovementCosts = movementCosts;
    }

    /// <inheritdoc cref="FindPath(int, int, int, int, List{int})"/>
    public List<int> FindPath(int startX, int startY, int endX, int endY)
    {
        List<int> path = [];
        FindPath(startX, startY, endX, endY, path);
        return path;
    }

    /// <summary>
    /// The cells from start to end, both included. A blocked end moves to the nearest free cell; no way leads from a cell
    /// to itself.
    /// </summary>
    public bool FindPath(int startX, int startY, int endX, int endY, List<int> returnValue)
    {
        returnValue.Clear();
        BeginSearch();
        if (FindNextNonCollisionNode(startX, startY) is not { } start || FindNextNonCollisionNode(endX, endY) is not { } end
            || start == end)
        {
            return false;
        }

        if (!Search(start, end))
            return false;

        GetWalkPath(end, returnValue);
        return true;
    }

    /// <summary>All cells to which a way leads from a cell; each knows its <see cref="AStarNode.WalkDistance"/>.</summary>
    public void FindReach(int startX, int startY, List<int> returnValue)
    {
        returnValue.Clear();
        BeginSearch();
        if (IsBlocked(startX, startY))
            return;

        Search(GetIndex(startX, startY), Nowhere);
        for (int index = 0; index < _nodeCache.Length; index++)
        {
            if (_nodeCache[index].ClosedListFlag == _closedListFlag)
                returnValue.Add(index);
        }
    }

    /// <summary>Removes the points that a straight line can skip.</summary>
    public void SmoothPath(List<int> path)
    {
        for (int middle = path.Count - 2; middle >= 1; middle--)
        {
            var (before, after) = (path[middle - 1], path[middle + 1]);
            if (Line(GetX(before), GetY(before), GetX(after), GetY(after)))
                path.RemoveAt(middle);
        }
    }

    /// <summary>Whether the straight line between two cells of the grid meets neither a blocked nor a costly cell.</summary>
    public bool Line(int x0, int y0, int x1, int y1)
    {
        bool isSteep = Math.Abs(x1 - x0) < Math.Abs(y1 - y0);
        if (isSteep)
            (x0, y0, x1, y1) = (y0, x0, y1, x1);
        if (x1 < x0)
            (x0, y0, x1, y1) = (x1, y1, x0, y0);

        for (int x = x0, y = y0, error = (x1 - x0) / 2; x <= x1; x++)
        {
            if (_nodeCache[isSteep ? GetIndex(y, x) : GetIndex(x, y)] is { Collision: true } or { MovementCosts: > 0 })
                return false;
            error -= Math.Abs(y1 - y0);
            if (error < 0)
            {
                y += y0 < y1 ? 1 : -1;
                error += x1 - x0;
            }
        }
        return true;
    }

    public bool IsBlocked(int x, int y) => !IsInBounds(x, y) || _nodeCache[GetIndex(x, y)].Collision;

    public bool IsInBounds(int x, int y) => IsXInBounds(x) && IsYInBounds(y);

    public bool IsXInBounds(int x) => x >= 0 && x < _collisionWidth;

    public bool IsYInBounds(int y) => y >= 0 && y < _collisionHeight;

    public int GetIndex(int x, int y) => x + y * _collisionWidth;

    public int GetX(int index) => index % _collisionWidth;

    public int GetY(int index) => index / _collisionWidth;

    public AStarNode GetNodeByIndex(int index) => _nodeCache[index];

    /// <summary>Gives the overlay a copy of the grid as it is now.</summary>
    public void GetDebugGridInformation(PathfindingGridOverlay overlay)
    {
        var nodes = new AStarNode[_collisionWidth, _collisionHeight];
        foreach (var node in _nodeCache)
            nodes[node.X, node.Y] = node;
        overlay.SetCollisionMap(nodes);
    }

    /// <summary>The cells that the last search has expanded, in ascending order.</summary>
    public List<int> GetClosedList() =>
        [.. Enumerable.Range(0, _nodeCache.Length).Where(index => _nodeCache[index].ClosedListFlag == _closedListFlag)];

    /// <summary>Each search has a number of its own, so the nodes need clearing only when the numbers come round.</summary>
    private void BeginSearch()
    {
        _openList.Clear();
        _arrivals = 0;
        if (_closedListFlag == byte.MaxValue)
        {
            _closedListFlag = 0;
            foreach (ref var node in _nodeCache.AsSpan())
                node.ClosedListFlag = node.OpenListFlag = 0;
        }
        _closedListFlag++;
    }

    private bool Search(int start, int end)
    {
        var (targetX, targetY) = (GetX(end), GetY(end));
        _nodeCache[start].SetStartNode();
        _nodeCache[start].OpenListFlag = _closedListFlag;
        _openList.Enqueue(start, 0);
        while (_openList.TryDequeue(out int index, out _))
        {
            if (index == end)
                return true;

            ref var node = ref _nodeCache[index];
            if (node.ClosedListFlag == _closedListFlag)
                continue;
            node.ClosedListFlag = _closedListFlag;
            AddNeighbourNodes(node.X, node.Y, node.WalkDistance, targetX, targetY);
        }
        return false;
    }

    private void AddNeighbourNodes(int nodeX, int nodeY, float walked, int targetX, int targetY)
    {
        var (left, right) = (Math.Max(0, nodeX - 1), Math.Min(nodeX + 1, _collisionWidth - 1));
        var (bottom, top) = (Math.Max(0, nodeY - 1), Math.Min(nodeY + 1, _collisionHeight - 1));
        for (int y = bottom; y <= top; y++)
        {
            for (int x = left; x <= right; x++)
            {
                int index = GetIndex(x, y);
                ref var neighbour = ref _nodeCache[index];
                bool isDiagonal = x != nodeX && y != nodeY;
                if (neighbour.Collision || isDiagonal && !AllowDiagonal)
                    continue;

                float distance = walked + (isDiagonal ? AStarNode.DiagonalCost : AStarNode.StraightCost);
                if (neighbour.OpenListFlag != _closedListFlag)
                {
                    neighbour.OpenListFlag = _closedListFlag;
                    neighbour.Arrival = ++_arrivals;
                    neighbour.AirDistance = GetDistanceToTargetValue(x, y, targetX, targetY);
                }
                else if (distance >= neighbour.WalkDistance)
                {
                    continue;
                }

                // A closed node takes the shorter way too, but is not opened again.
                (neighbour.NextX, neighbour.NextY, neighbour.WalkDistance) = (nodeX, nodeY, distance);
                if (neighbour.ClosedListFlag != _closedListFlag)
                    _openList.Enqueue(index, neighbour.Rank);
            }
        }
    }

    private void GetWalkPath(int end, List<int> path)
    {
        path.Add(end);
        for (var node = _nodeCache[end]; node.NextX != -1; node = _nodeCache[path[^1]])
            path.Add(GetIndex(node.NextX, node.NextY));
        path.Reverse();
    }

    /// <summary>The cell itself if it is free, else the nearest free one of the first square ring that has any.</summary>
    private int? FindNextNonCollisionNode(int x, int y)
    {
        int? nearest = null;
        float least = float.MaxValue;
        for (int ring = 0; ring <= SnapRings && nearest is null; ring++)
        {
            for (int dy = -ring; dy <= ring; dy++)
            {
                for (int dx = -ring; dx <= ring; dx += Math.Abs(dy) == ring ? 1 : 2 * ring)
                {
                    float distance = GetDistanceToTargetValue(dx, dy, 0, 0);
                    if (distance < least && !IsBlocked(x + dx, y + dy))
                        (nearest, least) = (GetIndex(x + dx, y + dy), distance);
                }
            }
        }
        return nearest;
    }

    private static float GetDistanceToTargetValue(int x1, int y1, int x2, int y2)
    {
        var (dx, dy) = ((float)(x1 - x2), (float)(y1 - y2));
        return MathF.Sqrt(dx * dx + dy * dy);
    }
}
