/*
 * Puts the player into a real stage through a started Rig and lets a test place prefabs beside
 * her. Start is read once the stage is entered, and Put and StandAt measure their offsets from it,
 * not from where she stands now. Hazard and StandAt run a few frames themselves; Pass runs a span
 * of seconds.
 */
using ORV.StoryStage;

namespace ORV.Tests;

/// <summary>The player alone in a real stage, with whatever a test puts beside them.</summary>
public sealed class Clearing : IDisposable
{
    private const int StageId = 6;
    private const int NoRollIsEnough = 1000;

    public Clearing(RigSettings? settings = null)
    {
        Rig = new Rig(settings).KeepsThePeace().Start().EntersStage(StageId);
        Start = Player.Position;
    }

    public Rig Rig { get; }

    public Vector3 Start { get; }

    public Transform Player => Rig.Castaway().Transform;

    public CharacterModel Character => Rig.Models.Get<CharacterModel>();

    /// <summary>It is never resisted.</summary>
    public GameObject Hazard(string kind, Vector3 offset)
    {
        var definition = Rig.Get<BalancingService>().GetHazardDefinition("hazard_" + kind);
        definition.InjuryChance = NoRollIsEnough;
        var hazard = Put("hazards/" + kind, offset);
        PoiDefinitionPublisher.ApplyDefinitionsRecursive(hazard, new HazardModel { Definition = definition });
        Rig.Step();
        return hazard;
    }

    public GameObject Put(string figure, Vector3 offset) => Rig.Get<InstantiationService>()
        .InstantiatePrefab(Rig.World.Resources.Require<GameObject>("templates/figures/" + figure), Start + offset);

    /// <summary>Long enough for triggers to notice.</summary>
    public void StandAt(Vector3 offset)
    {
        Player.Position = Start + offset;
        Rig.Step(3);
    }

    /// <summary>
    /// The cast cuts off the part of a frame left over, so a span shorter than one frame runs none.
    /// </summary>
    public void Pass(float seconds) => Rig.Step((int)(seconds / TestGame.FrameSeconds));

    public void Dispose() => Rig.Dispose();
}
