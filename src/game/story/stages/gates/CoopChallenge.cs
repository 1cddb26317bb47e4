/*
 * Runs two separate tracks through a stage of three gates: OpenGates opens them by battles fought,
 * while the thresholds move the objectives on as the player walks through. Wire sets up both, so a
 * subclass that overrides it has to call the base. GateOpened lets a subclass add to each opening.
 */
using static ORV.Flow.Flow_ListenToGameStateChange;
using static ORV.Flow.NameKind;

namespace ORV.Flow;

/// <summary>What the four Gates share: each won battle opens the next gate, and each court left behind is a star.</summary>
public abstract class CoopChallenge : FlowScript
{
    private const string FirstCourt = "CoopChallenge_Boss1";
    private const string SecondCourt = "CoopChallenge_Boss2";
    private const string Champion = "CoopChallenge_Boss3";

    public GameObject TriggerObjective0 = null!;
    public GameObject TriggerObjective1 = null!;
    public GameObject TriggerObjective2 = null!;
    public GameObject TriggerObjective3 = null!;
    public GameObject Gate1 = null!;
    public GameObject Gate2 = null!;
    public GameObject Gate3 = null!;
    public GameObject CollisionGate1 = null!;
    public GameObject CollisionGate2 = null!;
    public GameObject CollisionGate3 = null!;

    protected override void Wire()
    {
        WhenStageLoaded(OpenGates);
        Threshold(TriggerObjective0, starts: FirstCourt);
        Threshold(TriggerObjective1, completes: FirstCourt, starts: SecondCourt);
        Threshold(TriggerObjective2, completes: SecondCourt, starts: Champion);
        Threshold(TriggerObjective3, completes: Champion);
    }

    /// <param name="gate">Counted from 1.</param>
    protected virtual void GateOpened(int gate)
    {
    }

    private async FlowRun OpenGates()
    {
        (GameObject Gate, GameObject Blocker)[] gates =
            [(Gate1, CollisionGate1), (Gate2, CollisionGate2), (Gate3, CollisionGate3)];
        // The array's order is the order of opening; after the third battle the flow ends.
        foreach (var (index, (gate, blocker)) in gates.Index())
        {
            // Only a won battle leads back to the stage.
            await StateVisible(GameStateChangeType.Combat);
            // Combat has to show before Level counts, so each turn of the loop uses up one battle.
            await StateVisible(GameStateChangeType.Level);
            SetBool(gate, "Open", true);
            TurnOff(blocker);
            // The index runs from 0 to 2, so the first battle reports gate 1 and the last gate 3.
            GateOpened(index + 1);
        }
    }

    private void Threshold(
        GameObject volume, [Names(Objective)] string? completes = null, [Names(Objective)] string? starts = null) =>
        WhenPlayerEnters(volume, async () =>
        {
            // The volume goes first, so walking back through cannot repeat the step.
            // TriggerObjective1, for example, completes CoopChallenge_Boss1 and then starts
            // CoopChallenge_Boss2.
            Destroy(volume);
            if (completes is not null)
                Flow_CompleteObjective.In(completes);
            if (starts is not null)
                Flow_StartObjective.In(starts);
        });
}
