/*
 * Checks the XML schema and the reference page that AssetLanguage writes for the asset files. The
 * fixture Written makes both once, and the tests share them. Schema tests run files through
 * FindFaults, which gathers messages instead of stopping at the first; page tests look for a piece
 * of text.
 */
using System.Runtime.CompilerServices;
using System.Xml;
using System.Xml.Schema;
using ORV.Workshop;
using ORVTest;

namespace ORV.Tests.Workshops;

/// <summary>What editors are told about asset files.</summary>
public sealed class AssetLanguageTests(AssetLanguageTests.Written written) : IClassFixture<AssetLanguageTests.Written>
{
    [Fact]
    public void TheSchemaAcceptsAllAssetFiles()
    {
        string[] files = Directory.GetFiles(WorldSettings.FindAssetRoot(), "*.xml", SearchOption.AllDirectories);
        Assert.Empty(files.SelectMany(file => FindFaults(file).Select(fault => $"{file}{fault}")));
    }

    [Theory]
    [InlineData("<object><Camera FieldOfView=\"30\" /></object>", "")]
    [InlineData("<object><Camera FieldOfVeiw=\"30\" /></object>", "FieldOfVeiw")]
    [InlineData("<object><Camera FieldOfView=\"wide\" /></object>", "wide")]
    [InlineData("<object><Camera Clear=\"Sometimes\" /></object>", "Sometimes")]
    [InlineData("<object><Camra /></object>", "Camra")]
    [InlineData("<widget size=\"20\" ankor=\"left\" />", "ankor")]
    public void TheSchemaFindsSlips(string file, string slip)
    {
        string path = Path.GetTempFileName();
        File.WriteAllText(path, file);
        // An empty slip is contained in any text, so for the correct file only the next check
        // counts: it demands no faults there and at least one elsewhere.
        Assert.Contains(slip, string.Join('\n', FindFaults(path)));
        Assert.Equal(slip == "", FindFaults(path).Count == 0);
        File.Delete(path);
    }

    /// <summary>A comment, a field with its kind and comment, and the names of an enumeration.</summary>
    [Theory]
    [InlineData("### Camera")]
    [InlineData("| `OrthographicSize` | Single |")]
    [InlineData("**CameraClear**: ")]
    [InlineData("Looks along its forward axis and shows what it sees")]
    public void ThePageNamesComponentsFieldsValuesAndComments(string part) => Assert.Contains(part, written.Page);

    private List<string> FindFaults(string path)
    {
        List<string> faults = [];
        var settings = new XmlReaderSettings { ValidationType = ValidationType.Schema, Schemas = written.Schema };
        // Elements for which the schema has no declaration may raise a mere warning, which is
        // dropped unless this flag is set.
        settings.ValidationFlags |= XmlSchemaValidationFlags.ReportValidationWarnings;
        // With a handler attached, the reader reports a fault and goes on instead of throwing.
        // Text that is not well-formed XML still throws.
        settings.ValidationEventHandler += (_, fault) => faults.Add($":{fault.Exception.LineNumber}: {fault.Message}");
        using var reader = XmlReader.Create(path, settings);
        // Validation happens as the nodes are read, so the empty loop is what finds the faults.
        while (reader.Read())
        {
        }
        return faults;
    }

    public sealed class Written
    {
        public Written()
        {
            // Naming a type with typeof does not run its static constructor, so it is forced here,
            // before the world and the language are made.
            foreach (var type in (Type[])[typeof(WorkshopPanel), typeof(IntegrationTestHost), typeof(Rig)])
                RuntimeHelpers.RunClassConstructor(type.TypeHandle);
            using var world = new World(new WorldSettings { AssetRoot = WorldSettings.FindAssetRoot() });
            var language = new AssetLanguage(world.Resources);
            // Null takes the target namespace from the schema itself.
            Schema.Add(null, language.WriteSchema().CreateReader());
            // Compiling here makes an inconsistent schema fail in the fixture rather than in the
            // middle of a file.
            Schema.Compile();
            Page = language.WriteReference();
        }

        public XmlSchemaSet Schema { get; } = new();

        public string Page { get; }
    }
}
