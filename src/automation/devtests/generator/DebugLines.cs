/*
 * Keeps a pool of line renderers on the drawer's object and uses them again from the first one in
 * each frame. Draw takes the next line; LateUpdate shows those taken since its last run, hides the
 * rest and starts the count anew, so a line stays only while it is drawn again.
 */
namespace ORVTest;

/// <summary>Lines in the world that last one frame.</summary>
public sealed class DebugLines : Component
{
    private const float Width = 0.12f;

    private readonly List<LineRenderer> _lines = [];
    private int _used;

    public static void Draw(Component drawer, Vector3 from, Vector3 to, Color color) =>
        (drawer.GetComponent<DebugLines>() ?? drawer.GameObject.AddComponent<DebugLines>()).Add(from, to, color);

    protected override void LateUpdate()
    {
        // After five lines in one frame and three in the next, the lines at index 3 and 4 are
        // switched off but kept.
        for (int i = 0; i < _lines.Count; i++)
            _lines[i].IsEnabled = i < _used;
        _used = 0;
    }

    private void Add(Vector3 from, Vector3 to, Color color)
    {
        // _used never exceeds the pool's size, so equality means that all lines are taken and the
        // new one lands at index _used.
        if (_used == _lines.Count)
            _lines.Add(GameObject.AddComponent(new LineRenderer { Points = [from, to], StartWidth = Width, EndWidth = Width }));

        var line = _lines[_used++];
        (line.Points[0], line.Points[1], line.StartColor, line.EndColor) = (from, to, color, color);
    }
}
