using ORV.Helpers;
using ORV.Services;

namespace ORV.Views;

/// <summary>Plays an interface sound each time its object is switched on after it has been injected.</summary>
public sealed class OpenSound : Component
{
    public SfxConstants.SfxResource Sound = SfxConstants.SfxResource.ScreenOpenPopup;

    [Inject] private readonly AudioService? _audioService = null;

    protected override void Enabled() => _audioService?.PlaySfxFromUiResourceLink(Sound);
}
