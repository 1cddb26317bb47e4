using System.Xml.Serialization;

namespace ORV.Models;

/// <summary>The level, experience and story that the player has been shown, which lag behind the true ones.</summary>
public sealed class LevelUpModel
{
    /// <summary>Who has been shown them; 0 in files that do not say so.</summary>
    public int PlayerId { get; set; }

    /// <summary>0 before the first character has arrived.</summary>
    public int CurrentLevelShown { get; set; }

    public int CurrentShownExp { get; set; }

    public bool HasLevelUpScreenToShow { get; set; }

    /// <summary>The story progress that the island map has told of; 0 in files that do not say so.</summary>
    public int StoryShown { get; set; }

    /// <summary>The level from which that screen counts; 0 stands for the one before the present.</summary>
    public int LevelCelebratedBefore { get; set; }

    /// <summary>Holds for this run only: whoever asked for it is gone after a restart.</summary>
    [XmlIgnore]
    public bool DontShowLevelUpScreen { get; set; }
}
