using Com.Quillmoor.Core.Engine.Notifications.Native;
using Com.Quillmoor.Core.Engine.SingleSignOn.Native;

namespace Com.Quillmoor.Core.Engine.Plugins;

/// <summary>The classes that answer under the names of the phone's plugins on this machine.</summary>
public static class NativePlugins
{
    public static Dictionary<string, Type> Classes { get; } = new()
    {
        [DesktopNotifications.StandsInFor] = typeof(DesktopNotifications),
        [DesktopSignOn.StandsInFor] = typeof(DesktopSignOn),
    };

    /// <summary>A handle for the static methods of a plugin class.</summary>
    /// <exception cref="TypeLoadException">There is no such class.</exception>
    public static NativeObject GetClass(string name) =>
        new(Classes.GetValueOrDefault(name) ?? throw new TypeLoadException($"There is no class {name}."), null);

    /// <summary>What the static method "SharedInstance" of a plugin class answers.</summary>
    public static NativeObject GetSharedInstance(string className) =>
        GetClass(className).Call<object>("SharedInstance") is { } instance
            ? new NativeObject(instance.GetType(), instance)
            : throw new InvalidOperationException($"{className} has no shared instance.");
}
