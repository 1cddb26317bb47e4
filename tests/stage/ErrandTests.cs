/*
 * Checks that one tap on a distant thing makes the castaway walk there and press its button once,
 * and what ends, delays or redirects that errand. The constructor enters the stage and records
 * button presses in _presses, the list by which tests know that a thing was used. StandsBefore
 * puts her on a free spot out of reach and empties the list, Click aims a tap at the thing through
 * the camera, and stepping the rig lets her walk. The last tests interrupt her after ten steps,
 * while she is still on her way.
 */
using ORV.ActionButton.Implementation;
using ORV.Game.Pathfinding;
using ORV.Msgs.ActionButtons;
using UIAutomation.Engine3d.ext;

namespace ORV.Tests.Stages;

/// <summary>One click on a distant thing is enough: the castaway walks up to it and uses it.</summary>
public sealed class ErrandTests : StageTest
{
    /// <summary>Metres; farther off, buttons do not show.</summary>
    private const float OutOfReach = 3.2f;

    /// <summary>Metres from the middle of a thing to whoever uses it.</summary>
    private const float ArmsLength = 1.5f;

    /// <summary>
    /// Counted in steps of the rig, and long enough for her to arrive from OutOfReach and finish.
    /// Tests that expect nothing to happen wait this long too.
    /// </summary>
    private const int AFewSeconds = 300;

    /// <summary>Steps of 15 degrees around a thing, from the north.</summary>
    private const int TowardsCamera = 15;
    /// <summary>
    /// 3 × 15 = 45 degrees, just opposite TowardsCamera at 15 × 15 = 225.
    /// </summary>
    private const int AwayFromCamera = 3;
    /// <summary>
    /// 21 × 15 = 315 degrees, a quarter turn from both other sides.
    /// </summary>
    private const int AtItsLeft = 21;

    private readonly List<ButtonPressed<UiDataActionbutton>> _presses;

    public ErrandTests()
    {
        Rig.EntersStage(PalmShore);
        _presses = Rig.Record<ButtonPressed<UiDataActionbutton>>();
    }

    private Transform Castaway => Rig.Castaway().Transform;

    private PathfindingService Ground => Rig.Get<PathfindingService>();

    [Theory]
    [InlineData("poi_palm")]
    [InlineData("poi_branch")]
    [InlineData("poi_liana")]
    [InlineData("Knowledgepoint PLANT")]
    [InlineData(InAStage.Treasure)]
    public void OneClickUsesAThing(string name)
    {
        var thing = StandsBefore(name);

        Click(thing);
        Rig.PlayUntil(() => _presses.Count > 0);

        // Checks that the right thing was used, then waits on, because a second press could still
        // follow the first.
        Assert.Same(thing, _presses[0].Data.Behaviour.Location);
        Rig.Step(AFewSeconds);
        Assert.Single(_presses);
    }

    [Fact]
    public void WhereTheWayEndsTooFarOffSheTriesAnotherSide()
    {
        var palm = StandsBefore("poi_palm");
        var front = palm.GetComponentInChildren<ORV.Common.CustomInteractionPoint>()!.InteractionPoint!;
        // Moves the point where she should stand to where she already is, 3.2 m away. That way
        // ends at once and out of reach, so a press proves that she went to another side.
        front.Position = Castaway.Position;

        Click(palm);

        Rig.PlayUntil(() => _presses.Count > 0);
    }

    /// <summary>A click that comes too late for its last leaves finds her at work, and is not yet meant for the ground.</summary>
    [Fact]
    public void BehindThePalmThatSheHasPluckedLiesTheGround()
    {
        var palm = StandsBefore("poi_palm");
        // One use left, so the first press empties the palm. Ten steps after it she is still at
        // work, and the second click, aimed at the leaves, must not send her off.
        palm.RequireComponent<LootItemActionButtonLocation>().EncounterDefinition!.Load = 1;
        Click(palm);
        Rig.PlayUntil(() => _presses.Count > 0);
        Rig.Step(10);

        Click(palm, height: 2);
        Rig.Step(AFewSeconds);
        Assert.True(Vector3.Distance(Castaway.Position, palm.Transform.Position) < ArmsLength);

        // Once she has finished, the empty palm no longer catches the click. It reaches the ground
        // behind, and she walks more than an arm's length away.
        Click(palm, height: 2);
        Rig.Step(AFewSeconds);
        Assert.True(Vector3.Distance(Castaway.Position, palm.Transform.Position) > ArmsLength);
    }

    [Theory]
    [InlineData(0.3f)]
    [InlineData(1.1f)] // its lid
    public void WhoeverClicksAnOpenedChestNeitherStepsIntoItNorCrossesIt(float height)
    {
        var chest = StandsBeforeAnOpenedChest(AtItsLeft);
        var start = Castaway.Position;

        Click(chest, height);
        Rig.Step(AFewSeconds);

        // At least 0.8 m means that she is not inside the chest, at most 1.5 m that she came up to
        // it. Starting 3.2 m away, she would end about 4 m from her start if she crossed it, but
        // at most 2.4 m on her own side.
        Assert.InRange(Vector3.Distance(Castaway.Position, chest.Transform.Position), 0.8f, ArmsLength);
        Assert.True(Vector3.Distance(Castaway.Position, start) < OutOfReach);
    }

    [Fact]
    public void WhoeverStandsCloseBehindItsLidDoesNotStepIntoItEither()
    {
        var chest = StandsBeforeAnOpenedChest(AwayFromCamera);
        // She stands 3.2 m from the chest, so 0.9 / 3.2 of that line puts her 0.9 m from its
        // middle, already within the range checked below.
        Castaway.Position = Vector3.Lerp(chest.Transform.Position, Castaway.Position, 0.9f / OutOfReach);
        Rig.Step(AFewSeconds);

        Click(chest);
        Rig.Step(AFewSeconds);

        Assert.InRange(Vector3.Distance(Castaway.Position, chest.Transform.Position), 0.8f, ArmsLength);
    }

    /// <summary>Between her and the camera it hides the ground before it, and its middle lies below the picture.</summary>
    [Fact]
    public void TheGuideClicksWhatIsInViewOfAThing()
    {
        var palm = StandsBefore("poi_palm", AwayFromCamera);

        // The advice is one string of a verb and two screen coordinates. The instance id picks
        // this very palm, as others may share its name.
        string[] advice = new StageGuide(Rig.Container).FindWayTo($"poi_palm#{palm.InstanceId}").Split(' ');
        Assert.Equal(StageGuide.AtThing, advice[0]);
        Rig.Clicks(new Vector2(float.Parse(advice[1]), float.Parse(advice[2])));

        Rig.PlayUntil(() => _presses.Count > 0);
        Assert.Same(palm, _presses[0].Data.Behaviour.Location);
    }

    /// <summary>The agent's finger comes down on whole pixels.</summary>
    [Fact]
    public void TheGuideKeepsAFingerOffTheButtonBesideTheWay()
    {
        Rig.World.ScreenSize = new(640, 360);
        Rig.Step();
        var backpack = ((RectTransform)GameObject.Find("inventory_btn")!.Transform).ScreenRect;
        // Aims just beside the button, where rounding matters: if XMax were 63.7, the point 63.8
        // would be cut to pixel 63, which lies on the button. The small screen makes such pixels
        // coarse.
        var ray = Rig.World.Rendering.MainCamera!.ScreenPointToRay(new(backpack.XMax + 0.1f, backpack.Center.Y));
        Assert.True(Rig.World.Physics.Raycast(ray, out var spot, layers: LayerMask.Of("Terrain")));
        Castaway.Position = spot.Point + Vector3.Left * 2;

        string[] advice = new StageGuide(Rig.Container).FindWayTo(spot.Point).Split(' ');

        Assert.Equal(StageGuide.OnTheWay, advice[0]);
        Assert.False(backpack.Contains(Vector2.Truncate(new(float.Parse(advice[1]), float.Parse(advice[2])))));
    }

    [Fact]
    public void TheWayOutOnlyBringsHerToItsButton()
    {
        // Unlike the other things, the exit is not pressed by a click, neither on arrival nor when
        // clicked again from close by. Its button merely appears.
        var gate = StandsBefore(InAStage.Exit);
        Click(gate);
        Rig.Step(AFewSeconds);

        // Whoever only walks past may press between the posts, too.
        Click(gate);
        Rig.Step(AFewSeconds);

        Assert.Empty(_presses);
        Rig.Sees(Element.Widget("ActionButton_Clone_"));
    }

    [Fact]
    public void AClickOnTheGroundMakesHerForgetTheThing()
    {
        Click(StandsBefore("poi_palm"));
        // Long enough to set out, too short to arrive. Had she pressed already, the tap on the
        // ground would prove nothing.
        Rig.Step(10);

        Rig.World.Input.Tap(BesideThings(new(0.5f, 0.5f), new(0.5f, 0.3f)));
        Rig.Step(AFewSeconds);

        Assert.Empty(_presses);
    }

    /// <summary>A trap and the beginning of a scene stop her so.</summary>
    [Fact]
    public void WhoeverIsHeldUpOnTheWayStaysThere()
    {
        Click(StandsBefore("poi_palm"));
        Rig.Step(10);

        // Stopping her must end the errand as well: she neither walks on from this spot nor
        // presses later.
        Castaway.GetComponent<PathfindingAgent>()!.StopMovement();
        var place = Castaway.Position;
        Rig.Step(AFewSeconds);

        Assert.Equal((place, 0), (Castaway.Position, _presses.Count));
    }

    [Fact]
    public void AScreenThatOpensOnTheWayIsReadFirst()
    {
        Click(StandsBefore("poi_palm"));
        Rig.Step(10);

        Rig.Get<UiService>().Show(ScreenType.Inventory);
        Rig.Step(AFewSeconds);
        Assert.Empty(_presses);

        // The errand is only put off. The press follows without another click once the screen is
        // closed.
        Rig.Get<UiService>().Hide(ScreenType.Inventory);
        Rig.PlayUntil(() => _presses.Count > 0);
    }

    /// <summary>
    /// The height picks the part of the thing that is hit: 0.3 m its lower body, 1.1 the lid of a
    /// chest, 2 the leaves of a palm.
    /// </summary>
    private void Click(GameObject thing, float height = 0.3f) => Rig.World.Input.Tap(
        Rig.World.Rendering.MainCamera!.WorldToScreenPoint(thing.Transform.Position + Vector3.Up * height).XY);

    private GameObject StandsBeforeAnOpenedChest(int side)
    {
        var chest = StandsBefore(InAStage.Treasure, side);
        var place = chest.RequireComponent<StageLootActionButtonLocation>();
        // The load is set before ShowUsesLeft, which has to show the chest as empty. The steps
        // after it give the lid time to open.
        place.StageLootModel!.Load = 0;
        place.ShowUsesLeft();
        Rig.Step(AFewSeconds);
        return chest;
    }

    /// <summary>Out of reach of its button, with nothing between them, and rather at one that leaves room on that side.</summary>
    private GameObject StandsBefore(string name, int side = TowardsCamera)
    {
        // Tries 24 directions around each thing of that name, those nearest to the wanted side
        // first, and takes the first with a free line. Ten points from 0.46 to 1 of the distance
        // are tested, about 1.5 to 3.2 m out. Nearer ones are left out, since the thing itself may
        // block them. First throws if no spot is free.
        var (thing, spot) = (
            from candidate in Rig.World.Scenes.Roots().SelectMany(root => root.SelfAndDescendants())
            where candidate.Name == name + "(Clone)"
            from turn in Enumerable.Range(0, 24)
            orderby Math.Abs(turn - side)
            let place = candidate.Transform.Position
            let aside = place + Quaternion.Euler(0, 15 * turn, 0).Rotate(Vector3.Forward) * OutOfReach
            where Enumerable.Range(1, 10).All(step => !Ground.IsCollision(Vector3.Lerp(place, aside, 0.4f + step * 0.06f).XZ))
            select (candidate, aside)).First();
        // The spot was computed at the height of the thing, so she is set on the terrain below it.
        // Presses are cleared last, after she has settled.
        Castaway.Position = spot with { Y = Ground.GetTerrainHeight(spot.X, spot.Z) };
        Rig.Step(60);
        _presses.Clear();
        return thing;
    }
}
