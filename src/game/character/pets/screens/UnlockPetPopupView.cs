namespace ORV.Views;

/// <summary>Announces that the shards for a new pet are together.</summary>
public sealed class UnlockPetPopupView() : PetCelebrationView<UnlockPetPopupView.ScreenData>(ScreenType.UnlockPet)
{
    public Text ItemName = null!;
    public Image PetShard = null!;
    public Text Hint = null!;

    public override void OnScreenHide() => ViewData?.HideScreenCallback?.Invoke();

    protected override void ShowPet()
    {
        PetShard.Sprite = ResourceLinkingService.Get<CurrencyResourceLink>(Definition.ShardCurrency)?.CurrencyIcon;
        LockedPetEntry.Init(Definition, onClick: null, Link, pet: null);
        LockedPetEntry.SetLocked(false);
        ItemName.Value = PetName;

        // Before the pen's lesson no other screen leads to the pets.
        Hint.Value = Translate(PetService.IsPetFeatureUnlocked() ? "Pets.ReadyToSummonHint" : "Pets.CallAtPen");
        ShowProgress(Shards, Definition.ShardUnlockAmount);
        AnimationClipCallbackHelper.AnimationEventTriggerCallback = _ => PlayUnlockSounds();
    }

    /// <summary>The callback lets several of these popups follow one another.</summary>
    public sealed record ScreenData(PetDefinitionModel PetDefiniton, Action? HideScreenCallback = null)
        : PetDefinitionPopupData(PetDefiniton);
}
