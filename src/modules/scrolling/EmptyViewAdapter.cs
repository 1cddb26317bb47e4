namespace Com.Quillmoor.Core.PooledScrolling;

/// <summary>The adapter of a list that has not been given one.</summary>
public sealed class EmptyViewAdapter : AbstractViewAdapter
{
    public override int GetItemCount() => 0;

    public override void UpdateView(GameObject view, int itemIndex)
    {
    }

    public override GameObject? CreateView(int viewType) => null;

    public override int GetViewTypeAtPosition(int itemIndex) => 0;

    public override float GetWidthForViewAtPosition(int itemIndex) => 0;

    public override float GetHeightForViewAtPosition(int itemIndex) => 0;
}
