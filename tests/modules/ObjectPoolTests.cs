/*
 * Checks how the pool types differ in handing out and taking back objects, what Destroy leaves
 * behind, and how poolable objects return to their pool.
 */
using Com.Quillmoor.Core.ObjectPool;

namespace Modules.Tests;

public sealed class ObjectPoolTests
{
    /// <summary>
    /// The columns are size, given and taken, out of three tries each. With size 2, FixedSize gives
    /// all three but takes back two, while Dynamic gives only its two and takes three.
    /// </summary>
    [Theory]
    [InlineData(ObjectPoolType.FixedSize, 2, 3, 2)]
    [InlineData(ObjectPoolType.FixedSize, 0, 0, 0)]
    [InlineData(ObjectPoolType.Dynamic, 2, 2, 3)]
    [InlineData(ObjectPoolType.AutoExpand, 0, 3, 3)]
    public void TheTypeDecidesHowManyOfThreeAreGivenAndTaken(ObjectPoolType type, int size, int given, int taken)
    {
        var pool = new ObjectPool<object>(type);
        pool.Initialize(size);

        Assert.Equal(given, Enumerable.Range(0, 3).Count(_ => pool.GetObject() is not null));
        // Adding starts from the state that the three requests left behind, not from a fresh pool.
        Assert.Equal(taken, Enumerable.Range(0, 3).Count(_ => pool.AddObject(new object())));
    }

    [Theory]
    [InlineData(ObjectPoolType.FixedSize, false)]
    [InlineData(ObjectPoolType.AutoExpand, true)]
    public void ADestroyedPoolIsDeadUntilItIsInitialisedAgain(ObjectPoolType type, bool revives)
    {
        var pool = new ObjectPool<object>(type);
        pool.Initialize(1);
        Assert.False(pool.Initialize(1));
        pool.Destroy();

        Assert.Null(pool.GetObject());
        Assert.False(pool.AddObject(new object()));
        // The tuple is evaluated from left to right, so Initialize runs before GetObject.
        Assert.Equal((revives, revives), (pool.Initialize(1), pool.GetObject() is not null));
    }

    [Fact]
    public void ObjectsThatAreLetGoComeBackLastFirstUnlessTheyWereDestroyed()
    {
        var pool = new ObjectPool<PoolableObject>(ObjectPoolType.AutoExpand);
        // Each object needs its pool as parent, since Dispose returns it there.
        pool.FactoryMethod = () => new PoolableObject { ParentPool = pool };
        List<PoolableObject> held = [pool.GetObject()!, pool.GetObject()!, pool.GetObject()!];

        held[2].Destroy();
        // The destroyed object is disposed as well and must not get back into the pool.
        held.ForEach(item => item.Dispose());

        Assert.Equal([held[1], held[0]], pool.Stack);
    }
}
