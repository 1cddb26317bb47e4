namespace ORV.Flow;

/// <summary>Sun Gate: lamps show which gates are open.</summary>
public sealed class CoopChallengeRegion4 : CoopChallenge
{
    public GameObject Green_Gate1 = null!;
    public GameObject Green_Gate2 = null!;
    public GameObject Green_Gate3 = null!;
    public GameObject Red_Gate3 = null!;
    public GameObject Red_Gate2 = null!;
    public GameObject Red_Gate1 = null!;

    protected override void GateOpened(int gate)
    {
        switch (gate)
        {
            case 1:
                TurnOff(Red_Gate1);
                TurnOn(Green_Gate1);
                break;
            case 2:
                // Both of its markers go out; the scene keeps a green lamp under the red one.
                TurnOff(Red_Gate2, Green_Gate2);
                break;
            default:
                TurnOff(Red_Gate3);
                TurnOn(Green_Gate3);
                break;
        }
    }
}

/// <summary>Carries <see cref="CoopChallengeRegion4"/>.</summary>
public sealed class CoopChallengeRegion4_Component : FlowHost<CoopChallengeRegion4>;
