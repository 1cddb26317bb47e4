namespace SceneEngine;

/// <summary>
/// Runs somebody else's callback so that, if it throws, it is logged with its owner and ends nothing but itself.
/// </summary>
public static class Guard
{
    public static void Run(Action callback, object? owner = null) => Run(static run => run(), callback, owner);

    public static void Run<T>(Action<T> callback, T argument, object? owner = null)
    {
        try
        {
            callback(argument);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, owner);
        }
    }
}
