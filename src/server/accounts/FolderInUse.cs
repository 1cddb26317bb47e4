namespace ORV.Server;

/// <summary>Another game or server keeps its files in a data folder.</summary>
internal sealed class FolderInUse(string folder, Exception cause)
    : IOException($"Another game or server is running on the files in {folder}.", cause);
