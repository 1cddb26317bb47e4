/*
 * Holds the icons and the prefab for one kind of knowledge, and picks an icon by size.
 */
using ORV.StageGenerator;

namespace ORV.ResourceLinking;

/// <summary>How one kind of knowledge looks.</summary>
public class KnowledgeResourceLink : Asset
{
    public string Type = "";
    public Sprite? StageStartIcon;
    public Sprite? Icon;
    public Sprite? IconBig;
    public PointOfInterest? SpawnedPrefab;

    /// <summary>The sizes in which the icon exists.</summary>
    public enum IconSize
    {
        Normal,
        Big,
        StartStageSize,
    }

    /// <summary>
    /// An icon that was not assigned comes back as null, so callers must expect that; only a value
    /// outside the enum throws.
    /// </summary>
    public Sprite? GetKnowledgeIcon(IconSize size) => size switch
    {
        IconSize.Normal => Icon,
        IconSize.Big => IconBig,
        IconSize.StartStageSize => StageStartIcon,
        _ => throw new ArgumentException("Unknown knowledge icon size!"),
    };
}
