namespace ORV.Samples;

/// <summary>A screen about one of the veteran's pets.</summary>
public abstract class PetSample(ScreenType screen) : CharacterSample(screen)
{
    protected PetModel Pet => Character.EquippedPet!;

    protected PetDefinitionModel WithShards(string pet, int shards)
    {
        var definition = Balancing.PetDefinitions[pet];
        Get<CurrencyService>().GetCurrency(definition.ShardCurrency)!.Amount = shards;
        return definition;
    }
}

/// <summary>
/// The pets: the one that is along, its attributes, hurt, at its last rank, fallen, one that can be summoned, and none at all.
/// </summary>
public sealed class PetOverviewSample() : PetSample(ScreenType.PetOverview)
{
    public IEnumerator<Wait> Along() => Open();

    public IEnumerator<Wait> Stats()
    {
        yield return Wait.For(OpenAfter(() => WithShards(Pet.Type, 99)));
        View<PetsOverviewView>().StatsTabToggle.IsOn = true;
    }

    public IEnumerator<Wait> Hurt() => OpenAfter(() => Pet.Health = 18);

    public IEnumerator<Wait> LastRank() => OpenAfter(() => Pet.Rank = Pet.Definition.BasePlayerAttributes.Count);

    public IEnumerator<Wait> Fallen() => OpenAfter(() => Get<PetService>().KillPet(Pet));

    public IEnumerator<Wait> Summonable() => OpenAfter(() =>
    {
        WithShards("pet_toucan", 99);
        Get<PetService>().UnequipPet(Pet, notifyBackend: false);
    });

    public IEnumerator<Wait> Unknown() => OpenAfter(() =>
    {
        Get<PetService>().UnequipPet(Pet, notifyBackend: false);
        Models.Get<PetStableModel>().Pets.Clear();
        Character.Currencies.Clear();
    });
}

/// <summary>Feeding a pet that can grow, and one that has caught up with its owner.</summary>
public sealed class PetFeedSample() : PetSample(ScreenType.PetFeed)
{
    public IEnumerator<Wait> Hungry() => Open(() => Pet);

    public IEnumerator<Wait> FullyGrown() => Open(() =>
    {
        Get<PetService>().GainExp(Pet.Type, Character.CurrentExperience);
        return Pet;
    });
}

/// <summary>The ranks of a pet, each with what it brings.</summary>
public sealed class PetRankUpSample() : PetSample(ScreenType.PetRankUp)
{
    public IEnumerator<Wait> Second() => Reach(2);

    public IEnumerator<Wait> Third() => Reach(3);

    public IEnumerator<Wait> Last() => Reach(4);

    private IEnumerator<Wait> Reach(int rank) => Open(
        () =>
        {
            Pet.Rank = rank;
            return new PetDefinitionPopupData(Pet.Definition);
        },
        seconds: 1.8f);
}

/// <summary>A summon before the burst, and after.</summary>
public sealed class SummonPetSample() : PetSample(ScreenType.SummonPet)
{
    public IEnumerator<Wait> Revealed() => Open(() => new PetDefinitionPopupData(WithShards("pet_wolfPup", 2)), seconds: 1.6f);

    public IEnumerator<Wait> Trembling() => Freeze(Open(() => new PetDefinitionPopupData(WithShards("pet_gecko", 0)), 0.3f));
}

/// <summary>The shards for a pet are together.</summary>
public sealed class UnlockPetSample() : PetSample(ScreenType.UnlockPet)
{
    public IEnumerator<Wait> Ready() =>
        Open(() => new UnlockPetPopupView.ScreenData(WithShards("pet_turtle", 10)), seconds: 1.6f);
}

/// <summary>The explanation of pets.</summary>
public sealed class PetTutorialSample() : PetSample(ScreenType.PetTutorial)
{
    public IEnumerator<Wait> Lessons() => Open();
}
