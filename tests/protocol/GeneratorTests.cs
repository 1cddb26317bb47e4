/*
 * Guards the generator from three sides: the committed code matches the schema, an update repairs
 * a folder, and the parser points to the line it cannot accept. The first test only looks for
 * differences and writes nothing itself; the second works in a temporary folder that it deletes
 * even after a failure.
 */
using ProtoGen;

namespace ORV.Proto.Tests;

/// <summary>The generator refuses what it cannot do, and what it made last is what is committed.</summary>
public class GeneratorTests
{
    [Fact]
    public void TheGeneratedCodeIsUpToDate()
    {
        var stale = new GeneratedFolder(BuildPaths.Schema).FindStale();

        Assert.True(stale.Count == 0, $"Run 'dotnet run --project tools/ProtoGen'. Out of date:\n{string.Join('\n', stale)}");
    }

    [Fact]
    public void AnUpdateMendsChangedMissingAndLeftOverFiles()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            string schema = Path.Combine(folder.FullName, "test.proto");
            File.WriteAllText(schema, "package Test;\nmessage Kept {\n}\nmessage Old {\n}");
            new GeneratedFolder(schema).Update();
            File.WriteAllText(schema, "package Test;\nmessage Kept {\n}\nmessage New {\n}");

            var changed = new GeneratedFolder(schema).Update().Select(Path.GetFileNameWithoutExtension);

            // New is added, Old is removed, and both serializer files change because the set of
            // messages did. Kept is missing from the list since its content stayed the same.
            Assert.Equal(["New", "Old", "ProtoSerializer", "ProtoSerializer.Codec"], changed.Order());
            Assert.Empty(new GeneratedFolder(schema).FindStale());
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    [Theory]
    [InlineData("optional int32 count = 1;", "collides with id")]
    [InlineData("optional int32 id = 2;", "collides with id")]
    [InlineData("optional double weight = 2;", "no type double")]
    [InlineData("repeated bool flags = 2;", "not supported")]
    [InlineData("required int32 count = 2 [default = 1];", "default")]
    [InlineData("repeated int32 ids = 2 [packed = true];", "not understood")]
    [InlineData("message Inner {", "not understood")]
    public void AFaultyLineIsNamed(string line, string reason)
    {
        string schema = $"message A {{\nrequired int32 id = 1;\n{line}\n}}";

        var error = Assert.Throws<SchemaException>(() => SchemaParser.Parse(schema));

        Assert.Equal(3, error.Line);
        Assert.Contains(reason, error.Message);
    }
}
