using Com.Quillmoor.Core.Localization.LocaTool;

namespace ORV.StoryStage;

/// <summary>What the castaway may say, without a halt, on walking into the trigger of its object.</summary>
public sealed class PassingRemark : Component
{
    private const string PlayerTag = "Player";
    private const float BubbleSeconds = 3.5f;

    [TextKey(LocalizationService.KeyPrefix)]
    public string Text = "";

    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly RemarkMemory _memory = null!;

    protected override void TriggerEntered(Collider other)
    {
        bool isInterrupting = _uiService.IsAnyScreenOrPopupOpen() || _uiService.IsVisible(ScreenType.Tooltip);
        if (other.GameObject.Tag != PlayerTag || isInterrupting || !_memory.TryTakeTurn(Text, World.Clock.ExactTime))
            return;

        _uiService.Show(ScreenType.Tooltip, new TooltipView.TooltipViewData
        {
            Description = _localizationService.GetTranslation(Text),
            CloseDelay = BubbleSeconds,
            Target = other.Transform,
        });
    }
}
