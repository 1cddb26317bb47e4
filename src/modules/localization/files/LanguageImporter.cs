/*
 * Builds the text collection of one language from an XML file under the localization folder.
 * Import goes through the entries in file order, reports and skips malformed ones, and stores the
 * rest under prefix plus key with their line. Later entries of a key already stored go to Doubles,
 * which LanguagesAgreeCheck reports.
 */
using System.Xml;
using System.Xml.Linq;

namespace Com.Quillmoor.Core.Localization.LocaTool;

/// <summary>
/// Reads a language file: <c>&lt;language prefix="Base."&gt;</c> with one <c>&lt;text key="…"&gt;</c> a line, which holds
/// its text or one <c>&lt;form&gt;</c> for each plural form; <c>dev="true"</c> marks a developer's text.
/// </summary>
public sealed class LanguageImporter : IAssetImporter
{
    public const string Folder = "Localization/";

    public IReadOnlyList<string> Extensions => [".xml"];

    public Type Makes => typeof(LocalizationDataCollection);

    public bool Claims(AssetFile file) => file.Path.StartsWith(Folder, StringComparison.Ordinal);

    public EngineObject? Import(AssetFile file)
    {
        if (!Claims(file))
            return null;

        // Without SetLineInfo each entry's line number would be 0; PreserveWhitespace keeps texts
        // that consist of blanks only.
        var root = file.Parse(static path => XmlFile.Load(path, LoadOptions.SetLineInfo | LoadOptions.PreserveWhitespace));
        string prefix = (string?)root.Attribute("prefix") ?? "";
        var language = new LocalizationDataCollection();
        foreach (var entry in root.Elements())
        {
            int line = ((IXmlLineInfo)entry).LineNumber;
            if (entry.Name != "text" || (string?)entry.Attribute("key") is not { Length: > 0 } key)
            {
                file.Report("An entry is a <text> with a key.", line);
                continue;
            }

            // The cast throws a FormatException for a value that is not a boolean, such as "yes".
            bool isDevText = (bool?)entry.Attribute("dev") ?? false;
            var item = new LocalizationDataItem(prefix + key, FormsOf(entry), isDevText) { Source = file.At(line) };
            if (!language.AddKey(item))
                language.Doubles.Add(item);
        }
        return language;
    }

    /// <summary>
    /// Once there is a child element, text outside the forms is dropped. Children without any form
    /// give an empty array, which LanguagesAgreeCheck calls empty.
    /// </summary>
    private static string[] FormsOf(XElement entry) =>
        entry.HasElements ? [.. entry.Elements("form").Select(form => form.Value)] : [entry.Value];
}
