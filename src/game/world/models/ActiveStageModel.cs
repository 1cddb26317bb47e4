namespace ORV.Models;

/// <summary>What the minimap needs to know of the running stage.</summary>
public sealed class ActiveStageModel
{
    public Vector3 CharacterPosition { get; set; }
    public Vector3 StageSize { get; set; }
    public bool UseVertexShadows { get; set; }

    /// <summary>The stage is so dark that the player needs a light to be seen.</summary>
    public bool IsDark { get; set; }
}
