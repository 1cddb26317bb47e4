using System.Text.Json;
using System.Text.Json.Serialization;
using static ORV.Proto.Tests.Wire;

namespace ORV.Proto.Tests;

/// <summary>The server keeps its data as JSON in wire names, so the classes must stay plain enough for that.</summary>
public class JsonTests
{
    private static readonly JsonSerializerOptions Options = new()
    {
        PreferredObjectCreationHandling = JsonObjectCreationHandling.Populate,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter() },
    };

    [Fact]
    public void AFullEnvelopeSurvivesJson()
    {
        var envelope = new SampleMessages(_ => 2).Make<GodMessage>();

        string json = JsonSerializer.Serialize(envelope, Options);

        Assert.Equal(Encode(envelope), Encode(JsonSerializer.Deserialize<GodMessage>(json, Options)!));
    }
}
