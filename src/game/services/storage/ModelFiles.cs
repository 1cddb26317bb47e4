namespace ORV.Services;

/// <summary>Reads and writes the file of a model. Bad content is kept aside; a file that is only busy is left alone.</summary>
internal sealed class ModelFiles(string folder, Action<SaveFault> loginNotSaved)
{
    /// <summary>Nothing brings these back, so each has a spare.</summary>
    private static readonly Type[] LoginModels = [typeof(PlayerCredentialsModel), typeof(PlayerAccountListModel)];

    /// <summary>The models whose files are there but could not be opened; what is in memory must not replace them.</summary>
    private readonly HashSet<Type> _outOfReach = [];

    public bool IsLoginOutOfReach => _outOfReach.Overlaps(LoginModels);

    public bool WasLoginKeptAside =>
        LoginModels.Any(type => Directory.EnumerateFiles(folder, $"{type.FullName}.*{SavedFiles.DamagedExtension}*").Any());

    public string PathOf(Type type, IModelFormat format) => Path.Combine(folder, type.FullName + format.Extension);

    public object? Read(Type type, IModelFormat format)
    {
        string path = PathOf(type, format);
        bool heldClearPassword = false;
        object Parse(byte[] content) => format.Read(new MemoryStream(content), type, out heldClearPassword);

        _outOfReach.Remove(type);
        try
        {
            object? model = LoginModels.Contains(type) ? new GuardedFile(path).Read(Parse)
                : File.Exists(path) ? Parse(File.ReadAllBytes(path))
                : null;
            if (model is not null && heldClearPassword)
                Write(model, format);
            return model;
        }
        catch (Exception exception) when (SavedFiles.IsOutOfReach(exception))
        {
            Log.Warning($"'{type.FullName}' cannot be opened, and is left as it is: {exception.Message}");
            _outOfReach.Add(type);
        }
        catch (Exception exception)
        {
            LoggingService.LogError($"Error loading '{type.FullName}': {exception}");
            KeepAside(type, format);
        }

        return null;
    }

    public void Write(object model, IModelFormat format)
    {
        var type = model.GetType();
        if (_outOfReach.Contains(type))
            return;

        try
        {
            var stream = new MemoryStream();
            format.Write(stream, model);
            string path = PathOf(type, format);
            byte[] content = stream.ToArray();
            if (LoginModels.Contains(type))
                new GuardedFile(path).Write(content);
            else if (!Holds(path, content))
                SavedFiles.Write(path, file => file.Write(content));
        }
        catch (Exception exception)
        {
            LoggingService.LogError($"Couldn't save '{type.FullName}' {format.Name}:\n{exception}");
            if (LoginModels.Contains(type))
                loginNotSaved(SaveFaults.Of(exception));
        }
    }

    public void KeepAside(Type type, IModelFormat format) => new GuardedFile(PathOf(type, format)).KeepAside();

    public void Delete(Type type, IModelFormat format) => new GuardedFile(PathOf(type, format)).Delete();

    /// <summary>Waiting for the disk takes longer than reading, and many models are saved as they are.</summary>
    private static bool Holds(string path, byte[] content)
    {
        try
        {
            return File.Exists(path) && File.ReadAllBytes(path).AsSpan().SequenceEqual(content);
        }
        catch (Exception exception) when (SavedFiles.IsOutOfReach(exception))
        {
            return false;
        }
    }
}
