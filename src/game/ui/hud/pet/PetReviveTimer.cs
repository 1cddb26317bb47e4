namespace ORV.Views;

/// <summary>Counts down until a dead pet is back, tells what it costs not to wait, and hides itself at the end.</summary>
public sealed class PetReviveTimer : Listener
{
    public Text TimerText = null!;
    public Text? PremiumCostText;

    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly PetService _petService = null!;

    private PetModel _petModel = null!;

    public void StartTimer(PetModel pet)
    {
        StopTimer();
        _petModel = pet;
        Listen(TriggerType.OncePerSecondRealTime, OnSecondTick);
        UpdateTimer(pet);
    }

    public void StopTimer() => StopListening();

    private void OnSecondTick(float elapsed) => UpdateTimer(_petModel);

    private void UpdateTimer(PetModel pet)
    {
        var left = _petService.GetTimeLeftForRevive(pet);
        PremiumCostText?.Value = _petService.GetReviveCost(pet).ToString();
        if (left > TimeSpan.Zero)
        {
            TimerText.Value = _localizationService.GetShortTimeString(left);
            return;
        }

        GameObject.SetActive(false);
        StopTimer();
    }
}
