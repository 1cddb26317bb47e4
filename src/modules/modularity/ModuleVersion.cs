/*
 * Parses and holds a module's version; the parsing constructor checks the overall shape, then the
 * generation, then each number, and throws an exception that names the file at the first failure.
 */
using System.Globalization;
using Package.Engine;
using static Package.Engine.ModularityException;

namespace Com.QuillMoor.Core.Engine.Module.Data;

/// <summary>The generation of the module system that a module was built for.</summary>
public enum ModularityVersion
{
    Arkanoid = 0,
    Battleship = 1,
}

/// <summary>The version of a module, written as "Battleship-1.2.3".</summary>
public sealed class ModuleVersion
{
    public ModuleVersion(ModularityVersion modularity, int major, int minor, int fixes) =>
        (Modularity, Major, Minor, Fixes) = (modularity, major, minor, fixes);

    /// <summary>Reads a version text; <paramref name="fileName"/> is only named in errors.</summary>
    public ModuleVersion(string text, string fileName)
    {
        // Exactly one dash and two dots are required, so "Battleship-1.2" fails, and so does a
        // negative number, because of its extra dash.
        if (text.Split('-') is not [var generation, var numbers] || numbers.Split('.') is not [var major, var minor, var fixes])
            throw new ModularityException(ModuleVersionCanNotBeParsed, fileName);
        // IsDefined accepts only the exact names, while Enum.Parse alone would also take a number
        // such as "1".
        if (!Enum.IsDefined(typeof(ModularityVersion), generation.Trim()))
            throw new ModularityException(ModuleVersionCanNotParseModularity, fileName);

        Modularity = Enum.Parse<ModularityVersion>(generation);
        Major = Number(major, ModuleVersionCanNotParseMajor);
        Minor = Number(minor, ModuleVersionCanNotParseMinor);
        Fixes = Number(fixes, ModuleVersionCanNotParseFixes);

        // Surrounding white space is accepted, so a line break at the end of the file does no
        // harm; a value beyond the int range throws.
        int Number(string piece, string error) =>
            int.TryParse(piece, CultureInfo.InvariantCulture, out int number)
                ? number
                : throw new ModularityException(error, fileName);
    }

    public ModularityVersion Modularity { get; }

    public int Major { get; }

    public int Minor { get; }

    public int Fixes { get; }

    public override string ToString() => $"{Modularity}-{Major}.{Minor}.{Fixes}";
}
