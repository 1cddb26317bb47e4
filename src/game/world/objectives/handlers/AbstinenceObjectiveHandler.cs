/*
 * Listens for one type of event and fails at the first that IsForbidden accepts; a subclass
 * narrows that check or leaves every such event forbidden.
 */
namespace ORV.Objectives.Handlers;

/// <summary>Met until something happens that must not, and then lost for good.</summary>
public abstract class AbstinenceObjectiveHandler<T>(ORVMessageBroker messageBroker, ModelCache modelCache)
    : ObjectiveHandler(messageBroker, modelCache)
{
    private bool _objectiveFailed;

    public override bool IsMet => !_objectiveFailed;

    protected virtual bool IsForbidden(T happening) => true;

    protected override void Subscribe() => Listen<T>(OnHappening);

    private void OnHappening(T happening)
    {
        // The loss is final and reported only once.
        if (_objectiveFailed || !IsForbidden(happening))
            return;

        _objectiveFailed = true;
        ReportFailed();
    }
}
