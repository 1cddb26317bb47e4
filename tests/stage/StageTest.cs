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

    public void Dispose()
    {
        Rig.Dispose();
        GC.SuppressFinalize(this);
    }
}
