/*
 * Finds messages and components that the program declares but does not mention again. It counts
 * each word in the C# sources and the XML assets, then looks up the exported types of the game's
 * assembly in that count. The result must match the list exactly, so a new unused type and an
 * outdated entry both fail the test.
 */
using System.Text.RegularExpressions;
using ORV.Game.Installers;

namespace ORV.Tests.Core;

/// <summary>What nobody uses is dead code, but for what others may build on.</summary>
public sealed partial class UnusedTypeTests
{
    /// <summary>These messages and components stay, though nothing in here uses them.</summary>
    private static readonly string[] ForOthers =
    [
        "ActivateSelection", "AnimationEventHelper", "BattleStartCamSettings", "CameraFaceParticles",
        "FollowMainCamera", "GainXpFeedbackEvent", "InboxReward", "ItemModifierStats",
        "ItemTrashedEvent", "LocalizationComponentWrapper", "RegisterNewAccount", "ScatterObjects", "ScrollRectElementActivator",
        "TerrainResizer", "TriggerSpeechbubble", "UiNoDrawCallImage", "UiVerticalScrollFader", "UsableObject",
        "UsableObjectMultiMat",
    ];

    [Fact]
    public void AMessageOrComponentHasAUserOrStandsInTheList()
    {
        string assets = WorldSettings.FindAssetRoot();
        // Words are counted by spelling alone, so a second mention anywhere, even of another
        // member with the same name, makes a type used.
        var mentions = Directory.EnumerateFiles(Path.Combine(assets, "../src"), "*.cs", SearchOption.AllDirectories)
            .Concat(Directory.EnumerateFiles(assets, "*.xml", SearchOption.AllDirectories))
            .SelectMany(file => Words.Matches(Comments.Replace(File.ReadAllText(file), "")).Select(word => word.Value))
            .CountBy(word => word).ToDictionary();

        // Reflection writes a generic type with a backtick and its number of parameters, which the
        // sources lack, so that ending is cut off. A name that the sources lack altogether would
        // throw at the lookup.
        var unused = typeof(BasicInstaller).Assembly.GetExportedTypes()
            .Where(type => type is { IsNested: false, IsAbstract: false })
            .Where(type => type.IsSubclassOf(typeof(Component)) || IsRecord(type))
            .Select(type => type.Name.Split('`')[0])
            .Where(name => mentions[name] == 1) // where it is declared
            .ToList();

        var strays = unused.Except(ForOthers).Select(name => $"{name} has no user.")
            .Concat(ForOthers.Except(unused).Select(name => $"{name} is gone, or has a user, and need not stand in the list."));
        string all = string.Join('\n', strays);
        Assert.True(all == "", all);
    }

    [GeneratedRegex(@"\w+")]
    private static partial Regex Words { get; }

    /// <summary>
    /// The first half stops at the end of its line, as a dot does not match a line break. The
    /// second may span lines and ends at the first closing mark.
    /// </summary>
    [GeneratedRegex(@"//.*|<!--[\s\S]*?-->")]
    private static partial Regex Comments { get; }

    /// <summary>
    /// A record class carries a public clone method under this name, which C# code cannot declare
    /// by hand. Record structs have none.
    /// </summary>
    private static bool IsRecord(Type type) => type.GetMethod("<Clone>$") is not null;
}
