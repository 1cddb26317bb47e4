/*
 * Puts a map service into the game whose camp lookup throws while `s_isSpoilt` is set. The test
 * checks that the game then fetches the island anew and offers a reload, which works once the flag
 * is cleared.
 */
using static ORV.Tests.Element;

namespace ORV.Tests.Accounts;

public sealed class SpoiltMapTests
{
    /// <summary>
    /// Static because the container creates the `SpoiltMap`, so the test holds no instance to
    /// switch.
    /// </summary>
    private static bool s_isSpoilt;

    [Fact]
    public void AMapThatCannotBeDrawnIsFetchedAnewAndOffersARestart()
    {
        var reload = Widget("UnhandledError", "reload_btn");
        using var rig = new Rig(new RigSettings { Bind = container => container.Bind<IslandMapService>().To<SpoiltMap>() });
        // A login with a sound map comes first, and its requests are forgotten, so the island
        // request found later belongs to the spoilt start.
        rig.LogIn().Kill().Line.Forget();

        s_isSpoilt = true;
        rig.World.Scenes.Load(SystemService.SceneAppStart);
        rig.Rest(TimeSpan.FromSeconds(20));
        rig.Sees(reload);
        Assert.Contains("/map/island", rig.Line.Paths);
        Assert.NotEmpty(rig.TakeErrors());

        s_isSpoilt = false;
        rig.Taps(reload);
        rig.Sees(OnTheMap.Figure);
    }

    private sealed class SpoiltMap : IslandMapService
    {
        public override StageDefinitionModel? GetCampStageDefinition() =>
            s_isSpoilt ? throw new InvalidDataException("The island is spoilt.") : base.GetCampStageDefinition();
    }
}
