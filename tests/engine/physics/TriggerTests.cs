/*
 * Tests when triggers report that something entered, stayed or left, and whether two shapes really
 * touch. The constructor sets a player inside a spherical zone, and a Listener on the zone writes
 * what it hears into the diary. Contacts are compared from one fixed step to the next, so nothing
 * is reported until a step runs. Scripts of short words, carried out by Perform, bring about the
 * changes in between.
 */
namespace SceneEngine.Tests;

public sealed class TriggerTests : EngineTest
{
    private readonly SphereCollider _zone;
    private readonly CapsuleCollider _player;
    private readonly Listener _listener;

    public TriggerTests()
    {
        _zone = new GameObject("zone").AddComponent(new SphereCollider { IsTrigger = true, Radius = 2 });
        _listener = _zone.GameObject.AddComponent(new Listener(Diary));
        _player = new GameObject("player").AddComponent<CapsuleCollider>();
    }

    /// <summary>The player stands inside and has been reported. A bar is a fixed step.</summary>
    [Theory]
    [InlineData("|", "")]
    [InlineData("leave |", "exit")]
    [InlineData("leave | return |", "exit, enter")]
    [InlineData("leave return |", "")]
    [InlineData("carry-zone-off |", "exit")]
    [InlineData("shrink | grow |", "exit, enter")]
    [InlineData("zone-off |", "")]
    [InlineData("zone-off | zone-on |", "enter")]
    [InlineData("zone-off zone-on |", "enter")]
    [InlineData("player-off player-on |", "enter")]
    [InlineData("player-off leave player-on | return |", "enter")]
    [InlineData("destroy-player | |", "")]
    [InlineData("disable-listener leave | return |", "exit, enter")]
    public void ReportsWhatChanged(string script, string expected)
    {
        // The first step reports the player, so the scripts begin with a known contact. Switching
        // off or destroying either side forgets the contact without an exit, and switching it on
        // again brings a new enter, even with no step in between. Leaving and returning between
        // two steps goes unnoticed. A disabled listener still hears.
        Step();
        AssertDiary("enter");

        foreach (string act in script.Split(' '))
            Perform(act);

        AssertDiary(expected);
    }

    [Fact]
    public void TellsBothSidesOnceForEachFixedStep()
    {
        _player.IsTrigger = true;
        var other = _player.GameObject.AddComponent(new Listener(Diary));

        // Half a fixed step is not enough to report anything. The next 0.05 makes 0.06 in all,
        // which is three steps: one enter, then two stays.
        Step(delta: 0.01f);
        AssertDiary("");
        Step(delta: 0.05f);

        AssertDiary("enter, enter");
        Assert.Equal((_player, _zone, 2), (_listener.Met, other.Met, other.Stays));
    }

    [Fact]
    public void AZoneThatSwitchesItselfOffHearsOfNobodyElse()
    {
        new GameObject("second").AddComponent<SphereCollider>();
        // Two colliders stand in the zone. The first report switches the zone off, and the second
        // must then be dropped, although both were found in the same step.
        _listener.OnEnter = () => _zone.GameObject.SetActive(false);

        Step(2);

        AssertDiary("enter");
    }

    /// <summary>
    /// Against a trigger box of side 2 at the origin that is turned 45° about y: its corner reaches to x = 1.41.
    /// </summary>
    [Theory]
    [InlineData("<SphereCollider />", "1.85 0 0", "0", true)]
    [InlineData("<SphereCollider />", "1.2 0 1.2", "0", false)]
    [InlineData("<SphereCollider Center='-1 0 0' />", "2.8 0 0", "0", true)]
    [InlineData("<CapsuleCollider Height='6' />", "4.3 0 0", "0 0 90", true)]
    [InlineData("<CapsuleCollider Height='6' />", "4.5 0 0", "0 0 90", false)]
    [InlineData("<CapsuleCollider Height='9' />", "1 0 1", "0 0 10", true)]
    [InlineData("<BoxCollider />", "1.85 0 0", "0", true)]
    [InlineData("<BoxCollider />", "1.3 0 1.3", "0", false)]
    [InlineData("<BoxCollider Size='9 0.1 0.1' />", "0 0.9 0", "0", true)]
    public void ShapesOverlapWhereTheyReallyTouch(string shape, string position, string rotation, bool touches)
    {
        // The turned box has its faces 1 from the centre. A sphere at (1.2, 0, 1.2) is 1.70 away
        // and reaches to 1.20, so it misses, though upright boxes around the two would overlap.
        // The capsule of height 6 reaches 3 along x: from 4.3 to 1.3, inside the corner, but from
        // 4.5 only to 1.5. The long thin bar runs right through the box, with no corner of either
        // inside the other.
        Ship(("other.xml", $"<object position='{position}' rotation='{rotation}'>{shape}</object>"));
        var box = new GameObject().AddComponent(new BoxCollider { IsTrigger = true, Size = new Vector3(2) });
        box.Transform.EulerAngles = new Vector3(0, 45, 0);
        box.GameObject.AddComponent(new Listener(Diary));
        World.Resources.Require<GameObject>("other").Instantiate();

        Step();

        AssertDiary(touches ? "enter" : "");
    }

    private void Perform(string act)
    {
        Action action = act switch
        {
            "|" => () => Step(),
            "leave" => () => _player.Transform.Position = new Vector3(2.6f, 0, 0),
            "return" => () => _player.Transform.Position = new Vector3(2.4f, 0, 0),
            "carry-zone-off" => () => _zone.Transform.Position = new Vector3(0, 0, 100),
            "shrink" => () => _zone.Radius = 0,
            "grow" => () => _zone.Radius = 1,
            "zone-off" => () => _zone.GameObject.SetActive(false),
            "zone-on" => () => _zone.GameObject.SetActive(true),
            "player-off" => () => _player.IsEnabled = false,
            "player-on" => () => _player.IsEnabled = true,
            "destroy-player" => _player.GameObject.Destroy,
            "disable-listener" => () => _listener.IsEnabled = false,
            _ => throw new ArgumentException(act),
        };
        action();
    }

    private sealed class Listener(List<string> diary) : Component
    {
        public Action? OnEnter { get; set; }

        public Collider? Met { get; private set; }

        public int Stays { get; private set; }

        protected override void TriggerEntered(Collider other)
        {
            diary.Add("enter");
            Met = other;
            // The hook comes last, so the entry and Met stand even if it switches the zone off.
            OnEnter?.Invoke();
        }

        protected override void TriggerStayed(Collider other) => Stays++;

        protected override void TriggerExited(Collider other) => diary.Add("exit");
    }
}
