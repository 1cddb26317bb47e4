namespace Com.Quillmoor.Core.StateMachine;

/// <summary>Hosts the routines of services and game states, so that they outlive every switch of scenes.</summary>
public interface ICoroutineProvider
{
    /// <summary>Runs the first step before it returns.</summary>
    Routine StartCoroutine(IEnumerator<Wait> routine);

    void StopCoroutine(IEnumerator<Wait> routine);

    void StopCoroutine(Routine routine);
}
