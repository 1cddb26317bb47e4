/*
 * Checks the survey that looks for mistakes in the language files. Each test sets up a small world
 * of made-up assets, runs the survey over it and compares the complete list of messages, so an
 * additional message fails the test too. The cases cover translations against English, keys used
 * by assets, and glossary words.
 */
namespace Modules.Tests;

public sealed class LanguageCheckTests : WorldTest
{
    private const string Counted = "<text key='a'><form>one</form><form>{0} more</form></text>";

    /// <summary>
    /// Placeholders are compared over all forms together and without their format, so {0:N0}
    /// matches {0} and may stand in a form where English has none.
    /// </summary>
    [Theory]
    [InlineData("<text key='a'><form>{0} Ding</form><form>{0:N0} Dinge</form></text>", null)]
    [InlineData("", "de_DE.xml: The text 'a' of Localization/T.en_US.xml:2 is missing.")]
    [InlineData(Counted + "\n" + Counted, "de_DE.xml:3: The text 'a' is there twice.")]
    [InlineData("<text key='a'>{1}</text>",
        "de_DE.xml:2: The text 'a' has the placeholders [1], but [0] in Localization/T.en_US.xml:2.")]
    [InlineData("<text key='a'>{0}</text>", "de_DE.xml:2: The text 'a' needs 2 plural forms.")]
    [InlineData("<text key='a'>{0</text>", "de_DE.xml:2: The text 'a' has a brace that belongs to no placeholder.")]
    [InlineData("<text key='a' />", "de_DE.xml:2: The text 'a' is empty.")]
    public void ATranslationMustAgreeWithTheEnglishText(string german, string? problem)
    {
        StartWith(Language("en_US", Counted), Language("de_DE", german));

        Assert.Equal(problem is null ? [] : [$"Localization/T.{problem}"], Problems());
    }

    [Fact]
    public void AKeyThatAnAssetNamesMustHaveAText()
    {
        StartWith(Language("en_US", Counted), ("templates/Sign.xml", """
            <object name="Sign">
              <LocalizationComponent>
                <Entries><Entry Key="a" /><Entry Key="b" /><Entry /></Entries>
              </LocalizationComponent>
            </object>
            """));

        // The entry without a key is passed over, and the line given is that of the component, not
        // of the entry.
        Assert.Equal(["templates/Sign.xml:2: There is no text 'b'."], Problems());
    }

    /// <summary>
    /// Only keys starting with T. are checked, so U may use the forbidden word. That word is also
    /// part of the right one, which must not count as a hit.
    /// </summary>
    [Theory]
    [InlineData("<text key='T.a'>Meine Händlerin</text>", null)]
    [InlineData("<text key='T.a'>Händlerin</text>\n<text key='T.b'>Zwei Händler</text>\n<text key='U'>Händler</text>",
        "Localization/T.de_DE.xml:3: The text 'T.b' says 'Händler' where the game says 'Händlerin'.")]
    [InlineData("<text key='T.a'>Niemand</text>", "settings/words.xml:1: No text in de_DE says 'Händlerin'.")]
    public void ATextCallsAThingByItsNameInTheGlossary(string german, string? problem)
    {
        StartWith(Language("de_DE", german), ("settings/words.xml", """
            <Glossary>
              <Terms><Term Keys="T."><Words><Word Locale="de_DE" Use="Händlerin" Never="Händler, Krämer" /></Words></Term></Terms>
            </Glossary>
            """));

        Assert.Equal(problem is null ? [] : [problem], Problems());
    }

    private static (string, string) Language(string locale, string entries) =>
        ($"Localization/T.{locale}.xml", $"<language>\n{entries}\n</language>");

    private static IEnumerable<string> Problems() => AssetSurvey.FindProblems(World).Select(problem => problem.ToString());
}
