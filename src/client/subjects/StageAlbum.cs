/*
 * Photographs a stage, and after it the inner stages that LevelState activates, as numbered beats,
 * teaser shots and a plan from above. Photograph finds the stage through the player's root,
 * chooses the beats, and has TakeBeats and TakeThrough take them by way of TakeWithoutScreens.
 * Outlines and labels are made only after that, so they show in the plan but not in the stage's
 * other pictures. The meter keeps _cost up to date from the constructor on, and its last value is
 * printed with a picture.
 */
using ORV.ActionButton.Implementation;
using ORV.Common;
using ORV.Controller;
using ORV.SceneStates;
using ORV.Services;
using ORV.StageGenerator;
using ORV.StageGenerator.Modules.GameDesign;
using ORV.StageGenerator.Modules.SetPieces;
using ORV.StoryStage;

namespace ORV.Client;

/// <summary>
/// Photographs stages for their authors: each from above with its names, and through the game's camera at each beat.
/// </summary>
/// <remarks>
/// A beat is a volume of a hand-made stage; a generated one, which has none, is shown at some steps of its path, at a few of its
/// places, at its exit, amid its tableaux and at each kind of set piece. A camera whose object is switched off and named
/// "Teaser…" takes a picture too, with whatever lies below it.
/// </remarks>
internal sealed class StageAlbum : StageTour
{
    private const int PlanPixels = 1600;
    private const int StepsOfPath = 5;
    private const int MostPlaces = 3;
    private const int FramesToSettle = 3;
    private const float LongestOpeningShot = 10;
    private const string TeaserName = "Teaser";

    private FrameCost _cost;

    /// <summary>
    /// A meter that the world already has is kept and listened to, so whoever else uses it is not
    /// cut off.
    /// </summary>
    public StageAlbum(World world, string folder, IEnumerable<string> stages)
        : base(world, folder, stages) => (World.Meter ??= new FrameMeter()).Measured += cost => _cost = cost;

    protected override IEnumerator<Wait> TakePictures(string stage, GameObject player, Container container)
    {
        yield return Wait.For(Photograph(stage, player, container));
        // Inner stages count from 1, and the first index that activates nothing ends the loop.
        for (int index = 1; container.Resolve<LevelState>().ActivateSubStage(index) is { } subStage; index++)
        {
            // Photograph looks for the stage at the player's root, so she has to hang below the
            // inner stage first.
            player.Transform.SetParent(subStage.Transform);
            yield return Wait.For(Photograph($"{stage}_inner{index}", player, container));
        }
    }

    /// <summary>
    /// Points of interest get labels of their own, so a trigger box that belongs to one is not
    /// taken for a beat.
    /// </summary>
    private static bool IsVolume(BoxCollider box) => box.IsTrigger && box.GetComponentInParent<PointOfInterest>() is null;

    /// <summary>
    /// The order of the list gives the beats their numbers. Set pieces inside a tableau are left
    /// out, as the tableau is shown whole, and of those with the same name only the first is kept.
    /// BeforeIt steps back on both axes: 2 metres for an exit put the player about 2.8 metres away
    /// from it.
    /// </summary>
    private static IEnumerable<(Vector3 Place, string Name)> FindSights(AbstractStageLoader stage, Container container)
    {
        var ground = container.Resolve<PathfindingService>();
        (Vector3 Place, string Name)[] sights =
        [
            .. (container.Resolve<GameDesignModule>().Footpath?.StepsBetween(StepsOfPath) ?? [])
                .Select(step => (new Vector3(step.X, 0, step.Y), "path")),
            .. stage.GetComponentsInChildren<CustomInteractionPoint>().Take(MostPlaces)
                .Select(point => (point.InteractionPoint!.Position, point.Name)),
            .. stage.GetComponentsInChildren<QuitStageActionButtonLocation>().Select(exit => (BeforeIt(exit, 2), "exit")),
            .. stage.GetComponentsInChildren<Tableau>().Select(tableau => (tableau.Transform.Position, tableau.Name)),
            .. stage.GetComponentsInChildren<SetPiece>().Where(piece => piece.GetComponentInParent<Tableau>() is null)
                .DistinctBy(piece => piece.Name)
                .Select(piece => (BeforeIt(piece, piece.Radius + 0.5f), piece.Name)),
        ];
        // The heights given above do not count, which is why the path can use 0: the terrain sets
        // them all here.
        return sights.Select(sight =>
            (sight.Place with { Y = ground.GetTerrainHeight(sight.Place.X, sight.Place.Z) }, sight.Name.Replace("(Clone)", "")));
    }

    /// <summary>Where the player hides nothing of it from the camera, which looks north-east.</summary>
    private static Vector3 BeforeIt(Component thing, float metres) =>
        thing.Transform.Position - new Vector3(metres, 0, metres);

    private IEnumerator<Wait> Photograph(string name, GameObject player, Container container)
    {
        // Throws unless the player hangs below a stage whose root has the loader.
        var stage = player.Transform.Root.RequireComponent<AbstractStageLoader>();
        var volumes = stage.GetComponentsInChildren<BoxCollider>().FindAll(IsVolume);
        var places = stage.GetComponentsInChildren<PointOfInterest>();

        // A stage may open with a shot of its own.
        float patience = World.Clock.RealTime + LongestOpeningShot;
        // Goes on as soon as no camera within the stage is enabled, or after 10 seconds of real
        // time if one stays on.
        yield return Wait.Until(() => World.Clock.RealTime > patience
            || !stage.GetComponentsInChildren<Camera>().Exists(camera => camera.IsEnabled));

        // Nobody is to notice the player, who is put here and there.
        player.GetComponentsInChildren<Collider>().ForEach(collider => collider.IsEnabled = false);
        // Sights stand in only where there is no volume at all, and they have no Outlook to turn
        // the camera.
        var beats = volumes.Count > 0
            ? volumes.Select(volume => (volume.Transform.Position, volume.Name, View: volume.GetComponent<Outlook>()))
            : FindSights(stage, container).Select(sight => (sight.Place, sight.Name, View: (Outlook?)null));
        // The player's position is read before TakeBeats moves her, so beat 0 is where the stage
        // put her, and the first volume or sight is beat 1.
        yield return Wait.For(TakeBeats(name, player, [(player.Transform.Position, "start", null), .. beats]));

        foreach (var camera in stage.GetComponentsInChildren<Camera>(includeInactive: true))
        {
            if (camera.Name.StartsWith(TeaserName, StringComparison.Ordinal))
                yield return Wait.For(TakeThrough(camera, player));
        }

        // Comes after the beats and teasers, which would otherwise show the boxes and labels.
        volumes.ForEach(volume => Outline(volume, stage.Transform));
        foreach (var thing in volumes.Concat<Component>(places))
            Label(thing, stage);
        Save(FromAbove(stage.GetStageBounds(), container.Resolve<MinimapService>()), $"{name}_above");
    }

    private IEnumerator<Wait> TakeBeats(string stage, GameObject player, List<(Vector3 Place, string Name, Outlook? View)> beats)
    {
        foreach (var (number, (place, name, view)) in beats.Index())
        {
            // The file's name holds only the number of the beat, so this line tells which place it
            // is.
            Console.WriteLine($"{name} at {place.X:F0},{place.Z:F0}");
            player.Transform.Position = place;
            if (view.Exists())
                yield return Wait.For(LookAs(view, player));
            // The player has jumped here, so a few frames pass before the picture.
            for (int frame = 0; frame < FramesToSettle; frame++)
                yield return Wait.EndOfFrame;
            yield return Wait.For(TakeWithoutScreens($"{stage}_beat{number}"));
        }
    }

    /// <summary>The script, which would do so, does not notice the player either.</summary>
    private IEnumerator<Wait> LookAs(Outlook view, GameObject player)
    {
        var camera = World.Rendering.MainCamera!;
        camera.FarClip = view.FarClip;
        // At 60 frames a second this is about 167 degrees a frame, so even a half turn fits into
        // the two frames waited for below.
        view.TurnGaze(player.RequireComponent<CameraFollow>(), degreesASecond: 10000);
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        // The mist is given the camera's position, so it has to wait until the turn has moved the
        // camera.
        Outlook.HangMist(
            World.Rendering.Fog, camera.Transform.Position, player.Transform.Position, view.Mist, view.MistEnd, drift: 0);
    }

    /// <summary>
    /// The teaser camera borrows the backdrop of the main one and lies one depth above it. The
    /// player is off meanwhile so that she is not in the shot, and both are put back afterwards, so
    /// that the next teaser starts from the same state.
    /// </summary>
    private IEnumerator<Wait> TakeThrough(Camera camera, GameObject player)
    {
        var home = World.Rendering.MainCamera!;
        (camera.Clear, camera.BackgroundColor, camera.Depth) = (home.Clear, home.BackgroundColor, home.Depth + 1);
        player.SetActive(false);
        camera.GameObject.SetActive(true);
        for (int frame = 0; frame < FramesToSettle; frame++)
            yield return Wait.EndOfFrame;
        yield return Wait.For(TakeWithoutScreens(camera.Name));
        camera.GameObject.SetActive(false);
        player.SetActive(true);
    }

    private IEnumerator<Wait> TakeWithoutScreens(string name)
    {
        // Remembers only the canvases that are on now, so those that were off before the picture
        // stay off after it.
        var screens = World.Scenes.FindComponents<Canvas>().FindAll(canvas => canvas.IsActiveAndEnabled);
        screens.ForEach(canvas => canvas.IsEnabled = false);
        // The canvases vanish from the screen only with the next frame drawn, so capturing at once
        // would still show them.
        yield return Wait.EndOfFrame;
        Save(World.Rendering.CaptureScreen(), name);
        Console.WriteLine($"  {_cost.DrawCalls} draw calls, {_cost.Triangles} triangles");
        // A canvas may have been destroyed during the wait, hence OrNull.
        screens.ForEach(canvas => canvas.OrNull()?.IsEnabled = true);
    }

    private Texture FromAbove(Vector3 size, MinimapService minimap)
    {
        var camera = minimap.CreateScreenshotCamera(size);
        // The scale makes the plan 1600 pixels wide whatever the stage measures: one 80 metres
        // wide gets 1600 / 80 = 20 pixels a metre.
        var picture = minimap.TakeTerrainScreenShot(camera, size, PlanPixels / size.X);
        camera.GameObject.Destroy();
        return picture;
    }

    private void Outline(BoxCollider volume, Transform stage)
    {
        var shape = new GameObject("Volume").AddComponent(new MeshRenderer
        {
            Shape = Primitive.Cube,
            Material = new Material { Shader = World.Resources.Load<Shader>(Shader.SpritePath) },
            Tint = Color.Magenta with { A = 0.15f },
        });
        // Hung on the volume first, so that the box's own centre and size can be used as they are
        // and the volume's turn and scale apply to them. Only then does the shape move to the
        // stage.
        shape.Transform.SetParent(volume.Transform, keepWorldPlacement: false);
        (shape.Transform.LocalPosition, shape.Transform.LocalScale) = (volume.Center, volume.Size);
        shape.Transform.SetParent(stage);
    }

    private void Label(Component thing, AbstractStageLoader stage)
    {
        // Grows with the stage because the plan's width in pixels is fixed: letters come out at
        // about 1600 / 110, or 14.5 pixels, on a small stage and a large one alike.
        float size = stage.GetStageBounds().X / 110;
        var label = new GameObject("Label").AddComponent(new TextRenderer
        {
            Value = thing.Name.Replace("(Clone)", ""),
            Font = World.Resources.Load<Font>("fonts/heading"),
            FontSize = size,
            OutlineWidth = size / 8,
            Color = thing is BoxCollider ? Color.Yellow : Color.White,
        });
        label.Transform.SetParent(stage.Transform);
        label.Transform.Position = (thing.Transform.Position + Vector3.Back * 1.5f * size) with { Y = 12 };
        // Lays the text flat, so that it can be read from above.
        label.Transform.EulerAngles = new Vector3(90, 0, 0);
    }
}
