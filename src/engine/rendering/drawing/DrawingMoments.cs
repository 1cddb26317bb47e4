/*
 * Passes the stages of each camera's picture on to the listening components and works out when
 * their objects come into or go out of view. Each stage reaches the whole list before the next
 * begins. Views met by several cameras add up until the frame's end is told, so that call must
 * follow the frame's last picture.
 */
namespace SceneEngine;

/// <summary>Tells the components that listen what the cameras are doing.</summary>
internal sealed class DrawingMoments
{
    private readonly List<Listening> _listeners = [];

    public void Follow(Component component, bool isOn)
    {
        if (isOn)
            _listeners.Add(new Listening(component));
        else
            _listeners.RemoveAll(entry => entry.Component == component);
    }

    public void BeginPicture(Camera camera)
    {
        Tell(camera, static (entry, _) => entry.Listener.BeforeCulling());
        Tell(camera, static (entry, camera) => entry.MeetView(camera));
        Tell(camera, static (entry, _) => entry.Listener.BeforeDrawing());
    }

    public void EndPicture(Camera camera)
    {
        Tell(camera, static (entry, _) => entry.Listener.SceneDrawn());
        Tell(camera, static (entry, _) => entry.Listener.AfterDrawing());
    }

    /// <summary>
    /// The copy is made anew at each listener's turn, so it holds what earlier ones did to the
    /// target.
    /// </summary>
    public void FinishImage(Texture target) =>
        Tell(target, static (entry, target) => entry.Listener.FinishImage(target.Copy(), target));

    public void EndFrame() => Tell(0, static (entry, _) => entry.EndFrame());

    private void Tell<T>(T argument, Action<Listening, T> call)
    {
        if (_listeners.Count == 0)
            return;

        using var listeners = ScratchList<Listening>.Rent(_listeners);
        foreach (var entry in listeners.Items)
        {
            // Checked right before each call, so a listener that an earlier one switched off is
            // skipped.
            if (entry.Component.IsActiveAndEnabled)
                Guard.Run(static told => told.call(told.entry, told.argument), (call, entry, argument), entry.Component);
        }
    }

    private sealed class Listening(Component component)
    {
        private bool _isVisible;
        private bool _wasSeenInThisFrame;

        public Component Component => component;

        public IDrawingListener Listener => (IDrawingListener)component;

        /// <summary>An object without a renderer counts as a point.</summary>
        public void MeetView(Camera camera)
        {
            var box = component.GetComponent<Renderer>()?.Bounds ?? new Bounds(component.Transform.Position, Vector3.Zero);
            if (!camera.CullingMask.Contains(component.GameObject.Layer) || !new Frustum(camera.ViewProjection).MayShow(box))
                return;

            bool isNew = !_isVisible;
            // Both flags are set before the listener is called, so a second camera in this frame
            // brings only WillBeDrawn.
            _isVisible = _wasSeenInThisFrame = true;
            if (isNew)
                Listener.BecameVisible();
            Listener.WillBeDrawn();
        }

        public void EndFrame()
        {
            // Seen in frame 1 but not in 2: the first call leaves (true, false), the second finds
            // it gone.
            bool isGone = _isVisible && !_wasSeenInThisFrame;
            (_isVisible, _wasSeenInThisFrame) = (_wasSeenInThisFrame, false);
            if (isGone)
                Listener.BecameInvisible();
        }
    }
}
