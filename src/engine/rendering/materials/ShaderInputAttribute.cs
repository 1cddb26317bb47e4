namespace SceneEngine;

/// <summary>
/// Marks a constant, or a component's text field, that names an input of a shader. The asset check looks for that input.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ShaderInputAttribute : Attribute;
