/*
 * Checks in which order the message broker calls its subscribers, how long a subscription lasts,
 * and what happens when the list changes during a delivery. Most handlers write to _heard, so
 * comparing that one list shows who was called, with which number and in which order. xUnit makes
 * a new instance of the class for each test, so the broker and the list start out empty.
 */
namespace ORV.Tests.Core;

public sealed class MessageBrokerTests
{
    private readonly ORVMessageBroker _broker = new();
    private readonly List<string> _heard = [];

    [Fact]
    public void TheNewestSubscriberHearsFirstAndOneThatThrowsStopsNobody()
    {
        using var game = new TestGame();
        _broker.Sub<int>(A);
        // Sits between the other two, so B is called before the failure and A after it. The
        // exception must not reach Pub's caller; it is expected in the game's error log instead.
        _broker.Sub<int>(_ => throw new InvalidOperationException("broken"));
        _broker.Sub<int>(B);

        _broker.Pub(1);

        Assert.Equal(["B1", "A1"], _heard);
        Assert.Matches(@"\d\d:\d\d:\d\d\.\d{3}: .*broken", Assert.Single(game.TakeErrors()));
    }

    [Fact]
    public void AComponentHearsWhileDisabledAndNotOnceDestroyed()
    {
        using var game = new TestGame();
        var updates = new UpdateManager();
        var ear = new GameObject("Ear").AddComponent<Ear>();
        _broker.Sub<float>(ear.Hear);
        // The target of this lambda is a closure and not the component, so the owner has to be
        // named. In the Sub call above, the delegate's own target is the component.
        _broker.Listen<int>(ear, number => ear.Hear(number));
        updates.Subscribe(ear.Hear, TriggerType.OncePerFrameRealTime);

        ear.GameObject.SetActive(false);
        Speak();
        ear.GameObject.DestroyNow();
        Speak();

        // The three numbers come by three routes, all from the first Speak, when the object was
        // inactive. The second Speak adds nothing.
        Assert.Equal([1f, 2f, 3f], ear.Heard);
        Assert.Equal(0, _broker.GetSubscriptionCount() + updates.SubscriptionCount);

        void Speak()
        {
            _broker.Pub(1f);
            _broker.Pub(2);
            updates.Tick(3f, 0f);
        }
    }

    [Fact]
    public void MessagesAndClicksThatBeganTogetherEndTogether()
    {
        var subscriptions = new Subscriptions();
        var click = new Signal();
        // Added directly to the signal and never heard, because adding the click through the
        // subscriptions replaces the listeners it had.
        click.AddListener(() => _heard.Add("click of the last opening"));
        subscriptions.Add(_broker.Listen<int>(owner: null, A));
        subscriptions.Add(click, () => _heard.Add("click"));
        Speak();

        subscriptions.End();
        Speak();
        // The same object can be filled again after End. The click is not added again, so the last
        // Speak brings only A1.
        subscriptions.Add(_broker.Listen<int>(owner: null, A));
        Speak();

        Assert.Equal(["A1", "click", "A1"], _heard);

        void Speak()
        {
            _broker.Pub(1);
            click.Invoke();
        }
    }

    [Fact]
    public void SubscribingAgainKeepsOneSubscriptionInItsOldPlace()
    {
        _broker.Sub<int>(A);
        _broker.Sub<int>(B);
        _broker.Sub<int>(B);
        _broker.Unsubscribe<int>(A);
        Assert.Equal(1, _broker.GetSubscriptionCount(typeof(int)));
        _broker.Sub<int>(A);

        _broker.Pub(1);

        // A newcomer is heard first, but A returns to the place it had before it was unsubscribed,
        // behind B.
        Assert.Equal(["B1", "A1"], _heard);
    }

    [Fact]
    public void WhoJoinsOrLeavesDuringADeliveryDoesNotHearIt()
    {
        _broker.Sub<int>(A);
        _broker.Sub<int>(_ =>
        {
            _broker.Unsubscribe<int>(A);
            _broker.Sub<int>(B);
        });

        _broker.Pub(1);
        _broker.Pub(2);

        Assert.Equal(["B2"], _heard);
    }

    [Fact]
    public void ANestedDeliveryDoesNotShiftTheListUnderTheOuterOne()
    {
        _broker.Sub<int>(A);
        _broker.Sub<int>(B);
        _broker.Sub<int>(number =>
        {
            _heard.Add($"C{number}");
            _broker.Unsubscribe<int>(A);
            if (number == 1)
                _broker.Pub(2);
        });

        _broker.Pub(1);

        // C removes A while the outer delivery is still running. If the list closed up at once, B
        // would slip from index 1 to 0, and a walk from the end would meet C again instead of B.
        Assert.Equal(["C1", "C2", "B2", "B1"], _heard);
    }

    [Fact]
    public void TheTypeThatTheCallerNamesDecides()
    {
        _broker.Sub<object>(_ => _heard.Add("object"));
        _broker.Sub<string>(_ => _heard.Add("string"));

        // The text is a string at run time, yet only the handler for object hears it.
        _broker.Pub<object>("text");
        _broker.ClearAllSubscriptions();
        _broker.Pub("text");

        Assert.Equal(["object"], _heard);
    }

    private void A(int number) => _heard.Add($"A{number}");

    private void B(int number) => _heard.Add($"B{number}");

    private sealed class Ear : Component
    {
        public List<float> Heard { get; } = [];

        public void Hear(float number) => Heard.Add(number);
    }
}
