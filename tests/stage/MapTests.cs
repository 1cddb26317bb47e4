/*
 * Visits stages in a running game and checks which places get an icon on the map and which pixels
 * of the fog are clear. The rig is a field, so xunit gives each test its own and Dispose ends it.
 * Icons() opens the map popup, waits and closes it before it reads the icons, so its answer holds
 * only for the moment of the call. Fog is likewise fetched anew each time and may be another
 * texture after a change of scene.
 */
using ORV.Samples;
using ORV.SceneStates;
using static ORV.Services.MinimapService;

namespace ORV.Tests.Stages;

/// <summary>What the map of a stage remembers: of each of its scenes, through battles, and from visit to visit.</summary>
public sealed class MapTests : IDisposable
{
    private const int PalmShore = 3;
    private const int WithATemple = 20;

    private readonly Rig _rig = new Rig().KeepsThePeace().Start();

    private MinimapService Map => _rig.Get<MinimapService>();

    private Texture? Fog => _rig.ViewOf<HudView>(ScreenType.Hud).FowController.GetFowTexture();

    private Transform Castaway => _rig.Castaway().Transform;

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void WhatIsUsedUpOrFallenStaysOffTheMapAfterABattle()
    {
        _rig.EntersStage(PalmShore);
        var used = _rig.Get<GameObjectLookupService>().GetPOIs()[0];
        _rig.Broker.Pub(new RemoveMarkerEvent(used));

        _rig.IsAmbushedBy("enemy_crab").WinsBattle();

        Assert.DoesNotContain(used, Icons());
        Assert.Equal(2, Map.GetRemovedIcons().Count);
        _rig.Player.GivesUpStage();
        Assert.Empty(Map.GetRemovedIcons());
    }

    [Fact]
    public void EachSceneOfAStageHasItsOwnPlacesAndItsOwnFog()
    {
        Visit(WithATemple);
        _rig.Step(60);
        var (outside, fog) = (Icons(), Fog!);
        // The count is taken before the change of scene, so that the same texture can be counted
        // again after she has walked elsewhere.
        int seen = CountClear(fog);
        Assert.NotEqual(0, seen);

        var temple = _rig.Get<LevelState>().ActivateSubStage(1)!;
        Castaway.SetParent(temple.Transform);
        Castaway.Position = new Vector3(36, 0, 6);
        _rig.Step(60);
        Assert.NotEmpty(Icons());
        Assert.Empty(Icons().Intersect(outside));
        Assert.NotSame(fog, Fog);
        // This counts the fog of the first scene, which must not have been cleared further by her
        // steps in the temple.
        Assert.Equal(seen, CountClear(fog));

        _rig.Get<LevelState>().ActivateSubStage(0);
        Assert.Same(fog, Fog);
        Assert.Equal(outside, Icons());
    }

    [Fact]
    public void OnesOwnCampIsNeverFogged()
    {
        _rig.EntersCamp();
        Assert.Null(Fog);
    }

    private static int CountClear(Texture fog) => fog.Pixels.ToArray().Count(pixel => pixel.A == 0);

    private void Visit(int stageId)
    {
        var opening = _rig.World.Routines.Start(new StageVisit(stageId).Open(_rig.Container));
        _rig.PlayUntil(() => opening.IsDone);
    }

    /// <summary>What has an icon on the map when that is opened now.</summary>
    private List<GameObject> Icons()
    {
        var ui = _rig.Get<UiService>();
        ui.Show(ScreenType.MiniMapPopup, Fog);
        _rig.PlayUntil(() => ui.IsVisible(ScreenType.MiniMapPopup));
        // Icons are looked for only after the popup is visible and three more frames have run.
        _rig.Step(3);
        ui.Hide(ScreenType.MiniMapPopup);
        return _rig.Get<GameObjectLookupService>().GetPOIs()
            .FindAll(poi => poi.RequireComponent<MinimapIcon>().IconInstance.Exists());
    }
}
