namespace ORV.Services;

/// <summary>Hosts the routine of an in-app restart, while the start scene and its installer are being replaced.</summary>
public sealed class TempCoroutineProvider : Component;
