namespace ORV.Flow;

/// <summary>Root Gate: behind the last gate the partner finds a chest, which rises from the ground.</summary>
public sealed class CoopChallengeRegion2 : CoopChallenge
{
    public GameObject CoopPoi = null!;

    private GameObject? _hoard;
    private bool _hasSearched;

    protected override void Wire()
    {
        base.Wire();
        _hoard = Named("poi_coopchallengeloot");
        WhenPlayerEnters(CoopPoi, FindChest);
    }

    private async FlowRun FindChest()
    {
        if (_hasSearched)
            return;

        _hasSearched = true;
        if (await Find("CoopPartner", timeOut: 1) is not { } partner)
            return;

        // Whoever was knocked out on the way lies far behind. The chest rises all the same.
        if (Game.ModelCache.Get<StageModel>().CoopPartnerModel is { IsAlive: true })
            _ = Bubble("Look what I found!\n", partner, inputDelay: 1.5f, autoClose: 5);
        Start(Dig);
        if (Child(Owner, "CoopPoiLootContainer") is { } chest)
            await MoveAtSpeed(chest, PositionOf(CoopPoi), metresASecond: 2);
    }

    private async FlowRun Dig()
    {
        TurnOn(NeedChild(_hoard, "TapParticles"));
        await Delay(0.5f);
        TurnOn(NeedChild(_hoard, "TapParticles1"));
        await Delay(0.5f);
        TurnOn(NeedChild(_hoard, "TapParticles2"));
    }
}

/// <summary>Carries <see cref="CoopChallengeRegion2"/>.</summary>
public sealed class CoopChallengeRegion2_Component : FlowHost<CoopChallengeRegion2>;
