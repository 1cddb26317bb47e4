/*
 * Plays taps, held fingers and the wheel into a stage and checks where the castaway, her camera,
 * her pet and the fog end up. The constructor enters the stage on the rig that StageTest has
 * started, so each test begins with her at the spawn. Most tests follow one pattern: FindSpot
 * picks a place near her, Block or PlaceThing puts something in the way, PixelOf turns a place
 * into a pixel, and frames are stepped until she has reacted. PixelOf depends on the camera at the
 * moment of the call, so a pixel that is held comes to lie over other ground as she runs.
 */
using ORV.Common;
using ORV.Controller;
using ORV.Game.Characters;
using ORV.Game.Pathfinding;
using static ORV.Game.Pathfinding.PathfindingCollider;
using static ORV.Tests.Element;

namespace ORV.Tests.Stages;

/// <summary>The castaway on her feet: finger, camera, pet, hunger and fog.</summary>
public sealed class WalkingTests : StageTest
{
    public WalkingTests() => Rig.EntersStage(PalmShore);

    private Transform Castaway => Rig.Castaway().Transform;

    private PathfindingAgent Legs => Castaway.RequireComponent<PathfindingAgent>();

    private Camera Camera => Rig.World.Rendering.MainCamera!;

    private PathfindingService Ground => Rig.Get<PathfindingService>();

    [Theory]
    [InlineData(false, "TapMarker(Clone)")]
    [InlineData(true, "TapMarkerBlocked(Clone)")]
    public void AClickIsAnsweredInTheNextFrameByAMarkerAndATurn(bool isBlocked, string marker)
    {
        var spot = FindSpot();
        // The rock is there in both cases and differs only in its collision type, so the marker
        // can depend on nothing else.
        var rock = new GameObject("Rock") { Transform = { Position = spot } };
        rock.AddComponent(
            new PathfindingCollider { Type = isBlocked ? CollisionType.Blocking : CollisionType.None, IsDynamic = true });
        Rig.Get<InstantiationService>().ResolveComponentDependencies(rock);
        var facing = Castaway.Rotation;

        Rig.World.Input.Tap(PixelOf(spot));
        Rig.Step();

        Assert.True(Vector3.Distance(spot, GameObject.Find(marker)!.Transform.Position) < 0.1f);
        Assert.NotEqual(facing, Castaway.Rotation);
        Rig.PlayUntil(() => !Legs.HasTarget());
        Assert.False(Ground.IsCollision(Castaway.Position.XZ));
        // If the spot is blocked, she still walks, but ends on free ground at least 0.1 metres
        // from it.
        Assert.Equal(!isBlocked, Vector3.Distance(spot, Castaway.Position) < 0.1f);
        Rig.Step(40);
        Assert.Null(GameObject.Find(marker));
    }

    [Fact]
    public void AThingThatStandsInItsOwnWayIsNotMarkedAsOutOfReach()
    {
        var spot = FindSpot();
        var thing = PlaceThing(spot);
        // The thing blocks the very cell in which its own interaction point lies. A plain click on
        // such a cell would get the marker for blocked ground.
        thing.AddComponent(new PathfindingCollider { Type = CollisionType.Blocking, IsDynamic = true });
        Rig.Get<InstantiationService>().ResolveComponentDependencies(thing);

        Rig.World.Input.Tap(PixelOf(spot));
        Rig.Step();

        Assert.True(Ground.IsCollision(spot.XZ));
        Assert.NotNull(GameObject.Find("TapMarker(Clone)"));
        Assert.Null(GameObject.Find("TapMarkerBlocked(Clone)"));
    }

    /// <summary>As behind a rockfall, until it is blasted away.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatNoWayLeadsToIsMarkedAsOutOfReach(bool isThing)
    {
        var spot = FindSpot();
        if (isThing)
            PlaceThing(spot);
        Vector3[] sides = [Vector3.Forward, Vector3.Right, -Vector3.Forward, -Vector3.Right];
        // Each wall stands 1.2 metres from the spot, across the line to it, and reaches 1.5 metres
        // to either side. As that is more than 1.2, the walls overlap at the corners and leave no
        // gap.
        var walls = sides.Select(side => Block(spot + side * 1.2f, side, new Vector3(3, 1, 0.3f))).ToList();
        // The spot itself has to stay free, or the marker would tell of a blocked cell and not of
        // a missing way.
        Assert.False(Ground.IsCollision(spot.XZ));

        Rig.World.Input.Tap(PixelOf(spot));
        Rig.Step(2);
        Assert.NotNull(GameObject.Find("TapMarkerBlocked(Clone)"));
        Assert.Null(GameObject.Find("TapMarker(Clone)"));

        walls.ForEach(wall => wall.SetActive(false));
        // The pixel is worked out again, as she and the camera may have moved since the first tap.
        Rig.World.Input.Tap(PixelOf(spot));
        Rig.Step(2);
        Assert.NotNull(GameObject.Find("TapMarker(Clone)"));
    }

    [Fact]
    public void AHeldFingerLeadsHerOnUntilSheIsStopped()
    {
        var (start, spot) = (Castaway.Position, FindSpot());

        // The finger stays on one pixel while the camera moves along with her, so the ground under
        // it moves on too. That is why she gets farther than the spot.
        Rig.World.Input.Press(0, PixelOf(spot));
        Rig.Step(70);
        Assert.True(Vector3.Distance(start, Castaway.Position) > Vector3.Distance(start, spot) + 0.2f);

        // The finger is still down here, and holding it must not set her going again.
        Legs.StopMovement();
        var stop = Castaway.Position;
        Rig.Step(40);
        Assert.Equal(stop, Castaway.Position);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFingerPutOnAThingMeansTheThingAndNotWhatComesUnderItAsSheRuns(bool isDraggedThere)
    {
        var spot = FindSpot();
        PlaceThing(spot);

        // In the dragged case the finger starts on herself and comes to the thing one frame later.
        // Otherwise it is on the thing from the start.
        Rig.World.Input.Press(0, PixelOf(isDraggedThere ? Castaway.Position : spot));
        Rig.Step();
        Rig.World.Input.Move(0, PixelOf(spot));
        Rig.Step(100);

        // The finger is down for all of the 100 frames, so stopping here shows that she went to
        // the thing and not after the ground under the pixel.
        Assert.True(Vector3.Distance(spot, Castaway.Position) < 0.2f, $"{spot} {Castaway.Position}");
    }

    [Fact]
    public void AFingerThatIsSlowlyDraggedOntoAThingMeansItToo()
    {
        const float PixelsPerFrame = 2;
        var spot = FindSpot();
        // The place to stand lies at 60 percent of the way to the thing. If she ends there and not
        // at the thing, the finger was taken to mean the thing.
        var front = Vector3.Lerp(Castaway.Position, spot, 0.6f);
        PlaceThing(spot, front);

        var pixel = PixelOf(front);
        Rig.World.Input.Press(0, pixel);
        for (int frame = 0; frame < 150; frame++)
        {
            Rig.Step();
            var way = PixelOf(spot) - pixel;
            // The finger moves two pixels towards the thing, or the whole rest if that is less: 10
            // pixels are divided by 5, a single one by 1. So it neither overshoots nor divides by
            // zero once it has arrived.
            pixel += way / MathF.Max(1, way.Length() / PixelsPerFrame);
            Rig.World.Input.Move(0, pixel);
        }

        Assert.True(Vector2.Distance(front.XZ, Castaway.Position.XZ) < 0.2f, $"{front} {Castaway.Position}");
    }

    [Fact]
    public void WhatComesUnderAHeldFingerAsSheRunsDoesNotCallHerBack()
    {
        var (start, spot) = (Castaway.Position, FindSpot());
        // The thing is to be used from where she starts. Were it chosen when it comes under the
        // finger, she would turn round and run back.
        PlaceThing(spot, front: start);

        Rig.World.Input.Press(0, PixelOf(Vector3.Lerp(start, spot, 0.7f)));
        Rig.Step(120);

        Assert.True(Vector3.Distance(start, Castaway.Position) > Vector3.Distance(start, spot), $"{start} {Castaway.Position}");
    }

    [Theory]
    [InlineData(ScreenType.Inventory)]
    [InlineData(ScreenType.WaterPopup)]
    public void AScreenHoldsAWalkWhichGoesOnAfterwards(ScreenType screen)
    {
        var spot = FindSpot();
        Rig.World.Input.Tap(PixelOf(spot));
        Rig.Step(10);

        Rig.Get<UiService>().Show(screen);
        // The screen is given time to settle before her place is noted, so that only movement
        // after that counts.
        Rig.Settle();
        var stop = Castaway.Position;
        Rig.Step(60);
        Assert.Equal(stop, Castaway.Position);

        Rig.Get<UiService>().Hide(screen);
        Rig.PlayUntil(() => !Legs.HasTarget());
        Assert.True(Vector3.Distance(spot, Castaway.Position) < 0.1f, $"{spot} {Castaway.Position}");
    }

    [Fact]
    public void AHeldFingerFindsTheWayRoundAWallAsAClickDoes()
    {
        var (start, spot) = (Castaway.Position, FindSpot());
        var ahead = (spot - start) with { Y = 0 };
        // The wall stands halfway and across her way, 3 metres wide and 0.3 thick, so that she has
        // to leave the straight line.
        Block(start + ahead / 2, ahead, new Vector3(3, 1, 0.3f));

        Rig.World.Input.Press(0, PixelOf(spot));

        // The dot product measures only how far she has come in the direction of the spot. Steps
        // to the side, along the wall, add nothing to it.
        Rig.PlayUntil(() => Vector3.Dot(Castaway.Position - start, ahead.Normalized) > ahead.Length() * 0.8f);
    }

    [Fact]
    public void AFingerHeldBesideALongWallDoesNotSendHerFarAround()
    {
        var (start, spot) = (Castaway.Position, FindSpot());
        var ahead = (spot - start) with { Y = 0 };
        // From the middle of this wall it is 12 metres to either end, much farther than the few
        // steps to the spot.
        Block(start + ahead / 2, ahead, new Vector3(24, 1, 1));

        Rig.World.Input.Press(0, PixelOf(spot));

        for (int frame = 0; frame < 240; frame++)
        {
            Rig.Step();
            // This is checked in each frame, since a detour that has led her back by the end would
            // otherwise go unnoticed.
            Assert.InRange(Vector3.Distance(start, Castaway.Position), 0, ahead.Length());
        }
    }

    [Fact]
    public void AFingerHeldOverAHedgeLeadsHerPastItsEnd()
    {
        var (start, spot) = (Castaway.Position, FindSpot());
        var ahead = (spot - start) with { Y = 0 };
        // The hedge is centred on the spot and 2.5 metres deep, so the finger points at its middle
        // and its far side lies 1.25 metres beyond.
        Block(start + ahead, ahead, new Vector3(3, 1, 2.5f));
        Castaway.RequireComponent<CameraFollow>().Vista = null;
        // A frame has to run after the change to the camera, because the pixel below is worked out
        // from where the camera then is.
        Rig.Step();

        Rig.World.Input.Press(0, PixelOf(spot));

        // Two metres past the spot is 0.75 beyond the far side of the hedge, so she has really got
        // by.
        Rig.PlayUntil(() => Vector3.Dot(Castaway.Position - start, ahead.Normalized) > ahead.Length() + 2, maxFrames: 600);
    }

    /// <summary>As by somebody who has brought the camera near.</summary>
    [Fact]
    public void AFingerHeldRightBeforeHerLeadsHerPastAPost()
    {
        var (brink, post) = (Castaway.Position, FindSpot());
        var ahead = ((post - brink) with { Y = 0 }).Normalized;
        Block(post, Vector3.Forward, new Vector3(0.01f, 1, 0.01f));
        // The post is only a centimetre thick but blocks ground around it. Steps of 5 centimetres
        // find the first blocked point, and the loop ends because the post lies on this line.
        while (!Ground.IsCollision(brink.XZ))
            brink += ahead * 0.05f;
        // She is set down 0.7 metres before that point, so that the finger is held right in front
        // of her.
        Castaway.Position = brink - ahead * 0.7f;
        Castaway.RequireComponent<CameraFollow>().Vista = null;
        Rig.Step();

        Rig.World.Input.Press(0, PixelOf(brink));

        Rig.PlayUntil(() => Vector3.Dot(Castaway.Position - brink, ahead) > 1.5f, maxFrames: 300);
    }

    [Fact]
    public void AFingerHeldWhereNobodyCanStandShowsADirection()
    {
        const float Depth = 60;
        var (start, ahead) = (Castaway.Position, (FindSpot() - Castaway.Position) with { Y = 0 });
        // The block's middle is moved on by half its depth, so its near side lies at twice the
        // distance of the spot, about 5 metres ahead. From there on, 60 metres are closed to her.
        Block(start + ahead.Normalized * (2 * ahead.Length() + Depth / 2), ahead, new Vector3(Depth, 1, Depth));
        var follow = Castaway.RequireComponent<CameraFollow>();
        follow.Vista = null;
        (follow.XTarget, follow.YTarget) = (Quaternion.LookRotation(ahead).EulerAngles.Y, 22);
        Rig.Rest(TimeSpan.FromSeconds(20));

        // Three pixels are offered because a thing under one of them would be taken as the target.
        // If none is clear, the search throws.
        Rig.World.Input.Press(0, BesideThings(new(0.5f, 0.93f), new(0.45f, 0.93f), new(0.55f, 0.93f)));
        Rig.Step(60);

        Assert.True(Vector3.Dot(Castaway.Position - start, ahead.Normalized) > 1);
    }

    /// <summary>As at the Lookout, where a third of the screen shows what lies beyond all ground.</summary>
    [Theory]
    [InlineData(5, 0)]
    [InlineData(60, 1)]
    public void AFingerOverNothingAtAllLeadsHerOnOnlyWhileItIsHeld(int frames, float metres)
    {
        var start = Castaway.Position;
        var pixel = PixelOf(FindSpot());
        int terrain = Layers.IndexOf("Terrain");
        // With the colliders of the terrain switched off, a ray from the finger finds no ground.
        // The pixel was worked out before, from the same view.
        foreach (var ground in Rig.World.Scenes.FindComponents<Collider>().FindAll(it => it.GameObject.Layer == terrain))
            ground.IsEnabled = false;

        Rig.World.Input.Press(0, pixel);
        Rig.Step(frames);
        Rig.World.Input.Release(0, pixel);
        Rig.Step(60);

        // With 0 metres both sides must be false, so she must not have moved at all after 5
        // frames. With 1 metre both must be true.
        Assert.Equal(metres > 0, Vector3.Distance(start, Castaway.Position) > metres);
    }

    [Fact]
    public void TheCameraFollowsAndTheWheelZoomsWithinItsLimits()
    {
        Player.WalksTo(InAStage.Exit);
        Assert.InRange(Vector2.Distance(PixelOf(Castaway.Position), Rig.World.ScreenSize / 2), 0, Rig.World.ScreenSize.Y / 10);

        // Thirty notches either way are meant to reach the limits, so the camera ends 4 metres
        // from her or 10.
        foreach (var (notches, metres) in ((int, int)[])[(30, 4), (-30, 10)])
        {
            Rig.World.Input.TurnWheel(notches, Rig.World.ScreenSize / 3);
            Rig.Step(120);
            Assert.Equal(metres, Vector3.Distance(Camera.Transform.Position, Castaway.Position), 0.1f);
        }
    }

    [Fact]
    public void WhoeverHasZoomedInStaysInThePictureBeforeAWonder()
    {
        var follow = Castaway.RequireComponent<CameraFollow>();
        // She is put 5 metres from the vista along both axes, about 7 in all, and then on the
        // height of the ground there.
        var place = follow.Vista!.Transform.Position - new Vector3(5, 0, 5);
        Castaway.Position = place with { Y = Ground.GetTerrainHeight(place.X, place.Z) };
        follow.Distance = 4;

        Rig.Step(2);

        Assert.InRange(PixelOf(Castaway.Position).Y, 0, Rig.World.ScreenSize.Y / 2);
    }

    [Fact]
    public void InCombatModeTheCameraIsLeftToItsAnimatorWhoseClipReportsItsEndOnce()
    {
        Camera.GameObject.AddComponent<ORV.Combat.AnimationClipCallbackHelper>();
        Camera.GameObject.AddComponent(new Animator { Graph = new() { States = [new() { Name = "Sweep", Length = 0.5f }] } });
        // The camera follower she came with is switched off, so that the new one alone moves the
        // camera.
        Castaway.RequireComponent<CameraFollow>().IsEnabled = false;
        var follow = Castaway.GameObject.AddComponent<CameraFollow>();
        Rig.Step(2);
        var (ends, place) = (0, Camera.Transform.Position);

        follow.SetAnimationCallback(() => ends++);
        follow.ToggleCombatMode();
        // A camera that still followed her would move with this jump.
        Castaway.Position += Vector3.One;
        // The clip lasts half a second and 90 frames run well past it, so a second report of its
        // end would be counted too.
        Rig.Step(90);

        Assert.Equal((1, place), (ends, Camera.Transform.Position));
    }

    [Fact]
    public void AWindowOpensThroughTallThingsOnlyWhereSheIsSeen()
    {
        var values = Rig.World.Rendering.Globals;
        Rig.Step();
        Assert.Equal(Castaway.Position.X, values.GetVector("_Focus").X, 0.01f);

        // When she is not shown, the focus must go back to the default vector and not stay where
        // she was last seen.
        Castaway.GameObject.SetActive(false);
        Rig.Step();

        Assert.Equal(default, values.GetVector("_Focus"));
    }

    [Fact]
    public void ThePetKeepsUpAndIsFetchedWhenItIsLost()
    {
        var pet = Castaway.RequireComponent<CharacterCustomizationController>().GetPet()!.Transform;
        var exit = GameObject.Find(InAStage.Exit + "(Clone)")!.Transform.Position;

        Legs.GotoPosition(exit.X, exit.Z);
        // The wait ends if the pet falls more than 5 metres behind or if she arrives. The next
        // line makes sure that it was the arrival.
        Rig.PlayUntil(() => Vector3.Distance(pet.Position, Castaway.Position) > 5 || !Legs.HasTarget());
        Assert.False(Legs.HasTarget());

        // Fifteen metres in one jump cannot be walked in two frames, so the pet has to be set down
        // beside her.
        pet.Position += new Vector3(15, 0, 0);
        Rig.Step(2);
        Assert.InRange(Vector3.Distance(pet.Position, Castaway.Position), 0.5f, 1.5f);
    }

    [Fact]
    public void ThePetSitsBesideAChestAndNotInIt()
    {
        var pet = Castaway.RequireComponent<CharacterCustomizationController>().GetPet()!.Transform;
        Rig.PlayUntil(() => Vector3.Distance(pet.Position, Castaway.Position) < 1.2f);
        var chest = new GameObject("Chest") { Layer = Layers.IndexOf("CustomInteractionPoint") };
        // The chest is put right onto the pet, which has to move out of it by itself.
        chest.Transform.Position = pet.Position;
        chest.AddComponent(new BoxCollider { Size = new(1.2f, 0.9f, 1.2f) });

        Rig.Step(120);

        // The chest reaches 0.6 metres from its middle to each side, so 0.8 puts the pet outside
        // it.
        Assert.True(Vector3.Distance(pet.Position, chest.Transform.Position) > 0.8f);
    }

    [Fact]
    public void HungerSlowsHerAndStarvingHoldsHerForThreeSeconds()
    {
        // The hunger that grows by itself is switched off, so that only the values set by Feel
        // count.
        Rig.Get<BuffService>().DeactivateHunger();
        Feel(hunger: 80, isStarving: false);
        Assert.Equal(0.75f, Legs.HungerSpeedModificator);
        Rig.Sees(Widget("Tooltip").Saying("growling"));

        Rig.World.Input.Tap(PixelOf(FindSpot()));
        Rig.Step(10);
        Feel(hunger: 100, isStarving: true);
        // She was on her way when the hunger struck, and is stopped in the middle of it.
        Assert.Equal(0, Legs.CurrentMovementSpeed);
        var start = Castaway.Position;
        Rig.World.Input.Tap(PixelOf(FindSpot()));
        Rig.Step(4 * 60);
        // Four seconds outlast the hold. She can walk again, but the tap made during it was not
        // kept for later, so she is still where she stood.
        Assert.Equal((0.5f, start, true), (Legs.HungerSpeedModificator, Castaway.Position, Legs.IsEnabled));

        Feel(hunger: 10, isStarving: false);
        Assert.Equal(1, Legs.HungerSpeedModificator);

        // Nor does her stomach wipe out what is being said.
        Rig.Get<UiService>().Show(
            ScreenType.Tooltip, new TooltipView.TooltipViewData { Description = "Shh!", Target = Castaway });
        Feel(hunger: 100, isStarving: true);
        // The text shown first stays up although the hunger has already been published. The
        // complaint is expected only after it.
        Rig.Sees(Widget("Tooltip").Saying("Shh!"));
        Rig.Sees(Widget("Tooltip").Saying("I have to eat something."));

        void Feel(float hunger, bool isStarving)
        {
            (Character.Hunger.Current, Character.Hunger.IsSuffering) = (hunger, isStarving);
            // Both the hunger and the character are published, since setting the values alone
            // tells no listener. The 15 frames let the listeners react.
            Rig.Broker.Pub(Character.Hunger);
            Rig.Broker.Pub(Character);
            Rig.Step(15);
        }
    }

    [Fact]
    public void TheHudComesToRestWhileHungerGrows()
    {
        var buffs = Rig.Get<BuffService>();
        // The buffs are copied to a list first, because they are removed while the loop runs.
        buffs.GetBuffs(Character).ToList().ForEach(buff => buffs.RemoveBuffAndPublish(Character, buff));
        buffs.ActivateHunger(reset: true);

        Rig.Rest(TimeSpan.FromSeconds(20));

        Assert.InRange(Rig.Sees(Widget("Hud", "hunger")).Amount, 70, 99);
    }

    [Fact]
    public void TheFogClearsWhereSheHasBeenAndNotAcrossTheEdge()
    {
        var fog = Rig.ViewOf<HudView>(ScreenType.Hud).FowController.GetFowTexture()!;
        float side = Rig.Models.Get<ActiveStageModel>().StageSize.X;
        Rig.Step(60);
        // Metres become pixels by way of the share of the stage: half the side of the stage is
        // half the width of the texture.
        var spawn = Castaway.Position.XZ / side * fog.Size;

        Castaway.Position = new Vector3(0.5f, 0, side / 2);
        Rig.Step(20);
        // The HUD, which owns the fog, is closed and opened again. The texture fetched at the
        // start must keep what was cleared and go on being drawn to.
        Rig.Get<UiService>().Hide(ScreenType.Hud);
        Rig.Get<UiService>().Show(ScreenType.Hud);
        Rig.Step(60);

        Assert.Equal(0, fog.GetPixel((int)spawn.X, (int)spawn.Y).A);
        // She stands half a metre from the edge where x is 0. If the circle around her wrapped
        // round the texture, the pixel at the opposite edge would be clear as well.
        Assert.Equal((0, 1), (fog.GetPixel(0, fog.Height / 2 + 5).A, fog.GetPixel(fog.Width - 1, fog.Height / 2).A));
    }

    [Fact]
    public void AFigureOfTheStoryWalksWhereItIsSentAndThenTurnsToHer()
    {
        var figure = new GameObject("Figure") { Transform = { Position = Castaway.Position } };
        figure.AddComponent<PathfindingAgent>();
        var script = figure.AddComponent(new ScriptedAgentController { LookAt = Castaway });
        // The agent and the script are both added before this call, so that one pass provides for
        // the two of them.
        Rig.Get<InstantiationService>().ResolveComponentDependencies(figure);
        var spot = FindSpot();

        script.SetTargetPosition(spot);
        Rig.Step(5 * 60);

        Assert.True(Vector3.Distance(spot, figure.Transform.Position) < 0.1f);
        // Once there, the figure has to face her to within 5 degrees. Height is left out, as it
        // turns only about the upright axis.
        Assert.InRange(Maths.Angle(figure.Transform.Forward, (Castaway.Position - spot) with { Y = 0 }), 0, 5);
    }

    private GameObject Block(Vector3 middle, Vector3 ahead, Vector3 size)
    {
        // The wall looks along the given direction, so X of its size runs across the way and Z
        // along it. Being dynamic, it can be taken off the grid again by deactivating it.
        var wall = new GameObject("Wall") { Transform = { Position = middle, Rotation = Quaternion.LookRotation(ahead) } };
        wall.AddComponent(new PathfindingCollider
        {
            Type = CollisionType.Blocking,
            IsDynamic = true,
            Bounds = new Bounds(Vector3.Zero, size),
        });
        Rig.Get<InstantiationService>().ResolveComponentDependencies(wall);
        return wall;
    }

    private static GameObject PlaceThing(Vector3 spot, Vector3? front = null)
    {
        var thing = new GameObject("Thing") { Layer = Layers.IndexOf("CustomInteractionPoint"), Transform = { Position = spot } };
        thing.AddComponent(new BoxCollider { Size = new Vector3(0.4f) });
        // The place to stand is an object of its own, so it can lie away from the thing. Without a
        // front it is the spot itself.
        var place = new GameObject("Front") { Transform = { Position = front ?? spot } };
        thing.AddComponent(new CustomInteractionPoint { InteractionPoint = place.Transform });
        return thing;
    }

    private Vector2 PixelOf(Vector3 point) => Camera.WorldToScreenPoint(point).XY;

    /// <summary>A few steps from her, in the direction in which there is most room.</summary>
    private Vector3 FindSpot()
    {
        // Of 24 directions, 15 degrees apart, the one with the most free points in a row wins.
        // Points are half a metre apart up to 6 metres, and counting stops at the first that is
        // blocked, so free ground behind an obstacle does not count.
        var way = Enumerable.Range(0, 24).Select(turn => Quaternion.Euler(0, 15 * turn, 0).Rotate(Vector3.Forward))
            .MaxBy(way => Enumerable.Range(1, 12).TakeWhile(step => !Ground.IsCollision(At(way, step / 2f).XZ)).Count());
        // At 2.5 metres this is the fifth of those points, so the spot is free as long as the best
        // direction has at least five.
        var spot = At(way, 2.5f);
        return spot with { Y = Ground.GetTerrainHeight(spot.X, spot.Z) };

        Vector3 At(Vector3 way, float metres) => Castaway.Position + way * metres;
    }
}
