/*
 * Fills the error popup from its data on each show and closes it on request. A null model, or a
 * null or empty text, falls back to the translated general text, so neither line is ever blank for
 * lack of data.
 */
namespace ORV.Views;

/// <summary>Tells the player what has gone wrong; where a text is missing, a general one stands in.</summary>
public sealed class ErrorPopupView : BaseDataView<ErrorPopupData>
{
    public Text HeadlineText = null!;
    public Text ErrorMessageText = null!;
    public Button CloseButton = null!;
    public Button CornerButton = null!;

    public void CloseView() => UiService.Hide(ScreenType.Error);

    protected override void OnScreenShow(ErrorPopupData? viewData)
    {
        HeadlineText.Value = viewData?.LocalizedHeadline is { Length: > 0 } headline ? headline : Translate("Error.Headline");
        ErrorMessageText.Value = viewData?.LocalizedErrorMessage is { Length: > 0 } message
            ? message
            : Translate("Error.Message");

        // Null data leaves the popup closable; only an explicit HideCloseButton takes both buttons
        // away together.
        bool canClose = viewData is not { HideCloseButton: true };
        CloseButton.GameObject.SetActive(canClose);
        CornerButton.GameObject.SetActive(canClose);
    }
}
