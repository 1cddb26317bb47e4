using System.Text.Json;
using SceneEngine;

namespace ORV.Server;

/// <summary>The account files. A file is replaced in one step, so a crash leaves either the old state or the new one.</summary>
internal sealed class AccountStore
{
    private readonly string _folder;
    private readonly JsonSerializerOptions _format;
    private readonly Dictionary<int, byte[]> _files = [];

    public AccountStore(string folder, JsonSerializerOptions format)
    {
        _folder = folder;
        _format = format;
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder);
        else
            Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);

        foreach (string path in Directory.EnumerateFiles(folder, "*.json"))
        {
            if (int.TryParse(Path.GetFileNameWithoutExtension(path), out int id))
                _files[id] = File.ReadAllBytes(path);
        }
    }

    /// <summary>Counts on past damaged files too, which stay as they are for whoever wants to mend them.</summary>
    public int NextId => _files.Keys.DefaultIfEmpty().Max() + 1;

    /// <summary>A copy of its own for the caller, whose changes count only once they are saved.</summary>
    public Account? Load(int id)
    {
        try
        {
            return _files.TryGetValue(id, out byte[]? bytes) ? JsonSerializer.Deserialize<Account>(bytes, _format) : null;
        }
        catch (Exception problem) when (problem is JsonException or KeyNotFoundException)
        {
            Log.Warning($"The local server cannot read {GetPath(id)}: {problem.Message}");
            return null;
        }
    }

    public Account? Find(Func<Account, bool> matches) => _files.Keys.Select(Load).OfType<Account>().FirstOrDefault(matches);

    public Account? FindByName(string? userName) =>
        Find(account => account.UserName.Equals(userName, StringComparison.OrdinalIgnoreCase));

    /// <summary>Returns when the account is on the disk.</summary>
    public void Save(Account account)
    {
        byte[] bytes = JsonSerializer.SerializeToUtf8Bytes(account, _format);
        if (_files.TryGetValue(account.Id, out byte[]? saved) && bytes.AsSpan().SequenceEqual(saved))
            return;

        string path = GetPath(account.Id);
        string draft = path + ".new";
        using (var file = File.Create(draft))
        {
            file.Write(bytes);
            file.Flush(flushToDisk: true);
        }

        File.Move(draft, path, overwrite: true);
        _files[account.Id] = bytes;
    }

    private string GetPath(int id) => Path.Combine(_folder, $"{id}.json");
}
