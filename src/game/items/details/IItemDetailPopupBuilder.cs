namespace ORV.Views;

/// <summary>Chooses the sections and buttons of the item detail popup. The popup injects it before each showing.</summary>
public interface IItemDetailPopupBuilder
{
    void BuildView(ItemDetailPopup popup);
}
