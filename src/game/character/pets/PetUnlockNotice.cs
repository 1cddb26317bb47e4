using ORV.Objectives.Events;

namespace ORV.Services;

/// <summary>Notices the loot that completes the shards for a new pet, and tells the player when the shards have landed.</summary>
internal sealed class PetUnlockNotice
{
    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly UiService _uiService = null!;

    private UnlockPetPopupView.ScreenData? _pending;

    public bool IsPending => _pending is not null;

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker)
    {
        messageBroker.Sub<ItemLootEvent>(OnLootReceivedMessage);
        messageBroker.Sub<LootItemsReachedTargetEvent>(OnLootItemsReachedTarget);
    }

    public bool TryShow()
    {
        if (_pending is not { } data)
            return false;

        _pending = null;
        _uiService.Show(ScreenType.UnlockPet, data);
        return true;
    }

    private void OnLootReceivedMessage(ItemLootEvent loot)
    {
        foreach (var reward in loot.Item.ItemDefinition.CurrencyRewards)
        {
            foreach (var pet in _petService.GetAllPetDefinitions().Where(pet => pet.ShardCurrency == reward.Currency.Type))
            {
                int before = _petService.GetAmountOfPetShards(pet) - reward.Amount * loot.Item.AutoConsumedCount;
                if (before < pet.ShardUnlockAmount && _petService.CanUnlock(pet))
                    _pending = new(pet);
            }
        }
    }

    private void OnLootItemsReachedTarget(LootItemsReachedTargetEvent arrival)
    {
        if (arrival.PetShard == LootItem.LootTypeEnum.PetShard)
            TryShow();
    }
}
