/*
 * Keeps the trader hidden while her feature is locked, and dresses her from a resource link.
 * Injection reads the flag and stores the answer in _isAway, which Started applies again because
 * the object may have been switched on in between. Her model takes its sex from the link, but its
 * head and torso items are fixed.
 */
using static ORV.Models.BalancingModel.ItemDefinition;

namespace ORV.Controller;

/// <summary>The trader, who is in the camp once trading is unlocked.</summary>
public sealed class DarerirController : Villager
{
    public PlayerCharacterResourceLink CharacterResourceLink = null!;

    private bool _isAway;

    public static CharacterModel BuildCharacterModelFromResourceLink(PlayerCharacterResourceLink link) => new()
    {
        IsFemale = link.IsFemale,
        Equipment =
        [
            CoopPartnerController.CreateFakeItem("item_HEAD_NpcHair01", ItemCategory.Head),
            CoopPartnerController.CreateFakeItem("item_TORSO_NpcTorso03", ItemCategory.Torso),
        ],
    };

    [Inject]
    public void AfterInject(FeatureFlagService featureFlagService)
    {
        // Read only at injection, so a later unlock does not bring her in by itself.
        _isAway = !featureFlagService.IsUnlocked(FeatureFlagService.UnlockedFeatureId.trader);
        if (_isAway)
            GameObject.SetActive(false);
    }

    public override BaseCharacterModel GetBaseCharacterModel() => BuildCharacterModelFromResourceLink(CharacterResourceLink);

    /// <summary>Whoever spawns her switches her on after injecting her.</summary>
    protected override void Started() => GameObject.SetActive(!_isAway);
}
