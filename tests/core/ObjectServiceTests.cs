/*
 * Checks the services that copy, pool and look up game objects, all taken from the container of
 * one TestGame per test. The tests share a template object, from which both the copies and the
 * pools are made. Destruction is often complete only after a frame, so several tests call Step
 * before they ask whether an object still exists.
 */
namespace ORV.Tests.Core;

public sealed class ObjectServiceTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly GameObject _template = new("Template");

    private InstantiationService Copies => _game.Get<InstantiationService>();

    private PoolingService Pools => _game.Get<PoolingService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AnInactiveCopyIsInjectedDownToItsChildren()
    {
        // The component sits on a child, so injecting only the root of the copy would leave Models
        // null.
        new GameObject().AddComponent<Needy>().Transform.SetParent(_template.Transform);

        var copy = Copies.InstantiatePrefab(_template, activate: false);

        Assert.False(copy.ActiveSelf);
        Assert.Same(_game.Models, copy.GetComponentInChildren<Needy>(includeInactive: true)?.Models);
    }

    [Fact]
    public void ChildrenKeepTheTemplatesPlacementAndLeaveAtOnce()
    {
        var parent = new GameObject { Transform = { Position = new(10, 0, 0) } };
        _template.Transform.Position = new(1, 2, 3);
        GameObject[] children = [.. Enumerable.Range(0, 3).Select(_ => Copies.InstantiatePrefabAsChild(_template, parent))];
        // The template's position counts as local to the parent: 10 + 1 gives 11 on the first
        // axis.
        Assert.Equal(new(11, 2, 3), children[0].Transform.Position);

        Copies.DestroyAllChildren(parent);
        // The children are detached within the call itself, before a frame has passed; their end
        // is checked after the Step.
        Assert.Equal(0, parent.Transform.ChildCount);

        _game.Step();
        Assert.DoesNotContain(children, child => child.Exists());
    }

    [Fact]
    public void APoolHandsOutFreeCopiesButNeverDeadOnes()
    {
        var first = Pools.GetOrCreate(_template, _template);
        var second = Pools.GetOrCreate(_template, _template);
        first.SetActive(false);
        second.SetActive(false);
        // Destroyed while it lies free in the pool, so the pool has to pass over it and hand out
        // the second copy.
        first.DestroyNow();

        Assert.Same(second, Pools.GetOrCreate(_template, _template));
        Assert.NotSame(second, Pools.GetOrCreate(_template, _template));
    }

    [Fact]
    public void APoolLivesUntilItsLastHolderLetsGo()
    {
        GameObject one = new(), other = new();
        var copy = Pools.GetOrCreate(_template, one);
        Pools.GetOrCreate(_template, other);

        // The copy was made for this holder, but it stays because the other one still uses the
        // pool of the same template.
        Pools.ReleasePools(one);
        _game.Step();
        Assert.True(copy.Exists());

        Pools.ReleasePools(other);
        _game.Step();
        Assert.False(copy.Exists());
    }

    [Fact]
    public void AFormerPlayerDoesNotRemoveItsSuccessor()
    {
        var lookup = _game.Get<GameObjectLookupService>();
        GameObject former = new(), current = new();
        lookup.SetPlayer(former);
        lookup.SetPlayer(current);

        lookup.RemovePlayer(former.InstanceId);
        // Null is refused with an error and does not clear the player, so the current one is still
        // there afterwards.
        lookup.SetPlayer(null);

        Assert.Same(current, lookup.GetPlayer());
        Assert.Contains("Use RemovePlayer() method instead", Assert.Single(_game.TakeErrors()));
    }

    private sealed class Needy : Component
    {
        [Transient]
        public ModelCache? Models { get; private set; }

        [Inject]
        public void AfterInject(ModelCache models) => Models = models;
    }
}
