using ORV.Controller;
using ORV.StageGenerator;

namespace ORV.StoryStage;

/// <summary>A marker for a character, who may start in a pose.</summary>
public class StoryStagePlayerCharacterPoiPosition : StoryStagePoiPosition
{
    /// <summary>The name of a switch of the character's animator; may be empty.</summary>
    public string InitialAnimationState = "";

    public bool AnimationStateBoolValue;

    public override void PreparePoi()
    {
        if (!PointOfInterest.Exists())
            return;

        var figure = PutInOwnPlace(PointOfInterest).GetComponent<UnitSpawner>()?.UnitInstance;
        if (InitialAnimationState.Length > 0)
        {
            figure?.GetComponentInChildren<CharacterCustomizationController>()
                ?.SetBool(Animator.IdOf(InitialAnimationState), AnimationStateBoolValue);
        }
        InstantiationService.DestroyInstance(GameObject);
    }
}
