/*
 * While switched on, listens to the world's press event and answers for the pressed widget, so the
 * widgets need no sound code of their own.
 */
using ORV.Helpers;

namespace ORV.Views;

/// <summary>Gives every button, toggle and dropdown of the game its click.</summary>
public sealed class ClickSound : Component
{
    [Inject] private readonly AudioService _audioService = null!;

    protected override void Enabled() => World.Events.Pressed += Play;

    protected override void Disabled() => World.Events.Pressed -= Play;

    private void Play(GameObject widget)
    {
        // Both tests must hold: a disabled button stays silent, and so does a usable Selectable
        // that handles no clicks.
        if (widget.GetComponent<Selectable>() is { IsUsable: true } and IPointerClickHandler)
            _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.ButtonClick);
    }
}
