using System.Net.NetworkInformation;
using System.Runtime.InteropServices;
using Com.Quillmoor.Core.Localization.LocaTool;

namespace ORV.Networking;

/// <summary>Builds the master server's requests, each with a description of the device.</summary>
public class MasterRequestFactory(EngineApplicationWrapper application)
{
    public PlayRequest CreatePlayRequest(string name, string password) =>
        new(name, password, CreateDeviceInfo(), SocialNetwork.NONE);

    public PlayRequest CreatePlayRequest(string id, SocialNetwork network, string? token = null) =>
        new(id, token, CreateDeviceInfo(), network);

    public DeviceInfo CreateDeviceInfo() => new(
        DetectNetworkType(),
        deviceHardware: $"PC {RuntimeInformation.OSArchitecture}",
        DetectSystemName(),
        operatingSystemVersion: "unknown",
        application.AppVersion,
        LocalizationManager.Instance.GetLocale().ToString());

    public static string DetectNetworkType() => NetworkInterface.GetIsNetworkAvailable() ? "wlan" : "";

    /// <summary>The master server knows three systems; each desktop counts as its nearest relative.</summary>
    public static string DetectSystemName() =>
        OperatingSystem.IsLinux() ? "android" : OperatingSystem.IsMacOS() ? "ios" : OperatingSystem.IsWindows() ? "windows" : "";
}
