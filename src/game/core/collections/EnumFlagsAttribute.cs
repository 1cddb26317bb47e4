namespace ORV.Utils;

/// <summary>Tells editing tools that a designer field of an enumeration type holds a set of flags.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class EnumFlagsAttribute : Attribute;
