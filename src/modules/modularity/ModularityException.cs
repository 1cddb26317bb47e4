/*
 * Carries the message templates of the module system and fills their numbered placeholders before
 * the text reaches the base exception, so Message is already complete.
 */
namespace Package.Engine;

/// <summary>A misuse of the module system.</summary>
public sealed class ModularityException(string message, params string[] arguments)
    : Exception(FormatException(message, arguments))
{
    public const string ModuleNotInstalled = "No module of this ${0} type installed.";
    public const string NoModuleInstalled = "No module installed.";
    public const string ModuleNotFound = "No Module of type ${0} was found.";
    public const string ModuleIsSceneBehaviour =
        "The module you try (${0}) to install extend SceneBehaviour, " +
        "you have to create the instance by yourself and use public T Install<T>(T instance)";
    public const string ModuleTypeIsNotAnIModule = "The type ${0} is not an IModule.";
    public const string ModuleHasNoVersion = "The module ${0} has no version.";
    public const string ModuleVersionNullFileName = "The module version file name is Null.";
    public const string ModuleVersionFileNotFound = "The module version file (${0}) was not found";
    public const string ModuleVersionCanNotBeParsed = "The module version can not be parse : In file ${0}.";
    public const string ModuleVersionCanNotParseModularity = "The \"Modularity" + PartCanNotBeParsed;
    public const string ModuleVersionCanNotParseMajor = "The \"Major" + PartCanNotBeParsed;
    public const string ModuleVersionCanNotParseMinor = "The \"Minor" + PartCanNotBeParsed;
    public const string ModuleVersionCanNotParseFixes = "The \"Fixes" + PartCanNotBeParsed;

    /// <summary>
    /// Closes the quotation mark that the four constants above open, which gives "The "Major" part
    /// of the module version" and so on.
    /// </summary>
    private const string PartCanNotBeParsed = "\" part of the module version can not be parse : In file ${0}.";

    /// <summary>
    /// FullName is null for some types, such as generic type parameters, and the short name stands
    /// in then.
    /// </summary>
    public ModularityException(string message, Type type) : this(message, type.FullName ?? type.Name)
    {
    }

    /// <summary>Replaces "${0}", "${1}" and so on; a placeholder without an argument stays.</summary>
    public static string FormatException(string message, params string[] arguments)
    {
        // The doubled braces produce literal ones, so i = 0 searches for "${0}". With "Game.Shop"
        // as argument, "The module ${0} has no version." becomes "The module Game.Shop has no
        // version."
        for (int i = 0; i < arguments.Length; i++)
            message = message.Replace($"${{{i}}}", arguments[i]);
        return message;
    }
}
