namespace ORV.Utils;

/// <summary>Switches the drawing of the world off and on, to see what the rest of a frame costs.</summary>
public sealed class Disable3dCamButton : DebugWidget
{
    private GameObjectLookupService _lookup = null!;

    [Inject]
    public void AfterInject(GameObjectLookupService lookup) => _lookup = lookup;

    public void ToggleCamera()
    {
        var camera = _lookup.GetMainCamera();
        if (camera.Exists())
            camera.IsEnabled = !camera.IsEnabled;
    }

    protected override bool IsSwitchedOn(GameConfigurationModel configuration) => configuration.ShowDisableCamButton;

    protected override void SetVisible(bool isVisible) => GameObject.SetActive(isVisible);
}
