namespace ORV.Models;

/// <summary>The parts of a figure that come in variants.</summary>
public enum BodyPartType { Boots, Hair, Head, Pants, Torso }
