using ORV.Managers;
using ORV.Models;
using ORV.Services;
using ORV.Ui;

namespace ORV.Samples;

/// <summary>The water popup while the barrel fills, and when it is full.</summary>
public sealed class WaterPopupSample() : ScreenSample(ScreenType.WaterPopup)
{
    public void Filling() => ShowWith(Get<CurrencyService>().GetWaterLimit() * 3 / 5);

    public void Full() => ShowWith(Get<CurrencyService>().GetWaterLimit());

    private void ShowWith(int water)
    {
        var character = Models.Get<CharacterModel>();
        character.Water = water;
        character.WaterLastUpdate = Get<TimeManager>().GetCurrentServerTimeLong() - 48;
        Show();
    }
}
