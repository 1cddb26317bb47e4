/*
 * Turns messages about gained experience and used knowledge points into short texts, each with its
 * own label and animator. Between OnScreenOpen and OnScreenClosed the handlers drop messages
 * without a gain to show and pass the rest to WhenSeen as a callback, which ends in Float.
 */
using ORV.Msgs.Ui;
using ORV.Objectives.Events;
using ORV.Utils;

namespace ORV.Views;

/// <summary>Lets gained experience and knowledge float up as text.</summary>
public sealed class LootTextComponent : Listener
{
    public Text ExpText = null!;
    public Text KnowledgePointText = null!;
    [Animates("XP")] public Animator ExpAnimator = null!;
    [Animates("KP")] public Animator KnowledgePointAnimator = null!;

    [Inject] private readonly LocalizationService _localizationService = null!;
    [Inject] private readonly LootFeedbackService _lootFeedbackService = null!;

    public void OnScreenOpen()
    {
        Listen<ExpGainedMessage>(OnExpGained);
        Listen<KnowledgePointUsedEvent>(OnKnowledgePointUsed);
    }

    public void OnScreenClosed()
    {
        StopListening();
        // Hides a text that is still floating when the screen closes.
        ExpText.GetComponent<CanvasGroup>()?.Alpha = 0;
        KnowledgePointText.GetComponent<CanvasGroup>()?.Alpha = 0;
    }

    private void OnExpGained(ExpGainedMessage message)
    {
        if (message.Exp < 1)
            return;

        _lootFeedbackService.WhenSeen(() => Float(ExpText, Describe(message.Exp, "CharacterScreen.ExpShort"), ExpAnimator, "XP"));
    }

    private void OnKnowledgePointUsed(KnowledgePointUsedEvent message)
    {
        if (message.KnowledgePoint is not { } point)
            return;

        // Built before the callback is handed over, whereas the experience text is built when its
        // callback runs.
        string gain = Describe(point.Amount, KnowledgeTypeUtils.GetLocaKey(point.Type));
        _lootFeedbackService.WhenSeen(() => Float(KnowledgePointText, gain, KnowledgePointAnimator, "KP"));
    }

    private static void Float(Text label, string gain, Animator animator, string trigger)
    {
        // The callback may outlive the label, since StopListening does not take back what WhenSeen
        // already holds.
        if (!label.Exists())
            return;

        label.Value = gain;
        animator.SetTrigger(trigger);
    }

    private string Describe(int amount, string unitKey) => $"{amount} {_localizationService.GetTranslation(unitKey)}";
}
