using Com.Quillmoor.Core.PooledScrolling;

namespace ORV.Views;

/// <summary>Gives the recycling list its errands.</summary>
public sealed class FriendErrandEntryAdapter(
    InstantiationService instantiation, GameObject template, IReadOnlyList<FriendErrandEntryMediator.Data> errands)
    : AbstractPrefabBasedViewAdapter<FriendErrandEntryMediator.Data, FriendErrandEntryMediator>(template, errands)
{
    protected override void SetViewData(FriendErrandEntryMediator view, FriendErrandEntryMediator.Data item) => view.Init(item);

    protected override GameObject InstantiateObject(GameObject row, int viewType) => instantiation.InstantiatePrefab(row)!;
}

/// <summary>Hands an errand of the list to its row.</summary>
public sealed class FriendErrandEntryMediator : Component
{
    public FriendErrandEntry Entry = null!;

    public void Init(Data data) => Entry.UpdateView(data.Model);

    /// <summary>One item of the list.</summary>
    public sealed record Data(FriendErrandEntryModel Model);
}
