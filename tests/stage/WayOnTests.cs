/*
 * Clicks on screen points that could be taken in two ways and checks which meaning wins. The
 * constructor brings the rig into the stage, so the castaway and the main camera exist before
 * either test runs. Input is given as raw screen points, and the world is stepped by hand until
 * the outcome can be read.
 */
namespace ORV.Tests.Stages;

/// <summary>Where a click sends the castaway that could have meant something else.</summary>
public sealed class WayOnTests : StageTest
{
    private const int AFewSeconds = 300;

    public WayOnTests() => Rig.EntersStage(PalmShore);

    private Transform Castaway => Rig.Castaway().Transform;

    private Camera Camera => Rig.World.Rendering.MainCamera!;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AQuickClickOnTheGemsOpensTheShop(bool isWalking)
    {
        var ground = Rig.World.ScreenSize / 2;
        var plus = Rig.World.Scenes.FindComponents<CurrencyHudView>().First(counter => counter.Name == "gems")
            .Transform.Find("plus")!;
        Rig.World.Input.Hover(ground);
        Rig.Step(100);
        // Sets her walking two steps before the button is clicked, so the click comes while she is
        // under way.
        if (isWalking)
            Rig.World.Input.Tap(ground);
        Rig.Step(2);

        var spot = ((RectTransform)plus).ScreenRect.Center;
        Rig.World.Input.Hover(spot);
        Rig.Step(2);
        Rig.World.Input.Tap(spot);
        Rig.Step(10);

        Assert.True(Rig.Get<UiService>().IsVisible(ScreenType.PaymentShop));
    }

    [Fact]
    public void AClickOnASetPieceBringsHerToWhereBothAreSeen()
    {
        var ground = Rig.Get<PathfindingService>();
        var template = Rig.World.Resources.Load<GameObject>("templates/setpieces/lone_mailbox");
        var (away, start) = ((Camera.Transform.Forward with { Y = 0 }).Normalized, Castaway.Position);
        // Looks in 24 directions, 15 degrees apart and starting away from the camera, 2.5 units
        // from her. The first spot wins whose ring of 24 points at radius 1.2 is free of
        // collisions; if there is none, First throws.
        var place = Enumerable.Range(0, 24).Select(turn => start + Quaternion.Euler(0, 15 * turn, 0).Rotate(away) * 2.5f)
            .First(place => Enumerable.Range(0, 24).All(turn =>
                !ground.IsCollision((place + Quaternion.Euler(0, 15 * turn, 0).Rotate(away) * 1.2f).XZ)));
        var piece = Rig.Get<InstantiationService>().InstantiatePrefab(template, place)!;
        Rig.Step(2);

        // A stone lies at its foot, so the middle of its bounds is air.
        var mailbox = piece.GetComponentInChildren<ModelRenderer>()!;
        var top = mailbox.Transform.Position with { Y = mailbox.Bounds.Max.Y - 0.2f };
        Rig.World.Input.Tap(Camera.WorldToScreenPoint(top).XY);
        Rig.Step(AFewSeconds);

        var way = piece.Transform.Position - Castaway.Position;
        Assert.InRange(way.Length(), 0.7f, 3);
        // Since away points from the camera into the scene, a positive product means she stopped
        // on the camera's side.
        Assert.True(Vector3.Dot(way, away) > 0, "She stands behind it.");
        // Height is dropped first, and 0.99 allows her to be about 8 degrees off.
        Assert.True(Vector3.Dot(Castaway.Forward, (way with { Y = 0 }).Normalized) > 0.99f, "She looks elsewhere.");
    }
}
