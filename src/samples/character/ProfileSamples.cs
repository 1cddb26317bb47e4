namespace ORV.Samples;

/// <summary>The profile with a pet and its perks, of a hurt player without, and while the name is edited.</summary>
public sealed class ProfileSample() : CharacterSample(ScreenType.Profile)
{
    public IEnumerator<Wait> Veteran() => Open();

    public IEnumerator<Wait> BeforePets() => OpenAfter(() =>
    {
        Get<PetService>().UnequipPet(Character.EquippedPet!, notifyBackend: false);
        Character.UnlockedFeatures.Clear();
        Character.Health /= 3;
        AddBuffs("buff_injury_Sprain", "buff_injury_Cut");
    });

    public IEnumerator<Wait> Renaming()
    {
        yield return Wait.For(Open());
        View<CharacterProfileView>().ActivateCharacterNameInput();
    }
}

/// <summary>
/// A level that brings a skill, three at once that bring several, one that only comes nearer to one, and one beyond all skills.
/// </summary>
public sealed class LevelUpSample() : CharacterSample(ScreenType.LevelUp)
{
    public IEnumerator<Wait> NewSkill() => Reach(12);

    public IEnumerator<Wait> SeveralSkills() => Reach(18, from: 13);

    public IEnumerator<Wait> NextSkill() => Reach(15);

    public IEnumerator<Wait> NoSkill() => Reach(29);

    private IEnumerator<Wait> Reach(int level, int from = 0) => OpenAfter(
        () => (Character.Level, Models.Get<LevelUpModel>().LevelCelebratedBefore) = (level, from), seconds: 0.8f);
}

/// <summary>The injuries: some, and none.</summary>
public sealed class BuffsSample() : CharacterSample(ScreenType.Buffs)
{
    public IEnumerator<Wait> Injured() => OpenAfter(() =>
    {
        AddBuffs("buff_injury_Cut", "buff_injury_Fever", "buff_injury_Sprain");
        Character.StageBuffs["buff_injury_Fever"].RemainingStages = 0;
    });

    public IEnumerator<Wait> Healthy() => Open();
}

/// <summary>The question before a second meal.</summary>
public sealed class BuffOverwritePopupSample() : CharacterSample(ScreenType.BuffOverwritePopup)
{
    public IEnumerator<Wait> StillFull() => Open(() => Character.StageBuffs.Values.First());
}

/// <summary>The notice of changed attributes.</summary>
public sealed class BlimpSample() : CharacterSample(ScreenType.SpriteLayer)
{
    public IEnumerator<Wait> NewArmour()
    {
        yield return Wait.For(Open());
        var middle = new Vector3(World.Current.ScreenSize / 2, 0);
        Broker.Pub(new BlimpMessage(middle, new() { Defense = 5, MaxHitpoints = 12, WalkingSpeed = 0.9f }));
        yield return Wait.Seconds(0.6f);
    }
}

/// <summary>The three pages of the settings.</summary>
public sealed class SettingsSample() : CharacterSample(ScreenType.Settings)
{
    public IEnumerator<Wait> Game() => Open();

    public IEnumerator<Wait> Help() => OpenAt(view => view.SupportSettingsTab);

    public IEnumerator<Wait> Account() => OpenAt(view => view.AccountSettingsTab);

    public IEnumerator<Wait> AccountErrors()
    {
        yield return Wait.For(Account());
        var page = View<AccountSettingsPage>();
        page.UsernameInput.OnEndEdit.Invoke("");
        page.TokenInput.OnEndEdit.Invoke("");
    }

    private IEnumerator<Wait> OpenAt(Func<SettingsView, HighlightTab> tab)
    {
        yield return Wait.For(Open());
        tab(View<SettingsView>()).UiClick();
    }
}
