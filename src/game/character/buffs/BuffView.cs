/*
 * Keeps one list entry per persistent buff that is not a meal, in step with the character model,
 * and cures the selected buff with an item or with premium currency. UpdateBuffObjects reconciles
 * _entries with the character's StageBuffs: it drops entries whose buff is gone, adds new ones and
 * redraws those whose stages changed. The entries share one details panel, whose current buff is
 * what the heal buttons act on. Hiding the screen destroys the entries, so each showing builds
 * them anew.
 */
namespace ORV.Views;

/// <summary>Lists the player's injuries, and all other lasting buffs but the meal, and offers their cures.</summary>
public sealed class BuffView : BaseDataView<string>
{
    public Button CloseButton = null!;
    public Button BackButton = null!;
    public GameObject BuffsPanel = null!;
    public GameObject BuffTemplate = null!;
    public CurrentBuffSubview CurrentBuffSubview = null!;
    public GameObject MainPanel = null!;
    public GameObject NoInjuryPanel = null!;
    public CurrencyHudView PremiumHud = null!;

    [Inject] private readonly BuffService _buffService = null!;
    [Inject] private readonly InstantiationService _instantiationService = null!;

    // By type, in the order of the list, with the remaining stages that the entry shows.
    private readonly OrderedDictionary<string, (BuffSubview Entry, int Stages)> _entries = [];

    public override void OnScreenHide()
    {
        PremiumHud.HideView();

        // The language may be another one next time.
        RemoveBuffEntries(keep: _ => false);
    }

    /// <param name="viewData">The type of the buff to select; without it, the first is.</param>
    protected override void OnScreenShow(string? viewData)
    {
        CurrentBuffSubview.HideBuffDetails();
        Subscribe<CharacterModel>()
            .BindModelChangeAction(UpdateBuffObjects)
            .BindButton(CurrentBuffSubview.HealButton, HealBuff)
            .BindButton(CurrentBuffSubview.PremiumHealButton, HealBuffWithPremium)
            .Finish();
        Subscribe<UiService>().BindButton(CloseButton, ui => ui.Hide(ScreenType.Buffs)).BindButton(BackButton, BackToProfile);
        // Relies on _entries being filled by the binding above. An unknown or missing type has
        // index -1, which becomes 0, the first entry; with an empty list EntryAt gives null and
        // nothing is selected.
        SelectBuffView(EntryAt(Math.Max(0, _entries.IndexOf(viewData ?? ""))));
        PremiumHud.ShowView();
    }

    private void UpdateBuffObjects(CharacterModel character)
    {
        RemoveBuffEntries(keep: character.StageBuffs.ContainsKey);
        foreach (var (type, buff) in character.StageBuffs.Where(running => !running.Value.BuffDef.IsFoodBuff))
        {
            // On a miss, shown is a default tuple that gets its Entry here. An entry whose stages
            // are unchanged keeps its earlier buff object, which still works for a cure because
            // BuffService removes buffs by type.
            if (!_entries.TryGetValue(type, out var shown))
                shown.Entry = InstantiateNewBuffEntry();
            else if (shown.Stages == buff.RemainingStages)
                continue;

            shown.Entry.SetInteractableBuff(buff, CurrentBuffSubview);
            // A known type keeps its place in the list, while a new one goes to the end, like its
            // game object in the panel.
            _entries[type] = (shown.Entry, buff.RemainingStages);
        }

        MainPanel.SetActive(_entries.Count > 0);
        NoInjuryPanel.SetActive(_entries.Count == 0);
    }

    private BuffSubview InstantiateNewBuffEntry() =>
        _instantiationService.InstantiatePrefabAsChild(BuffTemplate, BuffsPanel).RequireComponent<BuffSubview>();

    private void RemoveBuffEntries(Func<string, bool> keep)
    {
        // The copy is needed because the loop removes from _entries while it runs.
        foreach (var (type, (entry, _)) in _entries.Where(shown => !keep(shown.Key)).ToList())
        {
            // Resetting first hides the details of a selected entry and ends its subscription
            // before its object is destroyed.
            entry.ResetEntryValues();
            _instantiationService.DestroyInstance(entry.GameObject);
            _entries.Remove(type);
        }
    }

    private void HealBuff(CharacterModel character) =>
        Cure(buff => _buffService.RemoveBuffWithItem(character, buff, ModelCache.Get<InventoryModel>()));

    private void HealBuffWithPremium() => Cure(_buffService.RemoveBuffWithPremium);

    /// <summary>The selection moves up by one.</summary>
    private void Cure(Action<StageBuffModel> cure)
    {
        var buff = CurrentBuffSubview.CurrentBuffModel!;
        // The neighbour is looked up before the cure, which may remove the entry and with it the
        // index. Curing index 2 selects the entry at 1; curing index 0 asks for -1, gets null and
        // leaves nothing selected.
        var previous = EntryAt(_entries.IndexOf(buff.BuffDef.Type) - 1);
        cure(buff);
        SelectBuffView(previous);
    }

    private BuffSubview? EntryAt(int index) => index >= 0 && index < _entries.Count ? _entries.GetAt(index).Value.Entry : null;

    private void SelectBuffView(BuffSubview? entry)
    {
        // Clearing the old selection first also hides the details, so a null entry leaves the
        // panel empty.
        foreach (var shown in _entries.Values)
            shown.Entry.Deselect();
        entry.OrNull()?.Select();
    }

    private void BackToProfile()
    {
        UiService.Hide(ScreenType.Buffs);
        UiService.Show(ScreenType.Profile);
    }
}
