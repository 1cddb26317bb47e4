/*
 * Checks that numbers follow the device's language, with English style for an unknown one, and
 * that printf texts and byte arrays are written out correctly.
 */
using CoreModules;

namespace Modules.Tests;

public sealed class FormattingTests : WorldTest
{
    [Theory]
    [InlineData("German", "1,5 of 1.200")]
    [InlineData("SerboCroatian", "1,5 of 1.200")]
    [InlineData("English", "1.5 of 1,200")]
    [InlineData("Elvish", "1.5 of 1,200")]
    public void NumbersAreWrittenAsTheDeviceWritesThem(string language, string expected)
    {
        StartWithShippedAssets(language);

        Assert.Equal(expected, StringFormat.Format("{0} of {1:N0}", 1.5f, 1200));
    }

    /// <summary>
    /// Each placeholder takes the first unused parameter of its kind, so 7 and Bob may come in
    /// either order. One without a match stays as text, and inserted text is not searched again.
    /// </summary>
    [Theory]
    [InlineData("%d/%d", "4/-9", 4, -9)]
    [InlineData("%s has %d", "Bob has 7", 7, "Bob")]
    [InlineData("%d%%", "5%%", 5)]
    [InlineData("%dd and %d", "5d and %d", 5)]
    [InlineData("%s %s", "x %s", "%s", "x")]
    [InlineData("%d", "%d", 2.5f)]
    public void PrintfPlaceholdersTakeTheirOwnKind(string input, string expected, params object[] parameters) =>
        Assert.Equal(expected, SprintfFormat.Sprintf(input, parameters));

    /// <summary>
    /// The zero byte is listed as a number but left out of the text.
    /// </summary>
    [Theory]
    [InlineData(new byte[0], "byte[] { } Raw Data: ''")]
    [InlineData(new byte[] { 72, 0, 105 }, "byte[] { 72, 0, 105 } Raw Data: 'Hi'")]
    public void BytesArePrintedAsNumbersAndCharacters(byte[] bytes, string expected) =>
        Assert.Equal(expected, StringFormat.PrintByteArray(bytes));
}
