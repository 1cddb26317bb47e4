/*
 * Draws one stage buff and explains it on a click. UiHudBuffsList calls Init on a new item, and
 * again on the same item at later updates. The click and RemainingStagesCount read the model bound
 * last, so Init has to come first.
 */
using ORV.Helpers;

namespace ORV.Views;

/// <summary>One buff on the HUD, with the number of stages that it still lasts.</summary>
public sealed class HudBuffsListItem : Component
{
    public Image Icon = null!;
    public Text RemainingStagesText = null!;
    public Button Button = null!;
    [Animates("Blinking")] public Animator Animator = null!;

    [Inject] private readonly ResourceLinkingService _resourceLinkingService = null!;
    [Inject] private readonly UiService _uiService = null!;
    [Inject] private readonly TooltipHelper _tooltipHelper = null!;
    [Inject] private readonly BuffService _buffService = null!;

    private StageBuffModel _stageBuffModel = null!;

    public int RemainingStagesCount => _stageBuffModel.RemainingStages;

    public StageBuffModel GetStageBuffModel() => _stageBuffModel;

    public void Init(StageBuffModel buff)
    {
        _stageBuffModel = buff;
        _resourceLinkingService.GetInCoroutine<BuffResourceLink>(buff.BuffDef.Type, ShowIcon);

        // With no stage left the number gives way to blinking, if the service allows that; with 2
        // left the text reads "2" and nothing blinks.
        bool isExpiring = RemainingStagesCount < 1;
        Animator.SetBool("Blinking", isExpiring && _buffService.BuffsBlinking());
        RemainingStagesText.Value = isExpiring ? "" : RemainingStagesCount.ToString();
        RemainingStagesText.GameObject.SetActive(!isExpiring);
    }

    protected override void Created() => Button.OnClick.AddListener(Explain);

    /// <summary>
    /// The link comes through a callback, and the icon may be destroyed by then, hence OrNull. A
    /// category icon takes precedence over the buff's own.
    /// </summary>
    private void ShowIcon(BuffResourceLink? link) => Icon.OrNull()?.Sprite = link?.CategoryIcon ?? link?.Icon;

    private void Explain()
    {
        if (_stageBuffModel.BuffDef.IsFoodBuff)
            _tooltipHelper.ShowBuffTooltip(this.ScreenCenter, _stageBuffModel);
        else
            _uiService.Show(ScreenType.Buffs, _stageBuffModel.BuffDef.Type);
    }
}
