using ORV.SceneStates;

namespace ORV.Tests;

/// <summary>Getting into a stage, through it and out again. Single steps are the <see cref="Player"/>'s own.</summary>
public static class StageVerbs
{
    /// <summary>The server's stages come without enemies and hazards from now on, so that nothing interrupts a walk.</summary>
    public static Rig KeepsThePeace(this Rig rig)
    {
        rig.Line.Edit("/map/stage", answer =>
        {
            answer.message_stage?.enemies.Clear();
            answer.message_stage?.hazards.Clear();
        }, times: int.MaxValue);
        return rig;
    }

    /// <summary>From the island map, by the stage's marker and popup, until the player can walk.</summary>
    public static Rig EntersStage(this Rig rig, int stageId)
    {
        rig.Player.PicksStage(stageId);
        if (!rig.Get<StageService>().IsStageInfoPopupHidden(rig.Get<IslandMapService>().GetStageDefinition(stageId)!))
            rig.Taps(OnTheMap.StartStage);
        return rig.WaitsForStage();
    }

    public static Rig WaitsForStage(this Rig rig)
    {
        rig.PlayUntil(() => rig.Get<StateMachine>() is { CurrentState: LevelState, IsInTransition: false }
            && !rig.Get<UiService>().IsLoaded(ScreenType.LoadingTransition));
        return rig.Settle();
    }

    /// <summary>
    /// Uses every place up, nearest first, and opens the free chest. One that refuses gets a few tries. With a window, a tap on
    /// the way may land on the exit, which ends the stage once all goals are reached.
    /// </summary>
    public static void ExploresStage(this Player player, Action? whenHeldUp = null)
    {
        const int MostUses = 3;
        List<string> tried = [];
        while (player.Look(InAStage.BackToMap) is null && Array.Find(player.Places(), IsWorthATry) is { } place)
        {
            tried.Add(place);
            if (!place.StartsWith(InAStage.Treasure))
            {
                player.Uses(place, whenHeldUp, opens: InAStage.BackToMap);
            }
            else if (player.ReachesTreasure(place, whenHeldUp))
            {
                player.Taps(InAStage.Chest);
                player.Taps(InAStage.ChestsDone);
            }
        }

        bool IsWorthATry(string place) => !place.StartsWith(InAStage.Exit) && tried.Count(place.Equals) < MostUses;
    }

    /// <summary>With a window, a tap on the way may land on the treasure itself, which opens it like its button.</summary>
    /// <returns>False if the stage has ended meanwhile.</returns>
    private static bool ReachesTreasure(this Player player, string treasure, Action? whenHeldUp)
    {
        const int MostTries = 20;
        for (int tries = 0; tries < MostTries && !player.LookFor(InAStage.Chest, InAStage.BackToMap).Any(); tries++)
        {
            if (player.WalksTo(treasure) is { } button)
                player.Taps(button);
            else if (player.Look(InAStage.Chest) is null)
                whenHeldUp?.Invoke();
        }
        return player.Look(InAStage.BackToMap) is null;
    }

    /// <summary>
    /// As <c>whenHeldUp</c>: takes the recipe that a find has completed, fights, and makes up for taps that have landed on the
    /// exit, on a button of the HUD or on that which starts a battle.
    /// </summary>
    public static Action DealsWithTheWay(this Player player, Action fight) => () =>
    {
        if (player.Look(InAStage.TakeRecipe) is not null)
            player.Taps(InAStage.TakeRecipe);
        else if (player.Look(InAStage.StayAfterAll) is not null)
            player.Taps(InAStage.StayAfterAll);
        else if (player.LookFor(InABattle.Start, InABattle.Pause).Any())
            fight();
        else if (player.Look(InAStage.CloseScreen) is { IsEnabled: true } button)
            player.TapsAtOnce(button.Centre);
    };

    /// <summary>
    /// Presses the exit's button, and means it, whatever is left to do. With a window, a tap on the way may do it.
    /// </summary>
    public static void LeavesByExit(this Player player, Action? whenHeldUp = null)
    {
        player.Uses(InAStage.Exit, () => InsistOrElse(whenHeldUp), opens: InAStage.BackToMap);
        player.SeesNo(Element.Widget("Spinner"));
        InsistOrElse(null);

        void InsistOrElse(Action? deal)
        {
            if (player.Look(InAStage.LeaveAllTheSame) is not null)
                player.Taps(InAStage.LeaveAllTheSame);
            else
                deal?.Invoke();
        }
    }

    /// <summary>By the exit and the result, back to the island map.</summary>
    public static void FinishesStage(this Player player, Action? whenHeldUp = null)
    {
        player.LeavesByExit(whenHeldUp);
        player.Taps(InAStage.BackToMap);
        player.Sees(OnTheMap.Water);
    }

    /// <summary>Takes nothing from her, so nobody asks.</summary>
    public static void LeavesCamp(this Player player)
    {
        player.Taps(InAStage.MapButton);
        player.Taps(InAStage.GiveUp);
        player.Sees(OnTheMap.Water);
    }

    public static void GivesUpStage(this Player player)
    {
        player.Taps(InAStage.MapButton);
        player.Taps(InAStage.GiveUp);
        player.Taps(InAStage.GiveUpForGood);
        player.Sees(OnTheMap.Water);
    }

    /// <summary>
    /// False while a script of the stage plays a scene. She may well walk without the HUD, as beside the beacon.
    /// </summary>
    public static bool HasControls(this Rig rig) => rig.Get<FlowService>() is var flow
        && flow.GetReference("PlayerControls") is { ActiveSelf: true }
        && rig.World.Rendering.MainCamera?.GameObject == flow.GetReference(FlowService.CameraKey);

    public static GameObject Castaway(this Rig rig) =>
        rig.Get<GameObjectLookupService>().GetPlayer() ?? throw new InvalidOperationException("Nobody stands in a stage.");
}
