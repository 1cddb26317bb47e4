/*
 * Checks that footsteps know the ground they fall on. One test asks the player's Footsteps
 * component about five spots of stage 14; the other compares the texture names of all stage
 * atlases with the names the player template knows.
 */
using ORV.Controller;
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.Splatmap;
using ORV.StoryStage;

namespace ORV.Tests.Tales;

public sealed class FootstepTests
{
    /// <summary>A plan's first cell lies at this x and z of the world.</summary>
    private const float PlanStart = 12;

    [Fact]
    public void TheVillageSoundsOfWhatLiesUnderfoot()
    {
        using var rig = new Rig().StandsBefore(14).EntersStage(14);
        var steps = rig.Get<GameObjectLookupService>().GetPlayer()!.RequireComponent<Footsteps>();

        Assert.Equal(["dirt", "mud", "cobbles", "wood", "water"],
            new[] { On(5, 3.5f), On(17.5f, 5.1f), On(10.5f, 28.5f), On(30, 6), On(16.5f, 3.8f) });
        // Looking up the ground must allocate no memory.
        Assert.Equal(0, Garbage.Of(() => steps.FindGround(steps.Transform.Position)));

        string On(float column, float row)
        {
            // Column 5 and row 3.5 become x 17 and z 15.5.
            var ground = steps.FindGround(new Vector3(PlanStart + column, 0.3f, PlanStart + row));
            // Single throws unless exactly one of the five names belongs to the ground found.
            return ((string[])["dirt", "mud", "cobbles", "wood", "water"]).Single(ground.Names.Contains);
        }
    }

    [Fact]
    public void EveryGroundOfAStageHasASound()
    {
        using var game = new TestGame();
        var resources = game.World.Resources;
        var known = resources.Require<GameObject>("templates/figures/player").GetComponent<Footsteps>()!.Grounds
            .SelectMany(ground => ground.Names).ToList();
        // OfType drops the nulls left by stages without a loader or an atlas.
        var handMade = resources.LoadAll<GameObject>("stages/")
            .Select(stage => stage.GetComponent<SerializedStageLoader>()?.Atlas).OfType<TerrainTextureAtlas>();
        var generated = StageSetting.LoadAll(resources).OfType<StageGeneratorSetting>()
            .Select(setting => setting.SplatmapModuleConfiguration.Atlas);

        var pictures = handMade.Concat(generated)
            .SelectMany(atlas => atlas.Layers).OfType<Texture>().Select(picture => picture.Name);

        // A failure lists the pictures that lack a sound.
        Assert.Empty(pictures.Distinct().Except(known));
    }
}
