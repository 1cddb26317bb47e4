/*
 * Mirrors one fighter's state on a widget and on the fighter's body. Setup binds the participant
 * and must come first; a later call strips what hung on the former figure. Callers push in texts,
 * buffs and stances, while LateUpdate shows waiting texts, drops ended entries, matches the charge
 * glow and slides the health bar. UpdateHp only sets the share that the bar moves towards, and it
 * also runs whenever texts appear, so bar and numbers change together.
 */
using ORV.Combat;
using ORV.ResourceLinking.Interfaces;
using static ORV.Models.BalancingModel;
using static ORV.Views.TextBlock;

namespace ORV.Views;

/// <summary>The widget over a fighter: bars, buffs, floating texts and quick-time buttons, and what shows on its body.</summary>
public sealed class CombatParticipantStatusView : Component
{
    /// <summary>The share of its health that a blow must take to set an enemy in flames.</summary>
    public const float EnragingHpChange = 0.1f;

    /// <summary>
    /// Joined with the type of the buff or stance, this prefix makes the translation key.
    /// </summary>
    private const string BuffStatusEntry = "Buffs.";
    private const string StanceStatusEntry = "Stances.";
    private const string HpChange = "HPChange";
    /// <summary>
    /// At this speed a full bar empties in about 0.83 seconds, and a loss of 0.6 takes half a
    /// second.
    /// </summary>
    private const float HpBarsPerSecond = 1.2f;
    private const float NoticeableHpChange = 0.01f;

    /// <summary>In canvas units.</summary>
    private const float TextLineHeight = 52;

    private static readonly Vector3 AboveGround = new(0, 0.1f, 0);

    public Slider HpSlider = null!;
    public Text HpText = null!;
    public Slider InitiativeSlider = null!;
    public ThreatSign Threat = null!;
    public RectTransform StatusContainer = null!;
    public Image DefaultHpIcon = null!;
    public Image HpIcon = null!;
    public GameObject ChargeIndicatorContainer = null!;
    public GameObject TargetArrow = null!;
    /// <summary>
    /// These sprites may stay unset; a text without one hides its icon.
    /// </summary>
    public Sprite? DamageSprite;
    public Sprite? HealSprite;
    public Sprite? DodgeSprite;
    public Sprite? BlockSprite;
    public Sprite? InitiativeGainSprite;
    public Sprite? InitiativeLoseSprite;
    public Sprite? BuffsClearedSprite;
    public Sprite? StancesClearedSprite;

    /// <summary>The frame of an entry that harms.</summary>
    public Sprite? DebuffFrame;
    public QuicktimeButton DodgeButton = null!;
    public QuicktimeButton CritButton = null!;

    /// <summary>It and the widgets below it, but for the last, are where a quick-time button may appear.</summary>
    public GameObject StartingPointContainer = null!;
    public GameObject TextContainer = null!;
    public GameObject TextDisplayTemplatePrefab = null!;
    public GameObject BuffEntryTemplatePrefab = null!;
    public GameObject StanceEntryTemplatePrefab = null!;
    public GameObject SelectionIndicatorTemplatePrefab = null!;
    public GameObject ChargePrefab = null!;
    [Animates(HpChange)] public Animator Animator = null!;

    [Inject] private readonly InstantiationService _instantiationService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly ResourceLinkingService _links = null!;
    [Inject] private readonly ORVMessageBroker _messageBroker = null!;

    /// <summary>
    /// Holds texts through the pause and while the widget is inactive; ShowWaitingTexts empties it
    /// in order.
    /// </summary>
    private readonly Queue<TextBlock> _textQueue = new();
    /// <summary>
    /// Gains one entry whenever the charge count rises, and that entry is null if the fighter has
    /// no charge effect.
    /// </summary>
    private readonly List<GameObject?> _chargeEffects = [];
    private CombatParticipant? _participant;
    private CombatConfigurationModel _config = null!;
    private ParticipantResourceLink _link = null!;
    private StatusEntries _buffs = null!;
    private StatusEntries _stances = null!;
    private ChargePips _pips = null!;
    private GameObject? _selectionMark;
    private GameObject? _rageEffect;
    private bool _isPlayerParty;
    /// <summary>
    /// Health share from the last UpdateHp. The slider lags behind it, and the gap between them
    /// also decides when rage shows.
    /// </summary>
    private float _targetHp;
    private float _lastTextTime;
    /// <summary>
    /// Last count seen by UpdateCharges, kept so that only a change adds or removes effects.
    /// </summary>
    private int _previousCharges;

    private GameObject Figure => _participant!.ParticipantBehaviour.GameObject;

    public void Setup(
        CombatParticipant participant, CombatConfigurationModel config, ParticipantResourceLink link, bool isPlayerParty)
    {
        // Must run before the fields are replaced, as it clears the entries and effects of the
        // former participant. On the first call there is none, and it returns at once.
        RemoveFromFigure();
        (_participant, _config, _link, _isPlayerParty) = (participant, config, link, isPlayerParty);
        (_buffs, _stances) = (new(_instantiationService), new(_instantiationService));
        _pips = new ChargePips(ChargePrefab, ChargeIndicatorContainer, _instantiationService);
        // Starts the pause now, so even the first text waits for its full length.
        _lastTextTime = TimeManager.Time;

        _selectionMark = _instantiationService.InstantiatePrefabAsChild(SelectionIndicatorTemplatePrefab, Figure);
        _selectionMark.Transform.LocalPosition = AboveGround;
        _selectionMark.Transform.LocalScale = link.SelectionFxScale;
        _selectionMark.Transform.Rotate(new Vector3(90, 0, 0));
        Deselect();
        // Set directly, so the bar starts in place. UpdateHp then finds no gap between share and
        // slider and does not trigger the animation. The cast keeps the division from dropping the
        // fraction.
        HpSlider.Value = (float)participant.Health / participant.Model.AttributeCurrent.MaxHitpoints;
        UpdateHp();

        DefaultHpIcon.GameObject.SetActive(isPlayerParty);
        InitiativeSlider.GameObject.SetActive(!isPlayerParty);
        HpIcon.GameObject.SetActive(!isPlayerParty);
        HpIcon.Sprite = link.BattleStatusBarSprite;
        ResetQuicktimeButtons();
    }

    public void UpdateHp()
    {
        if (_participant is not { Health: var health, Model.AttributeCurrent.MaxHitpoints: var most })
            return;

        float share = (float)health / most;
        // The first test keeps repeated calls from triggering again while the bar still slides;
        // the second ignores tiny changes. With 200 hitpoints and a bar at rest, losing 1 moves it
        // by 0.005 and stays quiet, while losing 10 moves it by 0.05 and triggers.
        if (share != _targetHp && MathF.Abs(share - HpSlider.Value) > NoticeableHpChange)
            Animator.SetTrigger(HpChange);

        _targetHp = share;
        // Health above the maximum is capped in the text only: 120 of 100 reads 100/100, while the
        // share stays 1.2.
        HpText.Value = $"{Math.Min(health, most)}/{most}";
    }

    public void UpdateInitiative()
    {
        if (_isPlayerParty)
            return;

        // The bar shows progress towards the prepared action: 30 of the 60 initiative it needs
        // fills half. Without a next action it is empty, and the threat sign is given null.
        InitiativeSlider.Value = _participant?.NextAction is { } next ? _participant.Initiative / next.Initiative : 0;
        Threat.Show(_participant?.NextAction);
    }

    /// <summary>The fallen wind up for nothing, while their widget waits for its last texts.</summary>
    public void EndThreat()
    {
        InitiativeSlider.Value = 0;
        Threat.Show(null);
    }

    /// <summary>Shown at once, or with all others that wait when the pause after the last text is over.</summary>
    public void AppendInfoText(string text, ColorType color, Sprite? icon, FontSize size = FontSize.Medium)
    {
        // Queued even while the widget is inactive; LateUpdate shows it once the widget runs
        // again.
        _textQueue.Enqueue(new TextBlock(text, color, icon, size));
        if (IsActiveAndEnabled)
            ShowWaitingTexts();
    }

    /// <summary>
    /// The check looks up the type in both combat and stage buffs each time it is asked, so the
    /// icon follows the model and needs no timer.
    /// </summary>
    public void AddBuff(BuffDefinition buff) => AddEntry<BuffResourceLink>(
        _buffs,
        BuffStatusEntry,
        buff.Type,
        () => _participant!.Model.CombatBuffs.ContainsKey(buff.Type) || _participant.Model.StageBuffs.ContainsKey(buff.Type),
        buff.Category,
        BuffEntryTemplatePrefab);

    /// <summary>
    /// The entry is keyed by the definition's type, but whether it still runs is asked by its
    /// stance value.
    /// </summary>
    public void AddStance(StanceDefinition stance) => AddEntry<StanceResourceLink>(
        _stances,
        StanceStatusEntry,
        stance.Type,
        () => _participant!.Stance.Has(stance.Stance),
        stance.Category,
        StanceEntryTemplatePrefab);

    /// <summary>
    /// Drops only what no longer runs, so entries of the category that was spared can stay. It
    /// covers stances too, because one removal effect can end both.
    /// </summary>
    public void ClearBuffs(bool showText)
    {
        RemoveEnded();
        if (showText)
            AppendInfoText(_localizationService.GetTranslation("Combat.BuffsCleared"), ColorType.Positive, BuffsClearedSprite);
    }

    public void ClearStances(bool showText)
    {
        RemoveEnded();
        if (showText)
            AppendInfoText(_localizationService.GetTranslation("Combat.StancesCleared"), ColorType.Neutral, StancesClearedSprite);
    }

    public void Select() => ShowSelected(true);

    public void Deselect() => ShowSelected(false);

    public void ShowCrit()
    {
        _messageBroker.Pub(new QuicktimeCritStartEvent());
        // The start event goes out before the button appears; the callback publishes the outcome
        // only on a tap.
        ShowQuicktime(CritButton, () =>
        {
            _messageBroker.Pub(new QuicktimeCritEvent());
            _messageBroker.Pub(new PetPlayHappy());
        });
    }

    public void ShowDodge()
    {
        _messageBroker.Pub(new QuicktimeDodgeStartEvent());
        ShowQuicktime(DodgeButton, () => _messageBroker.Pub(new QuicktimeDodgeEvent()));
    }

    public void ResetQuicktimeButtons()
    {
        CritButton.Reset();
        DodgeButton.Reset();
    }

    /// <summary>Takes away all that the battle has hung on the fighter's body.</summary>
    public void RemoveFromFigure()
    {
        // Before Setup the entry lists are still null, so this guard also covers a widget
        // destroyed without ever being bound.
        if (_participant is null)
            return;

        _buffs.Clear();
        _stances.Clear();
        // These are children of the figure, so they would outlive the widget if it alone were
        // destroyed.
        foreach (var part in (GameObject?[])[_rageEffect, _selectionMark, .. _chargeEffects])
            _instantiationService.DestroyInstance(part);
    }

    protected override void LateUpdate()
    {
        if (_participant is null)
            return;

        // Runs first because it may call UpdateHp, and the rage check below needs the new target
        // share in the same frame.
        ShowWaitingTexts();
        RemoveEnded();
        UpdateCharges(_participant);

        // Before the bar's first step, so that the blow counts in full at any frame rate.
        if (_participant is MonsterCombatParticipant { IsAlive: true, IsInRage: true } && !_rageEffect.Exists()
            && MathF.Abs(HpSlider.Value - _targetHp) >= EnragingHpChange)
        {
            // With the bar at 0.8, a target of 0.65 leaves a gap of 0.15 and starts the rage; a
            // gap of 0.05 does not. Once the effect exists, the check above keeps it from starting
            // twice.
            _rageEffect = SpawnOnFigure(_link.RageFx, _link.RageOffset, _link.RageScale);
            AppendInfoText(_localizationService.GetTranslation("Combat.Enraged"), ColorType.Negative, icon: null);
        }
        HpSlider.Value = Maths.MoveTowards(HpSlider.Value, _targetHp, HpBarsPerSecond * TimeManager.DeltaTime);
    }

    /// <summary>A text that is switched off stops rising, and would hang there for good.</summary>
    protected override void Disabled()
    {
        // Only texts already on screen go; blocks still in the queue are shown after the widget is
        // enabled again.
        foreach (var text in TextContainer.Transform.Children)
            text.GameObject.Destroy();
    }

    protected override void Destroyed() => RemoveFromFigure();

    /// <summary>
    /// The rules began them before the blow landed that shows them, so an icon with a clock of its own would outlast them.
    /// </summary>
    private void RemoveEnded()
    {
        _buffs.RemoveEnded();
        _stances.RemoveEnded();
    }

    private void ShowSelected(bool isSelected)
    {
        // The mark is missing before Setup and may be destroyed along with the figure, while the
        // arrow belongs to the widget.
        _selectionMark.OrNull()?.SetActive(isSelected);
        TargetArrow.SetActive(isSelected);
    }

    private void ShowWaitingTexts()
    {
        // One pause serves the whole batch. With a pause of 0.5 and the last text at 10.0, texts
        // added at 10.2 and 10.4 both appear in the first frame from 10.5 on.
        if (_textQueue.Count == 0 || TimeManager.Time - _lastTextTime < _config.AnimateTextPauseDuration)
            return;

        _lastTextTime = TimeManager.Time;
        while (_textQueue.TryDequeue(out var block))
        {
            // Duration and distance must be set before Init, which starts the fade and the rise
            // with them.
            var text = _instantiationService.InstantiatePrefabAsChild(TextDisplayTemplatePrefab, TextContainer)
                .RequireComponent<ActionResultDisplayText>();
            (text.Duration, text.TravelDistance) = (_config.AnimateTextDuration, _config.AnimateTextDistance);
            text.Init(block);
            // Placed after Init, because the free line depends on the width of the finished text.
            // The rise adds only differences in height, so it carries on from this position.
            text.Transform.LocalPosition = new Vector3(0, FindFreeLine((RectTransform)text.Transform), 0);
        }

        // Health is read again only now, so that the bar starts to move as the numbers appear.
        UpdateHp();
    }

    /// <summary>The lowest place where a text covers none of those that still rise, over the neighbours' heads either.</summary>
    private float FindFreeLine(RectTransform text)
    {
        // Without this the width could still be that of the template, and the overlap test would
        // be wrong.
        text.RebuildLayout();
        float line = 1;
        var rising =
            from other in Transform.Parent!.Parent!.GetComponentsInChildren<ActionResultDisplayText>()
            where other.Transform != text
            let place = TextContainer.Transform.InverseTransformPoint(other.Transform.Position)
            where MathF.Abs(place.X) < (((RectTransform)other.Transform).Width + text.Width) / 2
            orderby place.Y
            select place.Y;
        // One pass is enough because the heights come in ascending order. With texts at 0, 40 and
        // 120, the line goes from 1 to 52, then 92, then 172. A single text at 60 is 59 away, so
        // the line stays at 1.
        foreach (float taken in rising)
        {
            if (MathF.Abs(taken - line) < TextLineHeight)
                line = taken + TextLineHeight;
        }

        return line;
    }

    private void AddEntry<TLink>(
        StatusEntries entries,
        string textPrefix,
        string key,
        Func<bool> isRunning,
        BuffCategory category,
        GameObject template)
        where TLink : Asset, IIconContainer
    {
        // A buff or stance that is renewed while its entry stands adds no second icon, effect or
        // text.
        if (entries.Has(key))
            return;

        if (_links.Get<TLink>(key) is not { } link)
        {
            LoggingService.LogError($"Resource link not found for definition: {key} and type: {typeof(TLink).Name}");
            return;
        }

        var entry = _instantiationService.InstantiatePrefabAsChild(template, StatusContainer.GameObject);
        var images = entry.GetComponentsInChildren<Image>();
        // The template needs at least one image: the first is the frame, the last the icon. Only
        // debuffs swap the frame; others keep the template's own.
        images[0].Sprite = category == BuffCategory.Debuff ? DebuffFrame : images[0].Sprite;
        images[^1].Sprite = link.GetCategoryIcon();
        var effect = (link as BuffResourceLink)?.Fx ?? (link as StanceResourceLink)?.Fx;
        // Icon and body effect are stored under one key with one check, so that they can end
        // together. The effect is null when the link has none.
        entries.Add(key, isRunning, entry, SpawnOnFigure(effect, _link.BuffFxOffset, _link.BuffFxScale));
        AppendInfoText(_localizationService.GetTranslation(textPrefix + key), ColorType.Neutral, link.GetIcon());
    }

    private GameObject? SpawnOnFigure(GameObject? template, Vector3 offset, Vector3 scale)
    {
        if (!template.Exists())
            return null;

        // A child of the figure rather than of the widget, so RemoveFromFigure or the entry lists
        // must clean it up.
        var effect = _instantiationService.InstantiatePrefabAsChild(template, Figure);
        effect.AddComponent<FollowTransform>().Init(Figure.Transform, offset, scale);
        return effect;
    }

    /// <summary>An enemy shows pips for the action that it is preparing; every fighter glows more with each charge.</summary>
    private void UpdateCharges(CombatParticipant participant)
    {
        int charges;
        if (_isPlayerParty)
        {
            // Party members glow for their most charged action and get no pips.
            participant.GetHighestChargedAction(out charges);
        }
        else if (participant.NextAction is { } next)
        {
            charges = participant.ChargedActions.GetValueOrDefault(next);
            _pips.Show(charges, next.Charges);
        }
        else
        {
            // With no action prepared the last count is kept, so the glow stays until the next
            // action is known.
            return;
        }

        // A rise adds one effect, and only a fall to zero removes them: going from 2 to 1 leaves
        // the glow as it is.
        if (charges > _previousCharges)
        {
            _chargeEffects.Add(SpawnOnFigure(_link.ChargeFx, _link.ChargeOffset, _link.ChargeScale));
        }
        else if (charges == 0 && _previousCharges > 0)
        {
            _chargeEffects.ForEach(_instantiationService.DestroyInstance);
            _chargeEffects.Clear();
        }

        _previousCharges = charges;
    }

    private void ShowQuicktime(QuicktimeButton button, Action tapped)
    {
        // Siblings are drawn in order, so being last puts the button above the neighbours'
        // widgets.
        Transform.Parent?.SetAsLastSibling();
        var points = StartingPointContainer.GetComponentsInChildren<RectTransform>();
        // The button gets half the configured time: a duration of 3 leaves 1.5.
        button.Show(points[RandomStream.Shared.Range(0, points.Count - 1)].Position, _config.QuicktimeDuration * 0.5f, tapped);
    }
}
