/*
 * Tries out effects, triggers, story figures and a camera glance in one stage, several of them on
 * small prefabs written out as XML. The constructor registers those under templates/figures/,
 * where Clearing.Put looks them up by name, and replaces FriendErrandsService with the Errands
 * fake. A test puts its figure down, lets frames pass and reads the state of its components.
 * Errands.Friend has to be set before a friend's building is put down.
 */
using ORV.Controller;
using ORV.Fx;
using ORV.Particles;
using ORV.StageGenerator.Modules.HeightMap;
using ORV.StoryStage;

namespace ORV.Tests.Figures;

/// <summary>Story characters, machines, and the small helpers of effects.</summary>
public sealed class PropTests : IDisposable
{
    /// <summary>
    /// Has to exist before the constructor body, whose Bind hands this very instance to the
    /// container; a test changes its Friend later.
    /// </summary>
    private readonly Errands _errands = new();
    private readonly Clearing _clearing;

    /// <summary>
    /// The file names are the names that Put takes: Put("parrot", ...) loads parrot.xml. The sparks
    /// refer to edge by the same kind of path.
    /// </summary>
    public PropTests() => _clearing = new Clearing(new RigSettings
    {
        Bind = container => container.Replace<FriendErrandsService>(_errands),
        Assets = new()
        {
            ["templates/figures/edge.xml"] = """
                <object><DestroyAfterTime /><ParticleEffect Rate="200" Speed="0 0" SimulatesInWorld="true" /></object>
                """,
            ["templates/figures/sparks.xml"] = """
                <object>
                  <DestroyAfterTime />
                  <ParticleEffect Rate="0" Burst="5" Loops="false" Lifetime="9 9" SimulatesInWorld="true" />
                  <ParticleAttractor Attraction="12" ParticleTopSpeed="3" WorldSpaceParticles="true" DestroyTime="3"
                    PropagateLifetime="true" TargetSkinnedMeshEmission="true" SkinnedMeshEdgePrefab="templates/figures/edge" />
                  <ParticleVertexStreamCurve ChannelGreen="0 0, 1 9" />
                  <CameraFaceParticles LockXAxis="true" />
                </object>
                """,
            ["templates/figures/shrine.xml"] = """
                <object>
                  <SphereCollider IsTrigger="true" />
                  <MeshRenderer />
                  <UsableObject Highlighted="materials/water" NotHighlighted="materials/sky" />
                  <EngineActionTrigger Actions="#ring.SetActive(true)" />
                  <object id="ring" active="false">
                    <ScatterObjects MinCount="2" MaxCount="4" MinRadius="1" MaxRadius="2" PrefabsList="templates/props/totem" />
                  </object>
                </object>
                """,
            ["templates/figures/fence.xml"] = """
                <object>
                  <object name="Fence_Gate">
                    <Animator>
                      <Graph Triggers="Open">
                        <States>
                          <State Name="Shut"><Transitions><Transition To="Open" When="Open" /></Transitions></State>
                          <State Name="Open" />
                        </States>
                      </Graph>
                    </Animator>
                  </object>
                  <object name="Gate_Collider"><PathfindingCollider Type="Blocking" Bounds="0 0 0 2.4 2 0.6" /></object>
                </object>
                """,
            ["templates/figures/parrot.xml"] = """
                <object>
                  <Animator><Graph Floats="Speed"><States><State Name="Perch" /></States></Graph></Animator>
                  <Didarura force="1.6" />
                </object>
                """,
        },
    });

    public void Dispose() => _clearing.Dispose();

    [Fact]
    public void SheWaitsWhileTheCameraLooksAtSomethingElse()
    {
        var input = _clearing.Player.RequireComponent<CharacterInputController>();
        var view = new GameObject("View") { Transform = { Position = _clearing.Start + new Vector3(9, 0, 9) } };
        view.AddComponent<Flow.Glance>();
        _clearing.Rig.Get<InstantiationService>().ResolveComponentDependencies(view);

        // Input is still off after 2.5 s and back after 3.5 s, so the glance must end somewhere
        // between the two.
        _clearing.Pass(2.5f);
        Assert.False(input.IsEnabled);
        _clearing.Pass(1);
        Assert.True(input.IsEnabled);
    }

    [Fact]
    public void SparksFlyIntoTheTargetWhileMoreRiseFromItsOutlineForTheGivenTime()
    {
        var sparks = _clearing.Put("sparks", Vector3.Right * 3);
        var effect = sparks.RequireComponent<ParticleEffect>();
        sparks.RequireComponent<ParticleAttractor>().Init(_clearing.Player.GameObject, follow: false);

        _clearing.Pass(0.5f);
        // 8.5 is the nine seconds of Lifetime less the half second that has passed.
        Assert.Equal(8.5f, effect.Particles[0].Custom.Y, 0.1f);
        // LockXAxis is set in the prefab, so the pitch of 50 degrees is dropped and the turn of 45
        // stays.
        sparks.RequireComponent<CameraFaceParticles>().Face(Quaternion.Euler(50, 45, 0));
        Assert.InRange(Vector3.Distance(new Vector3(0, 45, 0), effect.Particles[0].Rotation), 0, 0.1f);

        _clearing.Pass(2);
        // The sparks could live for 9 s, so an effect that is empty after 2.5 s means that they
        // have reached the target, not died of age.
        Assert.Equal(0, effect.Count);
        var head = sparks.GetComponentsInChildren<ParticleEffect>().First(edge => edge.EdgesOf?.Name == "Head(Clone)");
        Assert.NotEmpty(head.Particles.ToArray());
        Assert.All(head.Particles.ToArray(), spark =>
            Assert.InRange(Vector3.Distance(spark.Position, _clearing.Player.Position + Vector3.Up * 1.2f), 0, 0.5f));

        // Brings the total to 3.1 s, just past the DestroyTime of 3.
        _clearing.Pass(0.6f);
        Assert.False(sparks.Exists());
    }

    [Fact]
    public void ATriggerRunsItsActionsAndLightsUpForAsLongAsThePlayerIsInIt()
    {
        // Their triggers may reach as far as this.
        _clearing.Rig.World.Scenes.FindComponents<PassingRemark>().ForEach(remark => remark.GameObject.SetActive(false));
        var shrine = _clearing.Put("shrine", Vector3.Up);
        _clearing.Rig.Step(5);

        Assert.Equal("water", shrine.RequireComponent<MeshRenderer>().Material!.Name);
        // Child 0 is the ring, which starts inactive; things strewn below it show that the
        // trigger's action has run.
        var strewn = shrine.Transform.GetChild(0).Children.ToArray();
        Assert.InRange(strewn.Length, 2, 4);
        Assert.All(strewn, thing =>
        {
            // Measured without height, because the shrine hangs a metre above Start while the
            // totems are set down on the terrain.
            Assert.InRange(Vector2.Distance(thing.Position.XZ, _clearing.Start.XZ), 1, 2);
            Assert.Equal(HeightMap.RaycastTerrainLayer(thing.Position.X, thing.Position.Z), thing.Position.Y, 0.001f);
        });

        _clearing.StandAt(Vector3.Right * 3);
        Assert.Equal("sky", shrine.RequireComponent<MeshRenderer>().Material!.Name);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ATouchedGeneratorOpensTheGateEvenIfABattleComesBetween(bool isInterrupted)
    {
        var bar = _clearing.Put("fence", Vector3.Right * 4).Transform.Find("Gate_Collider")!.GameObject;
        var generator = _clearing.Put("story/generator", Vector3.Right);
        // These five frames beside the generator are the touch; she then steps away, and the rest
        // has to run without her.
        _clearing.Rig.Step(5);
        _clearing.StandAt(Vector3.Left * 3);
        _clearing.Pass(2.5f);
        Assert.True(bar.ActiveSelf);

        // When interrupted, the generator goes off and on again with no frame between; otherwise
        // both calls leave it on. In both cases the gate is still shut at 2.5 s and must be open
        // 0.6 s later.
        generator.SetActive(!isInterrupted);
        generator.SetActive(true);
        _clearing.Pass(0.6f);

        Assert.False(bar.ActiveSelf);
        Assert.Equal("Open", GameObject.Find("Fence_Gate")!.RequireComponent<Animator>().GetCurrentState()!.Name);
    }

    [Fact]
    public void TheParrotHopsAboutItsSpotAndNeverThroughTheGround()
    {
        var parrot = _clearing.Put("parrot", Vector3.Zero).Transform;
        List<float> heights = [];

        for (int i = 0; i < 600; i++)
        {
            _clearing.Rig.Step(3);
            heights.Add(parrot.Position.Y - HeightMap.RaycastTerrainLayer(parrot.Position.X, parrot.Position.Z));
            Assert.InRange(Vector3.Distance(parrot.Position, _clearing.Start), 0, 3);
        }

        // A dip of up to 0.1 m is allowed. The highest sample must reach 0.1 m, so a parrot that
        // never leaves the ground fails as well.
        Assert.InRange(heights.Min(), -0.1f, 0.01f);
        Assert.InRange(heights.Max(), 0.1f, 0.5f);
    }

    [Fact]
    public void AFriendLooksTheSameAtEachVisitAndGetsOnlyTheClothesThatTheyLack()
    {
        var hood = CoopPartnerController.CreateFakeItem("item_HEAD_WolfHood", BalancingModel.ItemDefinition.ItemCategory.Head);
        // Compared again at the end: choosing a friend's looks must leave the shared random stream
        // where it was.
        var rolls = RandomStream.Shared.State;

        float[] hairs = [.. new[] { 7, 7, 8 }.Select(id =>
        {
            _errands.Friend = new CoopPartnerModel { Id = id, Equipment = [hood] };
            return _clearing.Put("story/errand_friend", Vector3.Right).RequireComponent<FriendBuildingController>().HairColor;
        })];

        Assert.Equal((true, false), (hairs[0] == hairs[1], hairs[1] == hairs[2]));
        // Friend is now the model of the last visit, which came with a hood alone. A Torso must
        // have been added, and no second Head.
        Assert.Equal(["Head", "Torso"], _errands.Friend!.Equipment.Select(item => item.ItemDefinition.Category.ToString()));
        Assert.Equal(rolls, RandomStream.Shared.State);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void TheTraderIsThereOnceTradingIsUnlocked(int unlocked, bool isThere)
    {
        _clearing.Character.UnlockedFeatures["trader"] = unlocked;

        var trader = _clearing.Put("story/darerir", Vector3.Right);
        _clearing.Pass(0.5f);

        Assert.Equal(isThere, trader.ActiveSelf);
        // The argument true includes inactive objects; without it the locked case, where the
        // trader is switched off, would find no renderer.
        Assert.Contains(trader.GetComponentsInChildren<SkinnedRenderer>(true), part => part.Model!.Name.EndsWith("NpcTorso03"));
    }

    /// <summary>
    /// Answers with whatever friend a test has set. Initialize and Dispose are empty so that the
    /// base service's own versions do not run.
    /// </summary>
    private sealed class Errands : FriendErrandsService
    {
        public CoopPartnerModel? Friend { get; set; }

        public override void Initialize() { }

        public override void Dispose() { }

        public override bool ShouldShowBuilding() => true;

        public override CoopPartnerModel? GetCoopPartnerForCampBuilding() => Friend;
    }
}
