/*
 * Checks which language the game starts in, how texts and time spans are formatted, and how labels
 * keep up with a change of language. Tests load the real configuration into a test game and
 * compare quotation marks, which differ between the languages used here. Restart keeps what was
 * saved, which is how the tests tell a lasting choice from one that counts for a single start.
 */
using Com.Quillmoor.Core.Localization.LocaTool;
using ORV.Localization;
using ORV.Tools;

namespace ORV.Tests.Core;

public sealed class LocalizationServiceTests
{
    private const string OpenQuote = "General.Open_Quote";

    /// <summary>
    /// French and Ukrainian devices fall back to English.
    /// </summary>
    [Theory]
    [InlineData("German", Locale.de_DE, "„")]
    [InlineData("Dutch", Locale.nl_NL, "‘")]
    [InlineData("French", Locale.en_US, "“")]
    [InlineData("Ukrainian", Locale.en_US, "“")]
    public void TheFirstStartTakesTheLanguageOfTheDeviceIfItIsShipped(string device, Locale locale, string quote)
    {
        using var game = new TestGame(systemLanguage: device);
        // The locale is set while the configuration loads, so recording has to start before that.
        var changes = game.Record<LocalizationService.LocaleChangedEvent>();

        var texts = game.LoadConfiguration().Get<LocalizationService>();

        Assert.Equal((locale, quote), (texts.GetLocale(), texts.GetTranslation(OpenQuote)));
        Assert.Equal(locale, Assert.Single(changes).Locale);
    }

    [Fact]
    public void ALanguageFromTheCommandLineWinsOverTheSavedOneOnce()
    {
        using var game = new TestGame().LoadConfiguration();
        // The option is kept across restarts, yet it must win just once: after the player picks
        // Dutch, the next start stays Dutch although the option still says German.
        game.World.Lasting<LanguageOption>().Wanted = "German";

        Assert.Equal(Locale.de_DE, game.Restart().LoadConfiguration().Get<LocalizationService>().GetLocale());
        game.Get<LocalizationService>().SetLocale(Locale.nl_NL);
        Assert.Equal(Locale.nl_NL, game.Restart().LoadConfiguration().Get<LocalizationService>().GetLocale());
    }

    [Fact]
    public void TheChoiceOfThePlayerOutlastsARestart()
    {
        using var game = new TestGame(systemLanguage: "German").LoadConfiguration();
        game.Get<LocalizationService>().SetLocale(Locale.nl_NL);

        Assert.Equal(Locale.nl_NL, game.Restart().LoadConfiguration().Get<LocalizationService>().GetLocale());
    }

    /// <summary>
    /// The full form drops days. The short form leaves out seconds when there are hours, and keeps
    /// a space at its end. The briefest names the largest unit that is not zero, down to "0s".
    /// </summary>
    [Theory]
    [InlineData("1.02:03:04", "2h 3m 4s", "2h 3m ", "1d")]
    [InlineData("02:00:30", "2h 0m 30s", "2h 0m ", "2h")]
    [InlineData("00:05:09", "0h 5m 9s", "5m 9s", "5m")]
    [InlineData("00:00:00", "0h 0m 0s", "0m 0s", "0s")]
    public void TimeSpansHaveThreeLengths(string time, string full, string brief, string briefest)
    {
        using var game = new TestGame().LoadConfiguration();
        var (texts, span) = (game.Get<LocalizationService>(), TimeSpan.Parse(time));

        Assert.Equal(full, texts.GetTimeString_xH_yMIN_zSEC(span));
        Assert.Equal(brief, texts.GetShortTimeString(span));
        Assert.Equal(briefest, texts.GetShortestPossibleTimeString(span));
    }

    [Fact]
    public void TheSmileyFlagTurnsTheExclamationMarksOfATextIntoOneOfAllEmoticons()
    {
        using var game = new TestGame().LoadConfiguration();
        var texts = game.Get<LocalizationService>();
        // A missing key comes back with a "!" and its group in front.
        Assert.Equal("!Base.none", texts.GetTranslation("none"));

        game.Models.Set(new FeatureFlagModel(0, [new("smiley", true)]));
        // Emoticons are picked at random, and 2000 draws make it practically certain that all 18
        // turn up.
        var decorated = Enumerable.Range(0, 2000).Select(_ => texts.CheckSmileys("!|!")).Distinct().ToList();

        Assert.Equal(18, decorated.Count);
        // The back reference requires both marks of one text to become the same emoticon.
        Assert.All(decorated, text => Assert.Matches(@"^( .+)\|\1$", text));
        // The mark of a missing key must survive even with the flag on, or such keys would be hard
        // to spot.
        Assert.Equal("!Base.none", texts.GetFormattedString("none", 1));
    }

    [Fact]
    public void LabelsFollowAChangeOfLanguageUntilTheyAreDestroyed()
    {
        using var game = new TestGame().LoadConfiguration();
        // One label has its own localization component, one is listed in a wrapper, and one has a
        // component without a key and must keep its sample text.
        var (single, listed, keyless) = (NewLabel(), NewLabel(), NewLabel());
        game.Container.Inject(single.GameObject.AddComponent(new TextMeshLocalization { Locakey = OpenQuote }));
        game.Container.Inject(keyless.GameObject.AddComponent<TextMeshLocalization>());
        var wrapper = listed.GameObject.AddComponent<LocalizationComponentWrapper>();
        wrapper.Entries.Add(new() { Key = LocalizationService.KeyPrefix + OpenQuote, Text = listed });
        game.Container.Inject(wrapper);
        game.Step();
        Assert.Equal(("“", "“"), (single.Value, listed.Value));

        game.Get<LocalizationService>().SetLocale(Locale.de_DE);
        Assert.Equal(("„", "„", "sample"), (single.Value, listed.Value, keyless.Value));

        wrapper.DestroyNow();
        game.Get<LocalizationService>().SetLocale(Locale.nl_NL);
        // The wrapper was destroyed, so its label keeps the German mark while the other turns
        // Dutch.
        Assert.Equal(("‘", "„"), (single.Value, listed.Value));
    }

    [Fact]
    public void AViewTranslatesTheLabelOfAButtonWhileItIsHidden()
    {
        using var game = new TestGame().LoadConfiguration();
        var button = GameObject.Create<RectTransform>("button").AddComponent<Button>();
        var label = NewLabel();
        label.Transform.SetParent(button.Transform);
        // The label lies under an inactive button, so the search for it has to include inactive
        // children.
        button.GameObject.SetActive(false);

        // A missing label is skipped without breaking the chain.
        new ViewLocalizationHelper("General", game.Get<LocalizationService>())
            .Translate((Text?)null, "Open_Quote")
            .Translate(button, "Close_Quote");

        Assert.Equal("”", label.Value);
    }

    private static Text NewLabel() => GameObject.Create<RectTransform>("label").AddComponent(new Text { Value = "sample" });
}
