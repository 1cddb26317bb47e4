namespace ORV.UI;

/// <summary>Lets views look at what the widgets last heard of a finger.</summary>
/// <remarks>Static, since a process has one world, and that has one set of fingers. It keeps nothing itself.</remarks>
public static class TavrinStandaloneInputModule
{
    /// <summary>None before the finger's first touch.</summary>
    public static PointerEvent? GetLastPointerEventDataPublic(int pointerId) => World.Current.Events.GetPointer(pointerId);
}
