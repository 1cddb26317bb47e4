using System.Text.Json;

namespace UIAutomation.Engine3d;

/// <summary>How an element is looked for; only code inside the game can name its object directly.</summary>
public readonly record struct Locator(string? Type, string? Value, GameObject? Go = null);

/// <summary>One command to the agent.</summary>
public sealed record OperationDetails(string? Event, Locator Locator = default, string? Payload = null)
{
    /// <summary>None for a text that is no command.</summary>
    public static OperationDetails? FromJson(string json)
    {
        try
        {
            using var document = JsonDocument.Parse(json.TrimEnd('\0', ' ', '\t', '\r', '\n'));
            var message = document.RootElement;
            if (message.ValueKind != JsonValueKind.Object
                || !message.TryGetProperty("Details", out var details) || details.ValueKind != JsonValueKind.Object)
                return null;

            var locator = new Locator(Member(details, "LocatorType"), Member(details, "LocatorValue"));
            return new OperationDetails(Member(message, "Event"), locator, Member(details, "LocatorPayload"));
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private static string? Member(JsonElement owner, string name) =>
        !owner.TryGetProperty(name, out var member) ? null : member.ValueKind switch
        {
            JsonValueKind.Null => null,
            JsonValueKind.Object or JsonValueKind.Array => throw new JsonException($"{name} is no text."),
            _ => member.ToString(),
        };
}
