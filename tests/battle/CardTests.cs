/*
 * Checks that no part of a fighter is cut off on the battle start screen while it cheers. Each
 * test enters a stage, springs an ambush so that the cards appear, then steps through the cheer
 * and samples it every few frames. IsCutOff projects the vertices of the figure's meshes through
 * the profile camera and compares them with a share of the picture: the whole of it for the
 * castaway, the frame's share for animals.
 */
using ORV.Controller;
using ORV.Game.NPC;
using ORV.Objectives.Events;
using ORV.Proxy;
using ORV.Samples;

namespace ORV.Tests.Battle;

/// <summary>The fighters' pictures on the start screen.</summary>
public sealed class CardTests
{
    private const int Stage = 19;
    /// <summary>
    /// Counted in frames; steps of six take 30 samples from it.
    /// </summary>
    private const int LongestCheer = 180;
    private const int EveryFewFrames = 6;

    /// <summary>Animals have nothing in their hands, and stay within their frame.</summary>
    private const float FrameShare = 1 / ProfileCameraProxy.Overhang;

    /// <summary>One enemy has the broadest card, and three have the narrowest.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void EachFighterIsWholeWhileItCheers(int perScreen)
    {
        using var rig = new Rig().KeepsThePeace().Start().EntersStage(Stage);
        // Gathers names over all groups and is asserted once at the end, so that a failure lists
        // each fighter that was cut off and not just the first.
        SortedSet<string> cut = [];
        // Read from the resources, so an enemy added there is tested without a change here.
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
                    .FindAll(proxy => proxy.ProfileCamera.IsEnabled
                        && IsCutOff(
                            proxy, proxy.GetComponentInParent<CharacterCustomizationController>().Exists() ? 1 : FrameShare))
                    .Select(proxy => proxy.Transform.Parent!.Parent!.Name));
            }

            // The rig is used again for the next group, so the screen, the enemies and the
            // preparation have to go first. Cards left over would be measured along with the new
            // ones.
            rig.Get<UiService>().Hide(ScreenType.BattleStart);
            rig.World.Scenes.FindComponents<EnemyNpcBehaviour>().ForEach(enemy => enemy.GameObject.DestroyNow());
            rig.Get<CombatPreparationService>().CleanupCombatPrep();
            rig.Step();
        }

        Assert.Empty(cut);
    }

    /// <summary>Hats, weapons and thrown-up arms reach out of the frame, but not out of the picture.</summary>
    [Theory]
    [InlineData("item_HANDS_StoneSpear", "item_HEAD_WolfHood")]
    [InlineData("item_HANDS_StingLance", "item_HEAD_IslandCrown")]
    [InlineData("item_HANDS_ObsidianBlade", "item_HEAD_StrawHat")]
    public void TheCastawaysWeaponAndHatAreWhole(params string[] equipment)
    {
        using var rig = new Rig().KeepsThePeace().Start().EntersStage(Stage);
        var worn = rig.Models.Get<CharacterModel>().Equipment;
        worn.Clear();
        worn.AddRange(equipment.Select(type =>
            new InventoryItemModel { ItemDefinition = rig.Get<BalancingService>().GetItemDefinition(type) }));
        // The list was changed directly, so this event has to announce it, and only once both
        // items are in.
        rig.Broker.Pub(new ItemEquipEvent(worn[0]));
        rig.Settle();
        Ambush.Spring(rig.Container, "enemy_crab");
        rig.Settle();

        var proxy = rig.Castaway().GetComponentInChildren<ProfileCameraProxy>()!;
        // The body is a skinned mesh, weapon and hat are rigid ones. Without this check a castaway
        // whose gear never appeared would pass.
        Assert.Contains(proxy.Transform.Parent!.GetComponentsInChildren<ModelRenderer>(), part => part is not SkinnedRenderer);
        for (int frame = 0; frame < LongestCheer; frame += EveryFewFrames)
        {
            rig.Step(EveryFewFrames);
            Assert.False(IsCutOff(proxy, share: 1), $"After {frame} frames.");
        }
    }

    /// <param name="share">That of the picture into which the figure has to fit.</param>
    private static bool IsCutOff(ProfileCameraProxy proxy, float share)
    {
        var picture = proxy.ProfileCamera;
        // One vertex outside is enough. Skinned meshes are asked for the vertex in its present
        // pose, since the stored one knows nothing of the cheer; rigid parts need only their
        // transform.
        return proxy.Transform.Parent!.GetComponentsInChildren<ModelRenderer>().Exists(part =>
            Enumerable.Range(0, part.ShownMesh.Vertices.Length).Any(vertex => !IsWithin(part is SkinnedRenderer body
                ? body.GetPosedVertex(vertex) : part.Transform.TransformPoint(part.ShownMesh.Vertices[vertex]))));

        bool IsWithin(Vector3 point)
        {
            // The distance from the middle as a fraction of the picture. A point at 80% of the
            // width lies 0.3 off, which is inside a share of 1 (limit 0.5) but outside a share of
            // 0.5 (limit 0.25).
            var fromMiddle = Vector2.Abs(picture.WorldToScreenPoint(point).XY / picture.PixelSize - new Vector2(0.5f));
            return fromMiddle.X < share / 2 && fromMiddle.Y < share / 2;
        }
    }
}
