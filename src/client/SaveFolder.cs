namespace ORV.Client;

/// <summary>
/// Where one run keeps its files. Each sample player and each server has its own folder; a preview gets one that goes with it.
/// </summary>
internal sealed class SaveFolder : IDisposable
{
    private readonly DirectoryInfo? _temporary;

    public SaveFolder(StartOptions options)
    {
        _temporary = options is { Show: not null, Data: null } ? Directory.CreateTempSubdirectory("castaway-") : null;
        string player = options.Server is null ? options.Account.ToString().ToLowerInvariant() : NameOf(new Uri(options.Server));
        Client = Path.GetFullPath(Path.Combine(_temporary?.FullName ?? options.Data ?? StartOptions.UsualDataFolder, player));
        if (options.Server is not null && !Directory.Exists(Client))
            InheritFrom(Path.Combine(Path.GetDirectoryName(Client)!, "remote"));
    }

    public string Client { get; }

    public string Server => Path.Combine(Client, "server");

    public void Dispose() => _temporary?.Delete(recursive: true);

    /// <summary>All servers once shared this folder, and the login in it may be the one for this server.</summary>
    private void InheritFrom(string shared)
    {
        if (!Directory.Exists(shared))
            return;

        Directory.CreateDirectory(Client);
        foreach (string file in Directory.GetFiles(shared))
            File.Copy(file, Path.Combine(Client, Path.GetFileName(file)));
    }

    private static string NameOf(Uri server) =>
        $"remote-{server.IdnHost.Replace(':', '_')}-{server.Port}{Uri.EscapeDataString(server.AbsolutePath.TrimEnd('/'))}";
}
