using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>One fighter on the battle's start screen: alive in a picture, with its name and its actions.</summary>
public sealed class BattleStartCard : Component
{
    public LivePortrait Portrait = null!;
    public Text NameText = null!;
    public Text LevelText = null!;

    /// <summary>Whoever fights at her side; the others have none.</summary>
    public GameObject Pet = null!;
    public Image PetImage = null!;
    public Text PetLevelText = null!;
    public CombatActionComponent Actions = null!;

    [Inject] private readonly ResourceLinkingService _links = null!;

    /// <summary>A person takes up the combat stance and cheers.</summary>
    public List<CombatActionComponentSlot> Show(
        string name, int level, GameObject? figure, List<CombatActionDefinition> actions, string actorType)
    {
        NameText.Value = name;
        LevelText.Value = level.ToString();
        Portrait.Show(figure, playVictoryAnimation: true);

        // The first to ask for an action's link lends it the sounds that it omits.
        actions.ForEach(action => _links.Get<CombatActionResourceLink>(action.Type, fallback: actorType));
        return Actions.DisplayCombatActions(actions);
    }

    public void ShowPet(PetModel? pet)
    {
        Pet.SetActive(pet is not null);
        if (pet is null)
            return;

        PetImage.Sprite = _links.Get<PetResourceLink>(pet.Type)?.GetPetIcon(pet.Rank);
        PetLevelText.Value = pet.Level.ToString();
    }

    public void Clear()
    {
        Portrait.Clear();
        Actions.DisplayCombatActions([]);
    }
}
