namespace SceneEngine;

/// <summary>A program has been started without the folder that belongs to it.</summary>
public sealed class MissingAssets(string program) : DirectoryNotFoundException(
    $"There is no folder 'assets' at or above {program}. Has the whole download been unpacked?");
