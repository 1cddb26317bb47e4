namespace ORV.Views;

/// <summary>One action in the strip of those that are to come, framed in the colour of its side.</summary>
public sealed class CombatActionQueueElement : Component
{
    private const string Highlight = "CombatActionTrigger";

    public Image ActionImage = null!;
    public Image PlayerImage = null!;
    public Image EnemyImage = null!;
    [Animates(Highlight)] public Animator Animator = null!;

    /// <summary>The highlight is not played again when it is shown anew: an animator that is off forgets its triggers.</summary>
    public void Init(Sprite? action, bool isPlayer, bool isCurrent)
    {
        ActionImage.Sprite = action;
        PlayerImage.GameObject.SetActive(isPlayer);
        EnemyImage.GameObject.SetActive(!isPlayer);
        GameObject.SetActive(true);
        if (isCurrent)
            Animator.SetTrigger(Highlight);
    }
}
