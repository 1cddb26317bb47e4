/*
 * Turns the JSON text of a command into the shared OperationDetails. The text is parsed, its shape
 * is checked and the four members are read before the one call that stores them, so a failure at
 * an earlier step leaves the previous command whole.
 */
using System.Text.Json;

namespace UIAutomation.Engine3d;

/// <summary>Reads the commands that come over the wire.</summary>
public static class JsonHelper
{
    /// <summary>False for a text that is no command; then <see cref="OperationDetails"/> stays as it was.</summary>
    public static bool ParseJsonToOperationDetails(string json)
    {
        try
        {
            // The parser rejects zero characters after the closing brace, so trailing ones are cut
            // off together with the white space.
            using var document = JsonDocument.Parse(json.TrimEnd('\0', ' ', '\t', '\r', '\n'));
            var message = document.RootElement;
            if (message.ValueKind != JsonValueKind.Object || !message.TryGetProperty("Details", out var details)
                || details.ValueKind != JsonValueKind.Object)
            {
                return false;
            }

            OperationDetails.Instance.FillOperationDetails(
                Member(message, "Event"),
                Member(details, "LocatorType"), Member(details, "LocatorValue"), Member(details, "LocatorPayload"));
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <summary>
    /// A missing member and a JSON null both give null, and a number gives its text, so 5 becomes
    /// "5". An object or array throws, which the caller's catch turns into false.
    /// </summary>
    private static string? Member(JsonElement owner, string name) =>
        !owner.TryGetProperty(name, out var member) ? null : member.ValueKind switch
        {
            JsonValueKind.Null => null,
            JsonValueKind.Object or JsonValueKind.Array => throw new JsonException($"{name} is no text."),
            _ => member.ToString(),
        };
}
