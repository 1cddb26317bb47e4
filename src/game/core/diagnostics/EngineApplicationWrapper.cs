namespace ORV.Services;

/// <summary>Facts about the running application.</summary>
public class EngineApplicationWrapper
{
    public virtual string AppVersion => World.Current.Application.Version;

    /// <summary>The version without a suffix such as "-beta".</summary>
    public string NormalizedAppVersion => AppVersion.Split('-')[0];

    public virtual string PersistentDataPath() => World.Current.Application.DataDirectory;

    public virtual string Platform() => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";
}
