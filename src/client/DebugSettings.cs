using System.Xml;
using ORV.Models;

namespace ORV.Client;

/// <summary>What the built-in server must know of the game's settings before the game has loaded them.</summary>
internal static class DebugSettings
{
    /// <summary>False too when the file cannot be read; the game itself reports that.</summary>
    public static bool AreOn(string folder)
    {
        string path = Path.Combine(folder, $"{typeof(GameConfigurationModel).FullName}.xml");
        try
        {
            return File.Exists(path)
                && (bool?)XmlFile.Load(path).Element(nameof(GameConfigurationModel.DebugEnabled)) is true;
        }
        catch (Exception problem) when (problem is XmlException or FormatException or IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
