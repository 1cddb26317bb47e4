using ORV.Objectives.Events;

namespace ORV.Services;

/// <summary>Notices the loot that completes the shards for a new pet, and tells the player when the shards have landed.</summary>
internal sealed class PetUnlockNotice
{
    [Inject] private readonly PetService _petService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly FlowService _flowService = null!;

    private PetDefinitionModel? _announced;

    /// <summary>Whoever has called the pet in the meantime needs no notice.</summary>
    public bool IsPending => _announced is not null && _petService.CanUnlock(_announced);

    [Inject]
    public void AfterInject(ORVMessageBroker messageBroker)
    {
        messageBroker.Sub<ItemLootEvent>(OnLootReceivedMessage);
        messageBroker.Sub<LootItemsReachedTargetEvent>(OnLootItemsReachedTarget);
    }

    /// <summary>Charms may land when a scene has begun. The notice then waits for the next occasion.</summary>
    public bool TryShow()
    {
        if (_flowService.IsStoryInControl)
            return false;

        var pet = IsPending ? _announced : null;
        _announced = null;
        if (pet is not null)
            _uiService.Show(ScreenType.UnlockPet, new UnlockPetPopupView.ScreenData(pet));
        return pet is not null;
    }

    private void OnLootReceivedMessage(ItemLootEvent loot)
    {
        foreach (var reward in loot.Item.ItemDefinition.CurrencyRewards)
        {
            foreach (var pet in _petService.GetAllPetDefinitions().Where(pet => pet.ShardCurrency == reward.Currency.Type))
            {
                int before = _petService.GetAmountOfPetShards(pet) - reward.Amount * loot.Item.AutoConsumedCount;
                if (before < pet.ShardUnlockAmount && _petService.CanUnlock(pet))
                    _announced = pet;
            }
        }
    }

    private void OnLootItemsReachedTarget(LootItemsReachedTargetEvent arrival)
    {
        if (arrival.PetShard == LootItem.LootTypeEnum.PetShard)
            TryShow();
    }
}
