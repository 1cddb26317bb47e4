namespace ORV.Models;

/// <summary>The short tutorials that the player has been through.</summary>
public sealed class TriggerTutorialsModel : IModel
{
    public List<string> DoneTriggerTutorials { get; set; } = [];
}
