namespace SceneEngine;

/// <summary>Finds the components that handle a kind of widget event, and calls them.</summary>
internal static class Handlers
{
    /// <summary>The nearest object at or above <paramref name="start"/> that has a working handler.</summary>
    public static GameObject? Find<THandler>(GameObject? start)
    {
        for (var place = start.Exists() ? start.Transform : null; place is not null; place = place.Parent)
        {
            var components = place.GameObject.Components;
            for (int i = 0; i < components.Count; i++)
            {
                if (components[i] is THandler and Component { IsActiveAndEnabled: true })
                    return place.GameObject;
            }
        }

        return null;
    }

    public static void Send<THandler, TArgument>(GameObject? target, TArgument argument, Action<THandler, TArgument> call)
    {
        // A handler may switch off or destroy its own object, so both are asked anew for each component.
        for (int i = 0; target.Exists() && i < target.Components.Count; i++)
        {
            if (target.Components[i] is THandler handler and Component { IsActiveAndEnabled: true })
            {
                try
                {
                    call(handler, argument);
                }
                catch (Exception exception)
                {
                    Log.Exception(exception, handler);
                }
            }
        }
    }
}
