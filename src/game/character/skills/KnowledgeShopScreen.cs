/*
 * Lets the player pick amounts of knowledge and pay for them with premium currency. The slots
 * report each change to the screen, which keeps the amounts by type and derives the price from
 * them. The buy button opens a confirmation, which runs Purchase with a copy of the amounts;
 * success spawns loot icons. OnLootDroppedIntoScene sends these to their rows, and their landing
 * refreshes the owned amounts. A flag set by character changes keeps that refresh from running
 * needlessly.
 */
using ORV.Msgs.Ui;

namespace ORV.Views;

/// <summary>Sells knowledge for premium currency; what is bought flies into the rows, which then count up.</summary>
public sealed class KnowledgeShopScreen : BaseView
{
    public const int DefaultKnowledgeAmount = 0;

    public Button CloseButton = null!;
    public CurrencyHudView CurrencyHudView = null!;
    public KnowledgeShopSlot[] KnowledgeSlots = [];
    public Button PremiumButton = null!;
    public Text PremiumCostText = null!;

    [Inject] private readonly BalancingService _balancingService = null!;
    [Inject] private readonly KnowledgepointService _knowledgepointService = null!;
    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;
    [Inject] private readonly CurrencyService _currencyService = null!;

    /// <summary>
    /// The picked amount per type. A type appears once its slot has reported, and stays with 0 if
    /// the player lowers it again.
    /// </summary>
    private readonly Dictionary<Proto.KnowledgeType, int> _knowledgeAmountDict = [];
    /// <summary>
    /// Set when a CharacterModel is published, and cleared once the rows show its amounts.
    /// </summary>
    private bool _isOwnedKnowledgeOutdated;

    public override void OnScreenShow()
    {
        SetupView();
        Listen<LootDroppedInScene>(OnLootDroppedIntoScene);
        Listen<CharacterModel>(_ => _isOwnedKnowledgeOutdated = true);
        Subscribe<UiService>()
            .BindButton(PremiumButton, OnPremiumButtonPressed)
            .BindButton(CloseButton, ui => ui.Hide(ScreenType.KnowledgeShopScreen));
    }

    public override void OnScreenHide() => CurrencyHudView.HideView();

    /// <summary>
    /// One price holds for every type: 3 points of one and 2 of another at a price of 10 cost 50.
    /// </summary>
    public int GetTotalCost() => _knowledgeAmountDict.Values.Sum() * _balancingService.GetPremiumKnowledgePrice();

    private void SetupView()
    {
        // Set by hand, because UpdateOwnedKnowledge below would otherwise return early and leave
        // the rows unfilled.
        _isOwnedKnowledgeOutdated = true;
        _knowledgeAmountDict.Clear();
        foreach (var slot in KnowledgeSlots)
        {
            slot.Init(DefaultKnowledgeAmount);
            slot.SetSelectedAmountChangedListener(OnKnowledgeValueChangeListener);
        }

        CurrencyHudView.ShowView();
        UpdateButton();
        UpdateOwnedKnowledge(animate: false);
    }

    private void OnKnowledgeValueChangeListener(Proto.KnowledgeType type, int amount)
    {
        _knowledgeAmountDict[type] = amount;
        UpdateButton();
    }

    private void UpdateButton()
    {
        PremiumCostText.Value = $"{GetTotalCost()}";
        // With nothing picked the cost is 0 and the button stays disabled, so an empty purchase
        // cannot be started from here.
        PremiumButton.Interactable = GetTotalCost() > 0;
    }

    private void UpdateOwnedKnowledge(bool animate)
    {
        // A purchase can send many icons, and each landing calls this. The first one after a
        // change starts the count to the full new amount; the later ones stop here, or they would
        // restart the animation.
        if (!_isOwnedKnowledgeOutdated)
            return;

        var owned = ModelCache.Get<CharacterModel>().Knowledge;
        foreach (var slot in KnowledgeSlots)
            slot.SetOwnedAmount(owned.GetAmount(slot.KnowledgeType), animate);
        _isOwnedKnowledgeOutdated = false;
    }

    private void OnPremiumButtonPressed()
    {
        if (!_currencyService.HasEnoughPremium(GetTotalCost()))
            return;

        // The gem shop lies one click away from the question, and after it the rows begin anew.
        var picked = new Dictionary<Proto.KnowledgeType, int>(_knowledgeAmountDict);
        var question = UiDataPopupConfirmation.GeneralPurchaseConfirmation(LocalizationService, () => Purchase(picked), null);
        // The price shown belongs to the same moment as the copied amounts, so later changes in
        // the rows do not alter the question.
        question.PremiumCost = GetTotalCost();
        UiService.Show(ScreenType.Confirmation, question);
    }

    private void Purchase(Dictionary<Proto.KnowledgeType, int> picked) =>
        _knowledgepointService.PurchaseKnowledge(picked, success =>
        {
            if (!success)
                return;

            // Skips types that were raised and then lowered back to 0, which would otherwise spawn
            // loot for nothing.
            foreach (var (type, amount) in picked.Where(row => row.Value > 0))
                _lootFeedbackService.SpawnKnowledge(type, amount);
        });

    private void OnLootDroppedIntoScene(LootDroppedInScene dropped)
    {
        if (!dropped.Data.IsKnowledgeType)
            return;

        var type = LootFeedbackService.GetKnowledgeType(dropped.Data.LootType);
        // Knowledge without a row in this shop gets no target from here.
        if (Array.Find(KnowledgeSlots, slot => slot.KnowledgeType == type) is { } row)
            dropped.Data.AnimateToPosition(row.OwnedAmountIcon.Position, LootItem.GoalPriority.Normal, OnLootAnimationComplete);
    }

    /// <summary>The icons may land after the shop has closed.</summary>
    private void OnLootAnimationComplete()
    {
        if (IsActiveAndEnabled)
            UpdateOwnedKnowledge(animate: true);
    }
}
