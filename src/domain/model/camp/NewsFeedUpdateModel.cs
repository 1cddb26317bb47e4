/*
 * Holds a news entry whose time and type are views over two private properties: the setters store
 * ticks and a name, and the getters rebuild the values on each read. JSON carries the private pair
 * and skips the views.
 */
using System.Text.Json.Serialization;

namespace ORV.Models;

/// <summary>One piece of news about a skill, recipe, building, job or pet.</summary>
public sealed class NewsFeedUpdateModel
{
    public NewsFeedUpdateModel(string definitionType, DateTime updateTime, NewsFeedUpdateType updateType)
    {
        DefinitionType = definitionType;
        UpdateTime = updateTime;
        UpdateType = updateType;
    }

    /// <summary>
    /// Deserialization starts here and then fills the properties, so a missing definition type
    /// stays empty.
    /// </summary>
    [JsonConstructor]
    private NewsFeedUpdateModel()
    {
    }

    public enum NewsFeedUpdateType
    {
        Unknown, BuildingUnlocked, BuildingUpgradeAvailable, SkillUnlocked, RecipeUnlocked, JobComplete, PetUnlockable,
        PetUpgradable,
    }

    public string DefinitionType { get; set; } = "";

    /// <summary>The player has seen it.</summary>
    public bool IsHidden { get; set; }

    [JsonIgnore]
    public DateTime UpdateTime
    {
        // Ticks carry no kind, so a UTC time comes back as Unspecified.
        get => new(SerializedUpdateTime);
        set => SerializedUpdateTime = value.Ticks;
    }

    /// <summary>Saved by name, so that a file survives a change of the numbers.</summary>
    [JsonIgnore]
    public NewsFeedUpdateType UpdateType
    {
        // A name that fails to parse, null included, reads as Unknown, and ContainsValidData then
        // returns false.
        get => Enum.TryParse(SerializedUpdateType, out NewsFeedUpdateType type) ? type : NewsFeedUpdateType.Unknown;
        set => SerializedUpdateType = value.ToString();
    }

    [JsonInclude]
    private long SerializedUpdateTime { get; set; }

    [JsonInclude]
    private string? SerializedUpdateType { get; set; }

    public bool ContainsValidData() => UpdateType != NewsFeedUpdateType.Unknown && !string.IsNullOrEmpty(DefinitionType);

    public bool IsBuildingEntry() =>
        UpdateType is NewsFeedUpdateType.BuildingUnlocked or NewsFeedUpdateType.BuildingUpgradeAvailable;
}
