/*
 * Opens a confirmation popup with known texts as soon as the base class has had the services
 * injected, and looks a second later whether the headline in the scene carries the text handed
 * over. Success alone is reported from here; otherwise the test stays silent until the time limit
 * of IntegrationTestHost makes it a failure.
 */
using ORV.Ui;
using ORV.UI;
using ORV.Views;

namespace ORVTest;

/// <summary>The confirmation popup shows the texts that it is given.</summary>
public sealed class OpenPopupWithData : BaseIntegrationTest
{
    public string TestHeadline = "Test Popup";

    private UiService _uiService = null!;

    [Inject]
    public void AfterInject(UiService uiService)
    {
        _uiService = uiService;
        uiService.Show(ScreenType.Confirmation, new UiDataPopupConfirmation
        {
            Headline = TestHeadline,
            Message = "Hey, if you can read this the popup with data has worked.",
            DisplayedButtons = UiDataPopupConfirmation.ButtonTypes.Both,
            PositiveButtonText = "Okey",
            NegativeButtonText = "Oh god noo",
            OkAction = () => { },
            CancelAction = () => { },
        });
        StartRoutine(CheckIfWaterPopupIsVisible());
    }

    public IEnumerator<Wait> CheckIfWaterPopupIsVisible()
    {
        // The look is taken once and not repeated, so a popup that needs longer than this second
        // counts as missing.
        yield return Wait.Seconds(1);
        bool isOpen = World.Scenes.FindComponents<UIViewPopupConfirmation>().Count > 0;
        if (isOpen && GameObject.Find("headline")?.GetComponent<Text>()?.Value == TestHeadline)
        {
            _uiService.Hide(ScreenType.Confirmation);
            IntegrationTestHost.Pass(this);
        }
    }
}
