using System.Diagnostics;
using System.Text.Json;
using ORV.Services;

namespace ORV.Server;

/// <summary>The account files. Each has a spare and is replaced in one step, so neither a crash nor damage loses one.</summary>
internal sealed class AccountStore
{
    private readonly string _folder;
    private readonly GameDesign _design;
    private readonly bool _flushes;

    /// <summary>By id, what is saved; none for an account that has not been read yet, or could not be.</summary>
    private readonly Dictionary<int, byte[]?> _files = [];

    public AccountStore(string folder, GameDesign design, bool flushes)
    {
        _folder = folder;
        _design = design;
        _flushes = flushes;
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(folder);
        else
            Directory.CreateDirectory(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);

        foreach (string path in Directory.EnumerateFiles(folder, "*.json*"))
        {
            if (int.TryParse(Path.GetFileName(path).Split('.')[0], out int id))
                _files[id] = null;
        }
    }

    /// <summary>Counts on past damaged files too, which stay as they are for whoever wants to mend them.</summary>
    public int NextId => _files.Keys.DefaultIfEmpty().Max() + 1;

    /// <summary>Whether a search through all accounts has met one that it could not read.</summary>
    public bool HasUnreadable => _files.ContainsValue(null);

    /// <summary>A copy of its own for the caller, whose changes count only once they are saved.</summary>
    public Account? Load(int id) =>
        _files.TryGetValue(id, out byte[]? bytes) && (bytes ?? (_files[id] = Read(id))) is { } saved
            ? JsonSerializer.Deserialize<Account>(saved, _design.SaveFormat)
            : null;

    public Account? Find(Func<Account, bool> matches) =>
        _files.Keys.ToList().Select(Load).OfType<Account>().FirstOrDefault(matches);

    /// <summary>Of those that can be read, the one that was saved last.</summary>
    public Account? FindLatest() => _files.Keys.OrderByDescending(id => File.GetLastWriteTimeUtc(GetPath(id)))
        .Select(Load).FirstOrDefault(account => account is not null);

    public Account? FindByName(string? userName) =>
        Find(account => account.UserName.Equals(userName, StringComparison.OrdinalIgnoreCase));

    /// <summary>Returns when the account is on the disk.</summary>
    public void Save(Account account)
    {
        byte[] bytes = JsonSerializer.SerializeToUtf8Bytes(account, _design.SaveFormat);
        if (_files.GetValueOrDefault(account.Id) is { } saved && bytes.AsSpan().SequenceEqual(saved))
            return;

        try
        {
            GetFile(account.Id).Write(bytes);
        }
        catch (Exception problem) when (SavedFiles.IsOutOfReach(problem))
        {
            throw new SaveFailure(_folder, problem);
        }

        _files[account.Id] = bytes;
    }

    private byte[]? Read(int id)
    {
        try
        {
            return GetFile(id).Read(content => FitToDesign(id, content));
        }
        catch (Exception problem) when (SavedFiles.IsOutOfReach(problem) || IsBadContent(problem))
        {
            Trace.TraceWarning($"The local server cannot read {GetPath(id)}: {problem.Message}");
            return null;
        }
    }

    private static bool IsBadContent(Exception problem) =>
        problem is JsonException or InvalidDataException or InvalidOperationException or ArgumentException
            or KeyNotFoundException or FormatException;

    private byte[] FitToDesign(int id, byte[] content)
    {
        var (document, strays) = StrayEntries.TakeOut(content, _design);
        var account = document.Deserialize<Account>(_design.SaveFormat)!;
        if (account.Id != id)
            throw new InvalidDataException($"It holds account {account.Id}.");

        foreach (var stray in strays)
            Trace.TraceWarning($"Account {id}: {stray.Place} is unknown to the data and set aside: {stray.Entry.ToJsonString()}");
        account.SetAside.AddRange(strays);
        return JsonSerializer.SerializeToUtf8Bytes(account, _design.SaveFormat);
    }

    private GuardedFile GetFile(int id) => new(GetPath(id)) { Flushes = _flushes };

    private string GetPath(int id) => Path.Combine(_folder, $"{id}.json");
}
