/*
 * Checks the two formats for texts: the JSON source, edited through Serializer, and the binary key
 * table of Writer and Reader. The JSON nests packages, sections and keys, and a key holds either
 * one text or a list of plural forms. Each test starts from the same small source loaded in the
 * constructor.
 */
using System.Text.Json;
using CoreModules.LocaJsonSerializer;
using poSerializer;
using Key = poSerializer.Key;

namespace Modules.Tests;

public sealed class SourceFormatTests
{
    private readonly Serializer _source = new();

    public SourceFormatTests() => _source.LoadFromText("""
        { "Shop": { "Fruit": { "pear": "Pear", "apple": ["Apple", "Äpfel"] }, "Tools": {} }, "base": {} }
        """);

    [Fact]
    public void SavingSortsEveryLevelAndKeepsTheOrderOfPluralForms()
    {
        _source.DeleteSection("Shop", "Tools");
        // In alphabetical order "Äpfel" would come before "Zapfel", so this pair shows that plural
        // forms are not sorted.
        _source.UpdateKeyValue("Shop", "Fruit", "apple", "Zapfel", "Äpfel");
        string file = Path.GetTempFileName();
        _source.Save(file);
        string saved = File.ReadAllText(file);
        // Deleted before the comparison, so a failing assert leaves no file behind.
        File.Delete(file);

        // "base" stands before "Shop", so case does not count in sorting; by character code the
        // capital S would come first.
        Assert.Equal("""
            {
              "base": {},
              "Shop": {
                "Fruit": {
                  "apple": [
                    "Zapfel",
                    "Äpfel"
                  ],
                  "pear": "Pear"
                }
              }
            }
            """, saved);
    }

    [Fact]
    public void RenamingOntoATakenNameFailsExceptForPackages()
    {
        Assert.Throws<ArgumentException>(() => _source.RenameSection("Shop", "Fruit", "Tools"));
        _source.RenameKey("Shop", "Fruit", "pear", "quince");
        // "base" already exists but is empty, and afterwards it holds the sections of "Shop".
        // Sections refuse the same move.
        _source.RenamePackage("Shop", "base");

        Assert.Equal(["base"], _source.GetPackages());
        Assert.Equal(["apple", "quince"], _source.GetKeys("base", "Fruit"));
        Assert.Equal("base.Fruit.quince", _source.GetKeyPath("base", "Fruit", "quince"));
    }

    /// <summary>
    /// "pear" has no plural, so its path is returned there. A path that ends at a section is not
    /// found and gives the path twice.
    /// </summary>
    [Theory]
    [InlineData("Shop.Fruit.apple", true, "Apple", "Äpfel")]
    [InlineData("Shop.Fruit.pear", true, "Pear", "Shop.Fruit.pear")]
    [InlineData("Shop.Fruit", false, "Shop.Fruit", "Shop.Fruit")]
    public void ThePathStandsInForAFormThatAKeyLacks(string path, bool found, string singular, string plural) =>
        Assert.Equal((found, singular, plural), (_source.TryGetDevText(path, out string one, out string many), one, many));

    /// <summary>
    /// A match on a section name returns all its keys in file order. "tools" matches a section
    /// without keys and gives nothing.
    /// </summary>
    [Theory]
    [InlineData("äPF", "apple")]
    [InlineData("FRUIT", "pear apple")]
    [InlineData("tools", "")]
    public void ASearchLooksAtNamesAndTextsInAnyCase(string filter, string keys) =>
        Assert.Equal(keys, string.Join(' ', _source.FindKeys(filter).Select(found => found.Key)));

    /// <summary>
    /// The first text is broken JSON, the second is valid but no object. Both must fail before the
    /// loaded data is touched.
    /// </summary>
    [Theory]
    [InlineData("{ broken")]
    [InlineData("[]")]
    public void ATextThatIsNoObjectLeavesTheLoadedFile(string json)
    {
        Assert.ThrowsAny<JsonException>(() => _source.LoadFromText(json));
        Assert.True(_source.GetKeyExists("Shop.Fruit.pear"));
    }

    [Fact]
    public void TheKeyTableReadsBackWhatWasWrittenAndNothingElse()
    {
        using var stream = new MemoryStream();
        Writer.Serialize(stream, new() { [new Key("apple")] = new Localization("Apfel", "Äpfel") { IsDevText = true } });

        // The test does not rewind the stream, so Writer or Reader has to. The lookup uses a new
        // Key, which works only if keys compare by value.
        var texts = Reader.Serialize(stream)![new Key("apple")];

        Assert.Equal(["Apfel", "Äpfel"], texts.Values);
        Assert.True(texts.IsDevText);
        // Foreign bytes give null instead of an exception, so callers have to check the result.
        Assert.Null(Reader.Serialize(new MemoryStream("something else"u8.ToArray())));
    }
}
