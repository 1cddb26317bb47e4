/*
 * Binds both of its buttons to the same Close, which hides the tutorial; it keeps no state of its
 * own.
 */
namespace ORV.Views;

/// <summary>Explains pets in three pictures.</summary>
public sealed class PetTutorialPopupView : BaseView
{
    public Button CloseButton = null!;
    public Button OkButton = null!;

    public override void OnScreenShow() => Subscribe<UiService>().BindButton(CloseButton, Close).BindButton(OkButton, Close);

    private void Close() => UiService.Hide(ScreenType.PetTutorial);
}
