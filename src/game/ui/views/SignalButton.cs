namespace ORV.UI;

/// <summary>A button that also publishes a signal when it is clicked.</summary>
public class SignalButton : Button
{
    public Signal SignalType;

    [Inject] private readonly ORVMessageBroker _messageBroker = null!;

    /// <summary>What it can publish.</summary>
    public enum Signal
    {
        None,
        CollapseMenu,
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        base.OnPointerClick(pointer);
        if (SignalType == Signal.CollapseMenu)
            _messageBroker.Pub(new CollapseMenuEvent());
    }
}
