/*
 * Passes the behaviour's model to PoiService.UsePoi at a press, without a chest reward; a model of
 * another type would arrive there as null.
 */
namespace ORV.ActionButton.Implementation;

/// <summary>The stray that becomes the player's first pet.</summary>
public sealed class UnlockFirstPetActionButtonLocation
    : ActionButtonLocation<UnlockFirstPetActionButtonLocation.UnlockFirstPetActionButtonBehaviour>
{
    public sealed class UnlockFirstPetActionButtonBehaviour : ActionButtonBehaviour
    {
        public override void Trigger() => PoiService.UsePoi(PoiModel as PointOfInterestModel, showChestReward: false);
    }
}
