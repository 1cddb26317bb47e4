namespace Com.Quillmoor.Core.Localization.LocaTool;

/// <summary>Fetches assets that are not shipped with the game.</summary>
public interface IAssetLoader
{
    /// <summary>Hands the asset to the callback, now or later.</summary>
    T? LoadAsset<T>(string assetName, string assetBundleName, Action<T?> callback) where T : EngineObject;
}
