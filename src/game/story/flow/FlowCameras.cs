/*
 * Switches cameras, lays a coloured veil over the picture and remembers a far clip distance.
 * Cameras and veil are undone through the graph's holds, after a dead end or when the graph ends.
 * The far clip takes no hold; its caller has it restored when the graph is destroyed.
 */
using static ORV.Flow.FlowHolds;

namespace ORV.Flow;

/// <summary>What a graph does to the picture, and how that is undone.</summary>
internal sealed class FlowCameras(FlowGraph graph)
{
    private const int BehindAllScreens = -1000;

    private Camera? _home;
    private Camera? _current;
    private Image? _veil;
    private (Camera Camera, float Distance)? _farClip;

    public void Switch(GameObject? from, GameObject? to)
    {
        if (from.Acting<Camera>() is not { } before || to.Acting<Camera>() is not { } after)
            return;

        _home ??= before;
        Cut(before, after);
        // The hold keeps only the first action, which reads both fields when it runs: after A to B
        // to C it cuts from C to A.
        if (after == _home)
            graph.Holds.Forget(Hold.Camera);
        else
            graph.Holds.Take(Hold.Camera, () => Cut(_current, _home));
    }

    public void Veil(Color color, float opacity)
    {
        // A fade calls this at each step, so the veil is reused unless it has been destroyed.
        _veil = _veil.OrNull() ?? CreateVeil();
        _veil.Color = color with { A = opacity };
        _veil.GameObject.SetActive(opacity > 0);
        graph.Holds.Take(Hold.Picture, () => _veil.OrNull()?.GameObject.SetActive(false));
    }

    /// <summary>True the first time.</summary>
    public bool RememberFarClip(Camera camera)
    {
        bool isFirst = _farClip is null;
        // Later calls change nothing: set 50, then 20, over an initial 100, and 100 comes back.
        _farClip ??= (camera, camera.FarClip);
        return isFirst;
    }

    public void RestoreFarClip()
    {
        if (_farClip is var (camera, distance))
            camera.FarClip = distance;
    }

    private void Cut(Camera? before, Camera after)
    {
        before.OrNull()?.IsEnabled = false;
        if (!after.Exists())
            return;

        after.GameObject.Tag = Camera.MainTag;
        after.IsEnabled = true;
        _current = after;
    }

    private Image CreateVeil()
    {
        var canvas = RectTransform.Create("CameraFade");
        canvas.GameObject.MoveToScene(graph.Owner.Scene!);
        canvas.GameObject.AddComponent(new Canvas { Order = BehindAllScreens });
        var cloth = RectTransform.Create("cloth", canvas);
        cloth.Anchor = Anchor.Stretch;
        return cloth.GameObject.AddComponent(new Image { TakesRays = false });
    }
}
