namespace ORV.Controller;

/// <summary>Work that hands do at a place. The clip of its animation knows the moment at which it takes effect.</summary>
public sealed class Gesture : Asset
{
    /// <summary>A trigger of people's animators, and the state to which it leads.</summary>
    public string Animation = "";

    /// <summary>Held in the right hand; without one, both hands are empty.</summary>
    public GameObject? Tool;

    /// <summary>Metres from the thing to the feet.</summary>
    public float Reach = 0.4f;

    /// <summary>The hands stay as they are until the player walks on: no weapon comes back among what is dear to them.</summary>
    public bool Lingers;
}
