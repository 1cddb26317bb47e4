using Com.Quillmoor.Core.StateMachine;
using ORV.Messaging;
using ORV.Services;
using ORV.Ui;

namespace ORV.UI;

/// <summary>Answers for the screens that have no scene yet, with a note that comes and goes by itself.</summary>
internal sealed class ComingSoon(
    UiManager uiManager,
    InstantiationService instantiation,
    ICoroutineProvider routines,
    ORVMessageBroker broker)
{
    private const string NoteTemplate = "templates/ui/coming_soon";

    /// <summary>The game opens these by itself; a note would answer a question that nobody has asked.</summary>
    private static readonly ScreenType[] Unasked =
    [
        ScreenType.PlayerControls, ScreenType.ActionButtons, ScreenType.Hud, ScreenType.BuildingHud, ScreenType.BattleHud,
        ScreenType.IslandMapHud, ScreenType.ObjectiveNotification, ScreenType.SpriteLayer, ScreenType.LoadingTransition,
        ScreenType.LevelUp,
    ];

    private GameObject? _note;

    public void StandInFor(ScreenType screenType)
    {
        Unbuilt.Reached($"The screen {screenType}");
        if (!Unasked.Contains(screenType))
            ShowNote();
        routines.StartCoroutine(ReportClosed(screenType));
    }

    public void ShowNote()
    {
        instantiation.DestroyInstance(_note);
        var template = World.Current.Resources.Load<GameObject>(NoteTemplate);
        _note = instantiation.InstantiatePrefabAsChild(template, uiManager.GetLayer(UiLayer.SystemLayer).GameObject);
    }

    /// <summary>Whoever waits for the screen to close goes on.</summary>
    private IEnumerator<Wait> ReportClosed(ScreenType screenType)
    {
        yield return Wait.NextFrame;
        broker.Pub(new UiElementClosedEvent(screenType));
    }
}
