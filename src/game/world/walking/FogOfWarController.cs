namespace ORV.Common.Controller;

/// <summary>
/// Wipes the fog off the minimap around the player, a row of pixels in each frame. A camp of one's own has none.
/// </summary>
public sealed class FogOfWarController : Component
{
    /// <summary>Its opacity is the fog.</summary>
    public Texture? FowBaseTexture;

    /// <summary>Metres that the player must walk before more is uncovered.</summary>
    public float MoveThreshold = 2;

    [Inject] private readonly ModelCache _modelCache = null!;
    [Inject] private readonly GameObjectLookupService _gameObjectLookupService = null!;
    [Inject] private readonly MinimapService _minimapService = null!;
    [Inject] private readonly StageService _stageService = null!;

    private UpdateManager? _updateManager;
    private Transform? _playerTransform;

    // The clearing under way, in pixels. It ends on the fog that it began on, though the player may have left that scene.
    private Texture? _cleared;
    private Vector2 _centre;
    private int _nextRow;
    private int _endRow;

    private bool IsUpdating => _nextRow < _endRow && _cleared.Exists();

    private BalancingModel Balancing => _modelCache.Get<BalancingModel>();

    [Inject]
    public void AfterInject(UpdateManager updateManager)
    {
        if (!FowBaseTexture.Exists())
            throw new InvalidOperationException("Fog of War texture is null.");
        _updateManager = updateManager;
        if (IsActiveAndEnabled)
            Enabled();
    }

    /// <summary>Of the scene that the player is in; none in a camp.</summary>
    public Texture? GetFowTexture() => _stageService.IsCampStage(_stageService.GetCurrentStageDefinition())
        ? null
        : _minimapService.Current.Fog ??= FowBaseTexture!.Copy();

    protected override void Enabled() => _updateManager?.Subscribe(ManagedUpdate, TriggerType.OncePer200MsGameTime);

    /// <summary>A clearing that a battle interrupts goes on afterwards.</summary>
    protected override void Disabled() => _updateManager?.Unsubscribe(ManagedUpdate, TriggerType.OncePer200MsGameTime);

    protected override void Update()
    {
        if (!IsUpdating)
            return;

        ClearRow(_cleared!, _nextRow++);
        if (!IsUpdating)
            _cleared!.Apply();
    }

    private void ManagedUpdate(float seconds)
    {
        if (!_playerTransform.Exists())
        {
            _playerTransform = _gameObjectLookupService.GetPlayer()?.Transform;
        }
        else if (!IsUpdating
            && Vector2.Distance(_minimapService.Current.LastLookout, _playerTransform.Position.XZ) > MoveThreshold
            && GetFowTexture() is { } fog)
        {
            UpdateFogOfWar(fog, _playerTransform.Position.XZ);
        }
    }

    private void UpdateFogOfWar(Texture fog, Vector2 position)
    {
        _minimapService.Current.LastLookout = position;
        _cleared = fog;
        _centre = fog.Size * position / Vector2.Max(_modelCache.Get<ActiveStageModel>().StageSize.XZ, Vector2.One);
        (_nextRow, _endRow) = RaggedSpanAround(_centre.Y);
    }

    private void ClearRow(Texture fog, int y)
    {
        var (first, end) = RaggedSpanAround(_centre.X);
        if (y < 0 || y >= fog.Height)
            return;

        float half = Balancing.FowViewDistance * MathF.Sqrt(2) / 2;
        for (int x = Math.Max(first, 0); x < Math.Min(end, fog.Width); x++)
        {
            float density = MathF.Max(0, Vector2.Distance(new Vector2(x, y), _centre) - half) / half * byte.MaxValue;
            ref var pixel = ref fog.Pixels[x + y * fog.Width];
            if (density < pixel.A)
                pixel = pixel with { A = (byte)MathF.Round(density) };
        }
    }

    private (int First, int End) RaggedSpanAround(float middle)
    {
        return ((int)middle - Reach(), (int)middle + Reach());

        int Reach() => Balancing.FowViewDistance + RandomStream.Shared.Range(0, Math.Max(0, Balancing.FowRandomSeed));
    }
}
