namespace ORV.Models;

/// <summary>A configuration whose saved copy gives way to the build's when that has a higher version.</summary>
public interface IVersionedModel
{
    int Version { get; set; }
}
