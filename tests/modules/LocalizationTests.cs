/*
 * Checks how LocalizationManager picks a text for a key, a count and a locale, using two small
 * language files written here as strings. The constructor builds a world that holds both files and
 * loads English; Switch then changes the language wherever a test needs another. Settings made
 * through the static Instance also govern the static lookups such as GetString. Merging, bundle
 * loading, the component and the plural rules are checked separately on top of that setup.
 */
using Com.Quillmoor.Core.Localization.LocaTool;

namespace Modules.Tests;

public sealed class LocalizationTests : WorldTest
{
    /// <summary>
    /// "days" has two forms, "%d_of" carries a placeholder in its own key, and "empty" exists
    /// without a text, which has to count as missing.
    /// </summary>
    private const string English = """
        <language prefix="T.">
          <text key="hello">Hello &lt;b&gt;{0}&lt;/b&gt;&#10;</text>
          <text key="days"><form>a day</form><form>{0} days</form></text>
          <text key="%d_of"><form>%d of %d</form><form>never</form></text>
          <text key="empty"></text>
        </language>
        """;

    /// <summary>
    /// Only two "days" forms are given, so a count that asks for a third finds nothing. "hello" is
    /// left out to show that English does not fill the gap.
    /// </summary>
    private const string Russian = """
        <language prefix="T.">
          <text key="days"><form>{0} день</form><form>{0} дня</form></text>
          <text key="apples" dev="true"><form>apple</form><form>apples</form></text>
        </language>
        """;

    public LocalizationTests()
    {
        StartWith(("Localization/T.en_US.xml", English), ("Localization/T.ru_RU.xml", Russian));
        Manager.SetFallbackLocale(Locale.en_US);
        // With this off, a missing text is answered with "!" and the full key, which many expected
        // values rely on.
        Manager.SetReturnsKeysForMissingTranslations(false);
        Switch(Locale.en_US);
    }

    private static LocalizationManager Manager => LocalizationManager.Instance;

    /// <summary>
    /// In Russian 24 takes form 1, while 5 asks for the absent form 2 and gets "!T.days" instead of
    /// a neighbouring form. The dev text gives "apples" for 21, where Russian grammar would take
    /// the singular. A line break inside a key is ignored, and the key with %d uses its first form
    /// even for 3.
    /// </summary>
    [Theory]
    [InlineData(Locale.en_US, "T.hello", 1, "Hello <b>1</b>\n")]
    [InlineData(Locale.en_US, "T.days", 1, "a day")]
    [InlineData(Locale.en_US, "T.da\nys", 0, "0 days")]
    [InlineData(Locale.en_US, "T.%d_of", 3, "3 of 3")]
    [InlineData(Locale.en_US, "T.empty", 1, "!T.empty")]
    [InlineData(Locale.ru_RU, "T.days", 24, "24 дня")]
    [InlineData(Locale.ru_RU, "T.days", 5, "!T.days")]
    [InlineData(Locale.ru_RU, "T.hello", 1, "!T.hello")]
    [InlineData(Locale.ru_RU, "T.apples", 21, "apples")]
    public void ACountChoosesTheFormAndNoOtherStandsIn(Locale locale, string key, int count, string expected)
    {
        Switch(locale);

        Assert.Equal(expected, LocalizationManager.GetCountedStringFormatted(key, count));
    }

    [Fact]
    public void ALanguageFromABundleIsAskedForByLocaleAndTakenWhenItArrives()
    {
        var bundle = new Bundle();
        Manager.AssetLoader = bundle;

        // Start runs the routine as far as the loader call at once, so the loader can be removed
        // before the answer comes in.
        World.Routines.Start(Manager.LoadAssetBundleLanguage("Extra", "texts", loadNewLanguage: false));
        Manager.AssetLoader = null;
        Assert.False(LocalizationManager.KeyExists("T.apples"));
        bundle.Deliver!(World.Resources.Load<LocalizationDataCollection>("Localization/T.ru_RU"));

        Assert.Equal("texts: Extra.en_US.bytes", bundle.Asked);
        Assert.True(LocalizationManager.KeyExists("T.apples"));
    }

    [Fact]
    public void ALanguageThatIsNotShippedGivesWayToTheFallbackAndItsRule()
    {
        Switch(Locale.ru_RU);
        // No French file exists. The French rule would give 0 the first form, "a day", so "0 days"
        // proves that the plural rule changed together with the texts.
        Switch(Locale.fr_FR);

        Assert.Equal(Locale.en_US, Manager.GetLocale());
        Assert.Equal("0 days", LocalizationManager.GetCountedStringFormatted("T.days", 0));
    }

    [Fact]
    public void MergingAddsKeysAndReplacesNone()
    {
        // Both files hold T.days. With loadNewLanguage false the loaded English text wins, and
        // only the unknown T.apples is added.
        Manager.LoadAsset(World.Resources.Load<LocalizationDataCollection>("Localization/T.ru_RU"), loadNewLanguage: false);

        Assert.Equal(("a day", "apple"), (LocalizationManager.GetString("T.days"), LocalizationManager.GetString("T.apples")));
    }

    [Fact]
    public void MissingTextsCanBeAnsweredWithTheirBareKey()
    {
        Manager.SetReturnsKeysForMissingTranslations(true);

        // For a missing key with a bar, only the part behind the bar is returned.
        Assert.Equal("Buy now", LocalizationManager.GetString("Shop|Buy now"));
        Assert.Equal("T.empty", LocalizationManager.GetString("T.empty"));
        Assert.Equal("a day", LocalizationManager.GetString("T.days"));
    }

    [Fact]
    public void AComponentFillsItsWidgetsOrTheirFormattersWhenItStarts()
    {
        var formatter = new Formatter();
        var (plain, dressed) = (NewText(), NewText());
        // The first entry has neither widget nor formatter and must not stop the ones after it.
        // Where both are set, the formatter gets the text and the widget stays empty.
        new GameObject().AddComponent<LocalizationComponent>().Entries =
        [
            new() { Key = "T.days" },
            new() { Key = "T.days", Text = plain },
            new() { Key = "T.none", Text = dressed, TextFormatter = formatter },
        ];

        Step();

        Assert.Equal(("a day", "", "!T.none"), (plain.Value, dressed.Value, formatter.Text));
    }

    /// <summary>
    /// Each pair reads count:form, so "110:3" means that 110 takes form 3 in Arabic. The undefined
    /// locale 99 checks the default: market "en" and form 0 for both counts.
    /// </summary>
    [Theory]
    [InlineData(Locale.ja_JP, "jp", "0:0 1:0 2:0")]
    [InlineData(Locale.en_GB, "uk", "0:1 1:0 2:1")]
    [InlineData(Locale.fr_FR, "fr", "0:0 1:0 2:1")]
    [InlineData(Locale.ar_AE, "ae", "0:0 1:1 2:2 3:3 110:3 11:4 99:4 100:5 102:5")]
    [InlineData(Locale.bs_BA, "bs", "1:0 21:0 2:1 24:1 11:2 12:2 14:2 25:2 111:2 -1:2")]
    [InlineData(Locale.cs_CZ, "cz", "1:0 4:1 5:2 22:2")]
    [InlineData(Locale.lt_LT, "lt", "21:0 9:1 22:1 10:2 19:2")]
    [InlineData(Locale.pl_PL, "pl", "1:0 22:1 12:2 21:2 25:2")]
    [InlineData(Locale.ro_RO, "ro", "1:0 0:1 119:1 20:2")]
    [InlineData(Locale.sl_SI, "si", "101:1 102:2 104:3 5:0")]
    [InlineData((Locale)99, "en", "1:0 2:0")]
    public void EachLocaleHasItsMarketAndPluralRule(Locale locale, string market, string countsAndForms)
    {
        var counts = countsAndForms.Split(' ').Select(pair => int.Parse(pair.Split(':')[0]));

        Assert.Equal(countsAndForms, string.Join(' ', counts.Select(count => $"{count}:{locale.PluralForm()(count)}")));
        Assert.Equal(market, locale.ToMarketId());
    }

    private static void Switch(Locale locale)
    {
        // The locale has to be set first, because it decides which file the base path leads to,
        // such as T.ru_RU. Loading with true drops the earlier texts, so T.hello is missing after
        // a switch to Russian.
        Manager.SetLocale(locale);
        Manager.LoadBaseLanguage("Localization/T", loadNewLanguage: true);
    }

    private static Text NewText() => GameObject.Create<RectTransform>("label").AddComponent<Text>();

    private sealed class Formatter : IUiTextFormatter
    {
        public string Text { get; set; } = "";
    }

    private sealed class Bundle : IAssetLoader
    {
        public string? Asked { get; private set; }

        public Action<EngineObject?>? Deliver { get; private set; }

        public T? LoadAsset<T>(string assetName, string assetBundleName, Action<T?> callback) where T : EngineObject
        {
            Asked = $"{assetBundleName}: {assetName}";
            // The callback is kept instead of called, and null is returned, so the test decides
            // when the asset arrives. An asset of another type would fail in the cast.
            Deliver = asset => callback((T?)asset);
            return null;
        }
    }
}
