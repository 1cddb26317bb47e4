namespace Com.Quillmoor.Core.Localization.LocaTool;

/// <summary>Marks a designer field that holds a text key, or a list of them, so that the asset check looks it up.</summary>
/// <param name="prefix">What is put in front of the field's value to get the whole key.</param>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class TextKeyAttribute(string prefix = "") : Attribute
{
    public string Prefix { get; } = prefix;
}
