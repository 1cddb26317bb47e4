namespace ORV.Views;

/// <summary>The fade that covers the screen between two game states.</summary>
public class LoadingTransitionView : Component
{
    public void FadeOut(Action callback)
    {
        Unbuilt.Reached("The loading transition");
        callback();
    }
}
