/*
 * Runs routines on this component and remembers them so that they can be stopped by name. Routines
 * started by callers and repeating calls are kept in separate lists, so StopCoroutine with a
 * method name does not reach a repeat, and CancelInvoke reaches nothing else.
 */
using System.Reflection;

namespace Com.Quillmoor.Core.StateMachine;

/// <summary>A component that hosts routines for others, and calls its own methods by name again and again.</summary>
public abstract class RoutineHost : Component, ICoroutineProvider
{
    private readonly List<Routine> _routines = [];
    private readonly List<(string Method, Routine Routine)> _repeats = [];

    public Routine StartCoroutine(IEnumerator<Wait> routine)
    {
        var started = StartRoutine(routine);
        // Finished routines are dropped at each start, which keeps the list from growing with
        // every routine ever run.
        _routines.RemoveAll(static known => known.IsDone);
        _routines.Add(started);
        return started;
    }

    public void StopCoroutine(string methodName) =>
        _routines.FindAll(routine => routine.MethodName == methodName).ForEach(routine => routine.Stop());

    public void StopCoroutine(IEnumerator<Wait> routine) => StopRoutine(routine);

    public void StopCoroutine(Routine routine) => routine.Stop();

    public void InvokeRepeating(string methodName, float time, float repeatRate)
    {
        const BindingFlags anyAccess = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        // Looks on the runtime type, so a subclass can name its own private methods; an unknown
        // name fails here, not at the first tick.
        var method = GetType().GetMethod(methodName, anyAccess, Type.EmptyTypes)
            ?? throw new MissingMethodException(GetType().Name, methodName);
        _repeats.Add((methodName, StartRoutine(Repeat(method, time, repeatRate))));
    }

    public void CancelInvoke(string methodName)
    {
        _repeats.FindAll(entry => entry.Method == methodName).ForEach(entry => entry.Routine.Stop());
        _repeats.RemoveAll(entry => entry.Method == methodName);
    }

    /// <summary>
    /// With a delay of 2 and an interval of 5, the calls come at about 2, 7 and 12 engine seconds,
    /// until the routine is stopped.
    /// </summary>
    private IEnumerator<Wait> Repeat(MethodInfo method, float delay, float interval)
    {
        yield return Wait.Seconds(delay);
        while (true)
        {
            // Without this flag, an exception from the method would arrive wrapped in a
            // TargetInvocationException.
            method.Invoke(this, BindingFlags.DoNotWrapExceptions, null, null, null);
            yield return Wait.Seconds(interval);
        }
    }
}
