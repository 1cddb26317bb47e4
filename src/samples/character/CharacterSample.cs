namespace ORV.Samples;

/// <summary>A screen about the veteran, seen over the island map.</summary>
public abstract class CharacterSample(ScreenType screen) : OverIslandMapSample(screen)
{
    protected CharacterModel Character => Models.Get<CharacterModel>();
    protected BalancingModel Balancing => Models.Get<BalancingModel>();

    /// <param name="prepare">Changes the models once the map is there, and gives the view's data.</param>
    /// <param name="seconds">How long the screen needs to come to rest.</param>
    protected IEnumerator<Wait> Open(Func<object?>? prepare = null, float seconds = 0.6f)
    {
        Models.Get<LevelUpModel>().CurrentShownExp = Character.CurrentExperience;
        yield return Wait.For(EnterMap());
        yield return Shown(prepare?.Invoke());
        yield return Wait.Seconds(seconds);
    }

    protected IEnumerator<Wait> OpenAfter(Action change, float seconds = 0.6f) => Open(
        () =>
        {
            change();
            return null;
        },
        seconds);

    /// <summary>Keeps on the screen what would be gone in a moment.</summary>
    protected static IEnumerator<Wait> Freeze(IEnumerator<Wait> opening)
    {
        yield return Wait.For(opening);
        World.Current.Clock.SetFactor(nameof(CharacterSample), 0);
    }

    protected void AddBuffs(params string[] types)
    {
        foreach (var buff in types.Select(type => Balancing.Buffs[type]))
            Get<BuffService>().AddOrReplaceBuff(Character, buff);
    }
}
