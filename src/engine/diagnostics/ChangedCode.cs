using System.Reflection.Metadata;

[assembly: MetadataUpdateHandler(typeof(SceneEngine.ChangedCode))]

namespace SceneEngine;

/// <summary>Hears from <c>dotnet watch</c> that classes have changed while they run, and forgets what was known of them.</summary>
public static class ChangedCode
{
    /// <summary>Raised on a thread of its own.</summary>
    public static event Action? TakenUp;

    internal static void ClearCache(Type[]? types)
    {
        TypeCatalogue.Forget();
        DesignerField.Forget();
        InjectionPoints.Forget();
        ComponentTraits.Forget();
    }

    internal static void UpdateApplication(Type[]? types) => TakenUp?.Invoke();
}
