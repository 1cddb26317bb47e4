using System.Text.Json.Nodes;
using ORV.SceneStates;
using UIAutomation.Engine3d.ext;

namespace ORV.Tests.Tales;

/// <summary>The veteran in a stage of the story: fights what comes, and remembers each bubble that she has seen.</summary>
public sealed class Wanderer(Rig rig)
{
    private readonly List<string> _heard = [];

    /// <summary>The words of the bubbles so far, without those that repeat the one before.</summary>
    public IReadOnlyList<string> Heard => _heard;

    public bool HasControls => rig.HasControls();

    private string? Bubble => rig.Get<UiService>() is var ui && ui.IsVisible(ScreenType.Tooltip)
        ? ui.GetLoadedBaseView<TooltipView>(ScreenType.Tooltip)!.Desctiption.Value
        : null;

    public static Wanderer In(Rig rig, int stageId, Action<JsonNode>? edit = null) =>
        Listening(rig.StandsBefore(stageId, edit).EntersStage(stageId));

    public static Wanderer InChallenge(Rig rig, int stageId) => Listening(rig.StandsBefore(stageId).EntersChallenge(stageId));

    /// <summary>The state of a prop's animator.</summary>
    public static string StateOf(string prop) => GameObject.Find(prop)!.RequireComponent<Animator>().GetCurrentState()!.Name;

    /// <summary>Walks up to the nearest enemy of that kind, and wins the battle that this begins.</summary>
    public void Defeats(string enemy)
    {
        rig.Player.WalksTo(enemy);
        rig.Sees(InABattle.Start);
        Eats();
        rig.WinsBattle();
    }

    public void WalksTo(string goal) => rig.Player.WalksTo(goal, Copes);

    /// <summary>The exit too, whatever is left to do.</summary>
    public void Uses(string goal)
    {
        rig.Player.Uses(goal, Copes);
        Waits(0.6f);
        if (rig.Player.Look(InAStage.LeaveAllTheSame) is not null)
            rig.Player.Taps(InAStage.LeaveAllTheSame);
    }

    /// <summary>Clicks towards a volume until its script takes over, and watches until that gives everything back.</summary>
    public void WatchesSceneAt(string volume, Action? meanwhile = null)
    {
        var guide = new StageGuide(rig.Container);
        rig.PlayUntil(
            () =>
            {
                if (!HasControls && rig.Get<StateMachine>() is { CurrentState: LevelState, IsInTransition: false })
                    return true;

                if (guide.FindWayTo(volume).Split(' ') is [StageGuide.OnTheWay, var x, var y])
                    rig.Clicks(new Vector2(float.Parse(x), float.Parse(y)));
                else
                    Copes();
                rig.Step(10);
                return false;
            },
            maxFrames: 2000);
        meanwhile?.Invoke();
        rig.PlayUntil(() => HasControls);
    }

    public void Waits(float seconds) => rig.Rest(TimeSpan.FromSeconds(seconds), frameSeconds: 0.02f);

    public bool CanReach(string goal)
    {
        var (there, corners) = (GameObject.Find(goal)!.Transform.Position.XZ, new List<Vector3>());
        rig.Get<PathfindingService>().FindPathAsync(rig.Castaway().Transform.Position.XZ, there, corners, _ => { });
        return corners.Count > 0 && Vector2.Distance(corners[^1].XZ, there) < 1.5f;
    }

    public void HasHeard(string prefix, params string[] keys) =>
        Assert.Equal(keys.Select(key => rig.Get<LocalizationService>().GetTranslation(prefix + key)), Heard);

    private static Wanderer Listening(Rig rig)
    {
        var wanderer = new Wanderer(rig);
        rig.Get<UpdateManager>().Subscribe(wanderer.Listen, TriggerType.OncePer200MsGameTime);
        return wanderer;
    }

    /// <summary>Stands for the meal that a player has before each battle; the server knows nothing of health.</summary>
    private void Eats()
    {
        var she = rig.Models.Get<CharacterModel>();
        she.Health = she.AttributeCurrent.MaxHitpoints;
    }

    private void Copes()
    {
        if (rig.Get<UiService>().IsVisible(ScreenType.BattleStart))
            Eats();

        // A boss outlasts the patience of a walk.
        if (rig.Shows(ScreenType.BattleHud))
            rig.Fights();
        else if (!rig.Copes())
            rig.Step();
    }

    private void Listen(float seconds)
    {
        if (Bubble is { } words && words != _heard.LastOrDefault())
            _heard.Add(words);
    }
}
