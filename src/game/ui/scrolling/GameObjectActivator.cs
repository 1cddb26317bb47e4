namespace ORV.Views;

/// <summary>A row of a long list that can switch its content off and still keep its place.</summary>
public sealed class GameObjectActivator : WidgetComponent
{
    public GameObject ActivatorParent = null!;

    public void SetActive(bool isActive) => ActivatorParent.SetActive(isActive);
}
