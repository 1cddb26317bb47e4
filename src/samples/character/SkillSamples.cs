namespace ORV.Samples;

/// <summary>A tier that is all learned, one with skills in reach and out of it, and the end, when no knowledge is sold.</summary>
public sealed class SkillsSample() : CharacterSample(ScreenType.Skills)
{
    public IEnumerator<Wait> Learned() => Open();

    public IEnumerator<Wait> TooDear()
    {
        yield return Wait.For(OpenAfter(() => Character.Knowledge = new()));
        View<SkillsView>().Tier2Tab.UiClick();
    }

    public IEnumerator<Wait> Ahead()
    {
        yield return Wait.For(Open());
        View<SkillsView>().Tier3Tab.UiClick();
    }

    public IEnumerator<Wait> AllLearned() => OpenAfter(() => Character.SkillIds = [.. Balancing.Skills.Keys]);
}

/// <summary>One skill: affordable, too dear, and known.</summary>
public sealed class SkillsPopupSample() : CharacterSample(ScreenType.SkillsPopup)
{
    public IEnumerator<Wait> Affordable() => Open(() => Balancing.Skills["skill_t3_smithing"]);

    public IEnumerator<Wait> OutOfReach() => Open(() => Balancing.Skills["skill_t5_forging"]);

    public IEnumerator<Wait> Learned() => Open(() => Balancing.Skills["skill_t1_woodwork"]);
}

/// <summary>A learned skill at the burst, and with all that it unlocks.</summary>
public sealed class SkillUnlockSample() : CharacterSample(ScreenType.SkillUnlock)
{
    public IEnumerator<Wait> Revealed() => Open(() => Balancing.Skills["skill_t1_woodwork"], seconds: 3.2f);

    public IEnumerator<Wait> Bursting() => Freeze(Open(() => Balancing.Skills["skill_t1_fishing"], seconds: 0.95f));
}

/// <summary>The knowledge shop with nothing picked, and with something.</summary>
public sealed class KnowledgeShopScreenSample() : CharacterSample(ScreenType.KnowledgeShopScreen)
{
    public IEnumerator<Wait> Picked()
    {
        yield return Wait.For(Open());
        View<KnowledgeShopScreen>().KnowledgeSlots[1].SetSelectedAmount(12);
    }

    public IEnumerator<Wait> Empty() => Open();
}
