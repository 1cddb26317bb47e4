using ORV.Helper;

namespace ORV.Models;

/// <summary>Texts by their keys.</summary>
public sealed class LocalizationModel : IModel
{
    public SerializableDictionary<string, string> Strings { get; set; } = [];
}
