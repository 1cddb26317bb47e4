using System.Text.Json;
using System.Text.Json.Serialization;
using ORV.Builder;

namespace ORV.Server;

/// <summary>Saves an item as its wire record, which names its definitions instead of holding them.</summary>
internal sealed class SavedItemConverter(BalancingModel balancing) : JsonConverter<InventoryItemModel>
{
    public override InventoryItemModel Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
        new RecordConverter(balancing).ConvertItemToInventoryItem(JsonSerializer.Deserialize<Item>(ref reader, options));

    public override void Write(Utf8JsonWriter writer, InventoryItemModel value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value.ToWire(), options);
}
