using static ORV.Views.TextBlock;

namespace ORV.Combat;

/// <summary>What floats over a fighter's head: its status widget, in a holder that follows it across the screen.</summary>
internal sealed class FighterWidget(ParticipantBehaviour fighter)
{
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly ICoroutineProvider _coroutineProvider = null!;

    private GameObject? _holder;
    private CombatParticipantStatusView? _view;

    public bool IsThere => _holder.Exists();

    public CombatParticipantStatusView? View => _view.OrNull();

    /// <summary>It goes with the HUD, so each battle makes a new one.</summary>
    public CombatParticipantStatusView Create(GameObject hudContainer, GameObject template)
    {
        if (!_holder.Exists())
        {
            _holder = GameObject.Create<RectTransform>($"{fighter.Name}_CombatStatusHud");
            _holder.Transform.SetParent(hudContainer.Transform, keepWorldPlacement: false);
        }

        return _view = View
            ?? _instantiationService.InstantiatePrefabAsChild(template, _holder)
                .RequireComponent<CombatParticipantStatusView>();
    }

    /// <returns>Whether there is a widget to show.</returns>
    public bool Show()
    {
        if (!_holder.Exists() || View is not { GameObject.ActiveSelf: true })
            return false;

        _holder.SetActive(true);
        return true;
    }

    public void Hide() => _holder.OrNull()?.SetActive(false);

    public void Note(string textKey, Sprite? icon) =>
        View?.AppendInfoText(_localizationService.GetTranslation(textKey), ColorType.Neutral, icon);

    public void Follow()
    {
        if (!_holder.Exists() || !fighter.CombatCamera.Exists())
            return;

        // What is behind the camera has no place on the screen.
        var head = fighter.CombatCamera.WorldToScreenPoint(
            fighter.Transform.Position + Vector3.UnitY * fighter.StatusViewYOffset);
        _holder.Transform.Position = new Vector3(head.Z > 0 ? head.XY : -fighter.World.ScreenSize, 0);
    }

    public void RemoveAfter(float seconds)
    {
        _coroutineProvider.StartCoroutine(Remove());

        IEnumerator<Wait> Remove()
        {
            yield return Wait.Seconds(seconds);
            _instantiationService.DestroyInstance(_holder);
        }
    }
}
