/*
 * Turns a model into JSON and back by way of a node tree, so that passwords can be sealed or
 * opened between the model and the stream. Both directions find them with the same recursive
 * search, and reading also reports whether one was stored in the clear.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace ORV.Services;

/// <summary>A model's public fields and settable properties as JSON, passwords sealed.</summary>
internal sealed class JsonModelFormat(PasswordSeal seal) : IModelFormat
{
    private static readonly JsonSerializerOptions Options = new() { IncludeFields = true, IgnoreReadOnlyProperties = true };

    public string Name => "JSON";

    public string Extension => ".xml.json";

    /// <inheritdoc cref="XmlModelFormat.Prepare"/>
    public static void Prepare(Type type) => JsonSerializer.Deserialize("{}", type, Options);

    public void Write(Stream stream, object model)
    {
        // The run-time type is passed because the parameter is only known as object.
        var root = JsonSerializer.SerializeToNode(model, model.GetType(), Options);
        foreach (var password in Passwords(root).ToList())
            password.ReplaceWith(seal.Seal((string)password!));
        JsonSerializer.Serialize(stream, root);
    }

    public object Read(Stream stream, Type type, out bool heldClearPassword)
    {
        var root = JsonNode.Parse(stream);
        var passwords = Passwords(root).ToList();
        // Must be worked out before the loop below, which replaces the stored texts with opened
        // ones.
        heldClearPassword = passwords.Exists(password => PasswordSeal.IsClear((string)password!));
        foreach (var password in passwords)
            password.ReplaceWith(seal.Open((string)password!));
        return root.Deserialize(type, Options) ?? throw new InvalidDataException($"The text holds no {type.Name}.");
    }

    /// <summary>
    /// Descends through arrays and objects at any depth. A null password is no JsonValue, so it
    /// ends in the empty case and stays null.
    /// </summary>
    private static IEnumerable<JsonNode> Passwords(JsonNode? node) => node switch
    {
        JsonArray array => array.SelectMany(Passwords),
        JsonObject members => members.SelectMany(member =>
            member is { Key: PasswordSeal.MemberName, Value: JsonValue password } ? [password] : Passwords(member.Value)),
        _ => [],
    };
}
