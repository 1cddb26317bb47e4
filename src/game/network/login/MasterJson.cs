using System.Text.Json;

namespace ORV.Networking;

/// <summary>The encoding of the master server's records.</summary>
public static class MasterJson
{
    private static readonly JsonSerializerOptions Options = new() { PropertyNameCaseInsensitive = true };

    public static byte[] Write<T>(T record) => JsonSerializer.SerializeToUtf8Bytes(record, Options);

    /// <summary>None if the bytes are no such record.</summary>
    public static T? Read<T>(byte[]? body)
        where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(body, Options);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>Why the server has refused a request; empty if it does not say.</summary>
    public static string ReadErrorCode(HttpResponse response) => Read<MasterNetworkError>(response.Body)?.Error ?? "";
}
