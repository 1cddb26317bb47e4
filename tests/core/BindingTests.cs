/*
 * Checks how a binding container carries a published model into a view's widgets and the widgets'
 * input back into callbacks. Bindings are declared in a chain that Finish closes, and from then on
 * a Hero published through the broker updates the widgets until Unsubscribe is called. The fixture
 * shares one game, one view and one container per test, and the container starts with the Hero
 * that the game's models hold.
 */
using ORV.Infrastructure.MVFramework;
using ORV.Localization;

namespace ORV.Tests.Core;

public sealed class BindingTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly View _view;
    private readonly SubscriptionBindingContainer<Hero> _bindings;

    public BindingTests()
    {
        _view = new View();
        _bindings = new(_game.Broker, _game.Models, new ViewLocalizationHelper("", null), _game.Models.Get<Hero>(), _view);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void WidgetsFollowThePublishedModelUntilTheViewLetsGo()
    {
        var health = Make<Text>();
        var alive = Make<Toggle>();
        var share = Make<Slider>();
        // Level is bound without a key and still shows the model's Level. After For("Health") the
        // keys count from that member, since Now, Most and Share exist on Health and not on Hero.
        _bindings.Bind(_view.Level).Bind(alive, "IsAlive")
            .For("Health").BindFormat(health, "{0}/{1}", "Now", "Most").Bind(share, "Share")
            .Finish();
        Assert.Equal(("7", "3/10", true, 0.3f), (_view.Level.Value, health.Value, alive.IsOn, share.Value));

        _game.Broker.Pub(new Hero { Level = 8, Health = new Health(0, 12) });
        _bindings.Unsubscribe();
        // This hero would bring back 7 and 3/10, so the values of the hero before it prove that
        // the binding has ended.
        _game.Broker.Pub(new Hero());

        Assert.Equal(("8", "0/12", false, 0f), (_view.Level.Value, health.Value, alive.IsOn, share.Value));
    }

    [Fact]
    public void AButtonCallsOnlyItsLastBindingWithTheLatestModel()
    {
        var button = Make<Button>();
        List<int> levels = [];
        // Binding the same button again replaces the first action, so neither -1 nor the initial
        // level 7 may reach the list.
        _bindings.BindButton(button, () => levels.Add(-1)).BindButton(button, hero => levels.Add(hero.Level)).Finish();

        _game.Broker.Pub(new Hero { Level = 9 });
        button.OnClick.Invoke();
        _bindings.Unsubscribe();
        button.OnClick.Invoke();

        Assert.Equal([9], levels);
    }

    [Fact]
    public void ChangesReachTheViewsCallbacks()
    {
        var sound = Make<Toggle>();
        List<object> heard = [];
        // With reverseOutput, switching the toggle on reports false. The 7 comes first in the list
        // because the model action already runs with the current hero while the bindings are made.
        _bindings.BindToggle(sound, muted => heard.Add(muted), reverseOutput: true)
            .BindModelChangeAction(hero => heard.Add(hero.Level))
            .Finish();

        sound.IsOn = true;
        _game.Broker.Pub(new Hero { Level = 8 });
        _bindings.Unsubscribe();
        _game.Broker.Pub(new Hero());

        Assert.Equal([7, false, 8], heard);
    }

    [Fact]
    public void AMistakeShowsWhenTheBindingIsMade()
    {
        // Both calls throw from Bind itself, before any Finish: the first for a member that Health
        // lacks, the second for a widget that cannot take the value.
        Assert.Contains("'Least'", Assert.Throws<ArgumentException>(() => _bindings.Bind(_view.Level, "Health.Least")).Message);
        Assert.Throws<ArgumentException>(() => _bindings.Bind(Make<Image>(), "Level"));
    }

    private static T Make<T>()
        where T : Component, new() => GameObject.Create<RectTransform>(typeof(T).Name).AddComponent<T>();

    private sealed class View
    {
        public readonly Text Level = Make<Text>();
    }

    private sealed class Hero
    {
        public int Level = 7;

        public Health Health { get; init; } = new(3, 10);

        public bool IsAlive => Health.Now > 0;
    }

    private sealed record Health(int Now, int Most)
    {
        /// <summary>
        /// Without the cast, 3 / 10 would be an integer division and give 0 instead of 0.3.
        /// </summary>
        public float Share => (float)Now / Most;
    }
}
