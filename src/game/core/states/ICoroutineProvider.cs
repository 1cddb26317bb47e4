namespace Com.Quillmoor.Core.StateMachine;

/// <summary>Hosts the routines of services and game states, so that they outlive every switch of scenes.</summary>
public interface ICoroutineProvider
{
    /// <summary>Runs the first step before it returns.</summary>
    Routine StartCoroutine(IEnumerator<Wait> routine);

    /// <summary>Stops every routine on this host that a method of this name has made.</summary>
    void StopCoroutine(string methodName);

    void StopCoroutine(IEnumerator<Wait> routine);

    void StopCoroutine(Routine routine);

    /// <summary>Calls a method of the host that takes nothing; delay and interval are engine seconds.</summary>
    void InvokeRepeating(string methodName, float time, float repeatRate);

    void CancelInvoke(string methodName);
}
