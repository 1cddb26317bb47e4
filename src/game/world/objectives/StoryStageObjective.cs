namespace ORV.Objectives;

/// <summary>One objective of a hand-made stage, and the mark in the world that shows where it is to be done.</summary>
public class StoryStageObjective : Component
{
    public Design Objective = new();
    public GameObject? Hightlight;

    public void SetHighlightActive(bool active) => Hightlight.OrNull()?.SetActive(active);

    /// <summary>What the designer asks of the player.</summary>
    [Inline]
    public sealed class Design
    {
        public StageObjective.ObjectiveType Type;
        public int Count;
        public string TargetDefinitionType = "";
    }
}
