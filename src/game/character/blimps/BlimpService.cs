/*
 * Listens for a start and an end message and, between them, gathers each modifier added to or
 * removed from the player into one record. The end message shows that record at its position and
 * stops the gathering. A separate message shows a given modifier directly, without touching the
 * record. Both ways meet in ShowModifierBlimp.
 */
using ORV.Models.Embedded;
using ORV.Msgs.Ui;

namespace ORV.Services;

/// <summary>Sums up how the player's attributes change between two messages, and shows the sum as a rising notice.</summary>
public class BlimpService : IInitializable, IDisposable
{
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;

    private Modifier _recorded = new();

    public virtual void Initialize()
    {
        _messageBroker.Sub<StartModifierBlimpSessionEvent>(StartSession);
        _messageBroker.Sub<EndModifierBlimpSessionAndShowEvent>(EndSessionAndShow);
        _messageBroker.Sub<BlimpMessage>(OnBlimpMessage);
    }

    public virtual void Dispose()
    {
        _messageBroker.Unsubscribe<StartModifierBlimpSessionEvent>(StartSession);
        _messageBroker.Unsubscribe<EndModifierBlimpSessionAndShowEvent>(EndSessionAndShow);
        _messageBroker.Unsubscribe<BlimpMessage>(OnBlimpMessage);
    }

    /// <summary>Shows nothing while there is no sprite layer.</summary>
    public void ShowModifierBlimp(Modifier modifier, Vector3 start)
    {
        // Visibility is checked before the view is fetched, and the view must itself be active;
        // otherwise the notice is dropped, not queued.
        if (_uiService.IsVisible(ScreenType.SpriteLayer)
            && _uiService.GetLoadedBaseView<SpriteLayerView>(ScreenType.SpriteLayer) is { IsActiveAndEnabled: true } layer)
        {
            layer.BlimpComponent.ShowModifierBlimp(modifier, start);
        }
    }

    private void StartSession(StartModifierBlimpSessionEvent start)
    {
        // Starts from an empty modifier and subscribes only now, so changes made before the
        // session do not count.
        _recorded = new Modifier();
        _messageBroker.Sub<CharacterModifierAddedEvent>(OnAdded);
        _messageBroker.Sub<CharacterModifierRemovedEvent>(OnRemoved);
    }

    private void EndSessionAndShow(EndModifierBlimpSessionAndShowEvent end)
    {
        // Must come before the reset on the next line, which would leave nothing to show.
        ShowModifierBlimp(_recorded, end.Position);
        _recorded = new Modifier();
        _messageBroker.Unsubscribe<CharacterModifierAddedEvent>(OnAdded);
        _messageBroker.Unsubscribe<CharacterModifierRemovedEvent>(OnRemoved);
    }

    private void OnBlimpMessage(BlimpMessage message) => ShowModifierBlimp(message.Modifier, message.StartingPos);

    private void OnAdded(CharacterModifierAddedEvent change) => _recorded = _recorded.Add(change.Modifier);

    /// <summary>
    /// Taken off the same record that OnAdded builds up, so swapping one piece for another leaves
    /// the net change.
    /// </summary>
    private void OnRemoved(CharacterModifierRemovedEvent change) => _recorded = _recorded.Diff(change.Modifier);
}
