namespace ORV.Tests.Screens;

/// <summary>What the tests of the screens over a stage do with a game.</summary>
internal static class StageSteps
{
    /// <summary>Far from everything, under a camera that sees 60 pixels a metre and the world's origin in its middle.</summary>
    public static Transform AddPlayer(this TestGame game)
    {
        var camera = new GameObject("Camera") { Tag = Camera.MainTag };
        camera.AddComponent(new Camera { IsOrthographic = true, OrthographicSize = 9 });
        camera.Transform.Position = new Vector3(0, 20, 0);
        camera.Transform.EulerAngles = new Vector3(90, 0, 0);

        var player = new GameObject("Jack") { Tag = "Player" };
        player.Transform.Position = new Vector3(0, 0, -100);
        player.AddComponent<SphereCollider>();
        game.Get<GameObjectLookupService>().SetPlayer(player);
        return player.Transform;
    }

    /// <summary>An injected object with a trigger two metres around it; it starts with the next frame.</summary>
    public static T Place<T>(this TestGame game, T component, float x = 0, float z = 0)
        where T : Component
    {
        var place = new GameObject(typeof(T).Name);
        place.Transform.Position = new Vector3(x, 0, z);
        place.AddComponent(new SphereCollider { Radius = 2, IsTrigger = true });
        place.AddComponent(component);
        game.Get<InstantiationService>().ResolveComponentDependencies(place);
        return component;
    }

    public static void Walk(this TestGame game, Transform figure, float x, float z = 0)
    {
        figure.Position = new Vector3(x, 0, z);
        game.Step(3);
    }

    public static void TapAt(this TestGame game, Vector2 pixel)
    {
        game.World.Input.Tap(pixel);
        game.Step(2);
    }

    public static void AssertFramesAllocateNothing(this TestGame game)
    {
        game.Step(200);
        Assert.Equal(0, Garbage.Of(() => game.Step(100)));
    }

    public static void AssertNear(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < 0.1f, $"Expected {expected}, but it is {actual}.");
}
