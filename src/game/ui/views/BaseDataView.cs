namespace ORV.UI;

/// <summary>A view that is opened with data of one type, or with none.</summary>
public abstract class BaseDataView<T> : BaseView
{
    protected T? ViewData { get; private set; }

    public override void SetViewData(object? viewData) => ViewData = viewData is null ? default : (T)viewData;

    public sealed override void OnScreenShow() => OnScreenShow(ViewData);

    protected virtual void OnScreenShow(T? viewData) { }
}
