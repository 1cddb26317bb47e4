using Com.Quillmoor.Core.StateMachine;
using ORV.Models;
using ORV.SceneStates;
using ORV.Services;
using ORV.Tests;

namespace Bench.Campaign;

/// <summary>Sets out from the map for a stage, once she has the water for it, or a gate's coins and a partner.</summary>
internal sealed class Traveller(Hands hands, Settler settler, Collector collector)
{
    private const string CoopCoins = "coop_coins";

    /// <summary>How often she has let the clock jump.</summary>
    public int Waits { get; private set; }

    private Rig Rig => hands.Rig;

    private CharacterModel Me => Rig.Models.Get<CharacterModel>();

    private int Coins => Me.Currencies.Find(currency => currency.Definition.Type == CoopCoins)?.Amount ?? 0;

    private bool IsOnMap => Rig.Get<StateMachine>() is { CurrentState: IslandMapState, IsInTransition: false };

    public void Enters(Stop stop)
    {
        hands.Clears();
        string region = Rig.Get<IslandMapService>().GetStageDefinition(stop.Stage)!.Region;
        int price = Rig.Get<IslandMapService>().GetRegionDefinition(region).WaterCosts;
        if (Route.IsGate(stop.Stage))
            LooksForPartner(price);
        else
            SavesWater(price);

        bool hasEntered = hands.Plays(
            () => Rig.Get<StateMachine>().CurrentState is LevelState
                && Rig.Get<StageService>().GetCurrentStage()?.Id == stop.Stage,
            () => HeadsFor(stop.Stage),
            mostGlances: 600);
        if (!hasEntered)
            throw new PlayFault($"Stage {stop.Stage} cannot be entered. {hands.Describe()}");
    }

    /// <summary>A lesson may have led into the camp.</summary>
    public void ReturnsToMap()
    {
        hands.Clears();
        if (!IsOnMap)
            settler.Leaves();
    }

    private void SavesWater(int price)
    {
        while (Me.Water < price)
            Wait(TimeSpan.FromMinutes(30));
    }

    /// <summary>Friends pay the coins for errands and for help, and have to be free for the gate.</summary>
    private void LooksForPartner(int price)
    {
        collector.ReadsPost();
        while (Coins < price)
        {
            Enters(Route.Home);
            settler.RunsErrands();
            settler.Leaves();
            if (Coins < price)
                Wait(TimeSpan.FromHours(12));
            collector.ReadsPost();
        }

        while (Rig.Get<JobService>().GetAllAvailableFriends().Count == 0)
            Wait(TimeSpan.FromHours(6));
    }

    private void Wait(TimeSpan span)
    {
        Waits++;
        Rig.Jump(span);
        Rig.Step(120);
        hands.Clears();
    }

    /// <summary>One move. A lesson may have led into the camp.</summary>
    private void HeadsFor(int stage)
    {
        if (Rig.BusyWith is not null)
            return;

        if (!IsOnMap)
        {
            if (Rig.Get<StateMachine>() is { CurrentState: LevelState, IsInTransition: false })
                settler.HeadsOut();
        }
        else if ((hands.At(OnTheMap.StartStage)() ?? hands.At(AmongFriends.StartChallenge)()) is { } start)
        {
            Rig.Clicks(start);
        }
        else if (!Rig.Copes())
        {
            PicksOnMap(stage);
        }
    }

    /// <summary>The figure sets out at once for a stage that has no popup, so another click would only hold it up.</summary>
    private void PicksOnMap(int stage)
    {
        const int Patience = 30;
        Rig.Player.PicksStage(stage, () => Rig.Copes());
        for (int glances = 0; glances < Patience && IsOnMap && !hands.Ui.IsAnyScreenOrPopupOpen(); glances++)
            Rig.Step(20);
    }
}
