/*
 * Fills the lines from a modifier, starts one fade routine for each, and sets the list item moving
 * upwards at the same time. All timing runs on real time, and hiding the screen stops the fades
 * and clears the lines.
 */
using ORV.Models.Embedded;

namespace ORV.Views;

/// <summary>The notice of changed attributes: its lines fade in from the last to the first, stay a moment, and go.</summary>
public sealed class BlimpComponent : Component
{
    private const float SecondsBetweenLines = 0.15f;
    private const float HoldSeconds = 1.5f;
    private static readonly Tween Fade = new(0.2f) { UseRealTime = true };

    public ModifierComponent ModifierBlimp = null!;
    public BlimpListItem ModifierBlimpListItem = null!;

    public void ShowModifierBlimp(Modifier modifier, Vector3 start)
    {
        // Ends the fades of an earlier notice, which would otherwise go on alongside the new ones.
        StopAllRoutines();
        ModifierBlimpListItem.GameObject.SetActive(true);
        var lines = ModifierBlimp.DisplayModifier(modifier);
        for (int i = 0; i < lines.Count; i++)
            StartRoutine(Flash(lines[i].RequireComponent<CanvasGroup>(), (lines.Count - 1 - i) * SecondsBetweenLines));
        ModifierBlimpListItem.StartAnim(start);
    }

    public void OnScreenShow() => ModifierBlimpListItem.GameObject.SetActive(false);

    public void OnScreenHide()
    {
        StopAllRoutines();
        ModifierBlimp.Clear();
    }

    private static IEnumerator<Wait> Flash(CanvasGroup line, float delay)
    {
        // Hides the line at once; it would otherwise be visible during its delay.
        line.Alpha = 0;
        yield return Wait.RealSeconds(delay);
        yield return Wait.For(Fade.Play(0, 1, alpha => line.Alpha = alpha));
        yield return Wait.RealSeconds(HoldSeconds);
        yield return Wait.For(Fade.Play(1, 0, alpha => line.Alpha = alpha));
    }
}
