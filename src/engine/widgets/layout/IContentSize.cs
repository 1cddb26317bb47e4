namespace SceneEngine;

/// <summary>A component that knows how much room the content of its widget wants.</summary>
public interface IContentSize
{
    float PreferredWidth { get; }

    float PreferredHeight(float width);
}
