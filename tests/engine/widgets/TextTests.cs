/*
 * Checks how text is broken into lines, when it shrinks and when it reports an overflow, using a
 * box of 100 by 60 and a font whose characters are half as wide as the font size. The last test
 * turns to the shipped fonts instead and looks for characters they lack.
 */
namespace SceneEngine.Tests;

public sealed class TextTests
{
    // Each character is 10 wide, so ten fill a line, and three lines fill the box.
    [Theory]
    [InlineData("", "", "", false)]
    [InlineData("0123456789", "", "0123456789", false)]
    [InlineData("aaaa bbbbb   cc", "", "aaaa bbbbb|cc", false)]
    [InlineData("aaaa bbbbb", "OutlineWidth='2'", "aaaa|bbbbb", false)]
    [InlineData("sun-dried-fish", "", "sun-dried-|fish", false)]
    [InlineData("aaaaa bbb – c", "", "aaaaa|bbb – c", false)]
    [InlineData("a\n\nb", "", "a||b", false)]
    [InlineData("aaaaaa 10\u00a0km", "", "aaaaaa|10\u00a0km", false)]
    [InlineData("aa bb cc dd", "Balance='true'", "aa bb|cc dd", false)]
    [InlineData("<color=#FF0000>aaaa</color> <color='#33CC33'>bbbbb</color><br>c", "", "aaaa bbbbb|c", false)]
    [InlineData("<(^_^<) <x", "", "<(^_^<) <x", false)]
    [InlineData("<b>a</b>", "IsRich='false'", "<b>a</b>", false)]
    [InlineData("0123456789ab", "", "0123456789|ab", true)]
    [InlineData("a\nb\nc\nd", "", "a|b|c|d", true)]
    [InlineData("aaaa bbbb cc", "Wrap='false'", "aaaa bbbb cc", true)]
    public void TextBreaksIntoLines(string value, string attributes, string lines, bool overflows)
    {
        // Breaking by hand: "aaaaa bbb –" would be 11 characters, and as a dash may not start a
        // line, "bbb" moves down with it. A word of 12 is cut after ten, which counts as an
        // overflow although two lines fit the height.
        using var ui = new WidgetWorld(
            $"<widget name='it' size='100 60'><Text FontSize='20' LineHeight='1' {attributes} /></widget>");
        var text = ui.Get<Text>("it");
        // Set in code because XML allows no "<" in an attribute and turns a line break there into
        // a space.
        text.Value = value;
        Assert.Equal((lines, overflows), (string.Join('|', text.ShownLines), text.Overflows));
        Assert.Equal(overflows ? [text] : [], ui.World.Widgets.FindOverflowingTexts());
    }

    [Theory]
    [InlineData("short", 20, false)]
    [InlineData("0123456789ab", 16, false)]
    [InlineData("a\nb\nc\nd", 15, false)]
    [InlineData("0123456789012345678901", 10, true)]
    public void TextShrinksNoMoreThanItMust(string value, float size, bool overflows)
    {
        // The largest size that fits is expected: 12 characters at 16 are 96 wide, at 17 they
        // would be 102. Four lines at 15 are exactly 60 high. At the minimum of 10, 22 characters
        // are still 110 wide, so they overflow.
        using var ui = new WidgetWorld(
            "<widget name='it' size='100 60'><Text FontSize='20' MinFontSize='10' LineHeight='1' /></widget>");
        var text = ui.Get<Text>("it");
        text.Value = value;
        Assert.Equal((size, overflows), (text.ShownFontSize, text.Overflows));
    }

    [Theory]
    [InlineData("fonts/text")]
    [InlineData("fonts/heading")]
    public void TheShippedFontsHaveEveryCharacterOfEveryLanguage(string path)
    {
        using var world = new World(new WorldSettings { AssetRoot = WorldSettings.FindAssetRoot() });
        var font = world.Resources.Require<Font>(path);
        var written = world.Resources.LoadAll<TextAsset>("Localization").SelectMany(file => file.Text);
        // The added letters are checked even if no translation uses them. Distinct makes a failure
        // name each missing character once.
        Assert.Empty(written.Concat("żółwМукаΩμέγα◕‿ヽ")
            .Where(letter => !char.IsControl(letter) && !font.Has(letter)).Distinct());
    }
}
