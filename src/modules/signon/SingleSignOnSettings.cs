namespace Com.Quillmoor.Core.Engine.SingleSignOn.Components;

/// <summary>How a build names itself to the platform's sign-on.</summary>
public sealed class SingleSignOnSettings : Asset
{
    public const string SettingsPath = "QuillCore/Settings/SingleSignOn/";
    public const string FileName = "SingleSignOnProperties";

    public string WebClientID = "";

    public static SingleSignOnSettings? Instance => World.Current.Resources.Load<SingleSignOnSettings>(SettingsPath + FileName);
}
