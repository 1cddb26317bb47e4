namespace SceneEngine.Window;

/// <summary>What is done about the steps in slanting edges.</summary>
public enum EdgeSmoothing
{
    None,

    /// <summary>The finished picture of the scene is searched for steps, and each is blended away.</summary>
    Filter,

    /// <summary>Four samples a pixel.</summary>
    Samples,
}
