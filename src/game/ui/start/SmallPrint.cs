namespace ORV.Views;

/// <summary>
/// Keeps what a load is busy with from the player, for whom it means nothing, until the load takes so long that any word is
/// welcome. Testers read it at once.
/// </summary>
public sealed class SmallPrint : Component
{
    private const float Patience = 4;

    /// <summary>None yet in the first frames of the game, which this screen is there for.</summary>
    [Inject] private readonly ModelCache? _modelCache = null!;

    private Text _text = null!;
    private double _shownSince;

    protected override void Enabled()
    {
        _text = RequireComponent<Text>();
        _text.IsEnabled = false;
        _shownSince = World.Clock.ExactRealTime;
    }

    protected override void Update() => _text.IsEnabled = World.Clock.ExactRealTime - _shownSince > Patience
        || _modelCache?.Get<GameConfigurationModel>() is { DebugEnabled: true };
}
