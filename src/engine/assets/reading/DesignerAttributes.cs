namespace SceneEngine;

/// <summary>
/// Makes a member a designer field, which files set and copies take over. Public fields and public properties that store
/// their own value are designer fields without it.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class DesignerAttribute : Attribute;

/// <summary>
/// Keeps a public member from being a designer field: it is state of the running game, and copies start afresh.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class TransientAttribute : Attribute;

/// <summary>
/// Marks a plain class, and all derived from it, as a record that is written inside its owner and copied with it.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Interface)]
public sealed class InlineAttribute : Attribute;
