using static ORV.Tests.Element;

namespace ORV.Tests;

/// <summary>What a newcomer does without being told.</summary>
public static class NewcomerVerbs
{
    /// <summary>The plain answers to what opens by itself. Whatever else is open gets closed.</summary>
    private static readonly Element[] Answers =
    [
        Widget("Connect", "connect_btn"), OnTheMap.CloseError, Widget("Pause", "resume_btn"), Widget("Teaser", "close_btn"),
        InAStage.NewLevel, InABattle.Start, InABattle.BackToStage, InAStage.EndJourney, InAStage.Revive,
        InAStage.BackToMap, AmongFriends.LeaveChallenge,
        Widget("RewardChest", "take_and_equip_btn"), Widget("RewardChest", "take_btn"), Widget("RewardChest", "closed_chest"),
        InAStage.LeaveAllTheSame, InAStage.ChestsDone, InAStage.Chest,
        Widget("InventoryWarningPopup", "trade_all_btn"), Widget("collect_btn"),
        InTheShop.ChestNext, Widget("CollectPremiumFromSubscriptionPopup", "claim_btn"),
        Widget("done_btn"), Widget("confirm_btn"), Widget("cancel_btn"), Widget("ok_btn"),
    ];

    /// <summary>As shares of an area.</summary>
    private static readonly Vector2[] Corners = [new(0.02f, 0.02f), new(0.98f, 0.02f), new(0.02f, 0.98f), new(0.98f, 0.98f)];

    /// <summary>One move at most: answers or closes what is open, or strikes a blow. Made for <c>whenLeftAlone</c>.</summary>
    /// <returns>False if nothing is in the way, so that the player is free to go somewhere.</returns>
    public static bool Copes(this Rig rig)
    {
        var ui = rig.Get<UiService>();
        if (rig.BusyWith is not null || ui.IsVisible(ScreenType.Spinner))
            return true;

        if (ui.IsAnyScreenOrPopupOpen() || ui.IsVisible(ScreenType.Teaser))
        {
            var answer = Answers.Select(rig.Player.Look)
                .FirstOrDefault(sight => sight is { IsEnabled: true } && IsInReach(sight));
            if ((answer?.Centre ?? rig.FindWayOut()) is { } pixel)
                rig.Clicks(pixel);
            return true;
        }

        if (!ui.IsVisible(ScreenType.BattleHud))
            return rig.Get<StateMachine>().CurrentState is not (SceneStates.LevelState or SceneStates.IslandMapState);

        rig.Strikes();
        return true;

        bool IsInReach(Sight sight) =>
            rig.World.Widgets.HitTest(sight.Centre).OrNull()?.Transform.Path.Split('/').Contains(sight.Name) == true;
    }

    /// <summary>The buttons that a click would reach now.</summary>
    public static List<Button> ButtonsInReach(this Rig rig) => rig.World.Scenes.FindComponents<Button>().FindAll(button =>
        button is { IsActiveAndEnabled: true, Interactable: true }
        && rig.World.Widgets.HitTest(CentreOf(button)).OrNull()?.Transform.IsChildOf(button.Transform) == true);

    /// <summary>The cross of what is open.</summary>
    public static Vector2? FindWayOut(this Rig rig) => rig.ButtonsInReach()
        .Where(button => button.Name.Contains("close") || button.Name == "Button_back")
        .Select(button => (Vector2?)CentreOf(button)).FirstOrDefault();

    /// <summary>Points just inside each area that a lesson's mask lets her click. It may take in more than a button.</summary>
    public static List<Vector2> LitCorners(this Rig rig)
    {
        var mask = rig.Shows(ScreenType.TutorialScreenMask)
            ? rig.Get<UiService>().GetLoadedBaseView<TutorialScreenMaskView>(ScreenType.TutorialScreenMask)
            : null;
        return [.. (mask?.MaskedGraphicRaycaster.ClickableAreas ?? [])
            .Where(area => area.OrNull() is { GameObject.ActiveInHierarchy: true })
            .SelectMany(area => Corners.Select(corner => area.ScreenRect.Min + corner * area.ScreenRect.Size))];
    }

    private static Vector2 CentreOf(Button button) => ((RectTransform)button.Transform).ScreenRect.Center;
}
