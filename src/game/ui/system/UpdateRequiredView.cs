namespace ORV.Views;

/// <summary>Says that only a newer game can go on. It cannot be closed; a build that is sold in a store leads there.</summary>
public sealed class UpdateRequiredView : BaseView
{
    public Button OpenStoreButton = null!;

    [Inject] private readonly AppStore _store = null!;
    [Inject] private readonly ExternalLinks _links = null!;

    public override void OnScreenShow()
    {
        OpenStoreButton.GameObject.SetActive(_store.PageUrl.Length > 0);
        Subscribe<UiService>().BindButton(OpenStoreButton, OpenStore);
    }

    private void OpenStore() => _links.Open(_store.PageUrl);
}
