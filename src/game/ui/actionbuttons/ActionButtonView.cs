using ORV.ActionButton;
using ORV.Flow;
using ORV.Msgs.ActionButtons;
using ORV.Msgs.Ui;

namespace ORV.Views;

/// <summary>Holds a button for every place of the stage, and shows those that the player can use from where they stand.</summary>
/// <remarks>While its button shows, a place is part of that button's face: a click on either means the same.</remarks>
public sealed class ActionButtonView : Component, IHitTest
{
    private static readonly LayerMask ThingLayer = LayerMask.Of("CustomInteractionPoint");

    public UiSubviewActionbutton ButtonTemplate = null!;

    private readonly Dictionary<string, GameObject> _activeButtons = [];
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

    GameObject? IHitTest.HitTest(Vector2 screenPoint, GameObject? ordinaryHit) =>
        ordinaryHit ?? FindButtonThatWasAt(screenPoint) ?? FindButtonOfThingAt(screenPoint);

    private static bool ShouldBeVisible(UiDataActionbutton data) => data.Show && data.Behaviour.HasUsagesLeft();

    private void RegisterButton(RegisterActionButton registration) => CreateButton(registration.Data);

    private void CreateButton(UiDataActionbutton data)
    {
        if (_activeButtons.ContainsKey(data.UniqueActionButtonId))
            return;

        var button = _instantiationService.InstantiatePrefab(ButtonTemplate.GameObject, activate: false);
        button.Transform.SetParent(Transform, keepWorldPlacement: false);
        button.RequireComponent<UiSubviewActionbutton>().ActionButtonData = data;
        _activeButtons.Add(data.UniqueActionButtonId, button);

        // The player may have come into range before this view was loaded.
        if (ShouldBeVisible(data))
            ShowActionButton(data, show: true);
    }

    private void OnUpdateModel(UiViewUpdate<UiDataActionbutton> update)
    {
        if (update.Data is { } data)
            ShowActionButton(data, ShouldBeVisible(data));
    }

    private GameObject? FindButtonThatWasAt(Vector2 pixel)
    {
        foreach (var button in _activeButtons.Values)
        {
            if (button.Exists() && button.ActiveInHierarchy
                && button.GetComponent<UiSubviewActionbutton>()?.WasJustAt(pixel) == true)
            {
                return button;
            }
        }

        return null;
    }

    private GameObject? FindButtonOfThingAt(Vector2 pixel)
    {
        RayHit? thing = null;
        foreach (var button in _activeButtons.Values)
        {
            if (!button.Exists() || !button.ActiveInHierarchy
                || button.GetComponent<UiSubviewActionbutton>()?.ActionButtonData?.Behaviour.Location.OrNull() is not { } place)
            {
                continue;
            }

            if (thing is null)
            {
                if (World.Rendering.MainCamera is not { } camera
                    || !World.Physics.Raycast(camera.ScreenPointToRay(pixel), out var hit, layers: ThingLayer))
                {
                    return null;
                }

                thing = hit;
            }

            if (thing.Value.Collider.Transform.IsChildOf(place.Transform))
                return button;
        }

        return null;
    }

    private void ShowActionButton(UiDataActionbutton data, bool show)
    {
        if (_activeButtons.GetValueOrDefault(data.UniqueActionButtonId).OrNull() is not { } button)
            return;

        button.SetActive(show);
        _messageBroker?.TellScripts(show ? data.FlowShowEventName : data.FlowHideEventName, button);
    }
}
