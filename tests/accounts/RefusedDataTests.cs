namespace ORV.Tests.Accounts;

/// <summary>An island or a data set that cannot be used is neither kept nor fetched for ever.</summary>
public sealed class RefusedDataTests : IDisposable
{
    private readonly Rig _rig = new();

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void AnIslandWithoutStagesLeavesTheOldOneAndItsVersion()
    {
        var island = _rig.LogIn().Models.Get<IslandModel>();
        var before = (island.Version, island.AllStages.Count);
        _rig.Line.Edit("/map/island", answer =>
        {
            answer.island_version[0]++;
            answer.message_island!.stages.Clear();
        });

        Assert.Equal(1, FetchesAfterAnnouncing("/map/island", answer => answer.island_version[0]++));

        island = _rig.Kill().LogIn().Models.Get<IslandModel>();
        Assert.Equal(before, (island.Version, island.AllStages.Count));
    }

    [Fact]
    public void ADataSetThatCannotBeConvertedIsFetchedOnceForEachVersion()
    {
        _rig.LogIn().Line.Edit("/balancing/load", answer => answer.message_balancing!.items.Clear(), times: 99);

        Assert.Equal(1, FetchesAfterAnnouncing("/balancing/load", answer => answer.balancing_profile = "7-1"));
        Assert.Equal(1, FetchesAfterAnnouncing("/balancing/load", answer => answer.balancing_profile = "7-2"));
    }

    private int FetchesAfterAnnouncing(string path, Action<Proto.GodMessage> announce)
    {
        const int Answers = 5;
        _rig.Line.Forget();
        _rig.Line.Edit("/character/load", announce, Answers);
        for (int i = 0; i < Answers; i++)
        {
            _rig.Send(RequestMapping.characterLoad());
            _rig.Settle();
        }

        Assert.NotEmpty(_rig.TakeErrors());
        return _rig.Line.Paths.Count(sent => sent == path);
    }
}
