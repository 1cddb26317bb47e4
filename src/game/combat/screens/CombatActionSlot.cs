using ORV.Combat;
using ORV.Helpers;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>The button of one action: it fills with the party's initiative and lights up when that can pay for it.</summary>
public sealed class CombatActionSlot : Component
{
    private const float LockAnimationDuration = 0.5f;
    private const string CombatActionLocaCategory = "CombatAction.Short";

    private static readonly int[] Exhaustions =
        [CombatStance.ExhaustedS, CombatStance.ExhaustedM, CombatStance.ExhaustedL, CombatStance.ExhaustedXL];

    public Text NameText = null!;
    public Text Initiative = null!;
    public Button Button = null!;
    public Image ActiveImage = null!;
    public Image InactiveImage = null!;
    public ParticleEffect TriggerParticles = null!;
    public UiButtonClickScaler ButtonClickScaler = null!;
    public Image InitiativeIndicator = null!;
    public GameObject ChargePrefab = null!;
    public Image LockedFill = null!;
    public GameObject LockedIconContainer = null!;
    public GameObject ChargedContainer = null!;
    public GameObject ReadyImage = null!;
    public GameObject ChargeIndicatorContainer = null!;

    /// <summary>Points at the button while it is the answer to what an enemy winds up for.</summary>
    public GameObject AnswerMark = null!;

    /// <summary>Tell whose action it is, when it is not the player's own.</summary>
    public GameObject PetBadge = null!;
    public GameObject CoopBadge = null!;

    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly AudioService _audioService = null!;

    private ChargePips _pips = null!;
    private Routine? _lockTween;
    private int _requiredInitiative;
    private int _charges;

    [Transient] public CombatActionViewModel ViewModel { get; private set; } = null!;

    /// <param name="use">Tries to queue the action, and tells whether the rules have accepted it.</param>
    public void Init(CombatActionViewModel viewModel, Func<CombatActionViewModel, bool> use)
    {
        ViewModel = viewModel;
        _pips = new ChargePips(ChargePrefab, ChargeIndicatorContainer, _instantiationService);
        PetBadge.SetActive(viewModel.IsPetAction);
        CoopBadge.SetActive(viewModel.IsCoopAction);
        ShowCharges(0);
        ShowReady(false);
        Button.OnClick.SetListener(() => OnClick(use));
    }

    public void MarkAsAnswer(bool isAnswer) => AnswerMark.SetActive(isAnswer && !ViewModel.IsLocked);

    /// <summary>What equals the cost does not pay it: a battle may begin with that, and holds it until all have run in.</summary>
    public void OnViewUpdate(CombatModel model, float initiative)
    {
        UpdateLock(ViewModel.IsPetAction ? model.PetParticipant : null);
        bool isReady = initiative > _requiredInitiative && !ViewModel.IsLocked;
        if (isReady && !ViewModel.IsActive)
            _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.CombatActionReady);

        ViewModel.IsActive = isReady;
        ShowReady(isReady);
        InitiativeIndicator.FillAmount = initiative / _requiredInitiative;
    }

    /// <returns>Whether the partner or pet whose action it is has gone.</returns>
    public bool CheckRemoveAction(CombatModel model)
    {
        bool isGone = (ViewModel.IsCoopAction && model.CoopParticipant is not { IsAlive: true })
            || (ViewModel.IsPetAction && model.PetParticipant is not { IsAlive: true });
        if (isGone)
            Button.OnClick.SetListener(null);

        return isGone;
    }

    /// <summary>Whoever could do this has fallen: the button stays where it is, grey for the rest of the battle.</summary>
    public void Retire()
    {
        ShowReady(false);
        AnswerMark.SetActive(false);
        ViewModel.IsActive = Button.Interactable = false;
        InitiativeIndicator.FillAmount = 0;
        ChargedContainer.SetActive(false);
    }

    private void OnClick(Func<CombatActionViewModel, bool> use)
    {
        if (!ActiveImage.GameObject.ActiveSelf)
            return;

        if (!use(ViewModel))
        {
            _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.CombatActionFail);
            return;
        }

        TriggerParticles.Play();
        ViewModel.IsActive = false;
        _audioService.PlaySfxFromUiResourceLink(SfxConstants.SfxResource.CombatActionTrigger);
        ShowCharges(_charges < ViewModel.Definition.Charges ? _charges + 1 : 0);
    }

    private void ShowReady(bool isReady)
    {
        ActiveImage.GameObject.SetActive(isReady);
        ReadyImage.SetActive(isReady);
        ButtonClickScaler.IsEnabled = isReady;
    }

    /// <summary>With all pips green, the slot shows the action that the next use releases.</summary>
    private void ShowCharges(int charges)
    {
        var plain = ViewModel.Definition;
        _pips.Show(_charges = charges, plain.Charges);
        ViewModel.IsCharged = plain.Charges > 0 && charges == plain.Charges;
        ChargedContainer.SetActive(ViewModel.IsCharged);
        if (ViewModel.IsCharged && plain.ChargeCombatAction is { } release)
            SetActionVisibleData(release, ViewModel.ChargeResourceLink);
        else
            SetActionVisibleData(plain, ViewModel.ResourceLink);
    }

    private void SetActionVisibleData(CombatActionDefinition definition, CombatActionResourceLink? link)
    {
        NameText.Value = _localizationService.GetTranslation(CombatActionLocaCategory + definition.Type);
        ActiveImage.Sprite = InactiveImage.Sprite = link?.ActiveIcon;
        Initiative.Value = (_requiredInitiative = definition.Initiative).ToString();
    }

    private void UpdateLock(CombatParticipant? pet)
    {
        float passed = 0;
        for (int i = 0; i < Exhaustions.Length && passed == 0; i++)
            passed = pet?.Stance.NormalizedTime(Exhaustions[i]) ?? 0;

        bool isLocked = passed > 0;
        if (isLocked)
            LockedFill.FillAmount = 1 - passed;

        if (isLocked == ViewModel.IsLocked)
            return;

        ViewModel.IsLocked = isLocked;
        ScaleLock(isLocked);
    }

    /// <summary>A method of its own, because its closure would else be made in every step of the battle.</summary>
    private void ScaleLock(bool isLocked)
    {
        _lockTween?.Stop();
        var icon = LockedIconContainer.Transform;
        _lockTween = StartRoutine(new Tween(LockAnimationDuration, Ease.InOutBack)
            .Play(icon.LocalScale, isLocked ? Vector3.One : Vector3.Zero, scale => icon.LocalScale = scale));
    }
}
