using ORV.Common.Views.IslandMap;
using ORV.Models;
using ORV.Services;
using ORV.Tests;
using ORV.Ui;
using ORV.Views;

namespace Bench.Wild;

/// <summary>Looks whether there is a way on, by clicks that any player could think of. None is a fault.</summary>
internal sealed class WayHome(Rig rig, Random random, WildPlayer player, WildJournal journal)
{
    private const int GlancesOfAChunk = 300;
    private const int MostChunks = 12;
    private const int MostTriesToEnter = 20;
    private const int WaterForAnyStage = 20;
    private const int ProgressAfterTheLookout = 1500;

    private string? _goal;
    private bool _givesUp;

    /// <summary>On the map, with nothing left that a script wants.</summary>
    private bool IsHome => rig.IsOnTheMap() && player.IsFree && !rig.Get<TutorialService>().IsRunning
        && !rig.Shows(ScreenType.TutorialScreenMask) && !rig.Shows(ScreenType.CharacterDialog)
        && !rig.Shows(ScreenType.Teaser)
        && !rig.World.Scenes.FindComponents<IslandMapView>().Exists(map => map.CinematicMode);

    private bool HasControls => rig.Get<FlowService>().GetReference("PlayerControls") is { ActiveSelf: true }
        && rig.World.Rendering.MainCamera?.GameObject == rig.Get<FlowService>().GetReference(FlowService.CameraKey);

    /// <summary>Does what is asked, closes what is open, and leaves the stage by its exit or by the map's button.</summary>
    public void Go()
    {
        journal.Note("go home");
        Try("The controls do not come back.", () => rig.IsOnTheMap() || HasControls, () => rig.Copes(), mostChunks: 4);
        _givesUp = random.Next(2) == 0;
        _goal = InAStage.Exit;
        Try("There is no way home.", () => IsHome, MoveHomewards, MostChunks);
    }

    /// <summary>From the map into a stage, whatever has been done to the account before, or to what is missing for it.</summary>
    public void GoOnTo(int stage)
    {
        for (int tries = 0; !rig.IsIn(stage); tries++)
        {
            if (tries == MostTriesToEnter)
                throw journal.FaultOf($"There is no way into stage {stage}.");

            Go();
            CheckMap();
            if (rig.Models.Get<CharacterModel>().Water < WaterForAnyStage)
                rig.Jump(TimeSpan.FromDays(1));
            player.EnterStage(stage);
            rig.Rest(TimeSpan.FromSeconds(10), frameSeconds: 0.02f);

            // Whoever has parted from all friends is told to find one, and shown where.
            if (rig.Player.Look(Element.Widget("CoopChallengeInfoPopup", "invite_btn")) is not null)
                return;
        }
    }

    private void CheckMap()
    {
        bool isLocked = rig.World.Scenes.FindComponents<CameraDragger>().Exists(dragger => dragger.CameraSpeed == 0);
        if (isLocked && rig.Models.Get<CharacterModel>().StoryProgress >= ProgressAfterTheLookout)
            throw journal.FaultOf("The map cannot be moved.");
    }

    private void Try(string fault, Func<bool> until, Action move, int mostChunks)
    {
        for (int chunk = 0; !until(); chunk++)
        {
            if (chunk == mostChunks)
                throw journal.FaultOf(fault);

            int left = GlancesOfAChunk;
            rig.Player.Obeys(until: () => left-- == 0 || until(), move, journal.Note);
            if (until())
                return;

            // Some things want an answer that nobody has taught this player, and some exits a deed.
            player.ClickAButton();
            (_goal, _givesUp) = (player.PickPlace(), true);
        }
    }

    private void MoveHomewards()
    {
        if (_givesUp && (rig.Player.Look(InAStage.GiveUpForGood) ?? rig.Player.Look(InAStage.GiveUp)) is { IsEnabled: true } quit)
            rig.Clicks(quit.Centre);
        else if (rig.Copes() || rig.IsOnTheMap())
            return;
        else if (_givesUp && rig.Player.Look(InAStage.MapButton) is { IsEnabled: true } map)
            rig.Clicks(map.Centre);
        else if (!rig.StepsTowards(FirstHourVerbs.WhatKeepsTheExitShut ?? _goal ?? InAStage.Exit))
            _goal = InAStage.Exit;
    }
}
