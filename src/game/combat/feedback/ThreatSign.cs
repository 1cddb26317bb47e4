using ORV.Combat;
using static ORV.Models.BalancingModel;

namespace ORV.Views;

/// <summary>Shows over an enemy's portrait what it is winding up for; before a heavy blow, its bar is orange.</summary>
public sealed class ThreatSign : Component
{
    private static readonly Vector3 HeavySize = new(1.3f, 1.3f, 1);

    public GameObject Sign = null!;
    public Image Icon = null!;

    /// <summary>Only there before a heavy blow.</summary>
    public GameObject Alarm = null!;
    public Image Bar = null!;
    public Sprite? PlainBar;
    public Sprite? HeavyBar;

    [Inject] private readonly ResourceLinkingService _links = null!;

    private CombatActionDefinition? _shown;

    public void Show(CombatActionDefinition? action)
    {
        Sign.SetActive(action is not null);
        if (action is null || action == _shown)
            return;

        _shown = action;
        bool isHeavy = HeavyBlow.IsHeavy(action);
        Icon.Sprite = _links.Get<CombatActionResourceLink>(action.Type)?.ActiveIcon;
        Alarm.SetActive(isHeavy);
        Sign.Transform.LocalScale = isHeavy ? HeavySize : Vector3.One;
        Bar.Sprite = isHeavy ? HeavyBar : PlainBar;
    }
}
