using ORV.ActionButton;
using ORV.Flow;
using ORV.Msgs.ActionButtons;
using ORV.Msgs.Ui;

namespace ORV.Views;

/// <summary>Holds a button for every place of the stage, and shows those that the player can use from where they stand.</summary>
/// <remarks>
/// While its button shows, a place is part of that button's face: a click on either means the same. Not so at the way out, where
/// whoever only walks past may press between the posts, and would leave.
/// </remarks>
public sealed class ActionButtonView : Component, IHitTest
{
    private const float WidthOfAPlace = 1;

    private static readonly LayerMask ThingLayer = LayerMask.Of("CustomInteractionPoint");

    public UiSubviewActionbutton ButtonTemplate = null!;

    private readonly Dictionary<string, UiSubviewActionbutton> _buttons = [];
    private ORVMessageBroker? _messageBroker;
    private InstantiationService _instantiationService = null!;

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker, InstantiationService instantiation, ActionButtonManager manager)
    {
        _messageBroker = messageBroker;
        _instantiationService = instantiation;
        messageBroker.Sub<RegisterActionButton>(RegisterButton);
        messageBroker.Sub<UiViewUpdate<UiDataActionbutton>>(OnUpdateModel);
        foreach (var data in manager.GetRegisteredButtons().ToList())
            CreateButton(data);
    }

    /// <summary>The button that the place at that point, or right below it, holds up now.</summary>
    public RectTransform? FindButtonOver(Vector3 point)
    {
        foreach (var button in _buttons.Values)
        {
            if (IsShown(button) && Vector2.Distance(button.ActionButtonData!.WorldPos.XZ, point.XZ) < WidthOfAPlace)
                return (RectTransform)button.Transform;
        }
        return null;
    }

    GameObject? IHitTest.HitTest(Vector2 screenPoint, GameObject? ordinaryHit) =>
        ordinaryHit ?? (FindButtonThatWasAt(screenPoint) ?? FindButtonOfThingAt(screenPoint))?.GameObject;

    private static bool ShouldBeVisible(UiDataActionbutton data) => data.Show && data.Behaviour.HasUsagesLeft();

    private static bool IsShown(UiSubviewActionbutton button) => button.Exists() && button.GameObject.ActiveInHierarchy;

    private void RegisterButton(RegisterActionButton registration) => CreateButton(registration.Data);

    private void CreateButton(UiDataActionbutton data)
    {
        if (_buttons.ContainsKey(data.UniqueActionButtonId))
            return;

        var button = _instantiationService.InstantiatePrefab(ButtonTemplate.GameObject, activate: false)
            .RequireComponent<UiSubviewActionbutton>();
        button.Transform.SetParent(Transform, keepWorldPlacement: false);
        button.ActionButtonData = data;
        _buttons.Add(data.UniqueActionButtonId, button);

        // The player may have come into range before this view was loaded.
        if (ShouldBeVisible(data))
            ShowActionButton(data, show: true);
    }

    private void OnUpdateModel(UiViewUpdate<UiDataActionbutton> update)
    {
        if (update.Data is { } data)
            ShowActionButton(data, ShouldBeVisible(data));
    }

    private bool IsAnyShown()
    {
        foreach (var button in _buttons.Values)
        {
            if (IsShown(button))
                return true;
        }
        return false;
    }

    private UiSubviewActionbutton? FindButtonThatWasAt(Vector2 pixel)
    {
        foreach (var button in _buttons.Values)
        {
            if (IsShown(button) && button.WasJustAt(pixel))
                return button;
        }
        return null;
    }

    /// <summary>The mouse asks in every frame, so no ray looks for a thing while there is no button for any.</summary>
    private UiSubviewActionbutton? FindButtonOfThingAt(Vector2 pixel)
    {
        if (!IsAnyShown() || World.Rendering.MainCamera is not { } camera
            || !World.Physics.Raycast(camera.ScreenPointToRay(pixel), out var hit, layers: ThingLayer))
        {
            return null;
        }

        foreach (var button in _buttons.Values)
        {
            if (IsShown(button) && button.ActionButtonData?.Behaviour is { IsFinal: false } behaviour
                && behaviour.Location.OrNull() is { } thing && hit.Collider.Transform.IsChildOf(thing.Transform))
            {
                return button;
            }
        }
        return null;
    }

    private void ShowActionButton(UiDataActionbutton data, bool show)
    {
        if (_buttons.GetValueOrDefault(data.UniqueActionButtonId).OrNull() is not { } button)
            return;

        button.GameObject.SetActive(show);
        _messageBroker?.TellScripts(show ? data.FlowShowEventName : data.FlowHideEventName, button.GameObject);
    }
}
