/*
 * Checks the renderer by drawing small scenes and reading pixels back. A test fills _world with
 * tiles, sprites, lights or widgets; AssertColors then runs a frame of _window, captures the
 * screen and compares the pixels where _camera sees the given points of the ground. Errors from
 * the log gather in _errors through Note, and Dispose demands that none are left, so a test that
 * provokes errors has to count and clear them itself. The attribute names the layer that the test
 * of camera depth needs.
 */
[assembly: LayerNames("Markers")]

namespace SceneEngine.Window.Tests;

/// <summary>
/// Draws in a real window, and so needs a display. The camera looks straight down on 10 × 10 metres, north at the top.
/// </summary>
public sealed class DrawingTests : IDisposable
{
    /// <summary>The canvas units that cover a metre of the ground.</summary>
    private const float Metre = 192;

    private readonly World _world = new(new WorldSettings { AssetRoot = WorldSettings.FindAssetRoot() });
    private readonly List<string> _errors = [];
    private readonly GameWindow _window;
    private readonly Camera _camera;

    public DrawingTests()
    {
        // The event is static, so the handler must be taken off again in Dispose. Subscribing
        // before the window is made lets errors from its creation count too.
        Log.Written += Note;
        // 200 pixels for 10 metres make 20 pixels a metre. Without edge smoothing a pixel has the
        // colour of one thing only, which the narrow tolerance of AssertColors relies on.
        _window = new GameWindow(_world, new WindowSettings { Width = 200, Height = 200, Edges = EdgeSmoothing.None });
        _camera = AddCamera();
    }

    public void Dispose()
    {
        _window.Dispose();
        _world.Dispose();
        // Removed only after window and world are gone, so that errors during their disposal still
        // fail the test.
        Log.Written -= Note;
        Assert.Empty(_errors);
    }

    [Theory]
    [InlineData(1, 1, true)]
    [InlineData(-1, 1, true)]
    [InlineData(1, -1, false)]
    public void ShowsFrontFacesWhereTheCameraSaysTheyAre(float scaleX, float scaleY, bool isSeen)
    {
        // Mirroring along X reverses the winding of the triangles but not the side that faces up,
        // so the tile must stay visible. A negative Y turns its front to the ground.
        AddTile("unlit", Color.Red, new Vector3(3, 0, 2)).Transform.LocalScale = new Vector3(scaleX, scaleY, 1);

        AssertColors((3, 2, isSeen ? Color.Red : Color.Black), (-3, 2, Color.Black), (3, -2, Color.Black));
    }

    /// <summary>The window keeps one number a pixel of such a file.</summary>
    [Fact]
    public void APictureOfGreysShowsThem()
    {
        AddTile("unlit", Color.White, Vector3.Zero, size: 8).OwnMaterial.MainTexture =
            _world.Resources.Require<Texture>("fonts/heading_atlas");

        var shown = _window.CaptureScreen().Pixels.ToArray();

        // An all-black picture would pass as grey too, so some brightness is required first.
        Assert.Contains(shown, pixel => pixel.R > 50);
        Assert.All(shown, pixel => Assert.Equal((pixel.R, pixel.R), (pixel.G, pixel.B)));
    }

    [Theory]
    [InlineData(CameraClear.Color, 0)]
    [InlineData(CameraClear.Nothing, 1)]
    public void ACameraThatALaterOnePaintsOverIsNotDrawn(CameraClear later, int broken)
    {
        // Only the first camera sees the tile, so its shader is compiled only if that camera draws.
        AddTile("unlit", Color.Red, Vector3.Zero).Material!.Shader = new Shader("nonsense") { Name = "broken" };
        // The second camera stands at a height of 10 and sees only 1 metre deep, so the tile on
        // the ground is out of its range. If it clears with a colour, it hides whatever the first
        // one drew; if it clears nothing, the first must draw and the broken shader is reported.
        var front = AddCamera();
        (front.Depth, front.Clear, front.FarClip) = (1, later, 1);

        _window.RunFrame(0);

        Assert.Equal(broken, _errors.Count);
        _errors.Clear();
    }

    [Fact]
    public void BelowALoadingScreenTheCamerasRestAndFramesFollowFasterThanPicturesOnceItIsSeen()
    {
        AddTile("unlit", Color.Red, Vector3.Zero);
        _world.Rendering.IsCovered = true;
        int frame = _world.Clock.Frame;
        AssertColors((0, 0, Color.Black));
        Assert.Equal(frame + 1, _world.Clock.Frame);

        _window.RunFrame(0);
        // The first call advanced the clock by one. A total above 2 means that this second call
        // alone ran at least two frames.
        Assert.NotInRange(_world.Clock.Frame - frame, 0, 2);

        _world.Rendering.IsCovered = false;
        AssertColors((0, 0, Color.Red));
    }

    [Fact]
    public void ALoadingScreenIsDrawnOnlyWhenItHasChanged()
    {
        List<int> drawn = [];
        _world.Meter = new FrameMeter();
        _world.Meter.Measured += cost => drawn.Add(cost.DrawCalls);
        var bar = AddWidget(new Image(), AddCanvas(), size: 1);
        _world.Rendering.IsCovered = true;
        _window.RunFrame(0);
        Thread.Sleep(GameWindow.CoverPause);
        _window.RunFrame(0);

        bar.Color = Color.Red;
        _window.RunFrame(0);
        _window.RunFrame(0);

        _world.Rendering.IsCovered = false;
        _window.RunFrame(0);
        _world.Rendering.IsCovered = true;
        _window.RunFrame(0);

        // In order: the first cover is drawn, the unchanged one is not, the new colour is, and
        // then again nothing. The uncovered frame is drawn, and so is the cover after it, although
        // the bar has not changed since.
        Assert.Equal([1, 0, 1, 0, 1, 1], drawn);
    }

    [Fact]
    public void EveryShaderCompilesRigidAndSkinned()
    {
        // The lamp, the plain tile and the skinned castaway are there so that each shader is
        // needed in its different forms.
        Add(new Light { Kind = LightKind.Point }, Vector3.Zero);
        AddTile("lit", Color.White, Vector3.Zero);
        _world.Resources.Require<GameObject>("templates/showcase/castaway").Instantiate();
        foreach (var shader in _world.Resources.LoadAll<Shader>("shaders"))
        {
            // Draws everything with this one shader. A failed compilation is logged, and the check
            // in Dispose turns it into a failure of the test.
            _camera.ReplacementShader = shader;
            _window.RunFrame(0);
        }
    }

    [Fact]
    public void ABrokenShaderIsReportedOnceAndHidesOnlyItsOwnObjects()
    {
        AddTile("unlit", Color.Red, Vector3.Zero).Material!.Shader = new Shader("nonsense") { Name = "broken" };
        AddTile("unlit", Color.Green, new Vector3(2, 0, 0));

        AssertColors((0, 0, Color.Black), (2, 0, Color.Green));
        Assert.Contains("broken", Assert.Single(_errors));
        _errors.Clear();
    }

    [Fact]
    public void DrawsAllOfAMeshBeyondSixteenBitIndices()
    {
        // Some 90,000 vertices, more than the 65,536 that 16-bit indices can tell apart. The
        // opposite corners checked below lie at the two ends of the vertex list.
        var mesh = Primitives.Grid(300, 300, uv => new Vector3(uv.X * 9 - 4.5f, 0, uv.Y * 9 - 4.5f));
        AddTile("unlit", Color.Red, Vector3.Zero).Mesh = mesh;
        AssertColors((-4, -4, Color.Red), (4, 4, Color.Red));

        // Set after the mesh has been drawn once, so the new colours must reach the graphics card
        // again. White leaves the material's red as it is, black blots it out.
        mesh.Colors = Array.ConvertAll(mesh.Vertices, vertex => vertex.Z > 0 ? Color.Black : Color.White);
        AssertColors((-4, -4, Color.Red), (4, 4, Color.Black));
    }

    [Fact]
    public void SpritesSortByOrderThenByDistance()
    {
        AddSprite(Color.Red, new Vector3(0, 2, 0), order: 0);
        AddSprite(Color.Green, new Vector3(0, 1, 0), order: 0);
        AddSprite(Color.Blue, new Vector3(2, 1, 0), order: 1);
        AddSprite(Color.Red, new Vector3(2, 2, 0), order: 0);

        // At 0 both have the same order, and red at height 2 is nearer to the camera than green at
        // 1. At 2 blue lies lower than red, but its higher order wins.
        AssertColors((0, 0, Color.Red), (2, 0, Color.Blue));
    }

    [Fact]
    public void ATextureStandsUprightAndFollowsItsPixels()
    {
        var texture = new Texture(2, 2) { Filter = TextureFilter.Nearest };
        AddTile("unlit", Color.White, Vector3.Zero, size: 4).Material!.MainTexture = texture;
        // Draws the texture once while it is still black, so that the change below has to replace
        // a picture already in use.
        AssertColors((1, 1, Color.Black));

        texture.SetPixel(1, 1, Color.Green);
        texture.Apply();
        // The tile is 4 metres wide, so each of the 2 × 2 pixels covers 2 metres, and pixel (1, 1)
        // is the north-east quarter with its centre at (1, 1).
        AssertColors((1, 1, Color.Green), (1, -1, Color.Black), (-1, 1, Color.Black));
    }

    [Theory]
    [InlineData(0.5f, true, false)]
    [InlineData(-0.5f, false, true)]
    [InlineData(1, true, true)]
    [InlineData(0, false, false)]
    public void APathIsRevealedFromEitherEnd(float progress, bool showsStart, bool showsEnd)
    {
        AddTile("path", Color.White, Vector3.Zero, size: 8).OwnMaterial.SetFloat("_ProgressDirection", progress);

        // The tile reaches from -4 to 4, so the points lie an eighth from either end. A progress
        // of 0.5 shows the western half, -0.5 the eastern half.
        AssertColors((-3, 0, showsStart ? Color.White : Color.Black), (3, 0, showsEnd ? Color.White : Color.Black));
    }

    [Fact]
    public void LinesAndParticlesFaceTheCamera()
    {
        List<Vector3> points = [new(-4, 0, 3), new(0, 0, 3), new(4, 0, 3)];
        Add(new LineRenderer { Points = points, StartWidth = 0.2f, EndWidth = 2 }, Vector3.Zero);
        Add(new ParticleEffect { Burst = 1, Size = new Vector2(2), StartColor = Color.Red }, new Vector3(0, 0, -2));

        // At 3.5 the line is about 1.9 wide and reaches 0.94 to each side, so 3.6 is inside; at
        // -3.5 it is 0.3 wide and 3.6 is outside. The last point lies within the particle's square
        // but outside its circle.
        AssertColors((3.5f, 3.6f, Color.White), (-3.5f, 3.6f, Color.Black), (0, -2, Color.Red), (0.9f, -2.9f, Color.Black));
    }

    [Fact]
    public void CamerasDrawTheirLayersInTheOrderOfTheirDepth()
    {
        AddTile("unlit", Color.Red, new Vector3(0, 5, 0), size: 6);
        AddTile("unlit", Color.Green, Vector3.Zero).GameObject.Layer = Layers.IndexOf("Markers");
        // Draws first, as its depth stays below the 1 that _camera gets.
        AddCamera().CullingMask = LayerMask.Of("Default");
        (_camera.Depth, _camera.Clear, _camera.CullingMask) = (1, CameraClear.Nothing, LayerMask.Of("Markers"));

        // The green tile lies 5 metres below the red one and still shows, because the later camera
        // paints over the earlier picture.
        AssertColors((0, 0, Color.Green), (2, 0, Color.Red));
    }

    [Fact]
    public void ACamerasPictureCanBeShownLive()
    {
        var portrait = AddCamera();
        (portrait.Target, portrait.Depth) = (new Texture(32, 32), -1);
        portrait.Transform.Position += new Vector3(100, 0, 0);
        AddTile("unlit", Color.Red, new Vector3(102, 0, 2), size: 3);
        AddTile("unlit", Color.White, Vector3.Zero, size: 10).Material!.MainTexture = portrait.Target;

        // The portrait camera sees the red tile 2 metres east and north of its own middle, and the
        // 10 metre tile shows that picture at full size.
        AssertColors((2, 2, Color.Red), (2, -2, Color.Black));
    }

    [Fact]
    public void ShadowsFallAlongTheSunAndCanBeBaked()
    {
        // The light falls at 45 degrees towards the east, so a shadow lands as many metres further
        // east as its caster is high.
        Add(new Light(), Vector3.Zero).Transform.Forward = new Vector3(1, -1, 0);
        AddTile("terrain", Color.White, Vector3.Zero, size: 10);
        AddTile("lit", Color.White, new Vector3(0, 3, 2));
        AddTile("lit", Color.White, new Vector3(-8, 6, -2));
        _camera.Target = new Texture(100, 100);
        (_camera.ReplacementShader, _camera.ReplacementTag) = (_world.Resources.Load<Shader>("shaders/bake_shadow"), "Ambient");

        _camera.Render();

        // The tile at height 3 throws its shadow from 0 to 3, the one at height 6 from -8 to -2,
        // although that tile itself is outside the picture. The spot right below the first tile
        // stays bright.
        AssertColors(_camera.Target, (3, 2, Color.Black), (-2, -2, Color.Black), (0, 2, Color.White), (3, -2, Color.White));

        // On a hill of that height the shadow from outside the picture ends before it comes into view.
        _world.Rendering.FindLowestGround = _ => 5.5f;
        // From height 6 down to 5.5 the shadow moves only from -8 to -7.5, while the picture
        // begins at -5. The terrain itself is still at 0, so the missing shadow proves that the
        // given height was used.
        _camera.Render();
        AssertColors(_camera.Target, (3, 2, Color.Black), (-2, -2, Color.White));
    }

    /// <summary>Both stand so close to the roof that a window of that radius reaches it.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(2.4f, false)]
    public void AWindowOpensOnlyInWhatHidesThePlayer(float playerX, bool isOpen)
    {
        AddTile("see_through", Color.Red, new Vector3(0, 3, 0), size: 2).Material!.SetFloat("_Glow", 1);
        _world.Rendering.Globals.SetVector("_Focus", new Vector4(playerX, 0, 0, 2.2f));

        // The point is 0.8 or 1.6 metres from the player, both within the radius of 2.2. But the
        // roof ends at 1, so it hides only the player at 0 and must stay whole for the one at 2.4.
        AssertColors((0.8f, 0, isOpen ? Color.Black : Color.Red));
    }

    /// <summary>Each program more is a hitch when the first lamp comes near.</summary>
    [Theory]
    [InlineData("lit", true)]
    [InlineData("terrain", true)]
    [InlineData("sprite", false)]
    public void OnlyWhatLampsLightIsCompiledForThem(string name, bool isLit)
    {
        var source = _world.Resources.Require<Shader>($"shaders/{name}");
        using var shader = new GpuShader(source);
        var dark = shader.GetProgram(source, isSkinned: false, hasLamps: false);

        // A shader that lamps do not affect must return the very same program for both requests.
        Assert.Equal(isLit, dark != shader.GetProgram(source, isSkinned: false, hasLamps: true));
    }

    [Fact]
    public void WhatAFigureHoldsUpPutsNoShadowOnItsFeet()
    {
        // Without ambient light the sun is the only source, so a shadow would show as pure black.
        _world.Rendering.Ambient = AmbientLight.Flat(Color.Black);
        Add(new Light { Color = Color.White, Intensity = 1 }, Vector3.Zero).Transform.Forward = Vector3.Down;
        var material = new Material { Shader = _world.Resources.Require<Shader>("shaders/lit") };
        var feet = new Model { Mesh = Primitives.Create(Primitive.Plane) };
        Add(new SkinnedRenderer { Model = feet, Material = material }, Vector3.Zero).Transform.LocalScale = new Vector3(4);
        AddTile("lit", Color.White, new Vector3(3, 3, 0));

        AssertColors((0, 0, Color.White), (3, 0, Color.White));
    }

    [Fact]
    public void TerrainShowsTheLayerThatTheSplatMapNames()
    {
        _world.Rendering.Ambient = AmbientLight.Flat(Color.White);
        var material = AddTile("terrain", Color.White, Vector3.Zero, size: 10).Material!;
        // Five stripes of 2 metres each. An empty texel shows the ground, alpha alone _TextureA,
        // and red, green and blue the textures B, C and D.
        var splat = Stripes(Color.Clear, new(0, 0, 0, 1), new(1, 0, 0, 0), new(0, 1, 0, 0), new(0, 0, 1, 0));
        material.SetTexture("_SplatMap", splat);

        // No red, which would glow as lava.
        Color[] colors = [Color.Yellow, Color.White, Color.Green, Color.Blue, Color.Cyan];
        string[] names = ["_GroundTexture", "_TextureA", "_TextureB", "_TextureC", "_TextureD"];
        foreach (var (name, color) in names.Zip(colors))
            material.SetTexture(name, Stripes(color));

        // The points are the middles of the stripes: -4, -2, 0, 2 and 4.
        AssertColors([.. colors.Select((color, i) => (i * 2f - 4, 0f, color))]);
    }

    [Theory]
    [InlineData(FogMode.Linear, 0.75f)]
    [InlineData(FogMode.Exponential, 0.607f)]
    [InlineData(FogMode.ExponentialSquared, 0.779f)]
    public void FogThickensWithDistance(FogMode mode, float left)
    {
        _camera.IsOrthographic = false;
        _world.Rendering.Ambient = AmbientLight.Flat(Color.White);
        _world.Rendering.Fog =
            new Fog { IsEnabled = true, Mode = mode, Color = Color.Black, Start = 5, End = 25, Density = 0.05f };
        AddTile("lit", Color.White, Vector3.Zero, size: 100);

        // The ground is 10 metres away. Linear fog leaves (25 - 10) / (25 - 5) = 0.75, exponential
        // fog e^-0.5 = 0.607, and the squared form e^-0.25 = 0.779.
        AssertColors((0, 0, new Color(left, left, left)));
    }

    [Fact]
    public void TheSkyFillsWhatNothingElseCovers()
    {
        _camera.IsOrthographic = false;
        _world.Rendering.Sky = _world.Resources.Require<Material>("materials/sky");
        // The camera's own background is black, so cyan can come only from the sky.
        _world.Rendering.Sky.SetColor("_HorizonColor", Color.Cyan);
        AddTile("unlit", Color.Red, Vector3.Zero);

        AssertColors((0, 0, Color.Red), (3, 3, Color.Cyan));
    }

    [Fact]
    public void ManyRequestedModelsArriveOverSeveralFramesAndInTheirOrder()
    {
        string[] paths = [.. _world.Resources.PathsIn("models/props"), .. _world.Resources.PathsIn("models/enemies")];
        List<(string Name, int Frame)> arrivals = [];
        foreach (var load in paths.Select(_world.Resources.LoadAsync<Model>))
            load.WhenDone(() => arrivals.Add((load.Result!.Name, _world.Clock.Frame)));

        // Steps the world without the window, until no load is left.
        while (_world.Resources.IsBusy)
            _world.Step(0);

        // Compares file names in the order of the requests, so a small model that is read sooner
        // must not overtake a large one.
        Assert.Equal(paths.Select(Path.GetFileName), arrivals.Select(arrival => arrival.Name));
        Assert.True(arrivals[^1].Frame > arrivals[0].Frame);
    }

    /// <summary>A busy machine may spend a frame before the work has begun, but not a hundred in a row.</summary>
    [Fact]
    public void LongWorkLetsAPictureThroughWhenItsFrameIsSpent()
    {
        List<int> frames = [];
        var work = _world.Routines.Start(Work());
        while (!work.IsDone)
            _window.RunFrame(0);

        // Two neighbouring entries with the same number show that Wait.Breath goes on within a
        // frame as long as there is time left.
        Assert.Contains(frames.Zip(frames.Skip(1)), pair => pair.First == pair.Second);
        // The last but one entry is made before the sleep of 60 ms, which spends the frame; the
        // breath after it must therefore let exactly one new frame begin.
        Assert.Equal(frames[^2] + 1, frames[^1]);

        IEnumerator<Wait> Work()
        {
            yield return Wait.NextFrame;
            foreach (int milliseconds in (int[])[.. new int[100], 60, 0])
            {
                frames.Add(_world.Clock.Frame);
                Thread.Sleep(milliseconds);
                yield return Wait.Breath;
            }
        }
    }

    [Fact]
    public void BakedSunshineInTheMeshShadesTheTerrain()
    {
        _world.Rendering.Ambient = AmbientLight.Flat(Color.Black);
        Add(new Light { Color = Color.White, Intensity = 1 }, Vector3.Zero).Transform.Forward = Vector3.Down;
        var ground = AddTile("terrain", Color.White, Vector3.Zero);
        var mesh = ground.Mesh = Primitives.Grid(10, 1, uv => new Vector3(uv.X * 10 - 5, 0, uv.Y * 10 - 5));
        // The third coordinate holds the baked light, 0 in the west and 1 in the east. The grid
        // has ten columns, so the change lies between -1 and 0, well away from the points checked.
        mesh.Uvs = Array.ConvertAll(mesh.Uvs, uv => uv with { Z = uv.X < 0.5f ? 0 : 1 });
        // As long as the switch is off, the baked values must have no effect.
        AssertColors((-3, 0, Color.White), (3, 0, Color.White));

        _world.Rendering.Globals.SetFloat("_UseBakedShadows", 1);
        AssertColors((-3, 0, Color.Black), (3, 0, Color.White));
    }

    [Fact]
    public void TheFiveLampsNearestToTheMiddleShine()
    {
        _world.Rendering.Ambient = AmbientLight.Flat(Color.Black);
        AddTile("lit", Color.White, Vector3.Zero, size: 10);
        // The far lamp is added first, so that taking simply the first five would be noticed. Of
        // the six it is the furthest from the middle and stays dark.
        float[] places = [4.5f, -2, -1, 0, 1, 2];
        foreach (float x in places)
            Add(new Light { Kind = LightKind.Point, Color = Color.Red, Intensity = 9, Range = 1 }, new Vector3(x, 0.2f, 0));

        AssertColors([.. places.Select(x => (x, 0f, x > 4 ? Color.Black : Color.Red)), (0, 2, Color.Black)]);
    }

    [Fact]
    public void ALampBesideThePictureShinesIntoItsCorner()
    {
        _world.Rendering.Ambient = AmbientLight.Flat(Color.Black);
        AddTile("lit", Color.White, Vector3.Zero, size: 10);
        Add(new Light { Kind = LightKind.Point, Color = Color.Red, Intensity = 900, Range = 1 }, new Vector3(5.4f, 0.2f, 5.4f));

        // The picture ends at 5. The first point is about 0.73 metres from the lamp and within its
        // range of 1, the second almost 2 metres and out of it.
        AssertColors((4.9f, 4.9f, Color.Red), (4, 4, Color.Black));
    }

    [Fact]
    public void InstancesKeepTheirPlacesAndOneMayHaveItsOwnColour()
    {
        var first = AddTile("unlit", Color.Red, new Vector3(-4, 0, 0));
        MeshRenderer[] copies = [first.Instantiate(), first.Instantiate(), first.Instantiate()];
        for (int i = 0; i < copies.Length; i++)
            copies[i].Transform.Position = new Vector3(2 * i, 0, 0);
        // OwnMaterial changes this copy alone; the first tile and the other copies must stay red.
        copies[1].OwnMaterial.Color = Color.Green;

        AssertColors((-4, 0, Color.Red), (-2, 0, Color.Black), (0, 0, Color.Red), (2, 0, Color.Green), (4, 0, Color.Red));
    }

    [Fact]
    public void WhatNeverMovesIsShownWhenTheCameraComesOrItsModelGrows()
    {
        var material = new Material { Shader = _world.Resources.Require<Shader>("shaders/unlit"), Color = Color.Red };
        var rock = Add(new ModelRenderer { Model = Rock(size: 1), Material = material }, new Vector3(8, 0, 0));
        rock.GameObject.IsStatic = true;
        // The rock covers 7.5 to 8.5, while the camera sees up to 5.
        AssertColors((4, 0, Color.Black));

        _camera.Transform.Position += new Vector3(8, 0, 0);
        AssertColors((8, 0, Color.Red), (4, 0, Color.Black));

        _camera.Transform.Position -= new Vector3(8, 0, 0);
        rock.Model = Rock(size: 10);
        // The larger model covers 3 to 13 and now reaches into view, though the rock has not
        // moved. What is remembered about a static object must therefore be renewed when its model
        // changes.
        AssertColors((4, 0, Color.Red), (2, 0, Color.Black));

        static Model Rock(float size) =>
            new() { Mesh = Primitives.Grid(1, 1, uv => new Vector3(uv.X - 0.5f, 0, uv.Y - 0.5f) * size) };
    }

    [Fact]
    public void ASkinnedPartIsDrawnWhereItsBoneHasGone()
    {
        var mesh = Primitives.Create(Primitive.Plane);
        // Each vertex hangs with its full weight on joint 0, so the mesh goes wherever the bone
        // does.
        mesh.Weights = Array.ConvertAll(mesh.Vertices, _ => new JointWeights(Vector4.Zero, Vector4.UnitX));
        var arm = new Bone("arm", -1, new BonePose(new Vector3(3, 0, 2), Quaternion.Identity, new Vector3(3, 1, 1)));
        var model = new Model { Mesh = mesh, Bones = [arm], Joints = [new Joint("arm", Matrix4x4.Identity)] };
        var material = new Material { Shader = _world.Resources.Require<Shader>("shaders/unlit"), Color = Color.Red };
        Add(new Skeleton { Model = model }, Vector3.Zero).GameObject
            .AddComponent(new SkinnedRenderer { Model = model, Material = material });

        // The bone moves the plane to (3, 2) and stretches it to 3 metres along X, so it covers
        // 1.5 to 4.5. At 0 it would show if the bone were ignored.
        AssertColors((0, 0, Color.Black), (1.8f, 2, Color.Red), (4.2f, 2, Color.Red), (3, 3, Color.Black));
    }

    [Fact]
    public void WhatThrowsWhileItIsDrawnIsReportedOnceAndTheRestIsShown()
    {
        var broken = AddCamera();
        (broken.IsOrthographic, broken.NearClip, broken.Depth) = (false, 0, 1);
        Add(new BrokenRenderer(), Vector3.Zero);
        AddWidget(new BrokenImage(), AddCanvas(), size: 1);
        AddTile("unlit", Color.Green, Vector3.Zero);

        AssertColors((0, 0, Color.Green));
        // One error each from the camera, the renderer's bounds and the image's painting.
        Assert.Equal(3, _errors.Count);
        _errors.Clear();
    }

    [Fact]
    public void ASlicedPictureKeepsItsRimAndEndsAtTheClip()
    {
        var picture = Stripes(Color.Red, Color.Green, Color.Blue);
        picture.Filter = TextureFilter.Nearest;
        // The picture is 3 metres wide with a rim of 1 metre left and right. Stretched to 8
        // metres, the red rim must still end at -3 and the blue one begin at 3, with green filling
        // all between.
        var sprite = new Sprite(picture) { Size = new Vector2(3 * Metre), Border = new Edges(0, Metre, 0, Metre) };
        var clip = AddWidget(new ClipArea(), AddCanvas(), size: 8).RectTransform;
        // Moves the clip 4 metres north, so that it covers only what lies above 0. The image is
        // moved back by the same amount and thus stays in the middle, with its lower half cut off.
        clip.Offset = new Vector2(0, 4 * Metre);
        AddWidget(new Image { Sprite = sprite }, clip, size: 8).RectTransform.Offset = -clip.Offset;

        AssertColors(
            (-3.2f, 1, Color.Red), (-2.8f, 1, Color.Green), (2.8f, 1, Color.Green), (3.2f, 1, Color.Blue), (0, -1, Color.Black));
    }

    [Fact]
    public void AWindowOpensOnceItsPicturesAreReadBesideTheFrames()
    {
        var sprite = _world.Resources.Require<Sprite>("pictures/ui/picture_title");
        AddWidget(new Image { Sprite = sprite }, AddCanvas(), size: 10).GameObject.AddComponent<OpenMotion>();

        _window.RunFrame(1);
        // The picture is still being read, so nothing may show yet, and the world must not count
        // as at rest.
        AssertColors(_world.Rendering.CaptureScreen(), (0, 0, Color.Black));
        Assert.False(_world.IsAtRest);

        Assert.True(SpinWait.SpinUntil(IsShown, TimeSpan.FromSeconds(10)));

        bool IsShown()
        {
            _window.RunFrame(1);
            // The pixel is the middle of the window. Rest is required as well, because the picture
            // may appear while the window is still opening.
            return _world.IsAtRest && _world.Rendering.CaptureScreen().GetPixel(100, 100) != Color.Black;
        }
    }

    /// <summary>The Latin, Cyrillic and Greek I: an upright bar, here larger than in the atlas.</summary>
    [Theory]
    [InlineData("I")]
    [InlineData("\u0406")]
    [InlineData("\u0399")]
    public void ALetterHasSharpEdgesAnOutlineAndAShadow(string letter)
    {
        var text = new Text { Value = letter, FontSize = 8 * Metre, OutlineWidth = 0.3f * Metre, OutlineColor = Color.Red };
        (text.ShadowOffset, text.ShadowColor) = (new Vector2(3 * Metre, 0), Color.Blue);
        AddWidget(text, AddCanvas(), size: 10);
        _window.RunFrame(0);

        var screen = _window.CaptureScreen();
        // One row of pixels across the middle of the letter, from left to right.
        var bands = Enumerable.Range(0, screen.Width).Select(x => screen.GetPixel(x, screen.Height / 2)).ToList();
        Color[] pure = [Color.Black, Color.Red, Color.White, Color.Blue];
        // Seven bands have six borders, and each may blur over two pixels at the most.
        Assert.InRange(bands.RemoveAll(color => !pure.Contains(color)), 0, 12);
        // Keeps a pixel only where the colour changes. What remains is the outline, the bar and
        // the outline again, then a gap and the shadow 3 metres to the right.
        Assert.Equal(
            [Color.Black, Color.Red, Color.White, Color.Red, Color.Black, Color.Blue, Color.Black],
            bands.Where((color, x) => x == 0 || color != bands[x - 1]));
    }

    [Fact]
    public void AFrameAtRestAllocatesNothing()
    {
        Add(new Light(), Vector3.Zero).Transform.Forward = Vector3.Down;
        // The particles live 9 seconds and the two runs last 0.7 together, so none dies or is born
        // while memory is counted.
        Add(new ParticleEffect { Burst = 20, MaxParticles = 20, Lifetime = new Vector2(9) }, Vector3.Zero);
        Add(new LineRenderer { Points = [Vector3.Zero, Vector3.One] }, Vector3.Zero);
        _world.Resources.Require<GameObject>("templates/showcase/castaway").Instantiate();
        // The first run lets everything that is set up once be allocated; only the second is held
        // to zero.
        RunFrames();

        Assert.Equal(0, RunFrames());

        // When another program's window takes the focus, all components are told, and that frame is not at rest.
        long RunFrames()
        {
            long allocated = 0;
            for (int i = 0; i < 35; i++)
            {
                var (before, hadFocus) = (GC.GetAllocatedBytesForCurrentThread(), _world.Application.HasFocus);
                _window.RunFrame(0.01f);
                // Counts a frame only if the focus was the same before and after it.
                if (_world.Application.HasFocus == hadFocus)
                    allocated += GC.GetAllocatedBytesForCurrentThread() - before;
            }
            return allocated;
        }
    }

    private static Texture Stripes(params Color[] colors)
    {
        var texture = new Texture(colors.Length, 1);
        for (int x = 0; x < colors.Length; x++)
            texture.SetPixel(x, 0, colors[x]);
        return texture;
    }

    private static T Add<T>(T component, Vector3 position) where T : Component
    {
        new GameObject().AddComponent(component).Transform.Position = position;
        return component;
    }

    private static Camera AddCamera()
    {
        var camera = Add(new Camera { IsOrthographic = true, BackgroundColor = Color.Black }, new Vector3(0, 10, 0));
        // Turns the view from straight ahead to straight down.
        camera.Transform.EulerAngles = new Vector3(90, 0, 0);
        return camera;
    }

    private static Transform AddCanvas() => RectTransform.Create("Canvas").GameObject.AddComponent<Canvas>().Transform;

    private static T AddWidget<T>(T component, Transform parent, float size) where T : WidgetComponent
    {
        var widget = RectTransform.Create("Widget", parent);
        // Sizes are given in metres of ground, so widgets and tiles can be checked with the same
        // coordinates.
        widget.Size = new Vector2(size * Metre);
        return widget.GameObject.AddComponent(component);
    }

    private static void AddSprite(Color color, Vector3 position, int order)
    {
        var sprite = new Sprite(Texture.White) { Size = new Vector2(100) };
        Add(new SpriteRenderer { Sprite = sprite, Color = color, SortingOrder = order }, position)
            .Transform.Forward = Vector3.Down;
    }

    private MeshRenderer AddTile(string shader, Color color, Vector3 position, float size = 1)
    {
        // Each tile gets a new material, so a test can change one tile without touching the
        // others.
        var material = new Material { Shader = _world.Resources.Require<Shader>($"shaders/{shader}"), Color = color };
        var tile = Add(new MeshRenderer { Shape = Primitive.Plane, Material = material }, position);
        tile.Transform.LocalScale = new Vector3(size);
        return tile;
    }

    private void AssertColors(params (float X, float Z, Color Color)[] expected)
    {
        _window.RunFrame(0);
        AssertColors(_world.Rendering.CaptureScreen(), expected);
    }

    private void AssertColors(Texture picture, params (float X, float Z, Color Color)[] expected)
    {
        foreach (var (x, z, color) in expected)
        {
            // Asks the camera for the pixel, so the points stay coordinates of the world even
            // after a test has moved it.
            var pixel = _camera.WorldToScreenPoint(new Vector3(x, 0, z));
            var seen = picture.GetPixel((int)pixel.X, (int)pixel.Y);
            // The tolerance covers all four channels together; a single one may be off by about 7
            // of 255.
            Assert.True((seen - color).ToVector4().Length() < 0.03f, $"At {x}, {z}: {seen.ToHex()}, not {color.ToHex()}.");
        }
    }

    private void Note(LogEntry entry)
    {
        if (entry.IsError)
            _errors.Add(entry.Message);
    }

    private sealed class BrokenRenderer : MeshRenderer
    {
        /// <summary>
        /// Stands for a failure before anything of the object is drawn, whereas BrokenImage fails
        /// during the painting itself.
        /// </summary>
        public override Bounds Bounds => throw new InvalidOperationException();
    }

    private sealed class BrokenImage : Image
    {
        protected override void Paint(WidgetPainter painter) => throw new InvalidOperationException();
    }
}
