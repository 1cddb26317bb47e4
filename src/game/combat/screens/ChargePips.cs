namespace ORV.Views;

/// <summary>A row of dots that turn green one by one as an action is charged.</summary>
internal sealed class ChargePips(GameObject template, GameObject container, InstantiationService instantiation)
{
    private static readonly Color Charged = new(0.42f, 0.85f, 0.27f, 1);

    private readonly List<Image> _pips = [];

    public void Show(int charged, int all)
    {
        if (all != _pips.Count)
        {
            instantiation.DestroyAllChildren(container);
            _pips.Clear();
            while (_pips.Count < all)
                _pips.Add(instantiation.InstantiatePrefabAsChild(template, container).GetComponentsInChildren<Image>()[^1]);
        }

        for (int i = 0; i < _pips.Count; i++)
            _pips[i].Color = i < charged ? Charged : Color.White;
    }
}
