namespace ORV.Infrastructure.ResourceLinking;

/// <summary>Says in which folder the links of each class lie.</summary>
public class ResourceLinkingConfiguration : Asset
{
    public const string RootFolder = "ResourceLinks/";
    public const string Path = RootFolder + "Configuration";

    public ResourceLinkMap[] MappedTypes = [];
}

/// <summary>The folder of one class of links.</summary>
[Inline]
public class ResourceLinkMap
{
    public const string LinkNamespace = "ORV.ResourceLinking.";

    /// <summary>The name of the class inside <see cref="LinkNamespace"/>.</summary>
    public string LinkType = "";

    /// <summary>The list of the server's data whose definitions each need a link; none if the default serves many.</summary>
    public string DefinitionType = "";

    /// <summary>A note for designers: where the icons of these links lie.</summary>
    public string IconFolderLocation = "";

    /// <summary>Relative to "ResourceLinks/".</summary>
    public string Location = "";

    public string Folder => ResourceLinkingConfiguration.RootFolder + Location;

    public Type? FindClass() => typeof(ResourceLinkMap).Assembly.GetType(LinkNamespace + LinkType);
}
