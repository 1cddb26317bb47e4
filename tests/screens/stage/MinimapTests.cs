/*
 * Drives the minimap popup through a whole test game and checks where its icons lie, which of them
 * show, how the map is drawn and how a stage is left; the last tests turn to effects that markers
 * show when the player comes near. The constructor sets up the shared state: a fake stage service,
 * a 100 by 100 stage and a player off its middle. A test then places markers or objectives, calls
 * Open, sends input or steps frames, and reads the view. PixelOf needs an icon, which a marker
 * gets at an opening, so Open comes first.
 */
using ORV.ActionButton.Implementation;
using ORV.Combat;
using ORV.Objectives;
using ORV.Objectives.Handlers;
using ORV.StageGenerator;
using static ORV.Objectives.StageObjective;
using static ORV.Tests.Screens.StageSteps;

namespace ORV.Tests.Screens;

/// <summary>Where the minimap puts things, what it lists, and the effects on what is near the player.</summary>
public sealed class MinimapTests : IDisposable
{
    private readonly FakeStageService _stages;
    private readonly TestGame _game;
    private readonly Transform _player;

    public MinimapTests()
    {
        _game = new TestGame(container => container.Bind<StageService>().To<FakeStageService>()).LoadConfiguration();
        _stages = (FakeStageService)_game.Get<StageService>();
        _game.Models.Get<ActiveStageModel>().StageSize = new Vector3(100, 10, 100);
        _player = _game.AddPlayer();
        _player.Position = new Vector3(45, 0, 56);
    }

    private UiService Ui => _game.Get<UiService>();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(1280, 720)]
    public void ThePlayerIsInTheMiddleAndNorthEastIsUp(float width, float height)
    {
        _game.World.ScreenSize = new Vector2(width, height);

        // She hangs on the marker that she was placed by, which is turned itself.
        _player.SetParent(new GameObject { Transform = { EulerAngles = new Vector3(0, 200, 0) } }.Transform);
        // EulerAngles is the turn in the world, so the parent's 200 degrees do not add to it. 135
        // degrees looks south-east, which is to the right when north-east is up.
        _player.EulerAngles = new Vector3(0, 135, 0);
        var near = AddPoi(50, 61);
        var far = AddPoi(100, 12);

        var view = Open();
        _game.AssertFramesAllocateNothing();

        var area = view.MaskedTransform.ScreenRect;
        float scale = height / 1080;
        AssertNear(area.Center, view.PlayerMarker.Position.XY);
        AssertNear(Vector2.UnitX, -view.PlayerMarker.Up.XY);
        // 5 metres east and 5 north are 5 * √2 metres straight up; 70 * √2 pixels for them make 14
        // pixels a metre on a screen 1080 high.
        AssertNear(area.Center + new Vector2(0, 70 * MathF.Sqrt(2) * scale), PixelOf(near));
        // 55 metres east and 44 south come to 99 / √2 = 70 metres to the right, or 980 pixels.
        // That is beyond the border, so the icon is held 30 pixels inside it.
        Assert.Equal(area.XMax - 30 * scale, PixelOf(far).X, 0.1);
        Assert.All([view.PlayerHead, near.IconInstance!.Transform], icon => AssertNear(Vector2.UnitY, icon.Up.XY));
    }

    [Fact]
    public void DraggedAwayFromTheIconsStickToTheBorderUntilTheNextOpening()
    {
        var view = Open();
        var area = view.MaskedTransform.ScreenRect;

        _game.World.Input.Press(0, area.Center);
        _game.World.Input.Move(0, area.Center + new Vector2(0, 500));
        _game.Step(3);
        // The marker would follow the finger 500 pixels up and out of the view, but stops short of
        // the edge as the icons do.
        Assert.Equal(area.YMax - 30, view.PlayerMarker.Position.Y, 0.1);

        _game.World.Input.Release(0, area.Center + new Vector2(0, 500));
        _game.Click(view.CloseButton);
        Assert.False(Ui.IsVisible(ScreenType.MiniMapPopup));
        AssertNear(area.Center, Open().PlayerMarker.Position.XY);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(100, 0)]
    public void InACornerTheMapStopsShortAndRests(float x, float z)
    {
        _player.Position = new Vector3(x, 0, z);
        var view = Open();
        var opened = view.Scroller.Content!.Offset;

        _game.Step(60);

        // The offset chosen at the opening must already lie within the scroller's limits, or it
        // would be pulled back during these frames.
        Assert.Equal(opened, view.Scroller.Content.Offset);
        // Without this, a map that centred the player even in a corner would pass.
        Assert.True(Vector2.Distance(view.MaskedTransform.ScreenRect.Center, view.PlayerMarker.Position.XY) > 300);
    }

    [Fact]
    public void EnemiesLieLowestAndWhatIsGoneLeavesTheMap()
    {
        // Placed in another order than the one expected below, so icons listed as they were placed
        // would fail.
        var (find, hazard, enemy) = (AddPoi(1, 1), AddPoi(2, 2, PoiType.Hazard), AddPoi(3, 3, PoiType.Enemy));
        var view = Open();
        // A later child is drawn over an earlier one, so the enemy lies under the rest and the
        // player on top.
        Assert.Equal(["Enemy", "Hazard", "Poi", "player"], IconNames());

        Ui.Hide(ScreenType.MiniMapPopup);
        // The popup is hidden while the markers go, so the next opening has to catch up with the
        // events and with the destroyed object.
        _game.Broker.Pub(new MinimapService.RemoveMarkerEvent(enemy.GameObject));
        _game.Broker.Pub(new MinimapService.RemoveMarkerEvent(_player.GameObject));
        hazard.GameObject.DestroyNow();
        Open();

        // The player keeps her icon in spite of the event.
        Assert.Equal(["Poi", "player"], IconNames());
        Assert.Contains(view.TracesContainer.Transform.Children.ToArray(), trace => trace.Position == TraceOf(enemy));
        // The event takes the enemy off the map, but its object lives on and is still looked up;
        // the destroyed hazard is not.
        Assert.Equal([find.GameObject, enemy.GameObject], _game.Get<GameObjectLookupService>().GetPOIs());

        Vector3 TraceOf(MinimapIcon done) =>
            view.TracesContainer.Transform.TransformPoint(new Vector3(view.WorldToMap(done.Transform.Position), 0));

        IEnumerable<string> IconNames() => view.IconsContainer.Children.ToArray().Select(icon => icon.Name);
    }

    [Fact]
    public void AtTheBorderTheNearestOfAPileIsShownAndTheOthersWhenTheMapIsDragged()
    {
        MinimapIcon[] pile = [AddPoi(97, 97), AddPoi(96, 96), AddPoi(98, 98)];
        var aside = AddPoi(99, 40);
        var view = Open();
        // The pile lies on one line to the north-east, 7.8 metres to the right of the player and
        // 64 to 67 up, so the border would hold all three at one point. The one at 96, 96 is
        // nearest and is shown. The fourth meets the border elsewhere and competes with none of
        // them.
        Assert.Equal([false, true, false, true], Shown());

        var start = view.MaskedTransform.ScreenRect.Center;
        _game.World.Input.Press(0, start);
        // Dragging down brings the north-east into view, where the three lie about 20 pixels apart
        // and no longer share a point.
        _game.World.Input.Move(0, start - new Vector2(0, 900));
        _game.Step(3);
        Assert.Equal([true, true, true], Shown().Take(3));

        IEnumerable<bool> Shown() => pile.Append(aside).Select(poi => poi.IconInstance!.ActiveSelf);
    }

    [Fact]
    public void WhatIsSwitchedOffWaitsForItsIcon()
    {
        var hidden = AddPoi(60, 60);
        hidden.GameObject.SetActive(false);
        Open();
        // An inactive object gets no icon at all, not a hidden one; the next opening makes up for
        // it.
        Assert.Null(hidden.IconInstance);

        hidden.GameObject.SetActive(true);
        Open();
        Assert.True(hidden.IconInstance.Exists());
    }

    [Fact]
    public void AMapIsFlatWithInkAtTheEdgesOfItsWaysAndNothingUnderItsFog()
    {
        bool[,] blocked = new bool[4, 4];
        blocked.Cells().Fill(true);
        // Four cells of 2 units cover the 8 units. Rows 1 and 2 are open, which is units 2 to 6,
        // or pixels 8 to 23 of 32 at 4 pixels a unit.
        for (int x = 0; x < 4; x++)
            blocked[x, 1] = blocked[x, 2] = false;
        var photograph = new Texture(8, 8);
        // One even colour, so any difference within the map comes from the survey.
        photograph.Pixels.Fill(new Color(0.5f, 0.4f, 0.3f, 1));

        var map = MapDrawing.Draw(new SceneSurvey(new(8), blocked, Vector2.Zero, 2), photograph, pixelsPerUnit: 4);

        var column = Enumerable.Range(0, 32).Select(y => map.GetPixel(16, y)).ToList();
        var (rock, way) = (column[0], column[16]);
        Assert.True(way.Grayscale > rock.Grayscale);
        // Pixels 6 to 10 and 21 to 25 are left out of the exact comparisons, because the ink runs
        // there.
        Assert.All(column.Index().Where(pixel => pixel.Index is < 6 or > 25), pixel => Assert.Equal(rock, pixel.Item));
        Assert.All(column.Index().Where(pixel => pixel.Index is > 10 and < 21), pixel => Assert.Equal(way, pixel.Item));
        // The ranges exclude their ends: pixels 7 and 8, then 23 and 24, one on either side of
        // each edge.
        Assert.All([column[7..9], column[23..25]], edge => Assert.All(edge, pixel => Assert.True(pixel.Grayscale < 0.4f)));

        var fog = new Texture(2, 1);
        fog.SetPixel(0, 0, Color.White);
        var shown = MapDrawing.LeaveOutFogged(map, fog);
        // Column 0 lies under the white fog pixel and 30 under the clear one. Column 31 is free of
        // fog too, but the outermost column is left empty.
        Assert.Equal((0, 1, 0), (shown.GetPixel(0, 16).A, shown.GetPixel(30, 16).A, shown.GetPixel(31, 16).A));
    }

    [Fact]
    public void AFloorInBlueLightDoesNotLookLikeWater()
    {
        var photograph = new Texture(1, 1);
        photograph.SetPixel(0, 0, new Color(0.2f, 0.3f, 0.4f, 1));

        // No cell is blocked, so the pixel read below is floor; its blue cast must be gone, with
        // red at least equal to blue.
        var map = MapDrawing.Draw(new SceneSurvey(new(8), new bool[4, 4], Vector2.Zero, 2), photograph, pixelsPerUnit: 1);

        var floor = map.GetPixel(4, 4);
        Assert.True(floor.R >= floor.B);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnIconTellsItsNameIfItHasOne(bool showTooltip)
    {
        var poi = AddPoi(60, 60);
        (poi.ShowTooltip, poi.TranslationString) = (showTooltip, "Minimap.Exit");
        Open();

        _game.TapAt(PixelOf(poi));
        _game.Step();

        // The pattern matches a single tooltip with the translated name, not the key; with no
        // tooltip it is false, as the second case expects.
        Assert.Equal(showTooltip, _game.World.Scenes.FindComponents<TooltipView>() is [{ Desctiption.Value: "Exit" }]);
    }

    [Fact]
    public void ObjectivesAreListedAsTheyStandAtEachOpening()
    {
        AddObjective(ObjectiveStatus.Unavailable);
        var view = Open();
        Assert.True(view.NoObjectivesNote.ActiveSelf);

        AddObjective(ObjectiveStatus.Failed);
        AddObjective(ObjectiveStatus.Available);
        AddObjective(ObjectiveStatus.Successful);
        Open();
        // A second opening would double the rows if the old ones stayed.
        Open();

        var rows = view.ObjectivesContainer.GetComponentsInChildren<MinimapObjectiveEntry>();
        MinimapObjectiveEntry[] expected = [view.FailedRow, view.AvailableRow, view.SuccessfulRow];
        Assert.Equal(expected.Select(row => row.Title.Color), rows.Select(row => row.Title.Color));
        Assert.All(rows, row => Assert.Equal("Defeat all enemies", row.Title.Value));
        Assert.False(view.NoObjectivesNote.ActiveSelf);
    }

    /// <summary>
    /// A camp is left at once, a cancelable story stage after a question, and a stage that is not
    /// cancelable stays, though its button keeps the label.
    /// </summary>
    [Theory]
    [InlineData(Proto.StageDefinition.Type.CAMP, true, "Leave camp")]
    [InlineData(Proto.StageDefinition.Type.STORY, true, "Leave stage")]
    [InlineData(Proto.StageDefinition.Type.STORY, false, "Leave stage")]
    public void AStageIsLeftOnlyIfItMayBe(Proto.StageDefinition.Type type, bool isCancelable, string label)
    {
        (_stages.Stage.Definition.Type, _stages.Stage.Definition.IsCancelable) = (type, isCancelable);
        var view = Open();

        _game.Click(view.QuitStageButton);
        bool isAsked = _game.Shows(ScreenType.Confirmation);
        if (isAsked)
        {
            Assert.Empty(_stages.Calls);
            _game.Click(_game.ViewOf<UIViewPopupConfirmation>(ScreenType.Confirmation).OkButton);
        }

        Assert.Equal(label, view.QuitStageButtonText.Value);
        Assert.Equal(isCancelable && type != Proto.StageDefinition.Type.CAMP, isAsked);
        Assert.Equal(isCancelable ? ["cancel"] : [], _stages.Calls);
    }

    /// <summary>
    /// With two objectives won, the last one decides. If it is still available and there is an
    /// exit, the stage ends at once through ExitStage; otherwise the button asks before leaving.
    /// </summary>
    [Theory]
    [InlineData(ObjectiveStatus.Available, true, "Finish stage", "exit")]
    [InlineData(ObjectiveStatus.Unavailable, true, "Leave stage", null)]
    [InlineData(ObjectiveStatus.Failed, true, "Leave stage", null)]
    [InlineData(ObjectiveStatus.Available, false, "Leave stage", null)]
    public void WhoHasWonAllStarsKeepsThemIfTheExitIsOpen(ObjectiveStatus last, bool hasExit, string label, string? call)
    {
        _stages.Stage.Definition.IsCancelable = true;
        AddObjective(ObjectiveStatus.Successful);
        AddObjective(ObjectiveStatus.Successful);
        AddObjective(last);
        if (hasExit)
        {
            var exit = AddPoi(46, 57).GameObject.AddComponent<QuitStageActionButtonLocation>();
            // AddPoi resolved the object's dependencies before this component was added, so they
            // are resolved again.
            _game.Get<InstantiationService>().ResolveObjectDependencies(exit);
        }

        var view = Open();

        _game.Click(view.QuitStageButton);

        Assert.Equal(label, view.QuitStageButtonText.Value);
        // The question is left unanswered, so no call is noted when it appears; SingleOrDefault
        // then gives null, and it throws on two calls.
        Assert.Equal(call, _stages.Calls.SingleOrDefault());
        Assert.Equal(call is null, _game.Shows(ScreenType.Confirmation));
    }

    [Fact]
    public void LandIsDrawnAsFarAsOneCanScroll()
    {
        var view = Open();
        var (picture, content) = (view.MinimapImage.RectTransform, view.Scroller.Content!);
        var corner = content.Rect.Size * 0.499f;

        // A rectangle that holds four corners holds all between them. The points go through world
        // space, because picture and content have their own transforms.
        Assert.All([corner, -corner, corner with { X = -corner.X }, corner with { Y = -corner.Y }], place => Assert.True(
            picture.Rect.Contains(picture.InverseTransformPoint(content.TransformPoint(new Vector3(place, 0))).XY)));
    }

    [Fact]
    public void TheStageIsPhotographedOnceAndAgainAfterItIsCleared()
    {
        var service = _game.Get<MinimapService>();
        _game.Models.Get<ActiveStageModel>().StageSize = new Vector3(100, 10, 60);
        var picture = Open().MinimapImage.Texture!;
        // 100 by 60 metres at 4 pixels a metre.
        Assert.Equal(new Vector2(400, 240), service.GetMinimapTexture().Size);
        Assert.Same(picture, Open().MinimapImage.Texture);

        service.Clear();

        // That nothing is left to forget is no fault.
        service.Clear();
        _game.Step();
        Assert.Throws<InvalidOperationException>(service.GetMinimapTexture);
        Ui.Show(ScreenType.MiniMapPopup);
        // The popup is gone before a frame has passed, and the picture must still be finished
        // without it.
        Ui.Unload(ScreenType.MiniMapPopup);
        _game.Step();

        Assert.NotSame(picture, service.GetMinimapTexture());
    }

    [Fact]
    public void AnEnemyIsPingedOnceForEachApproachWhileItLives()
    {
        var radar = _game.Place(new RadarPing { EffectTemplate = Load("templates/effects/radar_ping") });
        var enemy = radar.GameObject.AddComponent<ParticipantBehaviour>();

        // A ping starts within 10 metres and ends beyond 14, so small steps around either distance
        // do not set off one after another.
        Assert.Null(EffectAt(radar, 10.1f));
        var ping = EffectAt(radar, 9.9f);
        Assert.NotNull(ping);
        radar.Activate();
        Assert.Same(ping, EffectAt(radar, 13.9f));
        Assert.Null(EffectAt(radar, 14.1f));
        radar.Activate();
        // At 12 metres no ping starts by itself; this one comes from Activate and lasts because 12
        // is within 14.
        Assert.NotNull(EffectAt(radar, 12));

        enemy.IsDead = true;
        Assert.Null(EffectAt(radar, 5));
        Assert.False(radar.IsEnabled);
    }

    [Fact]
    public void APlaceSparklesWithinPerceptionAndBonus()
    {
        _game.Models.Get<CharacterModel>().AttributeCurrent.Perception = 5;
        var place = _game.Place(new POIDetection { EffectTemplate = Load("templates/effects/poi_detection"), SpottingBonus = 2 });

        // Perception 5 and bonus 2 give 7 metres, both for coming and for leaving. The order
        // counts, as each distance follows on the last.
        float[] distances = [7.1f, 6.9f, 1, 7.1f, 6.9f];

        Assert.Equal([false, true, true, false, true], distances.Select(distance => EffectAt(place, distance).Exists()));
    }

    private static Vector2 PixelOf(MinimapIcon poi) => poi.IconInstance!.Transform.Position.XY;

    private GameObject Load(string template) => _game.World.Resources.Load<GameObject>(template)!;

    private MiniMapPopupView Open() => _game.Open<MiniMapPopupView>(ScreenType.MiniMapPopup);

    private MinimapIcon AddPoi(float x, float z, PoiType type = PoiType.Poi)
    {
        var poi = _game.Place(new MinimapIcon { IconTemplate = Load("templates/minimap/icon_poi"), PoiType = type }, x, z);
        poi.Name = type.ToString();
        return poi;
    }

    private void AddObjective(ObjectiveStatus status) => _stages.Stage.Objectives.Add(new StageObjective
    {
        Status = status,
        Type = ObjectiveType.KillAll,
        Handler = new NoEatingObjectiveHandler(_game.Broker, _game.Models),
    });

    /// <summary>
    /// The marker stands at the origin, so x is the distance. It learns of the player through the
    /// published model and reacts during the step. Gives null without an effect and throws if there
    /// are two.
    /// </summary>
    private Transform? EffectAt(ProximityMarker marker, float playerDistance)
    {
        var stage = _game.Models.Get<ActiveStageModel>();
        stage.CharacterPosition = new Vector3(playerDistance, 0, 0);
        _game.Broker.Pub(stage);
        _game.Step();
        return marker.Transform.Children.ToArray().SingleOrDefault();
    }
}
