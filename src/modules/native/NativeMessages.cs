using System.Reflection;

namespace Com.Quillmoor.Core.Engine.Plugins;

/// <summary>How plugins answer: by calling a method, found by its name and argument type, on a receiver's components.</summary>
public static class NativeMessages
{
    /// <summary>Sends to the object at a path that the plugin was given as its listener.</summary>
    public static void Send(string? receiverPath, string method, object argument) =>
        Send(receiverPath is null ? null : GameObject.Find(receiverPath.TrimEnd('/')), method, argument);

    /// <summary>Delivers at once. What goes wrong in the receiver is logged and does not reach the sender.</summary>
    public static void Send(GameObject? receiver, string method, object argument)
    {
        bool wasHeard = false;
        foreach (var component in receiver.Exists() ? receiver.Components.ToArray() : [])
        {
            if (component.GetType().GetMethod(method, [argument.GetType()]) is not { } target)
                continue;
            wasHeard = true;
            try
            {
                target.Invoke(component, BindingFlags.DoNotWrapExceptions, null, [argument], null);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, component);
            }
        }
        if (!wasHeard)
            Log.Error($"The message {method} has no receiver.");
    }
}
