/*
 * Plays one stage from a queue of goals until the state machine has settled on the island map.
 * Crosses hands Moves to hands.Plays as the step to repeat; a step fights, offers help or follows
 * the guide towards _goal, so what must last between steps is kept in fields. Picks supplies the
 * next goal and Follows acts on the guide's advice. Tries are counted in _uses, so that places
 * drop out of the search for the nearest one.
 */
using Com.Quillmoor.Core.StateMachine;
using ORV.Controller;
using ORV.Game.NPC;
using ORV.SceneStates;
using ORV.Services;
using ORV.Tests;
using ORV.Ui;
using ORV.Views;
using UIAutomation.Engine3d.ext;

namespace Bench.Campaign;

/// <summary>Walks through a stage: uses what lies there, fights who stands there, and leaves by the exit.</summary>
internal sealed class Wayfarer(Hands hands, Fighter fighter, Nurse nurse)
{
    /// <summary>
    /// Limits only the places that PicksNearest finds; goals named by the stop are not checked
    /// against it.
    /// </summary>
    private const int MostUses = 3;
    private const int MostGlancesAtAGoal = 200;
    private const int GlancesForAPointer = 30;

    /// <summary>
    /// Beginnings of the place names worth a visit under the goal "*"; enemies are added separately
    /// in PicksNearest.
    /// </summary>
    private static readonly string[] Finds = ["poi_", "Knowledgepoint", "stageloot_story", "CoopCharacter"];

    private readonly Dictionary<string, int> _uses = [];
    private string? _goal;
    private int _glances;
    /// <summary>
    /// Moves in a row that found the click hint showing; one move without it sets this back to 0.
    /// </summary>
    private int _pointedAt;
    private Vector2 _buttonBefore;

    private Rig Rig => hands.Rig;

    private bool IsInStage => Rig.Get<StateMachine>() is { CurrentState: LevelState };

    /// <returns>Whether the stage was left by its exit.</returns>
    public bool Crosses(Stop stop) => Crosses(stop, [.. stop.Goals.Split(' '), "*", InAStage.Exit]);

    /// <summary>Straight to the exit; only who stands in her way is fought.</summary>
    public bool Rushes(Stop stop) => Crosses(stop, [InAStage.Exit]);

    private bool Crosses(Stop stop, string[] way)
    {
        var goals = new Queue<string>(way);
        _uses.Clear();
        _goal = null;
        // Reaching the map alone does not prove that the stage was completed, so the requests to
        // this path are counted before and after.
        int completed = Rig.Line.Paths.Count(path => path == "/map/complete");
        bool IsOver() => Rig.Get<StateMachine>() is { CurrentState: IslandMapState, IsInTransition: false };
        if (!hands.Plays(IsOver, () => Moves(goals)))
            throw new PlayFault($"No way on in stage {stop.Stage}; the goal was {_goal}. {hands.Describe()}");

        return Rig.Line.Paths.Count(path => path == "/map/complete") > completed;
    }

    private void Moves(Queue<string> goals)
    {
        if (Rig.BusyWith is not null)
            return;

        // The order matters: an open screen or popup keeps the fighter from acting, and walking
        // comes last, once nothing else needs handling and the nurse has nothing to do.
        if (Rig.Shows(ScreenType.BattleHud) && !hands.Ui.IsAnyScreenOrPopupOpen())
            fighter.Fights();
        else if (FindKindness() is { } button)
            Rig.Clicks(button);
        else if (!Rig.Copes() && IsInStage && Rig.HasControls() && !nurse.Recovers())
            GoesOn(goals);
    }

    /// <summary>The way to a friend: help a stranger up, and ask at the end of the stage.</summary>
    private Vector2? FindKindness() =>
        Rig.Shows(ScreenType.CoopPickUp) ? hands.At(AmongFriends.HelpUp)()
        : Rig.Shows(ScreenType.Result) && !Rig.ViewOf<StageResultView>(ScreenType.Result).AddToGameToggle.IsOn
            ? hands.At("Result", "add_friend")()
        : null;

    private void GoesOn(Queue<string> goals)
    {
        // What her hands are at may bring the next goal about.
        if (Rig.Castaway().GetComponent<Handiwork>() is { IsBusy: true })
            return;

        // What a script points at comes first, unless there is no way to it for now.
        _pointedAt = Rig.Shows(ScreenType.TutorialClickHint) ? _pointedAt + 1 : 0;
        // Counts 1 to 29 leave the move to the hint; from 30 on she walks on although it still
        // shows.
        if (_pointedAt is > 0 and < GlancesForAPointer)
            return;

        // The counter starts at 0 with each goal, so a goal is given up when it reads 201, and
        // that counts as a use.
        if (_goal is null || _glances++ > MostGlancesAtAGoal)
        {
            // Half-way between two ways of one length she would turn round for ever.
            if (_goal is not null)
                Uses(_goal);
            _glances = 0;
            _goal = Picks(goals);
            if (_goal is null)
                return;
        }

        Follows(new StageGuide(Rig.Container).FindWayTo(_goal), _goal);
    }

    private void Follows(string advice, string goal)
    {
        switch (advice.Split(' '))
        {
            case [StageGuide.AtButton, var x, var y]:
                var button = new Vector2(float.Parse(x), float.Parse(y));
                // Clicks only when the guide gives the same position as the last time it named a
                // button, so one that is still moving is not clicked.
                if (button == _buttonBefore)
                {
                    Rig.Clicks(button);
                    Uses(goal);
                    _goal = null;
                    Rig.Step(30);
                }
                _buttonBefore = button;
                break;
            case [StageGuide.OnTheWay or StageGuide.AtThing, var x, var y]:
                Rig.Clicks(new Vector2(float.Parse(x), float.Parse(y)));
                break;
            // A missing way or a vanished thing counts as a use just like an arrival, otherwise
            // PicksNearest could offer the same place for ever.
            case [StageGuide.Arrived] or [StageGuide.NoWay] or [StageGuide.Gone]:
                Uses(goal);
                _goal = null;
                break;
        }
    }

    private void Uses(string goal) => _uses[goal] = _uses.GetValueOrDefault(goal) + 1;

    private string? Picks(Queue<string> goals)
    {
        // The last goal is never taken out, so the exit can be tried again and the queue never
        // runs empty. With "a * exit", "a" is taken once, "*" stays in front while something is
        // near, and then the exit remains.
        if (goals.Peek() != "*")
            return goals.Count > 1 ? goals.Dequeue() : goals.Peek();

        if (PicksNearest() is { } near)
            return near;

        goals.Dequeue();
        return null;
    }

    private string? PicksNearest()
    {
        var here = Rig.Castaway().Transform.Position.XZ;
        var finds = Rig.Player.Places().Where(place => Finds.Any(place.StartsWith) && !place.StartsWith(InAStage.Exit));
        var enemies = Rig.World.Scenes.FindComponents<EnemyNpcBehaviour>()
            .Where(enemy => enemy.IsActiveAndEnabled).Select(enemy => NameOf(enemy.GameObject));
        // Nearest means the straight distance on the ground, not the length of the path; places
        // without a path are dropped before sorting.
        return finds.Concat(enemies).Where(place => _uses.GetValueOrDefault(place) < MostUses)
            .Select(place => (place, thing: FindThing(place)))
            .Where(found => found.thing.Exists() && CanReach(found.thing!))
            .OrderBy(found => Vector2.Distance(found.thing!.Transform.Position.XZ, here))
            .Select(found => found.place).FirstOrDefault();
    }

    /// <summary>
    /// The id keeps two enemies of one kind apart in _uses: "enemy_boar(Clone)" with id 7 becomes
    /// "enemy_boar#7". FindThing compares this same form.
    /// </summary>
    private static string NameOf(GameObject thing) => $"{thing.Name.Replace("(Clone)", "")}#{thing.InstanceId}";

    private GameObject? FindThing(string place) => Rig.World.Scenes.Roots()
        .SelectMany(root => root.SelfAndDescendants()).FirstOrDefault(thing => NameOf(thing) == place);

    private bool CanReach(GameObject thing)
    {
        var (there, corners) = (thing.Transform.Position.XZ, new List<Vector3>());
        // The corners are read straight after the call, so a path not filled in by then counts as
        // none. It may end short of the thing: 2.4 away is near enough, 2.5 is not.
        Rig.Get<PathfindingService>().FindPathAsync(Rig.Castaway().Transform.Position.XZ, there, corners, _ => { });
        return corners.Count > 0 && Vector2.Distance(corners[^1].XZ, there) < 2.5f;
    }
}
