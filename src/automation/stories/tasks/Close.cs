using UIAutomation.Screenplay;
using Touch = UIAutomation.Screenplay.Touch;

namespace UIAutomation.TestModule;

/// <summary>Makes the tasks that close a page.</summary>
public static class Close
{
    public static CloseScreenPopup With<T>() where T : BaseScreenPopupPage => new(typeof(T));
}

/// <summary>Touches the close button of a kind of page.</summary>
public sealed class CloseScreenPopup(Type screenPopupToClose) : ITask
{
    public Steps PerformAs(Actor actor)
    {
        var page = BasePage.Create<BaseScreenPopupPage>(screenPopupToClose, PlayTheGame.As(actor).Driver);
        yield return Step.For(actor.AttemptsTo(Touch.On(page.GetCloseButton())));
    }
}
