namespace ORV.Flow;

/// <summary>Silent Temple, outside: the rails end at one more station. <see cref="TiltonBunker"/> goes on inside.</summary>
public sealed class TiltonBunkerOutside : FlowScript
{
    public GameObject StoryTrigger1 = null!;

    protected override void Wire() => WhenPlayerEnters(StoryTrigger1, SeeStation);

    private async FlowRun SeeStation(GameObject player)
    {
        _ = Bubble("SpeechPlayerCharacter.Bunker007_AnotherStation", player, inputDelay: 1.5f, autoClose: 3);
        Flow_StartObjective.In(TiltonBunker.Explore);
        Destroy(StoryTrigger1);
    }
}

/// <summary>Carries <see cref="TiltonBunkerOutside"/>.</summary>
public sealed class TiltonBunkerOutside_Component : FlowHost<TiltonBunkerOutside>;
