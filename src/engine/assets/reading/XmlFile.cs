using System.Xml.Linq;

namespace SceneEngine;

/// <summary>Reads XML by its path, which .NET would take for an address, and "%C3%BC" in a folder's name for an "ü".</summary>
public static class XmlFile
{
    public static XElement Load(string path, LoadOptions options = LoadOptions.None)
    {
        using var stream = File.OpenRead(path);
        return XElement.Load(stream, options);
    }
}
