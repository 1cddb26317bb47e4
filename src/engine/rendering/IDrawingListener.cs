namespace SceneEngine;

/// <summary>A component that hears, while it is switched on, how each camera makes its picture; in this order.</summary>
public interface IDrawingListener
{
    void BeforeCulling();

    /// <summary>A camera has its object in view, and none had before.</summary>
    void BecameVisible();

    /// <summary>This camera has its object in view.</summary>
    void WillBeDrawn();

    void BeforeDrawing();

    void SceneDrawn();

    void AfterDrawing();

    /// <summary>Only for <see cref="Camera.Render"/>, whose picture has pixels: a copy of it, and the target to change.</summary>
    void FinishImage(Texture picture, Texture target);

    /// <summary>No camera has had its object in view for a whole frame.</summary>
    void BecameInvisible();
}
