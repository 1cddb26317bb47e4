namespace SceneEngine;

/// <summary>Something that objects share and that lives in no scene: a picture, a sound, a designer's record.</summary>
public abstract class Asset : EngineObject;

/// <summary>The text of a shipped file.</summary>
public sealed class TextAsset(string text) : Asset
{
    public string Text { get; } = text;
}

/// <summary>Copies that keep the type of what they copy.</summary>
public static class AssetExtensions
{
    /// <summary>
    /// A copy with its own designer fields, lists and nested records; the assets that it refers to stay shared.
    /// </summary>
    public static T Clone<T>(this T record) where T : Asset
    {
        var copy = (T)Activator.CreateInstance(record.GetType())!;
        copy.Name = record.Name + "(Clone)";
        new TreeCopier().CopyFields(record, copy);
        return copy;
    }
}
