/*
 * Tests the container: bindings, circles, the order of injection and life calls, and the injection
 * of a tree of objects. The nested classes are the things to bind: Mill and Farm need each other,
 * while Smith and Cook write each call they get into the shared diary through their base class
 * Worker.
 */
namespace SceneEngine.Tests;

public sealed class ContainerTests : EngineTest
{
    private readonly Container _container = new();

    private interface IWorker;

    /// <summary>
    /// Mill takes Farm in its constructor and Farm takes Mill through a property. Whichever is
    /// asked for first, both must end up holding the same pair.
    /// </summary>
    [Theory]
    [InlineData(typeof(Mill))]
    [InlineData(typeof(Farm))]
    public void ACircleThroughAConstructorResolvesFromEitherEnd(Type first)
    {
        _container.Bind<Mill>();
        _container.Bind<Farm>();
        _container.Resolve(first);
        Assert.Same(_container.Resolve<Mill>(), _container.Resolve<Mill>().Farm.Mill);
    }

    [Fact]
    public void LifeContractsAndListsKeepTheBindingOrderAndBaseClassesAreInjectedFirst()
    {
        _container.BindInstance(Diary);
        _container.Bind<Smith>().AsAllInterfaces();
        // Cook is bound under IWorker only, yet it is still initialized and disposed, and found by
        // its own type.
        _container.Bind<Cook>().As<IWorker>();

        _container.Build();
        Assert.Equal([_container.Resolve<Smith>(), _container.Resolve<Cook>()], _container.Resolve<List<IWorker>>());
        _container.Dispose();

        // Both are injected before either begins, and they leave in the order of binding, not in
        // reverse.
        AssertDiary("Smith hired, Smith armed, Cook hired, Smith begins, Cook begins, Smith leaves, Cook leaves");
    }

    [Fact]
    public void AMissingBindingNamesWhoAskedForIt()
    {
        _container.Bind<Mill>();
        Assert.Equal("Farm is not bound; Mill asks for it.",
            Assert.Throws<InvalidOperationException>(_container.Resolve<Mill>).Message);
    }

    [Fact]
    public void ATreeIsInjectedChildrenFirstAndBearsWhatHappensOnTheWay()
    {
        var root = NewProbe("root");
        var first = NewProbe("first", root);
        var doomed = NewProbe("doomed", root);
        // The probe notes its entry before it runs the hook, so "faulty injected" appears although
        // the hook throws. The error is logged and the root still gets its turn.
        NewProbe("faulty", root).On["injected"] = () => throw new InvalidOperationException("boom");
        // The first child destroys a sibling that is still waiting, which must then be skipped.
        first.On["injected"] = doomed.GameObject.DestroyNow;

        _container.InjectHierarchy(root.GameObject);

        Assert.Equal(["first injected", "faulty injected", "root injected"], Diary.Where(entry => entry.EndsWith("injected")));
        Assert.Single(TakeErrors());
    }

    private sealed class Mill(Farm farm)
    {
        public Farm Farm => farm;
    }

    private sealed class Farm
    {
        [Inject]
        public Mill? Mill { get; private set; }
    }

    private abstract class Worker : IWorker, IInitializable, IDisposable
    {
        /// <summary>
        /// Notes made before Hire go into this private list and are lost. So "Smith armed" reaches
        /// the shared diary only if the base class is injected first.
        /// </summary>
        private List<string> _diary = [];

        public void Initialize() => Note("begins");

        public void Dispose() => Note("leaves");

        protected void Note(string what) => _diary.Add($"{GetType().Name} {what}");

        [Inject]
        private void Hire(List<string> diary)
        {
            _diary = diary;
            Note("hired");
        }
    }

    private sealed class Smith : Worker
    {
        [Inject]
        private void Arm() => Note("armed");
    }

    private sealed class Cook : Worker;
}
