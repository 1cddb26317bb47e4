namespace ORV.Services;

/// <summary>What the minimap remembers of one scene of a stage until the stage is left.</summary>
public sealed class SceneRecord
{
    /// <summary>What has left the map: the fallen and the used up.</summary>
    public List<GameObject> Gone { get; } = [];

    /// <summary>Its opacity is the fog. None until the player has looked around.</summary>
    public Texture? Fog { get; set; }

    /// <summary>Where the player stood when fog was last wiped away.</summary>
    public Vector2 LastLookout { get; set; }

    /// <summary>None for an arena, where nobody looks at a map.</summary>
    public SceneSurvey? Survey { get; set; }

    public Texture? Map { get; set; }

    /// <summary>The larger picture that the map was averaged down from.</summary>
    public Texture? Drawing { get; set; }

    public Routine? Generation { get; set; }

    public bool IsBeingDrawn => Generation is { IsDone: false };
}
