/*
 * Opens the water popup over the island map after setting the character's water to a share of its
 * limit.
 */
namespace ORV.Samples;

/// <summary>The water popup while the barrel fills, and when it is full.</summary>
public sealed class WaterPopupSample() : OverIslandMapSample(ScreenType.WaterPopup)
{
    /// <summary>
    /// Multiplying first keeps the integer division exact enough: a limit of 10 gives 30 / 5 = 6.
    /// </summary>
    public IEnumerator<Wait> Filling() => ShowWith(Get<CurrencyService>().GetWaterLimit() * 3 / 5);

    public IEnumerator<Wait> Full() => ShowWith(Get<CurrencyService>().GetWaterLimit());

    private IEnumerator<Wait> ShowWith(int water)
    {
        yield return Wait.For(EnterMap());
        var character = Models.Get<CharacterModel>();
        character.Water = water;
        // The time counts in seconds, so the last update lies 48 seconds back.
        character.WaterLastUpdate = Get<TimeManager>().GetCurrentServerTimeLong() - 48;
        Broker.Pub(character);
        yield return Shown();
        yield return Wait.Seconds(1);
    }
}
