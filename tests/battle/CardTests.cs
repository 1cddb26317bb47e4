using ORV.Game.NPC;
using ORV.Proxy;
using ORV.Samples;

namespace ORV.Tests.Battle;

/// <summary>The fighters' pictures on the start screen.</summary>
public sealed class CardTests
{
    private const int Stage = 19;
    private const int LongestCheer = 180;
    private const int EveryFewFrames = 6;

    /// <summary>One enemy has the broadest card, and three have the narrowest.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void EachFighterIsWholeWhileItCheers(int perScreen)
    {
        using var rig = new Rig().KeepsThePeace().Start().EntersStage(Stage);
        SortedSet<string> cut = [];
        var types = rig.World.Resources.PathsIn("ResourceLinks/ParticipantResourceLink")
            .Select(path => path.Split('/')[^1]).Where(type => type.StartsWith("enemy_", StringComparison.Ordinal));
        foreach (string[] group in types.Chunk(perScreen))
        {
            Ambush.Spring(rig.Container, group);
            rig.Settle();
            for (int frame = 0; frame < LongestCheer; frame += EveryFewFrames)
            {
                rig.Step(EveryFewFrames);
                cut.UnionWith(rig.World.Scenes.FindComponents<ProfileCameraProxy>()
                    .FindAll(proxy => proxy.ProfileCamera.IsEnabled && IsCutOff(proxy))
                    .Select(proxy => proxy.Transform.Parent!.Parent!.Name));
            }

            rig.Get<UiService>().Hide(ScreenType.BattleStart);
            rig.World.Scenes.FindComponents<EnemyNpcBehaviour>().ForEach(enemy => enemy.GameObject.DestroyNow());
            rig.Get<CombatPreparationService>().CleanupCombatPrep();
            rig.Step();
        }

        Assert.Empty(cut);
    }

    private static bool IsCutOff(ProfileCameraProxy proxy)
    {
        var picture = proxy.ProfileCamera;
        return proxy.Transform.Parent!.GetComponentsInChildren<SkinnedRenderer>().Exists(part =>
            Enumerable.Range(0, part.ShownMesh.Vertices.Length).Any(vertex =>
                picture.WorldToScreenPoint(part.GetPosedVertex(vertex)).XY / picture.PixelSize is not
                { X: > 0 and < 1, Y: > 0 and < 1 }));
    }
}
