namespace SceneEngine;

/// <summary>A component beside a canvas that has the last word on what a finger hits there.</summary>
public interface IHitTest
{
    /// <summary>Given the canvas's ordinary hit, the object that gets the finger; none lets it through.</summary>
    GameObject? HitTest(Vector2 screenPoint, GameObject? ordinaryHit);
}
