using System.Runtime.CompilerServices;
using ORV.Game.Installers;
using ORV.Workshop;
using ORVTest;

namespace ORV.Client;

/// <summary>What every world of this game has in common.</summary>
public static class GameWorld
{
    public const string Title = "ORV";

    /// <summary>Makes the classes known that the developers' scenes name. A player's start does without them.</summary>
    public static void LoadDeveloperTools()
    {
        RuntimeHelpers.RunClassConstructor(typeof(IntegrationTestHost).TypeHandle);
        RuntimeHelpers.RunClassConstructor(typeof(WorkshopPanel).TypeHandle);
    }

    /// <summary>Asking the game for its version also loads its classes, which the assets name.</summary>
    public static WorldSettings Settings => new()
    {
        AssetRoot = WorldSettings.FindAssetRoot(),
        ProductName = Title,
        Version = typeof(BasicInstaller).Assembly.GetName().Version!.ToString(fieldCount: 3),
        LongestFrame = 0.1f,
    };
}
