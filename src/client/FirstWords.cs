/*
 * Turns the exception that ended a start into the text shown to the player. Describe pairs the
 * exception with the locale from FindLocale and takes the first arm that fits: two kinds have
 * texts in German and Dutch, with English for other locales. Other exceptions give their own
 * message, untranslated.
 */
using Com.Quillmoor.Core.Localization.LocaTool;
using ORV.Server;
using ORV.Services;

namespace ORV.Client;

/// <summary>Why the game does not start, in the player's language. There may be no assets yet to read texts from.</summary>
internal static class FirstWords
{
    /// <param name="folder">That of the player's saved files, if it is known.</param>
    public static string Describe(Exception problem, StartOptions options, string? folder) =>
        (problem, FindLocale(options, folder)) switch
        {
            (MissingAssets, Locale.de_DE) =>
                "ORV ist ohne seinen Ordner gekommen. Das passiert, wenn man es in der Zip-Datei öffnet. "
                + "Entpacke zuerst den ganzen Ordner und öffne ORV dann darin.",
            (MissingAssets, Locale.nl_NL) =>
                "ORV is zonder zijn map gekomen. Dat gebeurt als je het in het zipbestand opent. "
                + "Pak eerst de hele map uit en open ORV dan daarin.",
            (MissingAssets, _) =>
                "ORV has come without its folder. That happens when it is opened inside the zip file. "
                + "Unzip the whole folder first, then open ORV in there.",
            (FolderInUse, Locale.de_DE) =>
                "ORV läuft schon. Zwei auf einmal würden sich gegenseitig die Spielstände überschreiben.",
            (FolderInUse, Locale.nl_NL) => "ORV draait al. Twee tegelijk zouden elkaars spel overschrijven.",
            (FolderInUse, _) => "ORV is running already. Two at a time would save over each other.",
            _ => problem.Message,
        };

    /// <summary>
    /// A language named on the command line wins, then the locale last saved in the folder, then
    /// the system's language. PlayCommand passes a null folder if the start failed before the save
    /// folder was made, and the saved locale is then skipped.
    /// </summary>
    private static Locale FindLocale(StartOptions options, string? folder) =>
        options.Language is null && folder is not null
        && ConfigurationService.FindLastLocale(folder) is var last and not Locale.Unknown
            ? last
            : LocaleExtensions.ToLocale(options.Language ?? StartOptions.SystemLanguage);
}
