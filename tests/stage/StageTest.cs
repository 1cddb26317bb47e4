namespace ORV.Tests.Stages;

/// <summary>The veteran on the island map, with stages ahead of her in which nothing attacks.</summary>
public abstract class StageTest : IDisposable
{
    /// <summary>Near the camp, with palms, branches and lianas.</summary>
    protected const int PalmShore = 3;

    protected Rig Rig { get; } = new Rig().KeepsThePeace().Start();

    protected Player Player => Rig.Player;

    protected CharacterModel Character => Rig.Models.Get<CharacterModel>();

    protected StageModel Stage => Rig.Models.Get<StageModel>();

    protected StageService Stages => Rig.Get<StageService>();

    /// <summary>The first of some pixels, given as shares of the screen, where a click meets no thing.</summary>
    protected Vector2 BesideThings(params Vector2[] shares) =>
        shares.Select(share => Rig.World.ScreenSize * share).First(pixel => !Rig.World.Physics.Raycast(
            Rig.World.Rendering.MainCamera!.ScreenPointToRay(pixel), out _, layers: LayerMask.Of("CustomInteractionPoint")));

    public void Dispose()
    {
        Rig.Dispose();
        GC.SuppressFinalize(this);
    }
}
