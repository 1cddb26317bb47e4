/*
 * Walks through the game data and checks that its enemies, hazards, pets and garments have
 * figures, that attacks play through properly, and that walking feet do not slide. Figures are
 * found by type name through the resource links. The animation tests do not run the templates
 * themselves but bare copies made of bones and animator, which they drive by parameters and step
 * through the rig.
 */
using ORV.Combat;
using ORV.Game.NPC;
using ORV.StageGenerator;
using static ORV.Models.BalancingModel.ItemDefinition;

namespace ORV.Tests.Figures;

/// <summary>Everything in the data has a figure, and every figure can do what a battle asks of it.</summary>
public sealed class CastTests : IDisposable
{
    private readonly Rig _rig = new Rig().LogIn();

    private BalancingModel Data => _rig.Models.Get<BalancingModel>();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void EachEnemyHazardPetAndGarmentHasAFigureOfItsOwn()
    {
        // The name on the figure must match the type it was looked up by, so two enemies sharing
        // one figure would fail.
        Assert.All(Data.Enemies.Keys, type => Assert.Equal(
            type, Assert.Single(FigureOf(type).GetComponentsInChildren<EnemyNpcBehaviour>(true)).FallbackDefinitionName));
        Assert.All(Data.Hazards.Keys, type =>
            Link<HazardResourceLink>(type).SpawnedPrefab!.RequireComponent<IEncounterDefinitionReceiver<HazardModel>>());
        Assert.All(Data.PetDefinitions.Keys, type => Assert.Equal(type, Link<PetResourceLink>(type).GetPetPrefab(9)?.Name));
        // "and" binds tighter than "or", so this reads as Head to Feet, or Hands. The range
        // follows the order of the enum's values, so moving a category there changes what is
        // checked.
        Assert.All(
            Data.Items.Values.Where(item => item.Category is >= ItemCategory.Head and <= ItemCategory.Feet or ItemCategory.Hands)
                .Select(item => Link<ItemResourceLink>(item.Type)),
            link => Assert.True(link.MaleModel.Exists() && link.FemaleModel.Exists()));
    }

    [Fact]
    public void EveryAttackOfEveryCreatureLandsOneBlowAndComesBackToRest()
    {
        var figures = Data.Enemies.Keys.Select(FigureOf)
            .Concat(Data.PetDefinitions.Keys.Select(type => Link<PetResourceLink>(type).GetPetPrefab(0)!));

        Assert.All(figures, figure =>
        {
            var animator = Bare(figure.GetComponentInChildren<Skeleton>(includeInactive: true)!);
            List<int> reports = [];
            // Both callbacks write to one list to keep their order: a blow adds 0, the start of a
            // state adds that state's id.
            var relay = animator.RequireComponent<AnimationClipCallbackHelper>();
            (relay.HitAnimationCallback, relay.AnimationStateStartedCallback) = (() => reports.Add(0), reports.Add);
            animator.SetFloat(CharacterAnimationStates.CombatMode, 1);

            foreach (int attack in new[] { CharacterAnimationStates.MeleeAttack, CharacterAnimationStates.RangedAttack })
            {
                for (int number = 0; number < 5; number++)
                {
                    reports.Clear();
                    animator.SetFloat(CharacterAnimationStates.AttackNumber, number);
                    animator.SetTrigger(attack);
                    // 40 frames of 0.04 seconds give each attack 1.6 seconds to finish and return.
                    _rig.Step(40, 0.04f);
                    // The whole list is compared, so a second blow, a missing one or a detour
                    // through another state fails as well.
                    Assert.Equal([attack, 0, CharacterAnimationStates.Idle], reports);
                }
            }
            animator.GameObject.Destroy();
        });
    }

    [Theory]
    [InlineData("story/scientist", 0.7f)]
    [InlineData("story/scientist", 2.5f)]
    [InlineData("story/scientist", 5)]
    [InlineData("enemies/boar", 1)]
    [InlineData("enemies/boar_boss", 3)]
    [InlineData("pets/piglet", 4)]
    public void AFootOnTheGroundStaysWhereItIs(string figure, float speed)
    {
        // Finer than a normal frame, so that the short time a foot is on the ground still yields
        // many samples.
        const float Frame = 1 / 240f;
        var template = _rig.World.Resources.Require<GameObject>("templates/figures/" + figure);
        var animator = Bare(template.GetComponentInChildren<Skeleton>(includeInactive: true)!);
        var skeleton = animator.RequireComponent<Skeleton>();
        int foot = skeleton.Model!.Bones.Index().First(bone => bone.Item.Name.StartsWith("Foot")).Index;
        animator.SetFloat(CharacterAnimationStates.SpeedFloat, speed);
        // Lets the animator settle into the gait before measuring.
        _rig.Step(40);

        List<Vector3> places = [];
        for (int i = 0; i < 240; i++)
        {
            _rig.Step(1, Frame);
            // The figure itself stays in place, so a foot that would stand still on real ground
            // has to move backwards here at walking speed.
            places.Add(animator.Transform.TransformPoint(skeleton.Pose[foot].Translation));
        }

        // Whatever is within 0.008 of the lowest point counts as touching the ground.
        float ground = places.Min(place => place.Y) + 0.008f;
        // Each place is paired with the next one, and a Z that falls by 0.01 in a frame makes a
        // speed of 2.4.
        var backwards = places.Zip(places.Skip(1), (from, to) => (from.Y, Speed: (from.Z - to.Z) / Frame))
            .Where(step => step.Y < ground).Select(step => step.Speed).Order().ToList();
        // The median keeps the few samples of landing and lifting off from counting much. At speed
        // 4 it must lie between 3 and 5.
        Assert.InRange(backwards[backwards.Count / 2] / speed, 0.75f, 1.25f);
    }

    /// <summary>The bones and the animator of a figure, without its behaviour.</summary>
    private static Animator Bare(Skeleton original)
    {
        // The scale is copied because it affects how far a foot travels in the world, and with it
        // the measured speed.
        var copy = new GameObject(original.Name);
        copy.Transform.LocalScale = original.Transform.LocalScale;
        copy.AddComponent<AnimationClipCallbackHelper>();
        var animator = copy.AddComponent(new Animator { Graph = original.RequireComponent<Animator>().Graph });
        copy.AddComponent(new Skeleton { Model = original.Model });
        return animator;
    }

    private GameObject FigureOf(string enemy) => Link<ParticipantResourceLink>(enemy).SpawnedPrefab!.GameObject;

    private T Link<T>(string type)
        where T : Asset => _rig.Get<ResourceLinkingService>().Get<T>(type)!;
}
